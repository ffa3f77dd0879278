#pragma once

#include "schema/wire/Forward.h"

// Who may lend a specialty maker a hand. With neither restriction anybody may, with both either kind.
struct HanderTarget {
  HanderTarget() = default;
  explicit HanderTarget(Kivra::SpecialtyMakerHanderTargetType bits);
  Kivra::SpecialtyMakerHanderTargetType Bits() const;
  bool operator==(const HanderTarget&) const = default;

  // Whether the owner of the town that is shown lets the player help: as a friend whom they have added, or as a member
  // of the same guild.
  bool AdmitsPlayer() const;

  bool FriendOnly = false, GuildOnly = false;
};
