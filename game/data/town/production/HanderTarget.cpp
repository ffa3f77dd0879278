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
  if (!FriendOnly && !GuildOnly) return true;
  const DataManager& data = DataManager::Instance();
  return data.Town &&
         ((FriendOnly && HasHanderBit(data.Town->AvatarRelation.Value(), Kivra::AvatarRelation::Follower)) ||
          (GuildOnly && Guild().HasMember(data.Town->ID)));
}
