#pragma once

#include <span>

#include "engine/data/Enum.h"

namespace Plotwright {

// The numbers that a battler has.
enum class StatusParameter { Level, EXP, HP, MP, TP };
ENUM_NAMES(StatusParameter, Level, EXP, HP, MP, TP)

// How strong a battler is: most HP, most MP, attack, defence, magic attack, magic defence, agility,
// luck. Most TP is the same for everybody.
enum class BattleParameter { MHP, MMP, ATK, DEF, MAT, MDF, AGI, LUK, MTP = 100 };
ENUM_NAMES(BattleParameter, MHP, MMP, ATK, DEF, MAT, MDF, AGI, LUK, MTP)

// Chances, from 0 to 1: to hit, evade, land a critical hit, escape one, evade magic, reflect it,
// and counter; then the shares of HP, MP and TP that come back each turn.
enum class ExParameter { HIT, EVA, CRI, CEV, MEV, MRF, CNT, HRG, MRG, TRG };
ENUM_NAMES(ExParameter, HIT, EVA, CRI, CEV, MEV, MRF, CNT, HRG, MRG, TRG)

// Factors, 1 for most: on being chosen as a target, on guarding, on recovery, on what medicine
// does, on MP costs, on TP gained, on physical, magical and floor damage, and on experience.
enum class SpParameter { TGR, GRD, REC, PHA, MCR, TCR, PDR, MDR, FDR, EXR };
ENUM_NAMES(SpParameter, TGR, GRD, REC, PHA, MCR, TCR, PDR, MDR, FDR, EXR)

// The families above.
enum class RPGParameterType { Status, Battle, Ex, Sp };
ENUM_NAMES(RPGParameterType, Status, Battle, Ex, Sp)

}  // namespace Plotwright
