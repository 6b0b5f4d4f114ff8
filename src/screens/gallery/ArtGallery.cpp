/*
 * Builds all its pages once, on the first frame, and afterwards only switches which one is active.
 * Hang places each picture with its name in a grid and begins another page when the current one is
 * full, sharing m_nextPlace and m_pages with BeginPage. Endless routines then bring the pictures
 * to life: Walk or Turn for each person or thing, and a single ShowAnimations for all enemies.
 * BeginPage has to come before the first Hang, and ShowAnimations after the last enemy is hung.
 */
#include "screens/gallery/ArtGallery.h"

#include <algorithm>
#include <cmath>

#include "database/assets/AnimationData.h"
#include "database/assets/CharacterGraphicData.h"
#include "database/assets/GraphicsDatabase.h"
#include "database/records/AnimationsDatabase.h"
#include "database/records/EnemiesDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "overworld/animations/RPGAnimator.h"
#include "screens/flashes/SpriteImageFlash.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {

using engine::Image;
using engine::RectTransform;
using engine::Vector2;
using enum CharacterGraphicSpriteInfo::FrameDescriptionMode;

ENGINE_FIELDS(ArtGallery, standing, animator)

namespace {

// Holds five rooms of 108 by 138 in a row and three rows (540 by 414), or three enemy rooms of 181
// by 208 in two rows (543 by 416).
constexpr Vector2 pageSize{544, 416};
constexpr float tile = 32, nameHeight = 20;

// Anchors to the parent's upper left corner with the pivot at the middle of the lower edge. A
// place is therefore where the feet stand, and y gets more negative further down.
RectTransform& MakeRect(engine::SceneObject& object, Vector2 place, Vector2 size) {
    RectTransform& rect = RectTransform::Of(object);
    rect.SetAnchors({0, 1}, {0, 1});
    rect.SetPivot({0.5f, 0});
    rect.SetSizeDelta(size);
    rect.SetAnchoredPosition(place);
    return rect;
}

}  // namespace

void ArtGallery::FirstFrameStep() {
    GraphicsDatabase& graphics = *GraphicsDatabase::Instance();
    BeginPage();
    for (const std::string& name : graphics.GetNames("people")) {
        if (name.ends_with("[dsh]")) continue;  // seen when they run
        CharacterGraphicSpriteInfo looks(false, IndexedStringKey(name, 0), 0, RPGDir4::Down, 1);
        const Picture picture = Hang(name, looks.GetSprite(false), {108, 138});
        bool isThing = std::ranges::count(standing, name) > 0;
        // Both routines take their own copy of looks, since they go on running long after this
        // pass of the loop has ended.
        StartRoutine(isThing ? Turn(looks, picture) : Walk(looks, *picture.image));
    }
    BeginPage();
    for (const std::string& name : graphics.GetNames("faces"))
        Hang(name, graphics.GetFaceGraphic(name, 0), {108, 138});
    BeginPage();
    for (const auto& enemy : *EnemiesDatabase::Instance()->list()) {
        if (!enemy) continue;
        m_enemies.push_back(Hang(enemy->enemyName, enemy->battlerGraphic, {181, 208}));
        auto* flash = m_enemies.back().image->Owner()->AddComponent<SpriteImageFlash>();
        flash->endColor = engine::Color::White();
    }
    // Has to wait until everything is hung, because Hang can add pages of its own and the count
    // would otherwise be too low.
    animator->Owner()->SetSiblingIndex(static_cast<int>(m_pages.size()));  // before them all
    ShowPage(0);
    StartRoutine(ShowAnimations());
}

void ArtGallery::FrameStep() {
    if (InputWrapper::IsActionPressed(InputWrapperAction::ACCEPT, true))
        ShowPage((m_shownPage + 1) % m_pages.size());
}

void ArtGallery::BeginPage() {
    engine::SceneObject* page = engine::SceneObject::Create("Page", Owner());
    RectTransform::Of(*page).SetSizeDelta(pageSize);
    m_pages.push_back(page);
    m_nextPlace = {};
}

void ArtGallery::ShowPage(size_t page) {
    // Inactive pages keep their pictures, so coming back to one builds nothing anew.
    // ShowAnimations looks at the same active state to find the enemies on view.
    m_shownPage = page;
    for (size_t i = 0; i < m_pages.size(); ++i) m_pages[i]->SetActive(i == page);
}

ArtGallery::Picture ArtGallery::Hang(const std::string& name, engine::Sprite* sprite,
                                     Vector2 room) {
    // A sixth room of 108 would end at 648, beyond 544, so it goes to x 0 one room further down.
    // The step uses the height of the new room, which fits because a page holds rooms of a single
    // size.
    if (m_nextPlace.x + room.x > pageSize.x) m_nextPlace = {0, m_nextPlace.y + room.y};
    // After three rows of 138, y is 414 and another row doesn't fit. BeginPage also sets
    // m_nextPlace back to zero, so the foot must be worked out after this.
    if (m_nextPlace.y + room.y > pageSize.y) BeginPage();
    // The lowest 20 units of the room are left for the name. The first room of 108 by 138 gets its
    // foot at (54, -118), and its name stands at -138.
    Vector2 foot{m_nextPlace.x + room.x / 2, -m_nextPlace.y - room.y + nameHeight};
    m_nextPlace.x += room.x;

    // Fetched only now, as BeginPage may just have added the page that this picture belongs on.
    engine::SceneObject* page = m_pages.back();
    engine::SceneObject* text = engine::SceneObject::Create("Name", page);
    MakeRect(*text, {foot.x, foot.y - nameHeight}, {room.x, nameHeight});
    auto& label = *text->AddComponent<engine::Label>();
    label.text = name;
    label.horizontalAlignment = engine::HorizontalAlignment::Center;
    label.outlineColor = engine::Color::Black();

    engine::SceneObject* picture = engine::SceneObject::Create(name, page);
    MakeRect(*picture, foot, {});
    Image& image = *picture->AddComponent<Image>();
    image.sprite = sprite;
    // Replaces the empty size given above with that of the sprite, which therefore has to be set
    // first.
    image.SetNativeSize();
    return {&image, &label};
}

