/*
 * Lets the shared savegame manager work with this game's record type. The base sees records and
 * slots through its own types, and the overrides here lead it to the current record and the slots
 * that this class owns.
 */
#pragma once

#include "core/saving/SavegameDataManager.h"
#include "overworld/rpg/RPGSavegameData.h"

namespace Plotwright {

// The game's savegame manager.
class RPGSavegameDataManager : public DerivedManager<RPGSavegameDataManager, SavegameDataManager> {
    ENGINE_CLASS(RPGSavegameDataManager, SavegameDataManager)

public:
    class RPGSavegameSlot : public SavegameSlot {
        ENGINE_RECORD(RPGSavegameSlot, SavegameSlot)

        RPGSavegameData& savegameData() override { return rpgSavegameData; }
        // The cast is not checked at run time: the data must be an RPGSavegameData. It is copied
        // whole, so the slot does not change with the game played on.
        void SetSavegameData(const SavegameData& data) override {
            rpgSavegameData = static_cast<const RPGSavegameData&>(data);
        }

        RPGSavegameData rpgSavegameData;
    };

    RPGSavegameData& curRPGSavegameData() { return m_curRPGSavegameData; }
    // Where none are authored, there is an empty one.
    std::vector<RPGSavegameSlot>& rpgSavegameSlots();

protected:
    std::unique_ptr<SaveableDataBase> NewSaveData() const override;
    int saveVersionNumber() const override { return 1; }
    RPGSavegameData& GetDerivedData() override { return m_curRPGSavegameData; }
    // As with the slots, the data must be an RPGSavegameData, and the current record becomes a
    // copy of it.
    void SetDerivedData(const SavegameData& data) override {
        m_curRPGSavegameData = static_cast<const RPGSavegameData&>(data);
    }
    std::vector<SavegameSlot*> GetDerivedSavegameSlotArray() override;

private:
    RPGSavegameData m_curRPGSavegameData;
    std::vector<RPGSavegameSlot> m_rpgSavegameSlots;
};

}  // namespace Plotwright
