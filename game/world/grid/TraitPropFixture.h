#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

// A prop that belongs to the map, such as a broken bridge. While this component is enabled, the PropGrids of the same
// object are marked on the town's cells.
class TraitPropFixture final : public engine::Component {
 public:
  void OnEnable() override { StartRoutine(AddWhenPlaced()); }
  void OnDisable() override;
  void AddToGrids();
  void RemoveFromGrids();

 private:
  engine::Routine AddWhenPlaced();

  bool isOnGrids_ = false;
};
