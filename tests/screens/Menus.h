/*
 * Brings up a running game on a one-row map and gives menu tests the presses, taps and questions
 * they share. The savegame is prepared before the map is entered, and a second passes before a
 * derived fixture starts. The input helpers run the game on by themselves, so that a test can
 * check their effect right after the call.
 */
#pragma once

#include <gtest/gtest.h>

#include "../overworld/MapGame.h"
#include "battlers/ActorManager.h"
#include "core/saving/SavegameDataManager.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"

// The real game on a small map, and what a player does in its menus.
struct Menus : testing::Test {
    MapGame game;

    Menus() {
        game.Draw(101, {"@........."});
        Plotwright::SavegameDataManager::Instance()->PrepareNewGame();
        game.Enter(101);
        game.RunSeconds(1);
    }
    void Press(const char* action, double seconds = 0.35) {
        engine::Input::Current().Press(action);
        game.RunFrames(1);
        // A strength of 0 lets go again, after one frame in which the game could see the press.
        engine::Input::Current().Press(action, 0);
        game.RunSeconds(seconds);
    }
    void Tap(const engine::Component& control) {
        const auto& rect = engine::RectTransform::Of(*control.Owner());
        engine::Input::Current().Touch(0, rect.ToWindow(rect.Area().Center()));
        game.RunFrames(2);
        engine::Input::Current().Lift(0);
        game.RunSeconds(0.6);
    }
    bool IsIn(const engine::Component* state) {
        return Plotwright::UIStateController::Instance()->IsState(state);
    }
    std::string Selected() {
        const engine::SceneObject* object = engine::EventSystem::Current()->Selected();
        return object ? object->Name() : "";
    }
    void Join(const std::vector<int>& others) {
        auto& actors = *Plotwright::ActorManager::Instance();
        for (size_t i = 0; i < others.size(); ++i) {
            actors.SetActorIsInParty(others[i], true, true);
            // Slot 0 stays as it is. A fourth actor joins the party but gets no slot.
            if (i < 3) actors.equippedPartyMembers[i + 1] = actors.GetActor(others[i]);
        }
    }
};
