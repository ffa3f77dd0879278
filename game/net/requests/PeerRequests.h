#pragma once

#include "engine/math/Vector.h"

#include <cstdint>

// What players tell each other in a town. (The beginning of it.)
namespace NetworkHelper::P2P {

// To somebody, or to nobody in particular: 0.
void SendEmotion(std::int32_t emotionID, std::int64_t acteeID, engine::Vector2 targetPos);

}  // namespace NetworkHelper::P2P
