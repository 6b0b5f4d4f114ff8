/*
 * Gives a map event its own copy of a common event's command list and writes the event's own
 * jumps, damage, animations and facing into it. WakeStep makes the copy and EnableStep subscribes
 * to the parser's mode changes. Whenever that mode becomes Main, OnParsingModeChanged picks the
 * updates that suit the type of action, and these walk the commands in list order. Routes are told
 * apart by their place in that order, so adding, removing or moving commands in a template can
 * shift which numbers go where.
 */
#include "commands/VyraPlatformingEvent.h"

#include "commands/ChangeActorDataCommand.h"
#include "commands/SetMoveRouteCommand.h"
#include "commands/ShowAnimationCommand.h"
#include "core/utilities/Text.h"
#include "cutscene/commands/ConditionalCommand.h"
#include "database/events/CommonEventsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/events/TileEventBehaviour.h"

namespace Plotwright {

ENGINE_FIELDS(VyraPlatformingEvent, data)

using enum PlatformEventInfo::PlatformActionType;

// --- The template

void VyraPlatformingEvent::WakeStep() {
    // Has to come before the setup, which puts the copied graph into this component.
    tileEventBehaviour = Owner()->GetComponent<TileEventBehaviour>();
    // The result isn't looked at: after a failure m_graph stays null, commands() is empty, and the
    // later updates find nothing to change.
    SetupCutsceneGraphFromCommonEvent();
}

void VyraPlatformingEvent::EnableStep() {
    tileEventBehaviour->cutsceneParser->parsingModeChanged.Subscribe(
        this, &VyraPlatformingEvent::OnParsingModeChanged);
}
void VyraPlatformingEvent::DisableStep() {
    // Undoes the subscription of EnableStep, and passes quietly if the event or its parser is
    // absent.
    if (tileEventBehaviour && tileEventBehaviour->cutsceneParser)
        tileEventBehaviour->cutsceneParser->parsingModeChanged.Unsubscribe(this);
}

bool VyraPlatformingEvent::SetupCutsceneGraphFromCommonEvent() {
    const auto* database = CommonEventsDatabase::Instance();
    const std::string id = std::to_string(data.commonEventId);
    auto fail = [this](const std::string& message) {
        engine::LogError(message, this);
        return false;
    };
    // Ids count from 0: with 10 common events, 9 is the highest that passes and 10 is refused.
    if (const int count = database->commonEventsCollection->commonEvents.size();
        data.commonEventId >= count)
        return fail("VyraPlatformingEvent.SetupCutsceneGraphFromCommonEvent: commonEventId (" + id +
                    ") exceeds CommonEventsDatabase.Instance.commonEvents.Length (" +
                    std::to_string(count) + ")");
    const CommonEvent* commonEvent = database->GetCommonEvent(data.commonEventId);
    if (!commonEvent) return fail("Could not get common event for id: " + id);
    if (!commonEvent->cutsceneGraph->cutsceneScheme)
        return fail("VyraPlatformingEvent.SetupCutsceneGraphFromCommonEvent: common event at id " +
                    id +
                    " is null. Cannot assign a CutsceneGraph to the tileEventBehaviour and trigger "
                    "components. Check that the id is correct and the CommonEventsDatabase array "
                    "contains a reference to the corresponding common event CutsceneGraph");
    // A clone, because the updates overwrite values inside the commands; without it, events that
    // use the same template would overwrite each other's numbers.
    m_graph = commonEvent->cutsceneGraph->cutsceneScheme->Clone();
    m_graph->GoWithLastRef();
    // Has to be the very object that m_graph holds, or the updates would change commands that the
    // event never runs.
    tileEventBehaviour->cutsceneGraph->cutsceneScheme = m_graph;  // the triggers share it
    return true;
}

std::vector<Command*> VyraPlatformingEvent::commands() const {
    return m_graph ? m_graph->Commands() : std::vector<Command*>();
}

// --- What is its own

namespace {

// The routes of a template, as they are counted from 0, are for one way to fall or for the other.
enum class Group { None, First, Second };

// The counts depend on how the templates are laid out. In a pit, routes 0 to 3 are First and the
// rest Second. On the motorcycle, 0 to 2 belong to neither, 3 to 8 are Second, and First comes
// last, from 9 on. Elsewhere the first eight are First.
Group GroupOf(PlatformEventInfo::PlatformActionType type, int route) {
    switch (type) {
        case FallPit:
            return route < 4 ? Group::First : Group::Second;
        case FallNoDamage_Motorcycle:
        case FallDamage_Motorcycle:
            return route < 3 ? Group::None : route < 9 ? Group::Second : Group::First;
        default:
            return route < 8 ? Group::First : Group::Second;
    }
}

// Compares ranges, so it relies on the order of the enumerators: one that is inserted between two
// ends counts as a fall too.
bool IsFall(PlatformEventInfo::PlatformActionType type) {
    return (type >= FallNoDamage_typeA && type <= FallPit) ||
           (type >= FallNoDamage_typeB && type <= FallDamage_typeB) ||
           (type >= FallNoDamage_Shirtless_typeA && type <= FallNoDamage_Shirtless_typeC) ||
           type == FallNoDamage_Motorcycle || type == FallDamage_Motorcycle;
}

void ReplaceAll(std::string& text, std::string_view what, std::string_view with) {
    // Goes on behind each replacement, so text just put in isn't searched again.
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size())
        text.replace(at, what.size(), with);
}

// The sheets of riders end in the side that they face.
std::string GraphicOfRider(std::string graphic, bool isLeft, const std::string& condition) {
    isLeft ? ReplaceAll(graphic, " R", " L") : ReplaceAll(graphic, " L", " R");
    // Any other condition needs no more than the change of side above.
    if (condition != "Vezi 1arm") return graphic;
    const std::string name = UtilityFunctions::ToLowerCase(graphic);
    // These two sheets have no side in their names, so they are kept as they are for both
    // directions.
    if (name == "$vezi bike 1arm" || name == "$vezi fall bike 1arm") return graphic;
    return isLeft ? "$vezi bike jump 1arm l" : "$vezi bike jump r";
}

void SetJumps(SetMoveRouteCommand& route, engine::Vector2Int way) {
    for (MoveRouteData& move : route.moveRoute.moveRouteData)
        if (move.commandType == MoveRouteCommandType::Jump) move.vector2IntValue = way;
}

// Every turn and graphic is set from the wanted side, not flipped, so running this again at the
// next cutscene with the same data changes nothing more.
void SetRide(SetMoveRouteCommand& route, bool isLeft, const std::string& condition) {
    for (MoveRouteData& move : route.moveRoute.moveRouteData) {
        if (move.commandType == MoveRouteCommandType::TurnLeft ||
            move.commandType == MoveRouteCommandType::TurnRight)
            move.commandType =
                isLeft ? MoveRouteCommandType::TurnLeft : MoveRouteCommandType::TurnRight;
        if (move.commandType == MoveRouteCommandType::ChangeGraphic)
            move.stringValue = GraphicOfRider(move.stringValue, isLeft, condition);
    }
}

// The variable that the condition begins with, if it begins with one.
const GameVariable* FirstVariable(const ConditionalCommand& branch) {
    const auto& elements = branch.conditionalData.elements;
    if (elements.empty()) return nullptr;
    const ExpressionData& left = elements.front().leftExpression;
    return left.inputType == ExpressionData::InputType::GameVariable
               ? left.inputGVRef.gameVariable()
               : nullptr;
}

// A missing animation counts as one, so that an empty place in the template gets filled as well.
bool IsFallAnimation(const AnimationData* animation) {
    return !animation || (animation->id >= 106 && animation->id <= 110);
}

}  // namespace

