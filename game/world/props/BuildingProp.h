#pragma once

#include "game/world/props/FixedProp.h"

// On a building that can be enlarged. Its bird stays for as long as the player has all that the next grade takes.
class BuildingProp : public FixedProp {
 public:
  void CheckActionMark() override { UpdateBird(IsInMyTown() && CanBeEnlarged()); }
  void OnDestroy() override;

 protected:
  BuildingProp() : FixedProp({.runsInMapTool = true}) {}

  virtual bool CanBeEnlarged() const = 0;
  void OnTownLoaded() override;
};

// Both warehouses go by the barn's next grade, as it was when they were put up.
class WareHouseProp : public BuildingProp {
 protected:
  void OnStart() override;
  bool CanBeEnlarged() const override;

 private:
  std::shared_ptr<Kivra::Blueprint::WareHouse> nextStorageRef_;
};
