#pragma once

#include <cstdint>

// The ways to places and people of the town. (The beginning of it.)
namespace ShortCutHelper {

// The town that has the shops, and what all of the player's towns share.
inline constexpr std::int32_t kFirstTown = 1;

bool UiMultiTown(std::int32_t townRefID, bool dryRun);
// To the door that leads out. A dry run only tells whether there is one.
bool ShowArrowAtWarp(bool dryRun);
bool Npc(std::int32_t npcRefID);

}  // namespace ShortCutHelper
