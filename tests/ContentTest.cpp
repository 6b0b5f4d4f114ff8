// Everything authored under game/ is read, and a mistake in it fails here with file and line.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <map>

#include "Folders.h"
#include "TestGame.h"
#include "core/saving/SavegameDataManager.h"
#include "core/saving/UserSettingsDataManager.h"
#include "cutscene/commands/CutsceneScheme.h"
#include "cutscene/variables/VariableTable.h"
#include "database/events/CommonEventsDatabase.h"
#include "database/records/AbstractItem.h"
#include "database/records/ShopItemData.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Type.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Template.h"
#include "engine/picture/MapObject.h"
#include "engine/picture/TiledMap.h"
#include "overworld/events/MapEventData.h"
#include "overworld/maps/MapLoadingManager.h"
#include "services/accounts/AndroidRuntimeManager.h"
#include "services/localization/AuthoredTexts.h"
#include "services/localization/LocalizationManager.h"

using namespace engine;

static Options WithContent() {
    Options options;
    options.content = tests::ContentFolder();
    options.scene = "Boot";
    return options;
}

// What is authored gives no reason for a warning either.
class ContentGame : public TestGame {
public:
    ContentGame() : TestGame(WithContent()) {}
    // Runs after the test's body and before TestGame is taken down, so the log still exists here,
    // but warnings from that later part aren't counted.
    ~ContentGame() {
        for (const LogLine& line : log.lines)
            if (line.level == LogLevel::Warning) ADD_FAILURE() << "logged: " << line.text;
    }
};

// Looks through a file's values for the numbers of maps: "mapId": 3, "limitToMapIds": [3, 4].
static void ExpectItsMaps(const Json& from, bool areMaps = false) {
    int id = 0;
    // A number is asked for only where a map is expected. A value that isn't one, such as the list
    // itself, goes on to the loop below.
    if (areMaps && from.ReadNumber(id) && !Plotwright::MapLoadingManager::MapExists(id))
        ADD_FAILURE() << from.Place() << ": there is no map " << id;
    if (!from.IsList() && !from.IsObject()) return;
    for (const Json value : from) {
        const std::string_view key = value.key();
        // A list hands its meaning down to its elements, while an object judges each member anew
        // by its key. So in "limitToMapIds": [3, 4] the key marks the list, and the list marks 3
        // and 4; an object inside that list would start over with its own keys.
        ExpectItsMaps(value, from.IsList()
                                 ? areMaps
                                 : key == "map" || key == "mapId" || key.ends_with("MapIds"));
    }
}

// In one game, which tells each mistake once.
TEST(Content, EveryFileIsReadAndEverySceneComesAlive) {
    ContentGame game;
    game.RunSeconds(20);  // the splash lets nothing else in
    for (auto& file : std::filesystem::recursive_directory_iterator(tests::ContentFolder())) {
        std::string address = std::filesystem::relative(file, tests::ContentFolder());
        // Scenes are left out because the second loop brings them to life by name.
        if (file.path().extension() != ".json" || address.starts_with("scenes/")) continue;
        std::string text;
        ReadFile(file.path(), text);
        JsonDocument document(std::move(text), address);
        // Compared with an empty text rather than tested, so that a failure shows the parser's own
        // message.
        EXPECT_EQ(document.error(), "");
        if (!address.starts_with("maps/")) ExpectItsMaps(document.root());
        Json className = document.root()["class"];
        // The address is asked first and the "class" key last. A file that fits none of the three
        // branches is still parsed, and outside maps/ also searched for map numbers.
        if (address.starts_with("templates/")) {
            EXPECT_TRUE(Asset::Load<Template>(address)) << address;
        } else if (Plotwright::MapEventData::IsAddress(address)) {
            EXPECT_TRUE(Asset::Load<Plotwright::MapEventData>(address)) << address;
        } else if (className) {
            EXPECT_TRUE(Asset::Load<Asset>(address)) << address;
        }
    }
    for (const std::string& name : Scenes::Names()) {
        // The game has already started with this one.
        if (name == "Boot") continue;
        // Adds the scene's name to failures reported until the end of this round of the loop.
        SCOPED_TRACE(name);
        Scenes::Load(name);
        game.RunFrames(3);
    }
}

