#pragma once

#include "schema/wire/Forward.h"

// Who may help at a specialty maker. Without a restriction everybody may; with both, friends and guild members.
struct HanderTarget {
  HanderTarget() = default;
  explicit HanderTarget(Kivra::SpecialtyMakerHanderTargetType bits);
  Kivra::SpecialtyMakerHanderTargetType Bits() const;
  bool operator==(const HanderTarget&) const = default;

  // Whether the restrictions let the player help in the town that is shown.
  bool AdmitsPlayer() const;
  // Whether they would do so if the player were in no guild.
  bool AdmitsWithoutGuild() const;

  bool FriendOnly = false, GuildOnly = false;
};
