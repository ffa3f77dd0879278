#pragma once

#include <cstdint>

// The match in which players compete with deliveries.
namespace IndividualRankingMatch {

// The one of the townsfolk who takes them.
inline constexpr std::int32_t NpcID = 5001;

// There is one, and by the server's clock it is on.
bool IsRunning();

}  // namespace IndividualRankingMatch
