#pragma once

#include <string>

#include "engine/data/Enum.h"
#include "engine/math/Rect.h"

// What commands tell an authoring tool. The game itself never reads it.

namespace engine {
class Class;
}

namespace Plotwright {

// Where a kind of command stands in the menu of commands, and in which order. It stands behind the
// class's fields:
//     const AddCommandMenuAttribute menu(DebugLogCommand::ClassInfo(), "Debug/Log", 0);
struct AddCommandMenuAttribute {
    AddCommandMenuAttribute(const engine::Class& commandType, std::string createMenuPath,
                            int menuPriority);
    std::string createMenuPath;
    int menuPriority;
};
// The class's own one or else the nearest base's; none when there is none.
const AddCommandMenuAttribute* GetAddCommandMenuAttribute(const engine::Class& commandType);

// How a link to another command is drawn.
struct CommandLinkAttribute {
    bool allowInput;
    bool drawPropertyLabel;
    bool allowCrossSchemeReferences;
};

// A field that is shown without opening the command.
enum class DrawInPreviewAttributeType { PropertyField, LabelOnly, LabelWithPropertyName };
ENUM_NAMES(DrawInPreviewAttributeType, PropertyField, LabelOnly, LabelWithPropertyName)
struct DrawInPreviewAttribute {
    bool allowEditing;
    DrawInPreviewAttributeType fieldType;
    std::string labelStyle;
    float labelWidth;
};

// Where a command's node lies.
struct NodeEditorData {
    engine::Rect windowRect{10, 10, 50, 200};
};

}  // namespace Plotwright
