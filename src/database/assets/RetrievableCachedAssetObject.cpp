/*
 * Looks an asset up by key and type when first asked.
 */
#include "database/assets/RetrievableCachedAssetObject.h"

#include "database/assets/CachedAssetDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RetrievableCachedAssetObject, assetKey, dataType)

engine::Asset* RetrievableCachedAssetObject::GetObject() {
    // Once something is found, changing assetKey or dataType has no effect.
    if (!m_data) m_data = CachedAssetDatabase::Instance()->GetData(assetKey, dataType);
    return m_data;
}

}  // namespace Plotwright
