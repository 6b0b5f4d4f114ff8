#pragma once

#include <string>
#include <vector>

#include "database/text/TermReference.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/Template.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Selectable.h"

namespace Plotwright {

// Letters to choose from, for who has no keyboard at hand. It is one control, which the selection
// leaves at the upper and the lower edge; within, it goes from letter to letter.
class LetterBoard : public engine::Selectable,
                    public engine::SelectHandler,
                    public engine::SubmitHandler,
                    public engine::PointerClickHandler {
    ENGINE_CLASS(LetterBoard, engine::Selectable)

public:
    // Its rows; a blank is a gap. Another page begins after an empty one, and → turns the pages.
    TermReference letters;
    engine::Ref<engine::Template> letterPrefab;  // an object with a label
    engine::Ref<engine::RectTransform> cursor;   // around the letter that is next

    engine::Event<const std::string&> LetterChosen;
    bool wasClicked() const { return m_wasClicked; }  // since it was selected

    void OnSelect() override;
    void OnSubmit() override;
    void OnMove(engine::MoveDirection direction) override;
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerClick(engine::PointerEvent& event) override;

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FrameStep() override;

private:
    struct Cell {
        int column = 0, row = 0;
        bool operator==(const Cell&) const = default;
    };
    void Refresh();
    const std::string* LetterAt(Cell cell) const;  // none in gaps and beyond the edges
    Cell CellAt(engine::Vector2 pointOfWindow) const;
    engine::Vector2 CellSize() const;
    void Put(engine::RectTransform& what, Cell cell) const;
    void GoTo(Cell cell);

    std::vector<std::vector<std::string>> m_rows;
    std::vector<engine::Ref<engine::SceneObject>> m_labels;
    Cell m_cell;
    int m_page = 0;
    bool m_wasClicked = false;
};

}  // namespace Plotwright
