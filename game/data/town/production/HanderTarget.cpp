/*
 * Translates the helper restrictions of a specialty maker between the bits used on the wire and
 * two flags, and tests the flags against the shown town and the player's guild.
 */
#include "game/data/town/production/HanderTarget.h"

#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/TownData.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Specialty.h"

using HanderBits = Kivra::SpecialtyMakerHanderTargetType;

template <class Bits>
static bool HasHanderBit(Bits all, Bits one) {
  return (static_cast<int>(all) & static_cast<int>(one)) != 0;
}

HanderTarget::HanderTarget(HanderBits bits)
    : FriendOnly(HasHanderBit(bits, HanderBits::Friend)), GuildOnly(HasHanderBit(bits, HanderBits::Guild)) {}

HanderBits HanderTarget::Bits() const {
  return static_cast<HanderBits>((FriendOnly ? static_cast<int>(HanderBits::Friend) : 0) |
                                 (GuildOnly ? static_cast<int>(HanderBits::Guild) : 0));
}

bool HanderTarget::AdmitsPlayer() const {
  const auto& town = DataManager::Instance().Town;
  // The guild is asked only if the player isn't admitted without it, so with both flags set either
  // relation is enough.
  return AdmitsWithoutGuild() || (GuildOnly && town && Guild().HasMember(town->ID));
}

bool HanderTarget::AdmitsWithoutGuild() const {
  // Guild restriction alone gives false here, and no restriction gives true even if there is no
  // town.
  if (!FriendOnly) return !GuildOnly;
  const auto& town = DataManager::Instance().Town;
  return town && HasHanderBit(town->AvatarRelation.Value(), Kivra::AvatarRelation::Follower);
}
