#pragma once

#include <string_view>

#include "core/containers/EnumerationBase.h"

namespace Plotwright {

// When a trigger fires by itself. Authored files write the name. The game defines types of its own,
// with ids from 100 up.
class CutsceneTriggerType : public EnumerationBase {
    ENGINE_RECORD(CutsceneTriggerType, EnumerationBase)

    CutsceneTriggerType() : EnumerationBase(0, "None") {}
    // Makes a new type; each is defined once, as a constant.
    static CutsceneTriggerType Define(int id, std::string name);
    static const CutsceneTriggerType None, OnEnable, OnStart, OnUpdate, OnLateUpdate, OnFixedUpdate;

    static std::string GetNameAtEnumIndex(int index);  // empty when there is no such value

    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    using EnumerationBase::EnumerationBase;
};

}  // namespace Plotwright
