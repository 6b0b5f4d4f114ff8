#pragma once

#include <string>
#include <vector>

#include "database/records/RecordDatabase.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

// The animations' addresses by id. Animations are loaded when they are played, so the table only
// has their ids: "Slash": 5 stands for database/animations/Slash.json.
class AnimationsCollection : public engine::Asset {
    ENGINE_CLASS(AnimationsCollection, engine::Asset)

public:
    std::vector<std::string> animationAddresses;

private:
    void ReadJson(const engine::Json& content) override;
};

class AnimationsDatabase final : public GameManagementBehaviour<AnimationsDatabase>,
                                 public IRURUrezaDatabase {
    ENGINE_CLASS(AnimationsDatabase, engine::Component)

public:
    engine::Ref<AnimationsCollection> animationsCollection;
    // Those that play even for players who have turned the battle's animations off.
    std::vector<int> forceShowAnimations;

    bool ForceShowAnimation(int animationIndex) const;
    static std::string GetAnimationAddress(int animationIndex);  // empty for an invalid id
    int GetWordCount() const override { return 0; }
};

}  // namespace Plotwright
