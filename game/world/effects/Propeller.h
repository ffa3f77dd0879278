#pragma once

#include "engine/scene/Component.h"

// Turns a part of a model a turn and a half one way, and back the other.
class Propeller final : public engine::Component {
 public:
  void Update() override;
};
