#pragma once

#include "core/containers/SDictionary.h"
#include "database/records/BattleCommand.h"
#include "database/records/LevelCurve.h"
#include "database/records/Parameters.h"
#include "database/records/Records.h"
#include "database/records/TraitData.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

// What an actor has learned to be: how strong each level makes them, and what they can do.
class ClassData : public Record {
    ENGINE_RECORD(ClassData, Record)

    struct SupportedSkill {
        ENGINE_RECORD(SupportedSkill)
        int level = 0;  // that teaches it
        RecordId<Table::Skills> skillIndex;
        std::string note;

        SkillData* skill() const;  // none when there is no such record
    };

    LocalizedString className;
    LevelCurve expTotals;  // with how much experience in all each level begins
    LevelCurve MHPCurve, MMPCurve, ATKCurve, DEFCurve, MATCurve, MDFCurve, AGICurve, LUKCurve;
    std::vector<SupportedSkill> supportedSkills;
    std::vector<TraitData> traitData;
    std::vector<BattleCommand> allBattleCommands;  // the menu in battle, from the top
    bool usesTp = false;

    // --- -1 for what there is not
    int GetParameterAtLevel(BattleParameter parameter, int level) const;
    int GetRelativeExpToNextlevel(int curLevel) const;

    // What each trait opens, in order; the same type may come twice.
    static std::vector<int> GetSkillTypesForSkillList(const std::vector<TraitData>& traits);
    // The class's skills of the types that these traits open.
    SDictionary<int, std::vector<SupportedSkill>> GetSupportedSkillsBySkillType(
        const std::vector<TraitData>& fullTraitData) const;

    int GetWordCount() const override;

    // For imports (src/import/): takes the menu from the notes that describe it.
    void ProcessNotes(const std::string& notesFull);
};

}  // namespace Plotwright
