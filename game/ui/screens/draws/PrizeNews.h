#pragma once

#include "engine/scene/Component.h"

// A part of the HUD without looks: brings up the prizes that nobody has asked for a moment ago.
class PrizeNews final : public engine::Component {
 public:
  void Start() override;
};
