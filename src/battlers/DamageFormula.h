#pragma once

namespace Plotwright {
class DamageData;
}

namespace BattleSystem {

class Battler;

// What the damage's formula gives when this user hits this target. 0, with an error, for what isn't
// a number.
float EvaluateDamage(const Plotwright::DamageData& damage, const Battler& user,
                     const Battler& target);

}  // namespace BattleSystem
