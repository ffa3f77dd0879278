#pragma once

#include "schema/wire/Forward.h"

// Who may lend a specialty maker a hand. With neither restriction anybody may, with both either kind.
struct HanderTarget {
  HanderTarget() = default;
  explicit HanderTarget(Kivra::SpecialtyMakerHanderTargetType bits);
  Kivra::SpecialtyMakerHanderTargetType Bits() const;
  bool operator==(const HanderTarget&) const = default;

  bool Admits(bool isFollower, bool isGuildMember) const {
    return (!FriendOnly && !GuildOnly) || (FriendOnly && isFollower) || (GuildOnly && isGuildMember);
  }
  // The owner of the town that is shown has the player for a friend.
  static bool IsVisitorFollower();

  bool FriendOnly = false, GuildOnly = false;
};
