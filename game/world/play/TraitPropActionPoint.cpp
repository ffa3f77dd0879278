/*
 * Keeps the record of who holds which place on a prop, with one slot in `occupants` for a place.
 * Subclasses size the slots in Awake() and turn a point into an index; Take() then fills the slot,
 * and UnoccupySocket() or Reset() empties it. The queries read the same slots, so a destroyed
 * character no longer counts.
 */
#include "game/world/play/TraitPropActionPoint.h"

#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/data/DataManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"

#include <algorithm>

static const engine::DeclaresRecord<ActionSocket> declaredActionSocket("ActionSocket", [](auto& type) {
  type.Field("SocketPoint", &ActionSocket::SocketPoint);
  type.Field("frontPoint", &ActionSocket::frontPoint);
  type.Field("leftPoint", &ActionSocket::leftPoint);
  type.Field("rightPoint", &ActionSocket::rightPoint);
});
static const engine::Declares<TraitPropActionPoint> declaredTraitPropActionPoint("TraitPropActionPoint");

bool TraitPropActionPoint::Take(int index, CharacterBase* actor) {
  // A held place is refused even to the actor that holds it. An index of -1, the result of a
  // failed search, is refused before it can reach the vector.
  if (index < 0 || index >= std::ssize(occupants) || occupants[index]) return false;
  occupants[index] = actor;
  return true;
}

void TraitPropActionPoint::UnoccupySocket(const CharacterBase* actor) {
  for (auto& occupant : occupants) {
    if (occupant == actor) occupant = nullptr;
  }
}

void TraitPropActionPoint::Reset() { std::ranges::fill(occupants, nullptr); }

CharacterBase* TraitPropActionPoint::GetOccupant(int index) const {
  return index >= 0 && index < std::ssize(occupants) ? occupants[index].Get() : nullptr;
}

int TraitPropActionPoint::GetOccupantIndex(const CharacterBase* actor) const {
  auto found = std::find(occupants.begin(), occupants.end(), actor);
  // Without the check for null, a null actor would match the first free slot and get its index.
  return actor && found != occupants.end() ? static_cast<int>(found - occupants.begin()) : -1;
}

int TraitPropActionPoint::GetOccupantCount() const {
  return static_cast<int>(std::ranges::count_if(occupants, [](auto& occupant) { return occupant.Get() != nullptr; }));
}

bool TraitPropActionPoint::IsValidPoint(const engine::Vector3& position) {
  GridPos cell = MathFunctions::GetGridPosByPhysicPos(position);
  GridSystem& grids = GridSystem::Instance();
  if (DataManager::Instance().IsOutdoor()) return grids.IsWalkable(true, cell.gridX, cell.gridY);
  // Indoors the test also takes the offset from the cell's own position, so the answer can differ
  // within one cell.
  engine::Vector3 offset = position - MathFunctions::GetWorldPhysicPosByGridPos(cell, 0);
  return grids.IsWalkable(false, cell.gridX, cell.gridY, offset.x, offset.z);
}