// Round a rectangle of two tiles by one, at the pace of a player, and again running.
engine::Routine ArtGallery::Walk(CharacterGraphicSpriteInfo looks, Image& image) {
    RectTransform& rect = RectTransform::Of(*image.Owner());
    // Starts one tile to the left, so that the path, two tiles wide, lies evenly around the middle
    // of the room: from x 22 to 86 for a foot at 54.
    rect.SetAnchoredPosition(rect.AnchoredPosition() - Vector2{tile, 0});
    const bool canDash = looks.dashingCharacterGraphicData();
    // The four ways add up to nothing, so each round ends where it began. Without a dashing
    // graphic isDashing stays false and every round is walked.
    for (bool isDashing = false;; isDashing = canDash && !isDashing)
        for (RPGDir4 way : {RPGDir4::Right, RPGDir4::Up, RPGDir4::Left, RPGDir4::Down}) {
            looks.SetRPGDir4(way);
            co_await GoOneWay(looks, image, isDashing);
        }
}

// Changes the looks of the caller by reference. That is sound because Walk awaits this routine,
// and its own copy lives on meanwhile.
engine::Routine ArtGallery::GoOneWay(CharacterGraphicSpriteInfo& looks, Image& image,
                                     bool isDashing) {
    const bool isAcross = looks.rpgDir4() == RPGDir4::Left || looks.rpgDir4() == RPGDir4::Right;
    const float sign = looks.rpgDir4() == RPGDir4::Right || looks.rpgDir4() == RPGDir4::Up ? 1 : -1;
    const float length = isAcross ? 2 * tile : tile;
    const float pace = isDashing ? 240 : 120, frameSeconds = isDashing ? 0.1f : 0.18f;
    RectTransform& rect = RectTransform::Of(*image.Owner());
    const Vector2 start = rect.AnchoredPosition();
    for (float seconds = 0; seconds * pace < length; seconds += engine::Time::Delta()) {
        // Measured from the start and the time gone by, not added up frame by frame, so rounding
        // to whole units doesn't build up an error.
        const float way = sign * std::round(seconds * pace);
        rect.SetAnchoredPosition(start + (isAcross ? Vector2{way, 0} : Vector2{0, way}));
        looks.SetFrame(static_cast<int>(seconds / frameSeconds) % 4);
        image.sprite = looks.GetSprite(isDashing);
        co_await engine::NextFrame();
    }
    // The loop ends before it has drawn the full length. Setting the exact end here keeps the next
    // way, and all later rounds, from drifting off the rectangle.
    rect.SetAnchoredPosition(start +
                             (isAcross ? Vector2{sign * length, 0} : Vector2{0, sign * length}));
    looks.SetFrame(0);
    image.sprite = looks.GetSprite(false);
    co_await engine::WaitSeconds(0.25f);
}

// Over one enemy after the other, as long as somebody looks.
engine::Routine ArtGallery::ShowAnimations() {
    std::vector<engine::Ref<AnimationData>> animations;
    for (const std::string& address :
         AnimationsDatabase::Instance()->animationsCollection->animationAddresses)
        if (!address.empty()) animations.push_back(engine::Asset::Load<AnimationData>(address));
    for (size_t next = 0;;) {
        // Keeps its place in m_enemies across waits, so nothing may be added to that list once
        // this routine runs.
        for (const Picture& enemy : m_enemies) {
            // Asked anew before each enemy, so after a page turn the rest of the hidden ones are
            // passed over.
            if (!enemy.image->Owner()->IsActive()) continue;
            const std::string name = enemy.label->text;
            enemy.label->text = animations[next]->name;
            AnimationSettings settings;
            settings.targetRect = &enemy.image->Rectangle();
            auto* flash = enemy.image->Owner()->GetComponent<SpriteImageFlash>();
            settings.context.flashTargets = {flash};
            co_await animator->PlayAnimationRoutine(animations[next], settings);
            co_await engine::WaitSeconds(0.4f);
            // The label carried the name of the animation while it played and now gets the enemy's
            // back.
            enemy.label->text = name;
            next = (next + 1) % animations.size();
        }
        // While no enemy page is shown, the loop above awaits nothing. Without this wait the
        // routine would spin forever and never give the frame back.
        co_await engine::NextFrame();
    }
}

engine::Routine ArtGallery::Turn(CharacterGraphicSpriteInfo looks, Picture picture) {
    // Kept apart because the label is overwritten below; reading it again would pile one
    // description onto another.
    const std::string name = picture.label->text;
    for (;;)
        for (RPGDir4 way : {RPGDir4::Down, RPGDir4::Left, RPGDir4::Right, RPGDir4::Up}) {
            looks.SetRPGDir4(way);
            // Goes through the four frames twice for each direction, about 1.44 seconds in all.
            for (int frame = 0; frame < 8; ++frame) {
                looks.SetFrame(frame % 4);
                picture.image->sprite = looks.GetSprite(false);
                const std::string shown = looks.FrameDescription(SpriteDescription);
                picture.label->text = shown.empty() ? name : name + ": " + shown;
                co_await engine::WaitSeconds(0.18f);
            }
        }
}

}  // namespace Plotwright
