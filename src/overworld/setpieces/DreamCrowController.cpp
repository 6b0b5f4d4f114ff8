#include "battle/BattleController.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/math/Curve.h"
#include "engine/ui/Image.h"
#include "overworld/maps/MapLoadingManager.h"
#include "services/audio/AudioPool.h"

namespace Plotwright {

using engine::RandomForLooks;

// In the dream: the crow that is fought there turns its head from side to side, and now and then
// much too fast.
class DreamCrowController : public engine::Component {
    ENGINE_CLASS(DreamCrowController, engine::Component)

public:
    int mapId = 342;
    RecordId<Table::Enemies> vudadCrowEnemyId = 244;
    std::vector<engine::Ref<engine::Sprite>> crowSprites;  // looking left, ahead and right
    AudioClipPreset headAnimationAudio;                    // as it turns

    // --- How far its head is turned, 0 to 1, while the swing goes from 0 to 1 and back
    engine::Curve timeCurve = engine::Curve::Flat(0, 0, 1);
    float timeCurveProgress = 0.5f, timeCurveSpeed = 0.5f;  // a second
    float crowSideTime = 0.25f;  // so near to 0 it looks left, so near to 1 right
    float startDelay = 4.1f;     // seconds until it begins
    bool dir = true;             // towards 1

    // --- Fast turns
    float crowFastTurnMinWait = 1, crowFastTurnMaxWait = 6;            // seconds between them
    float crowMinFastTurnSpeed = 4, crowMaxFastTurnSpeed = 6;          // of the swing
    float crowFastTurnMinDuration = 0.3f, crowFastTurnMaxDuration = 1;  // seconds

    GameVariableReference endGVRef{{GameVariableType::Bool}};  // it dies, and looks ahead

protected:
    void FrameStep() override {
        if (!IsFought() || startedDeath) return;
        if (startDelay > 0) {
            startDelay -= engine::Time::Delta();
            return Show(ahead);
        }
        if (!std::exchange(inPhase2, true)) {
            crowFastTurnWaitTimer = 8;
            crowFastTurnSpeed = RandomForLooks::Range(crowMinFastTurnSpeed, crowMaxFastTurnSpeed);
        }
        const GameVariable* end = endGVRef.gameVariable();
        startedDeath = end && end->boolValue();
        startedDeath ? Show(ahead) : UpdateVudadCrow();
    }

private:
    static constexpr size_t left = 0, ahead = 1, right = 2;

    bool IsFought() const {
        const auto& battle = *BattleSystem::BattleController::Instance();
        if (MapLoadingManager::Instance()->curMapId() != mapId || !battle.InBattleSequence())
            return false;
        const BattleSystem::Enemy* enemy = battle.troop.FindEnemy(0);
        return enemy && enemy->enemyID() == vudadCrowEnemyId;
    }

    void UpdateVudadCrow() {
        const float passed = engine::Time::Delta();
        timeCurveProgress += (dir ? 1.0f : -1.0f) * Speed(passed) * passed;
        if (timeCurveProgress >= 1) dir = false;
        if (timeCurveProgress <= 0) dir = true;
        timeCurveProgress = std::clamp(timeCurveProgress, 0.0f, 1.0f);
        const float turned = timeCurve.At(timeCurveProgress);
        const size_t look = turned <= crowSideTime ? left : turned >= 1 - crowSideTime ? right : ahead;
        if (look != m_shown) {
            AudioClipPreset sound = headAnimationAudio;
            sound.stereoPan = static_cast<float>(look) - 1;
            AudioPool::Instance()->Play(&sound);
        }
        Show(look);
    }

    // The frame that ends a fast turn, or a pause, still belongs to it.
    float Speed(float passed) {
        if (crowFastTurnDurationTimer > 0) {
            if ((crowFastTurnDurationTimer -= passed) <= 0)
                crowFastTurnWaitTimer =
                    RandomForLooks::Range(crowFastTurnMinWait, crowFastTurnMaxWait);
            return crowFastTurnSpeed;
        }
        if ((crowFastTurnWaitTimer -= passed) <= 0) {
            crowFastTurnDurationTimer =
                RandomForLooks::Range(crowFastTurnMinDuration, crowFastTurnMaxDuration);
            crowFastTurnSpeed = RandomForLooks::Range(crowMinFastTurnSpeed, crowMaxFastTurnSpeed);
        }
        return timeCurveSpeed;
    }

    void Show(size_t look) {
        m_shown = look;
        const auto& elements = BattleSystem::BattleUIState::Instance()->troopDisplayElements;
        if (elements.empty() || look >= crowSprites.size()) return;
        engine::Image& image = *elements[0]->battlerImage();
        image.sprite = crowSprites[look];
        if (image.sprite) image.Rectangle().SetSizeDelta(image.sprite->Size() * 2);
    }

    bool inPhase2 = false, startedDeath = false;
    float crowFastTurnWaitTimer = 0, crowFastTurnDurationTimer = 0, crowFastTurnSpeed = 0;
    size_t m_shown = ahead;
};
ENGINE_FIELDS(DreamCrowController, mapId, vudadCrowEnemyId, crowSprites, headAnimationAudio,
              timeCurve, timeCurveProgress, timeCurveSpeed, crowSideTime, startDelay, dir,
              crowFastTurnMinWait, crowFastTurnMaxWait, crowMinFastTurnSpeed, crowMaxFastTurnSpeed,
              crowFastTurnMinDuration, crowFastTurnMaxDuration, endGVRef)

}  // namespace Plotwright
