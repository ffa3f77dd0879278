/*
 * Computes where a thing's model stands and which cells it covers from its cell, direction, size
 * and pivot offset. Size and offset are kept unrotated, and each query applies the current
 * Direction, so turning a thing needs no other update.
 */
#include "game/world/objects/PlacementData.h"

#include "game/foundation/VectorExtensions.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/wire/Common.h"

PlacementData::PlacementData(bool isOutdoor, ::GridPos pos, Facing direction, std::int32_t element)
    : IsOutdoor(isOutdoor), GridPos(pos), Direction(direction), Element(element) {
  // Until SetSizeOffset() is called, the thing counts as one cell with no offset.
  SetOrigin(pos, direction, element);
}

// OriginHeight is not touched; it has a setter of its own.
void PlacementData::SetOrigin(::GridPos pos, Facing direction, std::int32_t element) {
  OriginPos = pos;
  OriginDir = direction;
  OriginElement = element;
}

void PlacementData::SetSizeOffset(std::shared_ptr<Kivra::GrSize> areaSize,
                                  std::shared_ptr<Kivra::Vector2f> pivotOffset) {
  AreaSize = std::move(areaSize);
  PivotOffset = std::move(pivotOffset);
}

void PlacementData::SetSizeOffset(int width, int height, float offsetX, float offsetY) {
  SetSizeOffset(ToProtocolSize(width, height), ToProtocolVector2({offsetX, offsetY}));
}

// Subtracts the offset: with GridPos (10,10) and a rotated offset of (0.5,0), the pivot is at
// (9.5,10).
engine::Vector2 PlacementData::GetLogicPos() const { return ToEngineVector2(GridPos) - GetRotatedPivotOffset(); }

engine::Vector2 PlacementData::GetRotatedPivotOffset() const {
  return PivotOffset ? MathFunctions::RotateOffset(Direction, ToEngineVector2(*PivotOffset)) : engine::Vector2{};
}

std::shared_ptr<Kivra::GrPos> PlacementData::GetGrPosbyGrid() const { return ToProtocolPos(GridPos); }

GridRect PlacementData::GetGridRect() const {
  // Without a size the rectangle begins and ends at GridPos, and a pivot offset is ignored.
  if (!AreaSize) return {GridPos.gridX, GridPos.gridX, GridPos.gridY, GridPos.gridY};
  return MathFunctions::GetGridRectBySize(GridPos, Direction, *AreaSize,
                                          PivotOffset ? ToEngineVector2(*PivotOffset) : engine::Vector2{});
}
