/*
 * Opens one of the game's menus from a cutscene and holds the graph until it is closed. RunCommand
 * calls OpenMenu, which switches the UI state and returns the menu's fader, then waits while the
 * game is paused, while the fader is busy and a moment more. A shop gets its goods through the
 * virtual SetUpShop, which in this class only reports an error.
 */
#include "commands/UIMenuCommand.h"

#include "core/managers/GameManager.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "screens/formation/GangMenuUIState.h"
#include "screens/pause/PauseMenuUIState.h"
#include "screens/saves/SaveMenuUIState.h"
#include "screens/shop/ShopMenuUIState.h"
#include "ui/CanvasGroupFader.h"

namespace Plotwright {

COMMAND_FIELDS(UIMenuCommand, uiColor, menuType)

void UIMenuCommand::PropertyDefinition(Properties& properties) const {
    properties.commandName = "UIMenu";
    properties.infoString = engine::EnumName(menuType);
}

CanvasGroupFader* UIMenuCommand::OpenMenu(const CutsceneContext& context) const {
    auto open = [](auto* menu) {
        UIStateController::Instance()->SetUIState(menu, false, true);
        return menu->canvasGroupFader.Get();
    };
    switch (menuType) {
        case MenuType::MenuScreen:
            PauseMenuUIState::Instance()->RequestShowFromCutscene();
            return open(PauseMenuUIState::Instance());
        case MenuType::SaveMenu:
            return open(SaveMenuUIState::Instance());
        case MenuType::GangMenu:
            return open(GangMenuUIState::Instance());
        case MenuType::ShopMenu:
            // Comes before open, so that the goods are set when the shop is shown.
            SetUpShop(context);
            return open(ShopMenuUIState::Instance());
    }
    return nullptr;
}

void UIMenuCommand::OnValidateData(const CutsceneScheme&, int) {
    // The two class records are the same only for UIMenuCommand itself, so a derived class passes.
    if (menuType == MenuType::ShopMenu && &GetClass() == &ClassInfo())
        AddEditorError(
            "To use MenuType.ShopMenu, this Command must be of derived Type "
            "ShopProcessingCommand");
}

void UIMenuCommand::SetUpShop(const CutsceneContext& context) const {
    AddRuntimeError(context,
                    "UIMenuCommand is MenuType.ShopMenu, but the class is not of derived Type "
                    "ShopProcessingCommand. Cannot set shop data.");
}

// Every menu pauses the game as long as it is open.
engine::Routine UIMenuCommand::RunCommand(CutsceneContext& context) {
    const engine::Ref<CanvasGroupFader> fader = OpenMenu(context);
    const GameManager& game = *GameManager::Instance();
    // A frame passes before IsPaused is first asked, as the loop would end at once if the menu
    // hadn't paused the game yet.
    for (co_await engine::NextFrame(); game.IsPaused(); co_await engine::NextFrame())
        if (game.inSceneLoadProcess()) {
            // The scene is being replaced while the menu is open, so the graph is told to stop
            // instead of going on afterwards.
            context.runCommandResult = CutsceneContext::RunCommandResult::StopParsing;
            break;
        }
    while (fader && fader->IsFading()) co_await ParserYieldNull(context);
    co_await ParserYieldWaitForSeconds(context, 0.2f);
}

}  // namespace Plotwright
