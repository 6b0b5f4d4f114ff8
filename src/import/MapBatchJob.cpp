/*
 * Hands out map files one per call, so that the caller sets the pace of an import. A start gathers
 * the maps of the helper jobs and its own into one list and moves to the first; each update
 * returns the current map and moves on, until the list is used up and the job no longer runs.
 */
#include "import/MapBatchJob.h"

#include <algorithm>
#include <chrono>

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(MapBatchJob, helperJobs, jsonMaps, folderPath, saveScenePath, mapsOnly)

namespace {

// A steady clock isn't moved by changes to the system time; its values mean something only as
// differences.
double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch())
        .count();
}

}  // namespace

void MapBatchJob::Gather(MapBatchJob& job) {
    // Helpers go first, so a map listed in several jobs is kept once, under the first job reached.
    // A job among its own helpers would make this recurse without end.
    for (MapBatchJob* helper : job.helperJobs)
        if (helper) Gather(*helper);
    for (engine::TextAsset* map : job.jsonMaps)
        if (map && std::ranges::none_of(m_allMaps, [map](const GatheredMap& known) {
                return known.asset.Get() == map;
            }))
            m_allMaps.push_back({map, &job});
}

bool MapBatchJob::StartMapBatchJob(bool eventsOnly, bool onlyMaps) {
    m_allMaps.clear();
    Gather(*this);
    if (m_allMaps.empty()) return false;
    m_isRunning = true;
    m_eventsOnly = eventsOnly;
    mapsOnly = onlyMaps;
    m_progress = 0;
    m_startTime = Now();
    // IterateNext adds one before it looks, so the first map looked at is 0.
    m_iterator = -1;
    IterateNext();
    return true;
}

void MapBatchJob::IterateNext() {
    const int count = static_cast<int>(m_allMaps.size());
    do ++m_iterator;  // a map may have gone meanwhile
    while (m_iterator < count && !m_allMaps[static_cast<size_t>(m_iterator)].asset);
    m_isRunning = m_iterator < count;
    // Maps already passed out of the total: at index 1 of 4 it is 0.25.
    m_progress = m_isRunning ? static_cast<float>(m_iterator) / static_cast<float>(count) : 1;
}

MapBatchJob::Map MapBatchJob::UpdateMapBatchJob() {
    if (!m_isRunning) return {};
    // The reference outlasts the next step because IterateNext moves the index and leaves the list
    // alone.
    const GatheredMap& map = m_allMaps[static_cast<size_t>(m_iterator)];
    IterateNext();
    return {map.asset, map.job};
}

void MapBatchJob::StopMapBatchJob() {
    if (!m_isRunning) return;
    m_isRunning = false;
    m_progress = 0;
    m_iterator = 0;
}

// --- How far it is

std::string MapBatchJob::GetProgressBarHeaderString() const {
    if (!m_startTime) return "Not running";
    return "MapBatchJob \"" + name + "\" (" + std::to_string(m_iterator + 1) + "/" +
           std::to_string(m_allMaps.size()) + ")" + (m_eventsOnly ? " — (events only)" : "");
}

std::string MapBatchJob::GetProgressBarBodyString() const {
    // Covers -1 before any run and the index behind the last map after one.
    if (m_iterator < 0 || m_iterator >= static_cast<int>(m_allMaps.size())) return "";
    const auto& [map, job] = m_allMaps[static_cast<size_t>(m_iterator)];
    if (!map) return "";
    return map->name + (job && job != this ? " (Subjob: " + job->name + ")" : "");
}

double MapBatchJob::GetTimeElapsed() const { return m_startTime ? Now() - *m_startTime : 0; }

}  // namespace Plotwright
