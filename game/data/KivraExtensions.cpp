/*
 * Adds up a contest player's fish sizes in 64 bits, narrowing only the final sum to 32.
 */
#include "game/data/KivraExtensions.h"

#include "schema/wire/PondFishing.h"

#include <numeric>

std::int32_t KivraExtensions::GetTotalWeight(const Kivra::PondFishingPlayer& player) {
  auto& sizes = player.FishSizeList();
  return static_cast<std::int32_t>(std::accumulate(sizes.begin(), sizes.end(), std::int64_t{0}));
}
