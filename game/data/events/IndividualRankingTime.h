#pragma once

#include <cstdint>

// The contest in which players compete by making deliveries.
namespace IndividualRankingMatch {

// The NPC to whom the players deliver.
inline constexpr std::int32_t NpcID = 5001;

// Whether there is a delivery contest now, by the servers' clock.
bool IsRunning();

}  // namespace IndividualRankingMatch