TEST(Content, EveryEventIsOnItsMapAndHasItsLook) {
    ContentGame game;
    game.RunFrames(1);  // the boot scene brings what knows the pictures
    for (auto& file :
         std::filesystem::recursive_directory_iterator(tests::ContentFolder() / "maps")) {
        const std::string address = std::filesystem::relative(file, tests::ContentFolder());
        if (!Plotwright::MapEventData::IsAddress(address)) continue;
        // The folder around an event's file names its map, and the file's stem names the object. A
        // file Guard in maps/Harbour/ needs an object "Guard" on the layer "events" of
        // maps/Harbour.tmj.
        const std::string map = file.path().parent_path().filename();
        const auto& objects = Asset::Load<TiledMap>("maps/" + map + ".tmj")->objects;
        EXPECT_TRUE(std::ranges::any_of(objects,
                                        [&](const MapObject* object) {
                                            return object->layer == "events" &&
                                                   object->name == file.path().stem();
                                        }))
            << map << " has no place for " << address;
        for (const auto& page : Asset::Load<Plotwright::MapEventData>(address)->pages) {
            EXPECT_FALSE(page.spriteInfo.SpriteIsMissingError())
                << address << ": there is no "
                << page.spriteInfo.graphicIndexedStringKey().ToString();
            // A thing whose sheet tells what it shows would show something else to each side.
            const auto* sheet = page.spriteInfo.characterGraphicData();
            // The description of the first sprite speaks for the whole sheet: if it isn't empty,
            // the sheet shows things. A page without a sheet counts as no thing.
            const bool isThing = sheet && !sheet->AllSpriteDescriptions()[0].empty();
            // Fails only when three facts meet: the page lets its direction change, its sheet
            // shows things, and it starts by the action button. Fixing the direction is enough to
            // pass.
            EXPECT_TRUE(page.directionFix || !isThing ||
                        page.starts != Plotwright::MapEventPage::Starts::ActionButton)
                << address << " turns to whoever speaks to it";
        }
    }
}

// Else the same touch would begin the same fight again.
TEST(Content, WhoeverAttacksStaysBehindWhenThePlayerRuns) {
    ContentGame game;
    game.RunFrames(1);
    using Plotwright::MapEventData;
    for (auto& file :
         std::filesystem::recursive_directory_iterator(tests::ContentFolder() / "maps")) {
        const std::string address = std::filesystem::relative(file, tests::ContentFolder());
        if (!MapEventData::IsAddress(address)) continue;
        const auto event = Asset::Load<MapEventData>(address);
        // One page that starts by touch is enough to have the whole event checked, since the pages
        // share one graph.
        if (std::ranges::none_of(event->pages, [](const auto& page) {
                return page.starts == Plotwright::MapEventPage::Starts::EventTouch;
            }))
            continue;
        for (const Plotwright::Command* command : event->graph->Commands()) {
            // Looked up by name, so that the test needn't know the classes of the commands that
            // have it. The casts below must match the types of these fields, as In() gives an
            // untyped pointer.
            const Field* canEscape = command->GetClass().FindField("canEscape");
            const Field* then = command->GetClass().FindField("escapeCommand");
            // Commands without the field, or where running away isn't allowed, need no further
            // step.
            if (!canEscape || !*static_cast<const bool*>(canEscape->In(command))) continue;
            // An empty reference fails: after running away, the event would have no command to go
            // on with.
            EXPECT_TRUE(*static_cast<const Ref<Plotwright::Command>*>(then->In(command)))
                << command->place;
        }
    }
}

// Every shop buys for the same price, whatever it sells for.
static void ExpectNoProfitAt(const Plotwright::CutsceneScheme& graph) {
    for (const Plotwright::Command* command : graph.Commands()) {
        // Any command with a field of this name counts as a shop, whatever its class. The field
        // must be a vector of ShopItemData for the cast below to hold.
        const Field* goods = command->GetClass().FindField("shopItemData");
        if (!goods) continue;
        using Goods = std::vector<Plotwright::ShopItemData>;
        for (const auto& good : *static_cast<const Goods*>(goods->In(command))) {
            // Only goods with a price of their own, paid in money, are compared. Those at the
            // standard price or paid for with items are passed over.
            if (good.standardPrice || good.useItemCount) continue;
            // Equal prices pass: buying at 50 and selling at 50 gains nothing, while buying at 49
            // would gain 1 each time.
            EXPECT_GE(good.specifiedPrice, good.GetAbstractItem()->sellPrice())
                << command->place << ": there is money without end in "
                << good.GetAbstractItem()->GetItemName();
        }
    }
}

