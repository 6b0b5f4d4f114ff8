#pragma once

#include <memory>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/Template.h"
#include "screens/pictures/PictureElement.h"

namespace Plotwright {

// The pictures that cutscenes lay over the map. Each has a number, by which it is moved and taken
// away, and higher numbers lie in front.
class PictureUI : public GameManagementBehaviour<PictureUI> {
    ENGINE_CLASS(PictureUI, engine::Component)

public:
    engine::Ref<engine::Material> defaultPictureMaterial;

    // Takes the place of the picture that has the number. One without a sprite only holds its
    // child.
    PictureElement& ShowPicture(int number, engine::Sprite* sprite, const PictureDisplayData& data,
                                engine::Vector2 nullPictureSize = {},
                                const engine::Template* spawnChildPrefab = nullptr);
    PictureElement* GetPictureElement(int number) const;  // none while it isn't shown
    bool TryHidePicture(int number);
    void HideAllPictures();
    bool IsShowingSprite(const engine::Sprite* sprite) const;

    // --- Savegame: the pictures that were shown by their keys
    std::vector<PictureElementSaveData> ShownPicturesSaveData() const;
    void ShowPicturesFromSaveData(const std::vector<PictureElementSaveData>& pictures);

    void OnAwake() override;

protected:
    void FrameStep() override;

private:
    using Pool = std::vector<std::unique_ptr<PictureElement>>;

    PictureElement& GetNextPictureElement();
    void HidePicture(size_t activeIndex);
    void Reorder();

    Pool m_activePool;  // by rising number
    Pool m_unusedPool;  // hidden, for the next ones
};

}  // namespace Plotwright