void VyraPlatformingEvent::OnParsingModeChanged(ParsingMode mode) {
    if (mode != ParsingMode::Main) return;
    const auto type = data.platformActionType;
    if (IsFall(type)) UpdateCutsceneGraphCommandValues();
    // Comes after the general update on purpose: both types are falls too, and this overwrites
    // jumps which that one has just set.
    if (type == FallNoDamage_Motorcycle || type == FallDamage_Motorcycle) UpdateMotorcycle_Fall();
    if (type == Motorcycle_Ramp) UpdateMotorcycle_Ramp();
}

void VyraPlatformingEvent::UpdateCutsceneGraphCommandValues() {
    // These three carry over from command to command: damage and animations have no group of their
    // own and take that of the last grouped route before them.
    int routes = 0;
    bool isSecond = false;
    std::string condition;
    for (Command* command : commands()) {
        if (const auto* branch = dynamic_cast<ConditionalCommand*>(command)) {
            // A condition that doesn't begin with a variable leaves the earlier name in force for
            // the routes that follow.
            if (const GameVariable* variable = FirstVariable(*branch)) condition = variable->name;
        } else if (auto* route = dynamic_cast<SetMoveRouteCommand*>(command)) {
            // Counts every route, even those skipped below, since GroupOf goes by the place among
            // all of them.
            const Group group = GroupOf(data.platformActionType, routes++);
            if (group == Group::None) continue;
            isSecond = group == Group::Second;
            // With an ordinary fall, routes 0 to 7 jump by {0, fallDistance}. Route 8 takes
            // jumpVector and the rider's side, and damage that comes after it is fallDamagePage2.
            SetJumps(*route, isSecond ? data.jumpVector : engine::Vector2Int{0, data.fallDistance});
            if (isSecond) SetRide(*route, data.bikeDirIsLeft, condition);
        } else if (auto* damage = dynamic_cast<ChangeActorDataCommand*>(command)) {
            // Only changes of HP for a fixed actor are fall damage here; other changes keep the
            // template's value.
            if (damage->changeCommandType == ChangeActorDataCommand::ChangeCommandType::ChangeHP &&
                damage->fixedActor)
                damage->setValue = isSecond ? data.fallDamagePage2 : data.fallDamagePage1;
        } else if (auto* show = dynamic_cast<ShowAnimationCommand*>(command)) {
            constexpr int player = -1;
            // Animations on other events, or with ids outside 106 to 110, stay as the template has
            // them.
            if (show->targetEventId == player && IsFallAnimation(show->animation))
                show->animation =
                    isSecond ? data.fallDamageAnimationPage2 : data.fallDamageAnimationPage1;
        }
    }
}

