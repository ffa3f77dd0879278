/*
 * Hashes the ids in order, starting from their count; unsigned arithmetic makes overflow wrap
 * instead of being undefined.
 */
#include "game/design/FacebookFriendListChecksumCalc.h"

std::int64_t Kivra::FacebookFriendListChecksumCalc::CalcChecksum(std::span<const std::int64_t> FacebookFriendList) {
  std::uint64_t checksum = FacebookFriendList.size();
  for (std::int64_t id : FacebookFriendList) checksum = checksum * 31 + static_cast<std::uint64_t>(id);
  return static_cast<std::int64_t>(checksum);
}
