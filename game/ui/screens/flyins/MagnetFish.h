#pragma once

#include "game/ui/screens/flyins/FlyInEffect.h"

// A fish from the pond, on its way to its place among the best catches. (The beginning of it.)
class MagnetFish final : public FlyInEffect {
 public:
  void SetItemTexture(std::shared_ptr<engine::Texture> texture) { SetChildTexture("Icon", std::move(texture)); }

  std::int32_t value = 0;  // its size
};
