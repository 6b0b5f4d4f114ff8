/*
 * Keeps the numbered pictures in two pools, the shown ones and the hidden ones that wait to be
 * used again. Showing hides the former holder of the number, takes an element from the unused
 * pool, fills it in and sorts the shown ones; hiding moves it back. Lookups and saving go through
 * the active pool, so hidden elements don't turn up there. Loading a savegame shows its pictures
 * in the same way as a cutscene's.
 */
#include "screens/pictures/PictureUI.h"

#include <algorithm>

#include "database/assets/CachedAssetDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

ENGINE_FIELDS(PictureUI, defaultPictureMaterial)

void PictureUI::OnAwake() {
    // Pictures don't outlast the maps that they lie over.
    MapLoadingManager::AllMapScenesUnloaded->Subscribe(this, &PictureUI::HideAllPictures);
}

void PictureUI::FrameStep() {
    // A speed of 2 turns by 60 degrees in a second, and a negative one the other way.
    constexpr float degreesPerSecond = 30;
    for (const auto& picture : m_activePool) {
        if (picture->rotationSpeed == 0) continue;
        const float turn =
            picture->rotationSpeed * degreesPerSecond * engine::Time::UnscaledDelta();
        engine::Quaternion& rotation = picture->image->Owner()->local.rotation;
        rotation = engine::Quaternion::Euler({0, 0, rotation.ToEuler().z + turn});
    }
}

// --- Showing

PictureElement& PictureUI::ShowPicture(int number, engine::Sprite* sprite,
                                       const PictureDisplayData& data,
                                       engine::Vector2 nullPictureSize,
                                       const engine::Template* spawnChildPrefab) {
    // Keeps a number from being held twice. The element hidden here lands at the back of the
    // unused pool and so is the very one taken next.
    TryHidePicture(number);
    PictureElement& picture = GetNextPictureElement();
    picture.pictureNumber = number;
    // A reused element still has its former key, under which the new picture would be saved.
    // Callers that want it saved set the key on the returned element.
    picture.pictureGraphicCacheKey.reset();
    engine::Image& image = *picture.image;
    image.Owner()->name = "PictureElement - " + std::to_string(number);
    image.sprite = sprite;
    // Only the image is switched off, not its object, so that a child is still shown.
    image.SetEnabled(sprite);
    image.Rectangle().SetSize(sprite ? sprite->Size() : nullPictureSize);
    if (spawnChildPrefab) picture.spawnedChildPrefab = spawnChildPrefab->Create(image.Owner());
    picture.SetTint(TintInfo::zero);
    // With the same data as start and end this applies them as they are.
    picture.Lerp(data, data, 1);
    Reorder();
    return picture;
}

PictureElement& PictureUI::GetNextPictureElement() {
    if (m_unusedPool.empty()) {
        auto* image =
            engine::SceneObject::Create("PictureElement", Owner())->AddComponent<engine::Image>();
        image->keepsAspect = true;
        image->material = defaultPictureMaterial;
        m_unusedPool.push_back(std::make_unique<PictureElement>(*image));
    }
    // Only the pointer moves between the pools, so references to an element outlast sorting and
    // growth. After hiding, the same element may stand for another number.
    m_activePool.push_back(std::move(m_unusedPool.back()));
    m_unusedPool.pop_back();
    PictureElement& picture = *m_activePool.back();
    picture.Reset();
    picture.image->Owner()->SetActive(true);
    return picture;
}

void PictureUI::Reorder() {
    std::ranges::sort(m_activePool, {}, [](const auto& picture) { return picture->pictureNumber; });
    const int last = static_cast<int>(Owner()->Children().size()) - 1;
    // Each picture in turn becomes the last child. Of 3 and 7, first 3 goes to the end and then 7
    // behind it, so 7 is drawn over 3.
    for (const auto& picture : m_activePool) picture->image->Owner()->SetSiblingIndex(last);
}

// --- Hiding

void PictureUI::HidePicture(size_t activeIndex) {
    PictureElement& picture = *m_activePool[activeIndex];
    // Without this, a routine still waiting would go on changing the element when it already shows
    // another picture.
    picture.EndChanges();
    picture.image->sprite = nullptr;
    if (picture.spawnedChildPrefab) engine::Destroy(picture.spawnedChildPrefab);
    picture.image->Owner()->SetActive(false);
    // Leaves an empty pointer in the active pool, which the next line has to remove before
    // anything walks through it.
    m_unusedPool.push_back(std::move(m_activePool[activeIndex]));
    m_activePool.erase(m_activePool.begin() + static_cast<std::ptrdiff_t>(activeIndex));
}

bool PictureUI::TryHidePicture(int number) {
    for (size_t i = 0; i < m_activePool.size(); ++i)
        if (m_activePool[i]->pictureNumber == number) {
            HidePicture(i);
            return true;
        }
    return false;
}

void PictureUI::HideAllPictures() {
    while (!m_activePool.empty()) HidePicture(m_activePool.size() - 1);
}

// --- Looking

PictureElement* PictureUI::GetPictureElement(int number) const {
    for (const auto& picture : m_activePool)
        if (picture->pictureNumber == number) return picture.get();
    return nullptr;
}

// Asking for null gives false, although pictures without a sprite may be shown.
bool PictureUI::IsShowingSprite(const engine::Sprite* sprite) const {
    return std::ranges::any_of(m_activePool, [sprite](const auto& picture) {
        return sprite && picture->image->sprite == sprite;
    });
}

// --- Savegame

std::vector<PictureElementSaveData> PictureUI::ShownPicturesSaveData() const {
    std::vector<PictureElementSaveData> pictures;
    // A picture without a key is left out, as it couldn't be found again. Tint, rotation and a
    // spawned child aren't written.
    for (const auto& picture : m_activePool)
        if (picture->pictureGraphicCacheKey)
            pictures.push_back({picture->pictureNumber, *picture->pictureGraphicCacheKey,
                                picture->GetCurDisplayData()});
    return pictures;
}

void PictureUI::ShowPicturesFromSaveData(const std::vector<PictureElementSaveData>& pictures) {
    for (const PictureElementSaveData& picture : pictures) {
        // If the key yields no sprite, the picture is shown without one but keeps its key, so the
        // next save still contains it. Pictures already shown under other numbers stay.
        engine::Asset* asset = CachedAssetDatabase::Instance()->GetData(
            picture.pictureGraphicCacheKey, CachedAssetType::PictureUISprite);
        ShowPicture(picture.pictureNumber, dynamic_cast<engine::Sprite*>(asset),
                    picture.pictureDisplayData)
            .pictureGraphicCacheKey = picture.pictureGraphicCacheKey;
    }
}

}  // namespace Plotwright
