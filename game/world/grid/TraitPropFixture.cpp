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
  // Bits are not counted: one that never came must not clear what another has marked.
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
