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
  // Puts the piece on the floor.
  void SetPos(::GridPos girdPos, Kivra::Blueprint::Direction direction);

  // Returns the piece's own height, 0 if the design tables have none.
  float ObjHeight() const;

  InstanceID FurnitureID;
  std::shared_ptr<Kivra::Blueprint::Furniture> FurnitureRef;
  ::GridPos GridPos;
  Kivra::Blueprint::Direction Direction{};
  float PlaceHeight = 0;  // height of the piece's lower edge above the floor
};
