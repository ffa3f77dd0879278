#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>

// What wire records do not say themselves.
namespace KivraExtensions {

// Of all the fish that a player has caught in a contest.
std::int32_t GetTotalWeight(const Kivra::PondFishingPlayer& player);

}  // namespace KivraExtensions
