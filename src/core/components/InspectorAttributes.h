#pragma once

#include <string>

#include "engine/data/Enum.h"

// What a field asks of an authoring tool that shows it. The game itself never reads these.

namespace engine {
class Class;
}

namespace Plotwright {

enum class InspectMode {
    Normal,
    ReadOnly,
    ReadOnlyRuntime,
    ReadOnlyEditor,
    ReadOnlyRuntimeHideEditor,
    ReadOnlyEditorHideRuntime,
    HideRuntime,
    HideEditor,
    ReadOnlyIf,
    HideIf,
    ReadOnlyIf_HideElse,
    HideIf_ReadOnlyElse,
};
ENUM_NAMES(InspectMode, Normal, ReadOnly, ReadOnlyRuntime, ReadOnlyEditor,
           ReadOnlyRuntimeHideEditor, ReadOnlyEditorHideRuntime, HideRuntime, HideEditor,
           ReadOnlyIf, HideIf, ReadOnlyIf_HideElse, HideIf_ReadOnlyElse)

struct InspectModeAttribute {
    InspectMode inspectMode;
    std::string memberConditional;  // the member that a mode with an "if" looks at
    bool ifValue;                   // and what it has to be
};

// To choose among the values of a class-based enumeration.
struct DrawEnumerationAttribute {
    const engine::Class* baseEnumType;
    bool includeDerivedTypes;
};

struct EnumMaskAttribute {};        // to choose several flags
struct GameObjectPathAttribute {};  // to choose an object, whose path the text then is

}  // namespace Plotwright
