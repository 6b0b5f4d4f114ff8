#pragma once

#include "core/colour/CanvasGroupInheritor.h"
#include "database/text/RPGDialogueData.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "screens/messages/RPGTextTyperArrow.h"
#include "ui/text/DialogueContainer.h"

namespace Plotwright {

// The box of a message, with the speaker's face.
class RPGDialogueContainer : public DialogueContainer {
    ENGINE_CLASS(RPGDialogueContainer, DialogueContainer)

public:
    using Background = RPGDialogueData::Background;
    using Position = RPGDialogueData::Position;
    using Code = RPGDialogueData::ATSCodeType;

    engine::Ref<engine::Image> normalOutlineImage, normalFillImage;
    engine::Ref<engine::RectTransform> faceGraphicLayoutControlRectTransform;  // keeps its room
    engine::Ref<engine::Image> faceGraphicImage;
    engine::Ref<engine::RectTransform> dimBackgroundRectTransform;
    engine::Ref<CanvasGroupInheritor> dimBackgroundCanvasGroupInheritor;
    engine::Ref<engine::LayoutElement> typerLayoutElement;
    float maxContainerHeight = 116.22f;

    // --- For each message, in this order
    void PrepareContainerStyle(Background background, const TransitionSettings& settings);
    void SetFaceGraphic(const std::string& faceGraphicKey, int faceGraphicIndex);
    void SetContainerPosition(const RPGDialogueData& dialogueData, engine::Vector2 room);

    // --- The message that it shows, or showed last
    Background curBackground() const { return m_curBackground; }
    Position curPosition() const { return m_curPosition; }
    bool isOverridePosition() const { return m_isOverridePosition; }  // it stands at an event
    bool hasFace() const;

    // Beside a place of the screen, seen from its middle, but never beyond its edges.
    void SetOverridePosition(engine::Vector2 place, Code code, engine::Vector2 room);

private:
    void SetRectToPositionSettings(Position position);
    void UpdateDimBackgroundPosition(Position position);

    Background m_curBackground = Background::NormalWindow;
    Position m_curPosition = Position::Top;
    bool m_isOverridePosition = false;
};

}  // namespace Plotwright
