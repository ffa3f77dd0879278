#pragma once

#include "engine/scene/Component.h"

// An invisible part of the HUD. Shows the news of other players' prizes, and the contents of lucky bags when they
// arrive.
class PrizeNews final : public engine::Component {
 public:
  void Start() override;
};
