#pragma once

#include "cutscene/commands/Command.h"

namespace Plotwright {

class CanvasGroupFader;

// Opens a menu, and goes on once the player has left it.
class UIMenuCommand : public Command {
    ENGINE_CLASS(UIMenuCommand, Command)

public:
    enum class MenuType { MenuScreen, SaveMenu, GangMenu, ShopMenu };
    MEMBER_ENUM_NAMES(MenuType, MenuScreen, SaveMenu, GangMenu, ShopMenu)

    MenuType menuType = MenuType::MenuScreen;

    void PropertyDefinition(Properties& properties) const override;
    bool IsOverWhenLoaded() const override { return menuType == MenuType::SaveMenu; }
    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override;
    engine::Routine RunCommand(CutsceneContext& context) override;

protected:
    // Tells the shop what it has; only a ShopProcessingCommand knows.
    virtual void SetUpShop(const CutsceneContext& context) const;

private:
    CanvasGroupFader* OpenMenu(const CutsceneContext& context) const;
};

}  // namespace Plotwright
