#pragma once

#include <cstdint>
#include <span>

namespace Kivra::FacebookFriendListChecksumCalc {

// Tells two lists of friends apart, order included.
std::int64_t CalcChecksum(std::span<const std::int64_t> FacebookFriendList);

}  // namespace Kivra::FacebookFriendListChecksumCalc
