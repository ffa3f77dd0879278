#pragma once

#include "engine/math/Vector.h"

#include <cstdint>

// What players tell each other in a town. (The beginning of it.)
namespace NetworkHelper::P2P {

// To somebody, or to nobody in particular: 0.
void SendEmotion(std::int32_t emotionID, std::int64_t acteeID, engine::Vector2 targetPos);

// The number that the player has rolled with a prop.
void SendFurnitureDice(std::int64_t syncID, std::int64_t furnitureID, std::int32_t number);
void SendFieldDecoDice(std::int64_t syncID, std::int64_t fieldDecoID, std::int32_t number);
void SendFacilityDice(std::int64_t syncID, std::int64_t facilityID, std::int32_t number);

}  // namespace NetworkHelper::P2P
