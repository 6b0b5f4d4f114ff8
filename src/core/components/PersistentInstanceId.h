#pragma once

#include "engine/data/Describe.h"

namespace Plotwright {

// A random number that its owner gets once and keeps in its authored or saved data.
class PersistentInstanceId {
    ENGINE_RECORD(PersistentInstanceId)

    int GetId();

private:
    bool hasId = false;
    int m_id = 0;
};

}  // namespace Plotwright
