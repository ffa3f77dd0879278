#pragma once

#include "engine/scene/Component.h"

// Tells the other players in the town what the player's character does. (The beginning of it.)
class CharacterNetSync final : public engine::Component {
 public:
  // Where it has appeared.
  void NotifySpawn();
};
