/*
 * Keeps the state record of somebody on a map and is the gate through which it changes. A change
 * comes in as a whole record or as one property in a std::any, is written to the record first and
 * is then told to the object itself and to its active components. Whoever is told therefore reads
 * the new state already. A value of the wrong type ends as a logged error and a false result, not
 * as an exception for the caller.
 */
#include "overworld/events/EventBehaviour.h"

#include "core/utilities/TextForm.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/characters/CharacterAnimator.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/characters/MapTransform.h"

namespace Plotwright {

using RefreshOption = RefreshStateCallbackOptions::RefreshOption;

ENGINE_FIELDS(EventBehaviour, animationMaterial, m_eventStateData)

namespace {

// What carries a number can stand for an enumeration's value.
template <class T>
T ValueAs(const std::any& value) {
    // The pointer form of any_cast gives null for another type instead of throwing, so a value
    // that holds the enumeration itself goes on to the cast below. That one throws on a mismatch,
    // which SetEventPropertyValue catches.
    if constexpr (std::is_enum_v<T>)
        if (const int* number = std::any_cast<int>(&value)) return static_cast<T>(*number);
    return std::any_cast<T>(value);
}

template <class... Types>
std::string TextOf(const std::any& value) {
    // The fold below compares the value's type with each listed type in turn, and a match replaces
    // this text. What isn't listed keeps it, so that the error message can be built for any value.
    std::string text = value.has_value() ? "a value of another kind" : "nothing";
    ((value.type() == typeid(Types) ? void(text = TextForm(std::any_cast<Types>(value))) : void()),
     ...);
    return text;
}

}  // namespace

void EventBehaviour::PlaceStep() {
    mapTransform = Owner()->GetComponent<MapTransform>();
    characterController = Owner()->GetComponent<CharacterController>();
    characterAnimator = Owner()->GetComponent<CharacterAnimator>();
}

void EventBehaviour::SetEventStateData(const EventBehaviourStateData& newData,
                                       const RefreshStateCallbackOptions& options) {
    // Has to come before the telling, as the components read the record through eventStateData().
    m_eventStateData = newData;
    TellOfChange(options);
}

void EventBehaviour::TellOfChange(const RefreshStateCallbackOptions& options) {
    // Without a changed part nobody is told, not even OnStateDataRefreshed.
    if (!options.refreshAny()) return;
    OnStateDataRefreshed(options);
    // The loop counts by index because a vector's iterators may become invalid when it grows.
    // Components that are switched off are passed over; they catch up in their EnableStep.
    const std::vector<engine::Component*>& components = Owner()->Components();
    for (size_t i = 0; i < components.size(); ++i)  // one of them may add another
        if (auto* part = engine::As<EventBehaviourComponent>(components[i]);
            part && part->IsActiveAndEnabled())
            part->OnStateDataRefresh(options);
}

bool EventBehaviour::SetEventPropertyValue(EventVariableType type, const std::any& value,
                                           bool runRefreshCallbacks) {
    // The check relies on the order of the enumeration: a property must stand after Undefined and
    // no later than IsOverridingCharacterGraphicSprite, self switches included.
    if (type <= EventVariableType::Undefined ||
        type > EventVariableType::IsOverridingCharacterGraphicSprite) {
        engine::LogError("EventBehaviour.SetEventPropertyValue for " + engine::EnumName(type) +
                         " has not yet been implemented");
        return false;
    }
    try {
        // A self switch isn't part of the record, so it goes to the virtual method. The value must
        // be a real bool here: an int throws and is logged below.
        if (EventVariableTypeIsSelfSwitch(type))
            return SetSelfSwitchValue(type, std::any_cast<bool>(value));
        // The record changes even when runRefreshCallbacks is false; then it just happens
        // silently, and the result is still true.
        RefreshStateCallbackOptions options = ChangeState(type, value);
        if (runRefreshCallbacks) TellOfChange(options);
        return true;
    } catch (const std::exception& error) {
        engine::LogError("Invalid Cast for EventVariableType." + engine::EnumName(type) +
                             "; value.ToString(): \"" +
                             TextOf<bool, int, float, std::string, engine::Vector2>(value) +
                             "\"\n" + error.what(),
                         this);
        return false;
    }
}

RefreshStateCallbackOptions EventBehaviour::ChangeState(EventVariableType type,
                                                        const std::any& value) {
    EventBehaviourStateData& state = m_eventStateData;
    // T comes from the record's field, so the field decides which type the value must have. If the
    // cast throws, the field keeps its old value.
    auto set = [&]<class T>(T& property, RefreshOption changed = RefreshOption::Other) {
        property = ValueAs<T>(value);
        return RefreshStateCallbackOptions{changed};
    };
    constexpr RefreshOption graphic = RefreshOption::CharacterGraphicSpriteInfo;
    switch (type) {
        case EventVariableType::Speed:
            return set(state.moveSpeed);
        case EventVariableType::Frequency:
            return set(state.moveFrequency);
        case EventVariableType::WalkingAnimation:
            return set(state.walkAnimation);
        case EventVariableType::SteppingAnimation:
            return set(state.stepAnimation);
        case EventVariableType::DirectionFix:
            return set(state.directionFix);
        case EventVariableType::Through:
            return set(state.through);
        case EventVariableType::Transparent:
            return set(state.transparent);
        case EventVariableType::Opacity:
            return set(state.opacity);
        case EventVariableType::Blending:
            return set(state.blendType);
        case EventVariableType::MapPosition:
            return set(state.mapPosition, RefreshOption::MapPosition);
        // The direction is a part of spriteInfo and goes through its setter, but is told as Other
        // and not as a change of the graphic.
        case EventVariableType::RPGDir4:
            state.spriteInfo.SetRPGDir4(ValueAs<RPGDir4>(value));
            return {RefreshOption::Other};
        case EventVariableType::ParsingMode:
            return set(state.parsingMode);
        case EventVariableType::ParsingCommandIndex:
            return set(state.parsingCommandIndex, RefreshOption::Parsing);
        case EventVariableType::Graphic:
            return set(state.spriteInfo, graphic);
        case EventVariableType::CharacterGraphicIndexedStringKey:
            state.spriteInfo.SetCharacterGraphicIndexedStringKey(ValueAs<IndexedStringKey>(value));
            return {graphic};
        case EventVariableType::CharacterGraphicFrame:
            state.spriteInfo.SetFrame(ValueAs<int>(value));
            return {graphic};
        case EventVariableType::IsOverridingCharacterGraphicSprite:
            return set(state.overridingCharacterGraphicSprite, graphic);
        default:
            return {};
    }
}

// There are no self switches at this level; a derived class that has some overrides this.
bool EventBehaviour::SetSelfSwitchValue(EventVariableType, bool) { return false; }

void EventBehaviour::SetCharacterGraphic(const CharacterGraphicSpriteInfo& spriteInfo,
                                         bool overrideValue) {
    // The flag is stored silently and first, so that the one refresh that the graphic sets off
    // finds both values in place.
    SetEventPropertyValue(EventVariableType::IsOverridingCharacterGraphicSprite, overrideValue,
                          false);
    SetEventPropertyValue(EventVariableType::Graphic, spriteInfo, true);
}

void EventBehaviour::EnsureCharacterAnimator() {
    // PlaceStep may have found one already, so a second is never added here.
    if (!characterAnimator) characterAnimator = Owner()->AddComponent<CharacterAnimator>();
}

void EventBehaviour::PrepareEventStateData() {
    // Needs a characterController. The parts aren't told, since the record only takes over the
    // position that the controller reports.
    SetEventPropertyValue(EventVariableType::MapPosition,
                          characterController->LastStationaryRPGPosition(), false);
}

}  // namespace Plotwright
