/*
 * Adds up the word counts of the databases found through the owner's GetComponentsInChildren, for
 * whoever plans a translation.
 */
#include "database/records/RecordDatabase.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(RURUrezaDatabaseHelper)

int RURUrezaDatabaseHelper::GetAllDatabasesWordCount() const {
    int words = 0;
    for (const IRURUrezaDatabase* each : Owner()->GetComponentsInChildren<IRURUrezaDatabase>(true))
        words += each->GetWordCount();
    return words;
}

}  // namespace Plotwright
