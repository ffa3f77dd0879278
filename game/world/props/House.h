#pragma once

#include "game/world/props/BuildingProp.h"

// The player's house. Its next grade needs a certain level besides the materials.
class House final : public BuildingProp {
  void OnStart() override;
  void OnLevelUp() override { ViewIsDirty = true; }
  bool CanBeEnlarged() const override;

  std::shared_ptr<Kivra::Blueprint::House> nextHouseRef_;
};
