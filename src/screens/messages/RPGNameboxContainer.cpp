/*
 * Puts the speaker's name at a corner of the message box and lets it appear or leave.
 * InitializeWithDialogue reads the face, size and place of the text box, so that box must be set
 * up for the message first. The chosen corner is kept for finalXPos and finalYPos. A message
 * without a name changes nothing here; a name that still stands goes with Hide.
 */
#include "screens/messages/RPGNameboxContainer.h"

#include "database/text/RPGTextTag.h"
#include "engine/data/Fields.h"
#include "screens/messages/RPGDialogueContainer.h"

namespace Plotwright {

ENGINE_FIELDS(RPGNameboxContainer, faceRoom)

using Code = RPGDialogueData::ATSCodeType;
using X = RPGNameboxContainer::NameBoxFinalXPosition;
using Y = RPGNameboxContainer::NameBoxFinalYPosition;

void RPGNameboxContainer::InitializeWithDialogue(const RPGDialogueData& dialogueData,
                                                 engine::Vector2 room,
                                                 const RPGDialogueContainer& textBox) {
    const auto* option = dialogueData.GetNameBox();
    if (!option) return;
    StopAllRoutines();  // the last message's name may be about to leave
    inUse = true;
    const Code code = option->codeType;
    // Codes that aren't listed fall to the left and to the top.
    m_finalXPos =
        code == Code::nbr || code == Code::nbrt || code == Code::nbrb ? X::Right : X::Left;
    m_finalYPos =
        code == Code::nbb || code == Code::nblb || code == Code::nbrb ? Y::Bottom : Y::Top;
    if (faceRoom) faceRoom->SetActive(textBox.hasFace() && m_finalXPos == X::Left);
    std::vector<RPGTextTag> actions;  // a name has none
    const std::string speaker = option->stringParameter;
    SetInitialContents(RPGTextTagParser::ParseRPGTextTags(speaker, actions), true);

    const engine::Vector2 text = textBox.containerRectTransform->Size();
    const engine::Vector2 name = containerRectTransform->Size();
    engine::Vector2 place = textBox.containerRectTransform->AnchoredPosition();
    if (text.x > name.x) {
        // From centre to centre: widths of 600 and 200 give 192, so the name ends 8 inside the
        // box's edge.
        const float aside = (text.x - name.x) / 2 - WIDTH_OFFSET;
        place.x += m_finalXPos == X::Left ? -aside : aside;
    }
    if (textBox.isOverridePosition() ||
        textBox.curPosition() == RPGDialogueData::Position::Middle) {
        const float away = (text.y + name.y) / 2 - HEIGHT_OFFSET;
        place.y += m_finalYPos == Y::Top ? away : -away;
    } else if (textBox.curPosition() == RPGDialogueData::Position::Top) {
        // At the room's edge only the inner side is free, so the code's own top or bottom is
        // overruled. With a room 600 high, a box of 116 and a name of 40, the centre lies at 300 -
        // 116 - 20 + 8 = 172.
        m_finalYPos = Y::Bottom;
        place.y = room.y / 2 - text.y - name.y / 2 + HEIGHT_OFFSET;
    } else {
        m_finalYPos = Y::Top;
        place.y = name.y / 2 - (room.y / 2 - text.y) - HEIGHT_OFFSET;
    }
    PlaceAt(place);
    StartRoutine(Appear(state != State::Visible, false));
}

void RPGNameboxContainer::Hide() {
    // A second call does nothing, so the name doesn't start to leave twice.
    if (!inUse) return;
    StartRoutine(Leave());
    inUse = false;
}

}  // namespace Plotwright
