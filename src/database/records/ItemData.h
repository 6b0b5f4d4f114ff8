#pragma once

#include "database/records/AbstractItem.h"
#include "database/records/BaseItemSkillData.h"

namespace Plotwright {

// Something to use, or a key item to keep. In files it succeeds, once, unless they say otherwise.
class ItemData : public AbstractItem, public BaseItemSkillData {
    ENGINE_RECORD(ItemData, AbstractItem)

    enum class ItemType { Normal = 1, KeyItem };
    MEMBER_ENUM_NAMES(ItemType, Normal, KeyItem)

    ItemType itemType = ItemType::Normal;
    bool consumable = false;

    // --- Use
    UseScope scope = UseScope::None;
    Plotwright::Occasion occasion = Plotwright::Occasion::Always;
    int speed = 0;
    float successRate = 0;  // percent
    int repeats = 0;
    int tpGain = 0;
    Plotwright::HitType hitType = Plotwright::HitType::CertainHit;
    RecordId<Table::Animations> animationIndex;
    Plotwright::DamageData damageData;
    std::vector<Plotwright::EffectsData> effectsData;
    Plotwright::TimedHitConfig timedHitConfig;
    bool antiFail = false;  // a miss isn't shown
    bool oneAnimation = false;
    bool canUseOnDeadMember = false;
    bool skipPostSkillDelay = false;

    std::string GetAnimationAddress() const;  // empty without an animation
    int GetItemTypeIndex() const override { return static_cast<int>(itemType); }

    // --- BaseItemSkillData
    UseScope Scope() const override { return scope; }
    Plotwright::Occasion Occasion() const override { return occasion; }
    int Speed() const override { return speed; }
    float SuccessRate() const override { return successRate; }
    int Repeats() const override { return repeats; }
    int TpGain() const override { return tpGain; }
    Plotwright::HitType HitType() const override { return hitType; }
    int AnimationIndex() const override { return animationIndex; }
    const Plotwright::DamageData& DamageData() const override { return damageData; }
    const std::vector<Plotwright::EffectsData>& EffectsData() const override { return effectsData; }
    const Plotwright::TimedHitConfig& TimedHitConfig() const override { return timedHitConfig; }
    bool UsesTimedHits() const override { return false; }
    bool CanUseOnDeadMember() const override { return canUseOnDeadMember; }
    bool CanUseInBattle() const override;
    bool CanUseFromMenu() const override;
    bool AntiFail() const override { return antiFail; }
    bool SkipPostSkillDelay() const override { return skipPostSkillDelay; }

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
