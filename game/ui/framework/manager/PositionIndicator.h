#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Collider;
}

// The mark on the ground where a tutorial wants the player to go. It vanishes when the player's character arrives.
class PositionIndicator final : public engine::Component {
 public:
  void Reset() { hasTouched = hasEntered = false; }

  void OnClick() { hasTouched = true; }
  void OnTriggerEnter(engine::Collider* other);

  bool hasTouched = false;
  bool hasEntered = false;  // whether any character has arrived
};
