#pragma once

#include "engine/math/Vector.h"

namespace engine {

// Where somebody who plays by touch taps to accept: what is selected, or else the window's middle.
Vector2 PlaceOfSelected();

}  // namespace engine
