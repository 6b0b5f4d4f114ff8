/*
 * Plays a troop's event pages as cutscenes while the battle goes on. Once the troop's graph is
 * loaded every page is armed, and each pass plays the armed pages whose conditions hold, in order,
 * and disarms those it has started. A page's span decides what arms it again: the controller's
 * turn start or a new moment. Until the load is done there is no graph, and a pass ends at once.
 */
#include "battle/BattleEventTrigger.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "battlers/BattleStage.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/rpg/RPGAddressablesManager.h"

namespace BattleSystem {

using Span = BattleEventPageData::Span;

ENGINE_FIELDS(BattleEventTrigger, graph, parser)

void BattleEventTrigger::EnableStep() {
    BattleController::Instance()->TurnStart.Subscribe(this, &BattleEventTrigger::OnTurnStart);
}
void BattleEventTrigger::DisableStep() {
    // The controller may be gone before this component is disabled.
    if (BattleController::HasInstance()) BattleController::Instance()->TurnStart.Unsubscribe(this);
}

engine::Routine BattleEventTrigger::InitializeBattleEvents(const TroopData* troopData) {
    // The old state is cleared before anything can return, so a troop without events does not play
    // the pages of the one before it.
    blockJudgeWinLoss = m_inProgress = false;
    graph->cutsceneScheme = nullptr;
    pagesSpanState.clear();
    m_troop = troopData;
    if (!troopData) co_return;
    if (troopData->battleEventAddress.empty()) {
        engine::LogError(
            "Failed to InitializeBattleEvents. troopData.battleEventAddress is empty string. "
            "troopData: " +
                troopData->troopName,
            this);
        co_return;
    }
    auto loaded = std::make_shared<AddressableLoadResult<CutsceneScheme>>();
    co_await RPGAddressablesManager::Instance()->LoadAsset(
        troopData->battleEventAddress, RPGAddressableCategory::BattleEventCutsceneScheme, loaded);
    graph->cutsceneScheme = loaded->value;
    // Without a graph the list stays empty, so Arm has no page to go through and does not touch
    // m_troop, which may be null.
    if (loaded->value) pagesSpanState.assign(troopData->battleEventPageData.size(), true);
}

engine::Routine BattleEventTrigger::UpdateBattleEvents() {
    if (IsBusy() || !graph->cutsceneScheme) co_return;
    m_inProgress = true;
    for (size_t page = 0; page < pagesSpanState.size(); ++page) {
        if (!pagesSpanState[page] || !m_troop->battleEventPageData[page].EvaluateCondition())
            continue;
        CutsceneParams params;
        params.cutsceneGraph = graph;
        params.page = static_cast<int>(page);
        params.allowParallelParsingDuringMainParsing = true;
        // The page is still armed at this point, so a later pass tries it again.
        if (!parser->BeginParsing(params, true)) break;  // there is a cutscene: later
        pagesSpanState[page] = false;
        while (parser->isRunning() || BattleStage::Current().IsShowingInfo())
            co_await engine::NextFrame();
        // The pages after this one stay armed, and a later pass can take them up once the forced
        // action is done.
        if (BattleController::Instance()->forcedActionPending) break;
    }
    m_inProgress = false;
}

void BattleEventTrigger::Arm(Span span) {
    for (size_t page = 0; page < pagesSpanState.size(); ++page)
        if (m_troop->battleEventPageData[page].span == span) pagesSpanState[page] = true;
}

void BattleEventTrigger::ReleaseBattleEventsScheme() {
    graph->cutsceneScheme = nullptr;
    RPGAddressablesManager::Instance()->ReleaseAssets(
        RPGAddressableCategory::BattleEventCutsceneScheme);
}

}  // namespace BattleSystem
