#pragma once

#include <vector>

#include "engine/data/Enum.h"
#include "ui/text/DialogueChoiceData.h"
#include "ui/text/DialogueData.h"

namespace Plotwright {

struct RPGTextTag;

// A message of the game. A file may write just the text, or
//
//     {"dialogueString": ["Good evening!", "inn.welcome", "The innkeeper"],
//      "faceGraphicKey": "Taper", "messageOptions": [["nb", ["Taper", "names.taper"]]]}
//
// docs/messages.md tells what a text can ask for.
struct RPGDialogueData : DialogueData {
    ENGINE_RECORD(RPGDialogueData, DialogueData)

    std::string faceGraphicKey;  // empty: no face
    int faceGraphicIndex = 0;

    enum class Background { NormalWindow, DimBackground, Transparent };
    MEMBER_ENUM_NAMES(Background, NormalWindow, DimBackground, Transparent)
    Background background = Background::NormalWindow;
    enum class Position { Top, Middle, Bottom };
    MEMBER_ENUM_NAMES(Position, Top, Middle, Bottom)
    Position position = Position::Bottom;

    enum class ATSCodeType {
        nb,  // a box with the speaker's name: left, right, top or bottom
        nbl,
        nbr,
        nbt,
        nbb,
        nblt,
        nblb,
        nbrt,
        nbrb,
        fit,
        e,  // the message stands at a map event: above, below, left or right of it
        et,
        eb,
        el,
        er,
        lse_on,  // from here on none does anything
        lse_off,
        pse_on,
        pse_off,
        fse_on,
        fse_off,
        tse_on,
        tse_off,
        pSE,
        pME,
        pANIM,
        pBLN
    };
    MEMBER_ENUM_NAMES(ATSCodeType, nb, nbl, nbr, nbt, nbb, nblt, nblb, nbrt, nbrb, fit, e, et, eb,
                      el, er, lse_on, lse_off, pse_on, pse_off, fse_on, fse_off, tse_on, tse_off,
                      pSE, pME, pANIM, pBLN)
    struct ATSMessageOption {
        ENGINE_RECORD(ATSMessageOption)
        ATSCodeType codeType = ATSCodeType::nb;
        LocalizedString stringParameter;  // the name
        int intParameter1 = 0;            // the event's id, 0 being the player
        int intParameter2 = 0;
        bool IsNameBox() const { return codeType <= ATSCodeType::nbrb; }
        bool IsPositionOverride() const {
            return codeType >= ATSCodeType::e && codeType <= ATSCodeType::er;
        }
    };
    std::vector<ATSMessageOption> messageOptions;
    const ATSMessageOption* GetNameBox() const;  // or none, like the next one
    const ATSMessageOption* GetPositionOverride() const;

    // The text with all its codes done, and those that the message window has to see to.
    std::string finalDialogueString;
    void RefreshFinalDialogueStringAndRPGTextTags(std::vector<RPGTextTag>& actionTags);
    std::string GetFinalDialogueString() const override { return finalDialogueString; }

    std::string ToString() const;
    void ReadFrom(const engine::Json& from, engine::References& references);
};

// What the player can choose from.
struct RPGDialogueChoiceData : DialogueChoiceData {
    ENGINE_RECORD(RPGDialogueChoiceData, DialogueChoiceData)
};

}  // namespace Plotwright
