#pragma once

#include "engine/kernel/Routine.h"

namespace Plotwright {

// A component that holds assets for as long as a scene needs them.
class IAddressableDependencyHandler {
public:
    virtual ~IAddressableDependencyHandler() = default;
    virtual engine::Routine LoadAddressableDependencies() = 0;
    virtual void UnloadAddressableDependencies() = 0;
    virtual bool addressableDependenciesLoaded() const = 0;
    virtual void SetAddressableDependenciesLoaded(bool areLoaded) = 0;
};

}  // namespace Plotwright
