// What only an import does with the game's own records: their headers declare it, and the game
// itself is linked without it.

#include <algorithm>
#include <map>
#include <optional>

#include "core/utilities/FromText.h"
#include "database/assets/LetterboxArt.h"
#include "database/records/ClassData.h"
#include "database/records/SkillComboDataCollection.h"
#include "engine/kernel/Log.h"

namespace Plotwright {
namespace {

bool Has(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

// What a note says behind its own words, without the character that closes it.
std::string_view Said(std::string_view note, size_t begin) {
    // One less than the remaining length drops the last character: 24 characters with begin at 21
    // give the two at 21 and 22. A note that ends at or before begin gives an empty text, where
    // substr could throw and the subtraction could wrap.
    return note.size() > begin ? note.substr(begin, note.size() - begin - 1) : "";
}

}  // namespace

// --- A class's menu in battle, a line for each command

void ClassData::ProcessNotes(const std::string& notesFull) {
    using enum BattleCommand::BattleCommandType;
    const std::map<std::string, BattleCommand::BattleCommandType> plainCommands = {
        {"skill list", SkillTypeMenu}, {"defend", Defend}, {"items", ItemsMenu}};
    const std::vector<std::string_view> lines = Split(notesFull, '\n');
    const std::string who = className;
    const size_t skillTypes = GetSkillTypesForSkillList(traitData).size();
    engine::Log("Process Notes (" + who + "); length: " + std::to_string(lines.size()) +
                "; skillTypeList.Count: " + std::to_string(skillTypes) +
                "; notesFull: " + notesFull);

    // Commands from an earlier call are dropped, so the menu comes from these notes alone.
    allBattleCommands.clear();
    // Adding to i instead of subtracting from the unsigned size keeps an empty list from wrapping
    // round. Of five lines, those at 1 to 3 are read; of two or fewer, none.
    for (size_t i = 1; i + 1 < lines.size(); ++i) {  // the first and the last enclose the others
        const std::string line(lines[i]);
        BattleCommand command;
        if (Has(line, "command name:")) {
            const std::string number(Said(line, 21));
            const std::optional<int> skill = IntFromText(number);
            if (!skill) {
                engine::LogWarning("ClassData (" + who +
                                   "): \"command name:\" int parse failed on substring: " + number);
                // Just this line is lost; the ones after it are still read.
                continue;
            }
            command.battleCommandType = Skill;
            command.skillIndex = *skill;
            command.ignoreSkillUnlockCheck = true;
        } else if (plainCommands.contains(line)) {
            // The whole line has to equal a key, letter case and spaces included. Such a command
            // keeps its default skill index and unlock check.
            command.battleCommandType = plainCommands.at(line);
        } else {
            engine::LogWarning("ClassData (" + who +
                               "): Unrecognized notes line could not be parsed into a battle "
                               "command: '" +
                               line + "\", line " + std::to_string(i));
            continue;
        }
        allBattleCommands.push_back(command);
    }
}

// --- A skill's combos, a note for each

namespace {

// The letter that stands for each button.
constexpr std::string_view letters = "RXYZ";
using ButtonInput = SkillComboDataCollection::ButtonInput;
// The position in letters becomes the enum's value, so their order matters: R gives 0 and Z gives
// 3.
ButtonInput ButtonOf(size_t letter) { return static_cast<ButtonInput>(letter); }

}  // namespace

void SkillComboDataCollection::AddRawDataString(const std::string& rawString) {
    engine::Log("Add Raw Data String: " + rawString);
    if (Has(rawString, "skill")) {
        // Looks for R, X, Y and Z in that order anywhere in the text, so with both X and R present
        // R is taken, even if X stands first.
        size_t letter = 0;
        while (letter < letters.size() && !Has(rawString, letters.substr(letter, 1))) ++letter;
        const std::optional<int> skill = IntFromText(Said(rawString, 18));
        // Without a letter the index would be 4, which is no button, so it must not reach
        // ButtonOf.
        if (letter == letters.size() || !skill) return;
        // The first skill given to a button stays; a later one is only warned about.
        if (singleButtonSkills.ContainsKey(ButtonOf(letter)))
            engine::LogWarning("The button has a skill already: " + rawString);
        else
            singleButtonSkills.Add(ButtonOf(letter), *skill);
    } else if (Has(rawString, "special")) {
        const std::string_view special = Said(rawString, 17);
        // If the text holds nothing but button letters the search returns npos, which min brings
        // down to the text's length.
        const size_t buttons = std::min(special.find_first_not_of(letters), special.size());
        const size_t colon = special.find(':');
        // The number starts two characters after the colon, and substr throws if that lies beyond
        // the end. In "RX: 7" the colon is at 2 and the number at 4.
        if (colon == special.npos || colon + 2 > special.size()) return;
        const std::optional<int> skill = IntFromText(special.substr(colon + 2));
        if (!skill) return;
        // The entry is added only once the number has been read, so a failed note leaves nothing
        // half filled.
        MultiInputSkill& added = multiInputSkills.emplace_back();
        for (const char letter : special.substr(0, buttons))
            added.buttonInputs.push_back(ButtonOf(letters.find(letter)));
        added.skillDataIndex = *skill;
    }
}

// --- The art around the maps

void LetterboxArtConfiguration::AssignPresetToMap(LetterboxArtPreset* letterboxPresetOption,
                                                  int mapId) {
    // Removing the earlier assignment first leaves a map with one preset at most.
    std::erase_if(letterboxArtMapAssignments, [mapId](const LetterboxArtMapAssignment& assignment) {
        return assignment.mapId == mapId;
    });
    // A null preset therefore just clears the map's assignment.
    if (letterboxPresetOption) letterboxArtMapAssignments.push_back({mapId, letterboxPresetOption});
}

}  // namespace Plotwright
