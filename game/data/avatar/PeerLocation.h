#pragma once

#include "game/data/LocalPosition.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Where somebody else in the same town is, as the server tells.
class PeerLocation {
 public:
  std::int64_t AvatarID = 0;
  std::shared_ptr<Kivra::PeerInfo> Info;  // none before they have appeared
  bool InformedMe = false;
  LocalPosition Pos;
};
