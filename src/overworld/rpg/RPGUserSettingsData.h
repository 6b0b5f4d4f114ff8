#pragma once

#include <vector>

#include "core/saving/UserSettingsData.h"
#include "core/utilities/Screen.h"
#include "engine/math/Color.h"
#include "overworld/rpg/OnScreenControlsUserSettings.h"

namespace Plotwright {

// The game's settings record.
class RPGUserSettingsData : public UserSettingsData {
    ENGINE_CLASS(RPGUserSettingsData, UserSettingsData)

public:
    std::unique_ptr<SaveableDataBase> Clone() const override;
    engine::Color dialogueBoxColor() const { return {dialogueBoxR, dialogueBoxG, dialogueBoxB, 1}; }
    OnScreenControlsUserSettings& onScreenControlsSettings() { return m_onScreenControlsSettings; }

    bool intScaling = false;  // what files of version 1 had in place of screenScalingMode
    ScreenScalingMode screenScalingMode = ScreenScalingMode::FitToScreen;
    bool letterboxFrameArt = true;
    float dialogueBoxR = 0, dialogueBoxG = 0, dialogueBoxB = 0;
    bool instantText = false;
    bool autoplayText = false;
    float autoplayTextDelay = 0.25f;
    int dialogueTextSize = 0;  // among the dialogue box's sizes
    bool showBattleAnimations = true;
    std::vector<std::string> persistentStrings;  // what was unlocked; outlives every game

private:
    OnScreenControlsUserSettings m_onScreenControlsSettings;
};

}  // namespace Plotwright
