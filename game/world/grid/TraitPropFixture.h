#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

// A prop of the map itself, such as a broken bridge: the PropGrids beside it are on the town's cells while it is
// enabled.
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
