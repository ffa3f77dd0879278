#pragma once

#include <cstdint>

// The ways to places and people of the town. (The beginning of it.)
namespace ShortCutHelper {

// To the door that leads out. A dry run only tells whether there is one.
bool ShowArrowAtWarp(bool dryRun);
bool Npc(std::int32_t npcRefID);

}  // namespace ShortCutHelper
