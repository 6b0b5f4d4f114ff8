#pragma once

#include <string>
#include <vector>

#include "database/records/DamageData.h"
#include "database/records/EffectsData.h"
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
    virtual ~BaseItemSkillData() = default;

    virtual UseScope Scope() const = 0;
    virtual Plotwright::Occasion Occasion() const = 0;
    virtual int Speed() const = 0;
    virtual float SuccessRate() const = 0;  // percent
    virtual int Repeats() const = 0;
    virtual int TpGain() const = 0;
    virtual Plotwright::HitType HitType() const = 0;
    virtual int AnimationIndex() const = 0;
    virtual const Plotwright::DamageData& DamageData() const = 0;
    virtual const std::vector<Plotwright::EffectsData>& EffectsData() const = 0;
    virtual const Plotwright::TimedHitConfig& TimedHitConfig() const = 0;
    virtual bool UsesTimedHits() const = 0;
    virtual bool CanUseOnDeadMember() const = 0;
    virtual bool CanUseInBattle() const = 0;
    virtual bool CanUseFromMenu() const = 0;
    virtual bool AntiFail() const = 0;
    virtual bool SkipPostSkillDelay() const = 0;
};

}  // namespace Plotwright
