#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/kernel/TextAsset.h"
#include "import/ParseLog.h"

namespace Plotwright {

// Map files to import one after the other, with those of other jobs before them.
class MapBatchJob : public engine::Asset {
    ENGINE_CLASS(MapBatchJob, engine::Asset)

public:
    std::vector<engine::Ref<MapBatchJob>> helperJobs;  // never the job itself, however far down
    std::vector<engine::Ref<engine::TextAsset>> jsonMaps;
    std::string folderPath, saveScenePath = "Assets/";
    bool mapsOnly = false;
    engine::Ref<ParseLog> log;

    // Begins at the first map; false where there is none.
    bool StartMapBatchJob(bool eventsOnly, bool mapsOnly);
    // The current map with the job that it came from; then it goes on to the next one.
    struct Map {
        engine::TextAsset* asset = nullptr;
        MapBatchJob* job = nullptr;
    };
    Map UpdateMapBatchJob();
    void StopMapBatchJob();

    bool IsRunning() const { return m_isRunning; }
    float Progress() const { return m_progress; }  // 0 to 1
    bool EventsOnly() const { return m_eventsOnly; }
    std::string GetProgressBarHeaderString() const;
    std::string GetProgressBarBodyString() const;
    double GetTimeElapsed() const;  // seconds

private:
    void Gather(MapBatchJob& job);
    void IterateNext();

    struct GatheredMap {
        engine::Ref<engine::TextAsset> asset;
        engine::Ref<MapBatchJob> job;
    };
    std::vector<GatheredMap> m_allMaps;
    int m_iterator = -1;
    bool m_isRunning = false, m_eventsOnly = false;
    float m_progress = 0;
    std::optional<double> m_startTime;  // none before any run
};

}  // namespace Plotwright
