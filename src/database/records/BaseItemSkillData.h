/*
 * Gathers what usable things have in common, so that code can work with one through a pointer or
 * reference to this base. The fields are public, and the getters named after them return them
 * unchanged. Whether timed hits are used and whether the menu allows it are left to the derived
 * classes, which must answer both.
 */
#pragma once

#include <string>
#include <vector>

#include "database/records/DamageData.h"
#include "database/records/EffectsData.h"
#include "database/records/RecordId.h"
#include "database/records/TimedHitConfig.h"
#include "database/records/UseScope.h"

namespace Plotwright {

enum class Occasion { Always, BattleScreen, MenuScreen, Never };
ENUM_NAMES(Occasion, Always, BattleScreen, MenuScreen, Never)

enum class HitType { CertainHit, PhysicalAttack, MagicalAttack };
ENUM_NAMES(HitType, CertainHit, PhysicalAttack, MagicalAttack)

// What can be used, a skill or an item, for whoever doesn't care which.
class BaseItemSkillData {
public:
    // Lets a derived object be deleted through a pointer to this class.
    virtual ~BaseItemSkillData() = default;

    UseScope scope = UseScope::None;
    // The full name is needed, because inside the class Occasion means the getter below, which
    // hides the enum. The same holds for HitType, DamageData, EffectsData and TimedHitConfig.
    Plotwright::Occasion occasion = Plotwright::Occasion::Always;
    int speed = 0;
    float successRate = 0;  // percent
    int repeats = 0;
    int tpGain = 0;
    Plotwright::HitType hitType = Plotwright::HitType::CertainHit;
    Plotwright::DamageData damageData;
    std::vector<Plotwright::EffectsData> effectsData;
    Plotwright::TimedHitConfig timedHitConfig;
    bool canUseOnDeadMember = false;

    // --- What is seen of it
    RecordId<Table::Animations> animationIndex;
    bool oneAnimation = false;
    bool antiFail = false;  // a miss isn't shown
    bool skipPostSkillDelay = false;

    UseScope Scope() const { return scope; }
    Plotwright::Occasion Occasion() const { return occasion; }
    int Speed() const { return speed; }
    float SuccessRate() const { return successRate; }
    int Repeats() const { return repeats; }
    int TpGain() const { return tpGain; }
    Plotwright::HitType HitType() const { return hitType; }
    int AnimationIndex() const { return animationIndex; }
    std::string GetAnimationAddress() const;  // empty without an animation
    const Plotwright::DamageData& DamageData() const { return damageData; }
    // Returned by reference, so the result lasts no longer than this object.
    const std::vector<Plotwright::EffectsData>& EffectsData() const { return effectsData; }
    const Plotwright::TimedHitConfig& TimedHitConfig() const { return timedHitConfig; }
    virtual bool UsesTimedHits() const = 0;
    bool CanUseOnDeadMember() const { return canUseOnDeadMember; }
    bool CanUseInBattle() const;
    // Unlike CanUseInBattle, this isn't worked out from the occasion here.
    virtual bool CanUseFromMenu() const = 0;
    bool AntiFail() const { return antiFail; }
    bool SkipPostSkillDelay() const { return skipPostSkillDelay; }
};

}  // namespace Plotwright
