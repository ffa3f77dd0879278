#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

// The choices from which a new player makes an avatar. (The beginning of it.)
class AvatarMaker final : public engine::Component {
 public:
  // Begins anew; Undefined lets the player choose.
  void Reset(Kivra::Blueprint::Gender gender);
};
