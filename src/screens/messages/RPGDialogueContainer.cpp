/*
 * Gives the message's box its background, its face picture and its place, either at a screen
 * position or next to an event on the map. SetContainerPosition settles the position and the
 * override flag first, then places the box, and lastly fits the dim strip, which reads that flag
 * and copies the box's anchors. The box's size and the lines of its label are measured on the way,
 * so the text has to be in the box before it is placed.
 */
#include "screens/messages/RPGDialogueContainer.h"

#include <algorithm>
#include <optional>

#include "database/assets/GraphicsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "ui/text/TextTyper.h"

namespace Plotwright {

using engine::Vector2;

ENGINE_FIELDS(RPGDialogueContainer, normalOutlineImage, normalFillImage,
              faceGraphicLayoutControlRectTransform, faceGraphicImage, dimBackgroundRectTransform,
              dimBackgroundCanvasGroupInheritor, typerLayoutElement, maxContainerHeight)

namespace {

// On the map's picture, seen from its middle. 0 is the player; none for an event that isn't there.
std::optional<Vector2> PlaceOfEvent(int eventId) {
    const MapHandler* map = MapHandler::Instance();
    const EventBehaviour* event = PlayerEventBehaviour::Instance();
    // Any id but 0 replaces the player, even by nothing: without a map or a matching event, the
    // result is empty and the caller falls back to a screen position.
    if (eventId != 0) event = map ? map->GetTileEventById(eventId) : nullptr;
    if (!event || !event->mapTransform->CanGetScreenPos()) return {};
    return event->mapTransform->screenPos();
}

}  // namespace

// --- Style

void RPGDialogueContainer::PrepareContainerStyle(Background background,
                                                 const TransitionSettings& settings) {
    transitionSettings = settings;
    m_curBackground = background;
    const bool isWindow = background == Background::NormalWindow;
    const bool isDim = background == Background::DimBackground;
    normalOutlineImage->SetEnabled(isWindow);
    normalFillImage->Owner()->SetActive(isWindow);
    dimBackgroundCanvasGroupInheritor->SetEnabled(isDim);
    // Hides a strip that an earlier dim message may have left showing, as its inheritor is now
    // switched off.
    if (!isDim) dimBackgroundCanvasGroupInheritor->targetCanvasGroup()->alpha = 0;
    // The cast gives null for a missing arrow or one of another kind, and the overlap is then left
    // alone.
    if (auto* arrow = dynamic_cast<RPGTextTyperArrow*>(textTyperArrow.Get()))
        arrow->showOverlap = isWindow;
}

// Reads back the active flag that SetFaceGraphic sets, so it is false as well when a face was
// asked for but not found.
bool RPGDialogueContainer::hasFace() const {
    return faceGraphicLayoutControlRectTransform->Owner()->IsActiveItself();
}

void RPGDialogueContainer::SetFaceGraphic(const std::string& faceGraphicKey, int faceGraphicIndex) {
    engine::Sprite* face = nullptr;
    if (!faceGraphicKey.empty()) {
        face = GraphicsDatabase::Instance()->GetFaceGraphic(faceGraphicKey, faceGraphicIndex);
        if (!face)
            engine::LogWarning(
                "SetFaceGraphic failed. Could not found Sprite in GraphicsDatabase for "
                "faceGraphicKey \"" +
                    faceGraphicKey + "\" at faceGraphicIndex " + std::to_string(faceGraphicIndex),
                this);
    }
    // An empty key or a failed lookup hides the face and its room; the image keeps its old sprite,
    // unseen.
    faceGraphicLayoutControlRectTransform->Owner()->SetActive(face);
    faceGraphicImage->SetEnabled(face);
    if (face) faceGraphicImage->sprite = face;
}

// --- Place

void RPGDialogueContainer::SetContainerPosition(const RPGDialogueData& dialogueData, Vector2 room) {
    m_curPosition = dialogueData.position;
    const auto* option = dialogueData.GetPositionOverride();
    const std::optional<Vector2> event =
        option ? PlaceOfEvent(option->intParameter1) : std::nullopt;
    // True only if the event was found, not merely asked for. m_curPosition still holds the
    // message's own position then, so code that places things by it must test this flag first.
    m_isOverridePosition = event.has_value();
    if (option && !event)
        engine::LogWarning(
            "SetDialogueContainerPosition with ATS code " +
                std::string(engine::EnumName(option->codeType)) + ": Could not find event id [" +
                std::to_string(option->intParameter1) + "]. Defaulting to screen Position enum",
            this);
    if (event) {
        SetOverridePosition(*event, option->codeType, room);
    } else {
        SetRectToPositionSettings(m_curPosition);
        PlaceAt({0, 0});
    }
    UpdateDimBackgroundPosition(m_curPosition);
}

// Anchors and pivot share one point, so an offset of {0, 0} puts the box flush with the top or
// bottom edge, or right in the middle, whatever its size.
void RPGDialogueContainer::SetRectToPositionSettings(Position position) {
    const Vector2 point{0.5f, position == Position::Top      ? 1.0f
                              : position == Position::Middle ? 0.5f
                                                             : 0.0f};
    containerRectTransform->SetAnchors(point, point);
    containerRectTransform->SetPivot(point);
}

void RPGDialogueContainer::SetOverridePosition(Vector2 place, Code code, Vector2 room) {
    // The event's place is measured from the middle, so the anchors must be there too before it is
    // used.
    SetRectToPositionSettings(Position::Middle);
    const Vector2 size = containerRectTransform->Size();
    // Half of what the box's height has beyond twice the text's least height: a box of 100 with a
    // minHeight of 34 gives (100 - 68) / 2 = 16, so Code::e raises it by 100. A taller box thus
    // moves farther from the event.
    const float beyondText = (size.y - 2 * typerLayoutElement->minHeight) / 2;
    switch (code) {
        case Code::e:
        case Code::et:
            place.y += beyondText + 84;
            break;
        case Code::eb:
            place.y -= beyondText + 52;
            break;
        case Code::el:
            // Half the width plus 32 leaves a gap of 32 between the event and the box's near edge.
            place += Vector2{-(size.x / 2 + 32), 16};
            break;
        case Code::er:
            place += Vector2{size.x / 2 + 32, 16};
            break;
        default:
            break;
    }
    // A box that is larger than the screen shows its right and its lower edge.
    const Vector2 farthest = (room - size) / 2;
    // For a box 500 wide in a room of 400, farthest is -50 and the bounds cross, which std::clamp
    // doesn't allow. The outer call decides instead: x becomes -50, which puts the right edge at
    // 200, and in the same way y becomes 50, which puts the lower edge at -200.
    place.x = std::min(std::max(place.x, -farthest.x), farthest.x);
    place.y = std::max(std::min(place.y, farthest.y), -farthest.y);
    PlaceAt(place);
}

// The strip behind a text without a window is a little lower than the room of the text.
void RPGDialogueContainer::UpdateDimBackgroundPosition(Position position) {
    const engine::RectTransform& box = *containerRectTransform;
    engine::RectTransform& strip = *dimBackgroundRectTransform;
    const float boxHeight = box.Size().y;
    const bool hasFourLines = typer->targetText->Layout().Lines().size() == 4;
    float height = 0, y = box.AnchoredPosition().y;
    const float usualHeight = std::max(maxContainerHeight, boxHeight);
    if (m_isOverridePosition || position == Position::Middle) {
        height = usualHeight - 15;
        // Keeps the strip hanging from the box's upper end when the box is lower than usual: with
        // 120 and 100 it moves down by 10. For four lines it loses 5 in height and rises by 2.5,
        // so its upper edge stays and only the lower one moves.
        y -= (usualHeight - boxHeight) / 2;
        if (hasFourLines) height -= 5, y += 2.5f;
    } else if (position == Position::Top) {
        // Both count from the top here: a usual height of 120 gives a strip from 10 to 110 below
        // the edge.
        height = usualHeight - 20;
        y = -10;
    } else {
        // Follows the box's real height, not the usual one. A box of 100 gets a strip from 0 to
        // 90, or from 10 to 90 with four lines.
        height = boxHeight - 10;
        if (hasFourLines) height -= 10, y += 10;
    }
    // The y and height above are reckoned from the box's anchors and pivot, so the strip takes
    // these over vertically; its horizontal values stay as they were.
    strip.SetAnchors({strip.AnchorMin().x, box.AnchorMin().y},
                     {strip.AnchorMax().x, box.AnchorMax().y});
    strip.SetPivot({strip.Pivot().x, box.Pivot().y});
    strip.SetSize({strip.Size().x, height});
    strip.SetAnchoredPosition({strip.AnchoredPosition().x, y});
}

}  // namespace Plotwright
