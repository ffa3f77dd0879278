/*
 * Ties a piece of furniture to its design and its place, with both SetPos overloads ending in the
 * same grid position and direction.
 */
#include "game/data/town/buildings/FurnitureData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/VectorExtensions.h"
#include "schema/design/Furniture.h"
#include "schema/wire/Common.h"

void FurnitureData::Set(const InstanceID& furnitureID, std::int32_t furnitureRefID) {
  FurnitureID = furnitureID;
  FurnitureRef = Designs().Furniture->Item(furnitureRefID);
}

void FurnitureData::SetPos(const Kivra::GrPos3& pos, Kivra::Blueprint::Direction direction) {
  SetPos(ToGridPos(pos), direction);
  // The height must be set after the call above, since that overload resets PlaceHeight to 0.
  PlaceHeight = ToHeightFloat(pos.Z());
}

void FurnitureData::SetPos(::GridPos girdPos, Kivra::Blueprint::Direction direction) {
  GridPos = girdPos;
  Direction = direction;
  PlaceHeight = 0;
}

// A missing design and a design without an area both give 0.
float FurnitureData::ObjHeight() const { return FurnitureRef && FurnitureRef->Area() ? FurnitureRef->Area()->Z() : 0; }
