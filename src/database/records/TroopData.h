#pragma once

#include "database/records/BattleEventPageData.h"
#include "database/records/Records.h"
#include "engine/picture/Sprite.h"

namespace Plotwright {

class EnemyData;

// Enemies that are met together, and what happens while they are fought.
//
//     "Two rats": {"id": 1,
//         "members": [["Tallow rat", 185, 325], ["Tallow rat", 355, 345]],
//         "battleEventAddress": "battleEvents/Rats.json",
//         "battleEventPageData": [{"turns": [1, 0]}]}
class TroopData : public Record {
    ENGINE_RECORD(TroopData, Record)

    struct MemberData {
        ENGINE_RECORD(MemberData)
        RecordId<Table::Enemies> enemyIndex;
        float posX = 0, posY = 0;    // on the battle screen
        bool appearHalfway = false;  // hidden at first

        EnemyData* enemyData() const;  // none when there is no such record
        void ReadFrom(const engine::Json& from, engine::References& references);
    };

    enum class BattleResultsAudioMode { StopAudio, DontStopAudio, FadeoutBGMAfterResults };
    MEMBER_ENUM_NAMES(BattleResultsAudioMode, StopAudio, DontStopAudio, FadeoutBGMAfterResults)

    std::string troopName;  // for messages
    std::vector<MemberData> members;
    // A command graph, with a record for each of its pages in their order.
    std::string battleEventAddress;
    std::vector<BattleEventPageData> battleEventPageData;
    engine::Ref<engine::Sprite> battleBackground1, battleBackground2;
    BattleResultsAudioMode battleResultsAudioMode = BattleResultsAudioMode::StopAudio;

    // --- The chance to escape, where it isn't computed
    bool overrideEscapeRatio = false;
    float escapeRatioOverrideMin = 0, escapeRatioOverrideMax = 0;

    // --- Indexes of the members in the screen's order, which the battle screen fills in. They are
    // zeros until then, and again when there are more or fewer members.
    std::vector<int>& posXSortedMemberIndexes() { return OfMembers(m_posXSortedMemberIndexes); }
    std::vector<int>& posYSortedMemberIndexes() { return OfMembers(m_posYSortedMemberIndexes); }

    int GetWordCount() const override;

private:
    std::vector<int>& OfMembers(std::vector<int>& indexes) {
        if (indexes.size() != members.size()) indexes.assign(members.size(), 0);
        return indexes;
    }
    std::vector<int> m_posXSortedMemberIndexes, m_posYSortedMemberIndexes;
};

}  // namespace Plotwright
