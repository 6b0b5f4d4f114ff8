/*
 * Defines the built-in trigger types and finds them again by id or by name. Both lookups go
 * through GetAll, so they also see types that are defined elsewhere with Define.
 */
#include "cutscene/parsing/CutsceneTriggerType.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(CutsceneTriggerType)

const CutsceneTriggerType CutsceneTriggerType::None = Define(0, "None");
// Ids are not positions: 1 is left out here, so GetNameAtEnumIndex(2) gives "OnEnable", though it
// is the second type in this list.
const CutsceneTriggerType CutsceneTriggerType::OnEnable = Define(2, "OnEnable");
const CutsceneTriggerType CutsceneTriggerType::OnStart = Define(3, "OnStart");
const CutsceneTriggerType CutsceneTriggerType::OnUpdate = Define(4, "OnUpdate");
const CutsceneTriggerType CutsceneTriggerType::OnLateUpdate = Define(5, "OnLateUpdate");
const CutsceneTriggerType CutsceneTriggerType::OnFixedUpdate = Define(6, "OnFixedUpdate");

CutsceneTriggerType CutsceneTriggerType::Define(int id, std::string name) {
    return EnumerationBase::Define<CutsceneTriggerType>(id, std::move(name));
}

std::string CutsceneTriggerType::GetNameAtEnumIndex(int index) {
    for (const CutsceneTriggerType& type : GetAll<CutsceneTriggerType>())
        if (type.Id() == index) return type.Name();
    return "";
}

void CutsceneTriggerType::ReadFrom(const engine::Json& from, engine::References&) {
    std::string names;
    for (const CutsceneTriggerType& type : GetAll<CutsceneTriggerType>()) {
        if (from.IsText() && from.Text() == type.Name()) {
            *this = type;
            return;
        }
        // The names are gathered along the way, so that when none has matched the report can list
        // them all. The value then stays as it was.
        names += (names.empty() ? "" : ", ") + type.Name();
    }
    from.ReportExpected("one of " + names);
}

}  // namespace Plotwright
