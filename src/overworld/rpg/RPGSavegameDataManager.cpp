/*
 * Creates savegame records of this game's type and offers its slots to the base manager.
 */
#include "overworld/rpg/RPGSavegameDataManager.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RPGSavegameDataManager, m_curRPGSavegameData, m_rpgSavegameSlots)
ENGINE_FIELDS(RPGSavegameDataManager::RPGSavegameSlot, rpgSavegameData)

std::unique_ptr<SaveableDataBase> RPGSavegameDataManager::NewSaveData() const {
    return std::make_unique<RPGSavegameData>();
}

std::vector<RPGSavegameDataManager::RPGSavegameSlot>& RPGSavegameDataManager::rpgSavegameSlots() {
    if (m_rpgSavegameSlots.empty()) m_rpgSavegameSlots.resize(1);
    return m_rpgSavegameSlots;
}

// The pointers lead into m_rpgSavegameSlots itself, so writes reach the real slots. They are
// invalid once that vector grows or is replaced.
std::vector<SavegameDataManager::SavegameSlot*>
RPGSavegameDataManager::GetDerivedSavegameSlotArray() {
    std::vector<SavegameSlot*> slots;
    for (RPGSavegameSlot& slot : rpgSavegameSlots()) slots.push_back(&slot);
    return slots;
}

}  // namespace Plotwright
