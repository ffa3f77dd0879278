#pragma once

#include "game/data/LocalPosition.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Where another player in the same town is, according to the server.
class PeerLocation {
 public:
  std::int64_t AvatarID = 0;
  std::shared_ptr<Kivra::PeerInfo> Info;  // nullptr until the visitor has appeared
  bool InformedMe = false;
  LocalPosition Pos;
};
