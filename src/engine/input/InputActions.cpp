/*
 * Builds the actions of a JSON file and finds them by address. ReadJson walks the groups,
 * ReadAction makes an action of an entry, and ReadBindings gives it its controls, from one list or
 * from a list for each side. The order in the file matters, since a list can name only an action
 * that was read before it. A mistake is reported and the reading goes on behind it.
 */
#include "engine/input/InputActions.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"

namespace engine {

ENGINE_FIELDS(InputActions)

InputAction* InputActions::Find(std::string_view name) const {
    for (const Ref<InputAction>& action : m_actions)
        if (action && action->Address() == name) return action;
    return nullptr;
}

void InputActions::ReadJson(const Json& content) {
    if (!content.IsObject()) return content.ReportExpected("groups of actions");
    for (Json group : content) {
        if (!group.IsObject()) {
            group.ReportExpected("a group of actions");
            continue;
        }
        for (Json action : group)
            ReadAction(action, std::string(group.key()) + "/" + std::string(action.key()));
    }
}

void InputActions::ReadAction(const Json& from, const std::string& name) {
    if (Find(name)) return from.Report("there is another action \"" + name + "\"");
    auto* action = new InputAction;
    action->name = from.key();
    // Find compares addresses, and Add is what sets this one, such as "Player/Accept".
    Game::Current().assets->Add(*action, name);
    m_actions.push_back(action);
    if (!from.IsObject()) return ReadBindings(from, *action, {});
    action->type = InputAction::Type::Vector2;
    for (Json side : from) {
        Vector2 direction = DirectionNamed(side.key());
        // Zero stands for a name that is no direction.
        if (direction == Vector2())
            side.Report("an action has the sides up, down, left and right");
        else
            ReadBindings(side, *action, direction);
    }
}

void InputActions::ReadBindings(const Json& from, InputAction& action, Vector2 direction) {
    if (!from.IsList()) return from.ReportExpected("a list of controls");
    for (Json binding : from) {
        if (const InputAction* other = Find(binding.Text())) {
            // The controls are copied as they are now, with this side's direction in place of
            // their own.
            for (const InputAction::Binding& each : other->Bindings())
                action.AddBinding(each.path, direction);
            continue;
        }
        ControlPath path(binding.Text());
        if (std::string mistake = path.Mistake(); !mistake.empty())
            binding.Report(mistake);
        else
            action.AddBinding(path, direction);
    }
}

}  // namespace engine
