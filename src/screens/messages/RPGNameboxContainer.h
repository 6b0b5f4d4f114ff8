#pragma once

#include "engine/ui/RectTransform.h"
#include "ui/text/DialogueContainer.h"

namespace Plotwright {

struct RPGDialogueData;
class RPGDialogueContainer;

// The box with the speaker's name, which overlaps a corner of the message's.
class RPGNameboxContainer : public DialogueContainer {
    ENGINE_CLASS(RPGNameboxContainer, DialogueContainer)

public:
    static constexpr float WIDTH_OFFSET = 8, HEIGHT_OFFSET = 8;  // of the overlap

    engine::Ref<engine::SceneObject> faceRoom;  // so that the name stands over the text

    // Shows the name that the message has, if any, beside its box.
    void InitializeWithDialogue(const RPGDialogueData& dialogueData, engine::Vector2 room,
                                const RPGDialogueContainer& textBox);
    void Hide();

    // Where it stands, or stood last.
    enum class NameBoxFinalXPosition { Left, Right };
    enum class NameBoxFinalYPosition { Top, Bottom };
    NameBoxFinalXPosition finalXPos() const { return m_finalXPos; }
    NameBoxFinalYPosition finalYPos() const { return m_finalYPos; }

private:
    NameBoxFinalXPosition m_finalXPos = NameBoxFinalXPosition::Left;
    NameBoxFinalYPosition m_finalYPos = NameBoxFinalYPosition::Top;
};

}  // namespace Plotwright
