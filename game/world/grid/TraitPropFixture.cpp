#include "game/world/grid/TraitPropFixture.h"

#include "engine/scene/Declare.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/grid/PropGrids.h"

static const engine::Declares<TraitPropFixture> declaredTraitPropFixture("TraitPropFixture");

engine::Routine TraitPropFixture::AddWhenPlaced() {
  co_yield nullptr;
  co_yield nullptr;
  AddToGrids();
}

void TraitPropFixture::OnDisable() {
  StopAllRoutines();
  // Marks are bits and not counted: a prop that was never marked must not clear the marks of another one.
  if (isOnGrids_) RemoveFromGrids();
}

void TraitPropFixture::AddToGrids() {
  auto* footprint = GetComponent<PropGrids>();
  if (!footprint) return;
  isOnGrids_ = true;
  GridSystem::Instance().AddPropFixture(footprint);
  GridSystem::Instance().SetOccupied(true, *footprint);
}

void TraitPropFixture::RemoveFromGrids() {
  auto* footprint = GetComponent<PropGrids>();
  if (!footprint) return;
  isOnGrids_ = false;
  GridSystem::Instance().RemovePropFixture(footprint);
  GridSystem::Instance().UnsetOccupied(true, *footprint);
}
