#include "overworld/rpg/RPGSavegameDataManager.h"

#include "engine/data/Fields.h"

ENGINE_FIELDS(RPGSavegameDataManager, m_curRPGSavegameData, m_rpgSavegameSlots)
ENGINE_FIELDS(RPGSavegameDataManager::RPGSavegameSlot, rpgSavegameData)

RPGSavegameDataManager* RPGSavegameDataManager::Instance() {
    return dynamic_cast<RPGSavegameDataManager*>(SavegameDataManager::Instance());
}

std::unique_ptr<Plotwright::SaveableDataBase> RPGSavegameDataManager::NewSaveData() const {
    return std::make_unique<RPGSavegameData>();
}

std::vector<Plotwright::SavegameDataManager::SavegameSlot*>
RPGSavegameDataManager::GetDerivedSavegameSlotArray() {
    std::vector<SavegameSlot*> slots;
    for (RPGSavegameSlot& slot : m_rpgSavegameSlots) slots.push_back(&slot);
    return slots;
}
