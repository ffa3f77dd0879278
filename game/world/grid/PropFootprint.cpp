/*
 * Unpacks a model's stored bits into a grid, packs them again for storing, and turns them into
 * marks on the map's cells. For a mark, a set bit goes from its index to a position beside the
 * model's origin, is turned and moved with the model, and ends in a cell. The subclass then
 * chooses the occupant bits through BitsAt(), and bitsPerCell_ scales all sizes between cells and
 * bits.
 */
#include "game/world/grid/PropFootprint.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "game/data/grid/GridLayers.h"
#include "game/world/grid/CellWalk.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/map/Grid.h"

ENUM_NAMES(GridOccupants, None, Site, Farm, Ranch, Building, Prop, Tree, Rock, Relic, Block, PathObstacle)

static const engine::Declares<PropFootprint> declaredPropFootprint("PropFootprint", [](auto& type) {
  type.Field("dimension", &PropFootprint::dimension);
  type.Field("offset", &PropFootprint::offset);
  type.Field("gridOccupant", &PropFootprint::gridOccupant);
  type.Field("serializedValues", &PropFootprint::serializedValues);
});

CData::GridBitData& PropFootprint::Data() const {
  if (data_) return *data_;
  data_ = std::make_shared<CData::GridBitData>();
  int width = std::max(static_cast<int>(dimension.x), 0) * bitsPerCell_;
  int height = std::max(static_cast<int>(dimension.y), 0) * bitsPerCell_;
  GridBitDataExtensions::Initialize(*data_, width, height);
  // A footprint of 3 by 2 cells with two bits along each side needs 6 * 4 = 24 values. The product
  // is taken in 64 bits, so it cannot overflow an int.
  if (std::ssize(serializedValues) == std::int64_t{width} * height) {
    ForEachCell({0, width - 1, 0, height - 1},
                [&](int x, int y) { GridBitDataExtensions::Set(*data_, x, y, serializedValues[y * width + x]); });
  }
  return *data_;
}

void PropFootprint::OnBeforeSerialize() {
  const CData::GridBitData& bits = Data();
  engine::Vector2 size{static_cast<float>(bits.Width() / bitsPerCell_),
                       static_cast<float>(bits.Height() / bitsPerCell_)};
  if (size != dimension) engine::LogWarning("PropGrid dimension mismatched.");
  dimension = size;
  serializedValues.clear();
  ForEachCell({0, bits.Width() - 1, 0, bits.Height() - 1},
              [&](int x, int y) { serializedValues.push_back(GridBitDataExtensions::Get(bits, x, y)); });
}

engine::Vector3 PropFootprint::IndexPosToLocalPhysicPos(int column, int row) const {
  engine::Vector2 bit{static_cast<float>(column), static_cast<float>(row)};
  // The offset is in bits and is added before the division, while HalfSize() is in cells and is
  // taken off after it. With two bits per side, dimension.x 3 and offset.x -0.5, column 0 lies at
  // -0.25 - 1 = -1.25 and column 5 at 2.25 - 1 = 1.25.
  return MathFunctions::GetWorldPhysicPosByLogicPos((bit + offset) / static_cast<float>(bitsPerCell_) - HalfSize(), 0);
}

engine::Vector2 PropFootprint::WayTo(const engine::Vector3& physicPos) const {
  return MathFunctions::GetLogicPosByPhysicPos(physicPos - object->Position());
}

GridMarks PropFootprint::GetMarks() const {
  const CData::GridBitData& bits = Data();
  engine::Vector3 origin = object->Position();
  auto facing = MathFunctions::GetDirectionFromAngle(object->Angles().y);
  GridMarks marks;
  ForEachCell({0, bits.Width() - 1, 0, bits.Height() - 1}, [&](int column, int row) {
    if (!GridBitDataExtensions::Get(bits, column, row)) return;
    engine::Vector2 point = MathFunctions::GetLogicPosByPhysicPos(
        origin + MathFunctions::RotateOffset(facing, IndexPosToLocalPhysicPos(column, row)));
    GridPos cell(point);
    // The offset from the cell's centre is measured after turning, so the subclass sees where the
    // bit lies on the map. Several bits can fall into one cell, which then appears in the list
    // once for each of them.
    GridOccupants occupant = BitsAt(point - MathFunctions::GetLogicPosByGridPos(cell));
    if (occupant != GridOccupants::None) marks.push_back({cell, occupant});
  });
  return marks;
}
