#include "core/saving/AbstractSaveManager.h"

#include "core/saving/SavegameDataManager.h"

namespace Plotwright {

template <class T>
void AbstractSaveManager<T>::SetDirty(bool runDataUpdatedAction) {
    m_isDirty = true;
    if (runDataUpdatedAction) DataUpdated.Raise();
}

template <class T>
void AbstractSaveManager<T>::PrepareSave(int fileIndex) {
    Stamp(*GetDataObject(fileIndex));
    PrepareCurSaveData.Raise();
}

template <class T>
void AbstractSaveManager<T>::Stamp(SaveableDataBase& record) const {
    record.saveVersionNumber = saveVersionNumber();
    record.dateTime = engine::Date::Now().ToString();
}

template class AbstractSaveManager<SavegameDataManager>;

}  // namespace Plotwright
