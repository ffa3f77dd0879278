#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/GridRect.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Where something stands on the cells of the town or of a room, where it floats while the player drags it, and its
// origin, to which it returns if the move is cancelled.
class PlacementData {
 public:
  using Facing = Kivra::Blueprint::Direction;

  PlacementData() = default;
  // Also stores this place as the origin. Call SetSizeOffset() next.
  PlacementData(bool isOutdoor, ::GridPos pos, Facing direction, std::int32_t element);

  void SetIsOutdoor(bool isOutdoor) { IsOutdoor = isOutdoor; }
  void SetGridPos(::GridPos pos) { GridPos = pos; }
  void SetDirection(Facing direction) { Direction = direction; }
  void SetPlacePos(engine::Vector2 logicPos) { PlacePos = logicPos; }
  void SetElement(std::int32_t element) { Element = element; }
  void SetOrigin(::GridPos pos, Facing direction, std::int32_t element);
  void SetOriginHeight(float height) { OriginHeight = height; }
  void SetSizeOffset(std::shared_ptr<Kivra::GrSize> areaSize, std::shared_ptr<Kivra::Vector2f> pivotOffset);
  void SetSizeOffset(int width, int height, float offsetX, float offsetY);
  // Lets the thing begin to float where it stands.
  void SetGridPosToPlacePos() { PlacePos = GetLogicPos(); }

  // Returns the position of the model's pivot.
  engine::Vector2 GetLogicPos() const;
  engine::Vector2 GetRotatedPivotOffset() const;
  // Returns the cells that the thing covers.
  GridRect GetGridRect() const;
  std::shared_ptr<Kivra::GrPos> GetGrPosbyGrid() const;

  bool IsOutdoor = false;
  ::GridPos GridPos;
  Facing Direction{};
  engine::Vector2 PlacePos;
  // AreaSize and PivotOffset are those of the thing when it faces South.
  std::shared_ptr<Kivra::GrSize> AreaSize;
  std::shared_ptr<Kivra::Vector2f> PivotOffset;
  ::GridPos OriginPos;
  Facing OriginDir{};
  float OriginHeight = 0;                       // for furniture that stands on other furniture
  std::int32_t Element = 0, OriginElement = 0;  // of the ground below
};
