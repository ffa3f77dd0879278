#pragma once

#include <cstdint>
#include <span>

namespace Kivra::FacebookFriendListChecksumCalc {

// Returns a checksum that tells whether a list of friends has changed, including its order.
std::int64_t CalcChecksum(std::span<const std::int64_t> FacebookFriendList);

}  // namespace Kivra::FacebookFriendListChecksumCalc
