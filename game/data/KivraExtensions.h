#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>

// Values that are calculated from the servers' records.
namespace KivraExtensions {

// Returns the total weight of the fish that the player has caught in a contest.
std::int32_t GetTotalWeight(const Kivra::PondFishingPlayer& player);

}  // namespace KivraExtensions
