#pragma once

#include "engine/math/Color.h"

namespace Plotwright {

// A component that offers a colour, or several by their ids, to the colour layers of others.
class IColorSourceBehaviour {
public:
    virtual ~IColorSourceBehaviour() = default;
    virtual engine::Color GetColorSourceValue(int valueId) = 0;
};

}  // namespace Plotwright
