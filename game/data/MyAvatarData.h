#pragma once

#include "game/data/AvatarData.h"

// The avatar of the player who is signed in, and all that only they know of it. (The beginning of it.)
class MyAvatarData final : public AvatarData {
 public:
  using AvatarData::AvatarData;
};
