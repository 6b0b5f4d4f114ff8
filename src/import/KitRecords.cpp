/*
 * Registers the fields of the import records with the engine and turns the system file's messages
 * into localized texts. The field lists are more than bookkeeping: ToArray walks the one for the
 * messages instead of naming the members, so that list decides which texts come out and in what
 * order. A member added to a record in the header has to be added to its list here as well, or
 * code that goes by the lists passes it over.
 */
#include "import/KitRecords.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

// Each depth registers the single member that it inherits from GrowingArray; the nesting comes
// from the element type, so an S3DArray holds S2DArrays, which hold S1DArrays of numbers.
ENGINE_FIELDS(S1DArray, array)
ENGINE_FIELDS(S2DArray, array)
ENGINE_FIELDS(S3DArray, array)
ENGINE_FIELDS(S4DArray, array)
ENGINE_FIELDS(S5DArray, array)

ENGINE_FIELDS(SoundJSONData, name, pan, pitch, volume)
ENGINE_FIELDS(AreaJSONData, bgm, characterIndex, characterName, startMapId, startX, startY)
ENGINE_FIELDS(AnimationEventJSONData, flashColor, flashDuration, flashScope, frame, se)
ENGINE_FIELDS(AnimationJSONData, id, animation1Hue, animation1Name, animation2Hue, animation2Name,
              frames, name, position, timings)
ENGINE_FIELDS(AnimationJSONContainer, animations)
ENGINE_FIELDS(RawAnimationEvent, flashColor, flashDuration, flashScope, frame, se)
ENGINE_FIELDS(RawAnimationData, id, animation1Hue, animation1Name, animation2Hue, animation2Name,
              frames, position, timings)

ENGINE_FIELDS(CodeData, code, indent, parameters)
ENGINE_FIELDS(PageData::ConditionData, actorId, actorValid, itemId, itemValid, selfSwitchCh,
              selfSwitchValid, switch1Id, switch1Valid, switch2Id, switch2Valid, variableId,
              variableValid, variableValue)
ENGINE_FIELDS(PageData::ImageData, tileId, characterName, direction, pattern, characterIndex)
ENGINE_FIELDS(PageData::MoveRouteData, list, repeat, skippable, wait)
ENGINE_FIELDS(PageData, conditions, directionFix, image, moveFrequency, moveRoute, moveSpeed,
              moveType, priorityType, stepAnime, through, trigger, walkAnime, list)
ENGINE_FIELDS(EventData, id, name, note, pages, x, y, order)

ENGINE_FIELDS(AttackMotionsJSONData, type, weaponImageId)
ENGINE_FIELDS(BattlersJSONData, actorId, equips, level)
ENGINE_FIELDS(MessagesJSONData, actionFailure, actorDamage, actorDrain, actorGain, actorLoss,
              actorNoDamage, actorNoHit, actorRecovery, alwaysDash, bgmVolume, bgsVolume, buffAdd,
              buffRemove, commandRemember, counterAttack, criticalToActor, criticalToEnemy,
              debuffAdd, defeat, emerge, enemyDamage, enemyDrain, enemyGain, enemyLoss,
              enemyNoDamage, enemyNoHit, enemyRecovery, escapeFailure, escapeStart, evasion,
              expNext, expTotal, file, levelUp, loadMessage, magicEvasion, magicReflection,
              meVolume, obtainExp, obtainGold, obtainItem, obtainSkill, partyName, possession,
              preemptive, saveMessage, seVolume, substitute, surprise, useItem, victory)
ENGINE_FIELDS(TermsJSONData, basic, commands, parameters, messages)
ENGINE_FIELDS(RawSystemData, airship, armorTypes, attackMotions, battleBgm, battleBack1Name,
              battleBack2Name, battlerHue, battlerName, boat, currencyUnit, defeatMe, editMapId,
              elements, equipTypes, gameTitle, gameoverMe, locale, magicSkills, menuCommands,
              optDisplayTp, optDrawTitle, optExtraExp, optFloorDeath, optFollowers, optSideView,
              optSlipDeath, optTransparent, partyMembers, ship, skillTypes, sounds, startMapId,
              startX, startY, switches, terms, testBattlers, testTroopId, title1Name, title2name,
              titleBgm, variables, versionId, victoryMe, weaponTypes, windowTone)

std::vector<LocalizedString> MessagesJSONData::ToArray() const {
    // Inserting or moving a name in the ENGINE_FIELDS list shifts the place of the texts behind
    // it, which matters to whoever picks them by index.
    const std::vector<engine::Field>& fields = ClassInfo().fields;
    engine::Log("properties.Length: " + std::to_string(fields.size()));
    // In() gives an untyped address that is cast to a string without a check. The fields
    // registered for this struct must therefore stay std::string; an int among them would be read
    // as a string, which is undefined behaviour.
    std::vector<LocalizedString> texts;
    for (const engine::Field& field : fields)
        texts.emplace_back(*static_cast<const std::string*>(field.In(this)));
    // Empty messages are kept too, so index and field agree: actionFailure is at 0, actorDamage at
    // 1.
    return texts;
}

}  // namespace Plotwright
