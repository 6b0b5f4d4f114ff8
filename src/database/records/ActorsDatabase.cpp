/*
 * Finds an actor's id by comparing addresses, not contents: a copy of a record gives -1, as does a
 * missing list.
 */
#include "database/records/ActorsDatabase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ActorsCollection)
ENGINE_FIELDS(ActorsDatabase, actorsCollection)

int ActorsDatabase::GetIndexOfActorBaseData(const ActorBaseData* data) const {
    for (int id = 0; list() && id < list()->size(); ++id)
        if ((*list())[id] == data) return id;
    return -1;
}

}  // namespace Plotwright