TEST(Content, NobodyGetsRichByBuyingAndSelling) {
    ContentGame game;
    game.RunFrames(1);
    for (auto& file :
         std::filesystem::recursive_directory_iterator(tests::ContentFolder() / "maps")) {
        const std::string address = std::filesystem::relative(file, tests::ContentFolder());
        if (Plotwright::MapEventData::IsAddress(address))
            ExpectNoProfitAt(*Asset::Load<Plotwright::MapEventData>(address)->graph);
    }
    // Common events lie in a collection of their own, so the walk through maps/ doesn't meet them.
    // An entry may be empty or have no graph.
    const auto& events = *Plotwright::CommonEventsDatabase::Instance()->commonEventsCollection;
    for (const auto& event : events.commonEvents)
        if (event && event->graph) ExpectNoProfitAt(*event->graph);
}

TEST(Content, EveryTextIsInTheLocalizationTable) {
    Options options = WithContent();
    options.headless = true;
    options.scene = "";
    Game game(options);
    LogCapture log;
    Plotwright::AuthoredTexts authored;
    authored.ReadAll();
    for (const LogLine& line : log.lines)  // a text without a key, or with that of another
        if (line.level == LogLevel::Error) ADD_FAILURE() << line.text;
    // Comes after the errors are counted, so that the log read above holds nothing from this
    // scene. The localization manager is asked for only after a frame of it has run.
    Scenes::Load("Boot");
    game.RunFrame();
    const auto& manager = *Plotwright::LocalizationManager::Instance();
    const Plotwright::LocCSVContainer& table = *manager.locCSV;
    using Language = Plotwright::ExtendedSystemLanguage;
    for (const Plotwright::LocalizedString& text : authored.texts()) {
        // The table's English text must equal the authored one exactly. If it doesn't, the other
        // languages of that text aren't looked at, since their translations belong to the old
        // wording.
        const std::string* known = table.Find(Language::English, text.p_stringID);
        if (!known || *known != text.p_string) {
            ADD_FAILURE() << "run tools/update-texts: " << text.p_stringID << " has a new text";
            continue;
        }
        // Gathers the languages first, so that one failure names all that lack the text. A text
        // authored as empty needs no translation.
        std::string missing;
        for (Language language : manager.GetSupportedLanguagesESL()) {
            known = table.Find(language, text.p_stringID);
            if ((!known || known->empty()) && !text.p_string.empty())
                missing += " " + EnumName(language);
        }
        EXPECT_EQ(missing, "") << "game/Localization/Texts.csv lacks them for " << text.p_stringID;
    }
}

TEST(Content, NoTwoVariableTablesHaveOneId) {
    ContentGame game;
    std::map<int, std::string> nameOf;
    for (auto& file : std::filesystem::directory_iterator(tests::ContentFolder() / "variables")) {
        const auto* table = Plotwright::VariableTable::Find(file.path().stem().string());
        // Stops the test here, as the table is used in the next line.
        ASSERT_TRUE(table) << file.path();
        // emplace leaves an existing entry alone and returns it. If tables A and B both have the
        // id 7, the second call gives A's entry and false, and the message names both.
        auto [other, isNew] = nameOf.emplace(table->id, table->name);
        EXPECT_TRUE(isNew) << table->name << " has the id of " << other->second;
    }
}

TEST(Content, TheAccountKeepsAllThatIsSaved) {
    ContentGame game;
    game.RunFrames(1);
    // Starts with the key of the settings; the loop adds one for each savegame slot.
    std::vector<std::string> saved = {
        Plotwright::UserSettingsDataManager::Instance()->GetSaveKeyName(0)};
    auto* games = Plotwright::SavegameDataManager::Instance();
    for (int slot = 0; slot < games->GetFileSlotsCount(); ++slot)
        saved.push_back(games->GetSaveKeyName(slot));
    const auto* account = Scenes::FindComponent<Plotwright::AndroidRuntimeManager>();
    const Field& keys = *account->GetClass().FindField("saveslotKeys");
    // The order doesn't matter, but the number does: a missing key fails, and so does one too
    // many. Whoever changes the number of slots must change the authored saveslotKeys too.
    EXPECT_THAT(*static_cast<const std::vector<std::string>*>(keys.In(account)),
                testing::UnorderedElementsAreArray(saved));
}
