#pragma once

#include "game/world/props/FixedProp.h"

// Base of the props on buildings that can be enlarged. The bird on the building leaves when the player no longer has
// everything that the next grade needs.
class BuildingProp : public FixedProp {
 public:
  void CheckActionMark() override { UpdateBird(IsInMyTown() && CanBeEnlarged()); }
  void OnDestroy() override;

 protected:
  BuildingProp() : FixedProp({.runsInMapTool = true}) {}

  virtual bool CanBeEnlarged() const = 0;
  void OnTownLoaded() override;
};

// Base of the two warehouses. The birds on both depend on the materials for the barn's next grade, which is looked up
// only once, when the prop starts.
class WareHouseProp : public BuildingProp {
 protected:
  void OnStart() override;
  bool CanBeEnlarged() const override;

 private:
  std::shared_ptr<Kivra::Blueprint::WareHouse> nextStorageRef_;
};
