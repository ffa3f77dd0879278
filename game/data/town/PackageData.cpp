/*
 * Copies a parcel's values into its fields; the grid position comes in through a separate call
 * that converts it from the wire form.
 */
#include "game/data/town/PackageData.h"

#include "game/foundation/VectorExtensions.h"

void PackageData::Set(std::int64_t packageID, std::int32_t townRefID, Kivra::PackageState state,
                      Kivra::PackageItemState itemState, engine::DateTime removeAt) {
  PackageID = packageID;
  TownRefID = townRefID;
  State = state;
  ItemState = itemState;
  RemoveAt = removeAt;
}

void PackageData::SetPos(const Kivra::GrPos& pos) { GridPos = ToGridPos(pos); }
