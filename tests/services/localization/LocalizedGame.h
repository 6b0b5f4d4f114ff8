/*
 * Gives tests a running game whose texts come from two small CSV tables. The tables and the scene
 * are written first, then the scene is loaded and one frame run, so the manager is there when a
 * test body begins.
 */
#pragma once

#include "TestGame.h"
#include "engine/kernel/SceneLoader.h"
#include "services/localization/LocalizationManager.h"

// Two tables, and a scene that brings the manager for a game in English and French.
inline void WriteLocalization(TestGame& game, const std::string& scene) {
    // The row half lacks a French text and silent lacks both, so missing translations can be asked
    // for.
    game.WriteContent("Localization/Texts.csv",
                      "ID,English,French\nhello,Hello,Bonjour\nhalf,Half,\nsilent,,\n");
    game.WriteContent("Localization/More/Names.csv", "ID,English\nname,Anna\n");
    game.WriteContent(
        "Texts.json",
        R"({"locTextAssets": ["Localization/Texts.csv", "Localization/More/Names.csv"]})");
    game.WriteContent("scenes/" + scene + ".json", R"([{
        "name": "Root", "GameManagementController": {}, "LocalizationManager": {
            "localizationEnabled": true, "locCollections": ["Texts.json"],
            "supportedLanguages": {"English": {}, "French": {"cultureInfoString": "fr-fr"}},
            "fallbackLanguages": {"Catalan": "French"}
        }}])");
    // The scene file is newer than the game object, so the scenes are gathered again before Load
    // asks for one by name.
    game.game.scenes->FindFiles();
}

class LocalizedGame : public TestGame {
public:
    explicit LocalizedGame(engine::Options options = {}) : TestGame(std::move(options)) {
        WriteLocalization(*this, "Managers");
        engine::Scenes::Load("Managers");
        RunFrames(1);
    }
    Plotwright::LocalizationManager& Manager() {
        return *Plotwright::LocalizationManager::Instance();
    }
};