// --- On the motorcycle

void VyraPlatformingEvent::UpdateMotorcycle_Fall() {
    for (Command* command : commands()) {
        // Routes behind this label keep the jumps that the general update gave them. Those before
        // it all take the motorcycle's vector, including the first three, which that update skips.
        if (Command::ShortNameOf(command->GetClass()) == "FlowLabel_ExitEventProcessing") return;
        if (auto* route = dynamic_cast<SetMoveRouteCommand*>(command))
            SetJumps(*route, data.motorcycleJumpVector);
    }
}

namespace {

// The truths that the condition asks of the game, declared beside it or named in its text.
std::vector<CustomExpressionVariable*> CustomBools(ConditionalData& condition) {
    // Holds pointers into the condition itself, so that the caller can change the variables in
    // place. They last only as long as those collections aren't resized.
    std::vector<CustomExpressionVariable*> found;
    auto add = [&found](CustomVariablesCollection& collection) {
        for (CustomExpressionVariable& variable : collection.customVariables)
            if (variable.comparisonType == ComparisonType::Bool) found.push_back(&variable);
    };
    add(condition.customVariablesCollection);
    for (ConditionalDataElement& element : condition.elements) {
        add(element.leftExpression.customVariablesCollection);
        add(element.rightExpression.customVariablesCollection);
    }
    return found;
}

}  // namespace

void VyraPlatformingEvent::UpdateMotorcycle_Ramp() {
    const std::vector<Command*> all = commands();
    if (all.empty()) return;
    constexpr size_t place = 3;  // behind the entry and two others
    // The list needs at least four commands; a shorter one ends in the same error as a wrong
    // class.
    auto* isFacing = all.size() > place ? dynamic_cast<ConditionalCommand*>(all[place]) : nullptr;
    if (!isFacing)
        return engine::LogError(
            "UpdateMotorcycle_Ramp; expected command for player is facing check is not a "
            "ConditionalCommand!",
            this);
    const std::vector<CustomExpressionVariable*> variables = CustomBools(isFacing->conditionalData);
    // With none or several there is no telling which one asks for the facing, so nothing is
    // changed, not even the jumps below.
    if (variables.size() != 1)
        return engine::LogError(
            "UpdateMotorcycleRamp; ConditionalCommand for player is facing does not have correct "
            "custom bool variable setup! customBools.Count: " +
                std::to_string(variables.size()),
            this);
    // The facing check now compares with the side of this event's ramp.
    variables.front()->intParameter2 =
        static_cast<int>(data.bikeDirIsLeft ? RPGDir4::Left : RPGDir4::Right);
    for (Command* command : all)
        if (auto* route = dynamic_cast<SetMoveRouteCommand*>(command))
            SetJumps(*route, data.motorcycleJumpVector);
}

}  // namespace Plotwright
