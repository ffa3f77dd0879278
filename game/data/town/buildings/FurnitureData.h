#pragma once

#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// A piece of furniture in a house.
class FurnitureData {
 public:
  void Set(const InstanceID& furnitureID, std::int32_t furnitureRefID);
  void SetPos(const Kivra::GrPos3& pos, Kivra::Blueprint::Direction direction);
  // On the floor.
  void SetPos(::GridPos girdPos, Kivra::Blueprint::Direction direction);

  // 0 for a piece that nobody has designed.
  float ObjHeight() const;

  InstanceID FurnitureID;
  std::shared_ptr<Kivra::Blueprint::Furniture> FurnitureRef;
  ::GridPos GridPos;
  Kivra::Blueprint::Direction Direction{};
  float PlaceHeight = 0;  // what it stands on is so high
};
