#pragma once

#include "engine/kernel/Component.h"

namespace Plotwright {

// A component that shares something with the object it is copied from, and mustn't.
class IDuplicateCallback {
public:
    virtual ~IDuplicateCallback() = default;
    virtual void OnDuplicate() = 0;
};

// Tells the components of its object when that has woken as a copy of another one.
class DuplicationDetector : public engine::Component {
    ENGINE_CLASS(DuplicationDetector, engine::Component)

public:
    bool includeChildren = false;  // tells the components of active children too

protected:
    void WakeStep() override;

private:
    int backupInstanceId = 0;  // its own when it last woke; a copy has its original's
};

}  // namespace Plotwright
