#pragma once

#include "game/world/props/FixedProp.h"

// The stall by the road at which the town's owner sells to visitors. The bird on it leaves when the owner has no money
// to collect, or a visitor has nothing to buy.
class RoadShop final : public FixedProp {
 public:
  RoadShop();

  void CheckActionMark() override;
  void OnDisable() override;

  engine::Ref<engine::SceneObject> curtain;

 private:
  void OnTownLoaded() override;
};
