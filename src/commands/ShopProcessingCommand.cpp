#include "commands/UIMenuCommand.h"
#include "database/records/ShopItemData.h"
#include "engine/data/Fields.h"
#include "screens/shop/ShopMenuUIState.h"

namespace Plotwright {

// Opens a shop, and goes on once the player has left it. Graphs may say just what it has:
// {"ShopProcessing": [["Item", "Tallow bread"], ["Weapon", "Torch", 120]]}
class ShopProcessingCommand : public UIMenuCommand {
    ENGINE_CLASS(ShopProcessingCommand, Command)  // files don't say which menu it is

public:
    // Each with its price, if it isn't the usual one. Where there are only so many:
    // {"good": ["Item", "Candle stub"], "stock": "Global.stubsInDripping"}
    std::vector<ShopItemData> shopItemData;
    bool purchaseOnly = false;  // the shop takes nothing

    ShopProcessingCommand() { menuType = MenuType::ShopMenu; }

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Shop Processing";
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        if (shopItemData.empty()) AddEditorError("a shop needs goods");
    }

    void ReadFrom(const engine::Json& from, engine::References& references) {
        if (from.IsList())
            engine::TypeOf<std::vector<ShopItemData>>().Read(from, &shopItemData, references);
        else
            Command::ReadFrom(from, references);
    }

protected:
    void SetUpShop(const CutsceneContext&) const override {
        ShopMenuUIState::Instance()->SetData(shopItemData, purchaseOnly);
    }
};
COMMAND_FIELDS(ShopProcessingCommand, uiColor, shopItemData, purchaseOnly)

}  // namespace Plotwright
