/*
 * Keeps a layer's bytes in two forms: the stored fields, and a grid that Data() builds from them
 * once and then reuses. OnBeforeSerialize() writes the grid back to the fields, and dropping the
 * grid after loading makes the next Data() build it anew. The remaining methods convert between
 * indices, cells and world positions.
 */
#include "game/world/grid/IndoorLayer.h"

#include "engine/scene/Declare.h"
#include "game/data/grid/GridLayers.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/map/Grid.h"

#include <algorithm>

static const engine::Declares<IndoorLayer> declaredIndoorLayer("IndoorLayer", [](auto& type) {
  type.Field("dimension", &IndoorLayer::dimension);
  type.Field("offset", &IndoorLayer::offset);
  type.Field("serializedValues", &IndoorLayer::serializedValues);
});

CData::GridByteData& IndoorLayer::Data() const {
  if (data_) return *data_;
  data_ = std::make_shared<CData::GridByteData>();
  GridByteDataExtensions::Initialize(*data_, std::max(static_cast<int>(dimension.x), 0),
                                     std::max(static_cast<int>(dimension.y), 0));
  if (serializedValues.size() == data_->Data().size()) std::ranges::copy(serializedValues, data_->Data().begin());
  return *data_;
}

void IndoorLayer::OnBeforeSerialize() {
  // Unpacks the stored bytes if nobody has asked for them yet, because the fields are overwritten
  // below. From here on the grid's size counts, not the old dimension.
  const CData::GridByteData& bytes = Data();
  engine::Vector2 size{static_cast<float>(bytes.Width()), static_cast<float>(bytes.Height())};
  if (size != dimension) WarnOfMismatch();
  dimension = size;
  serializedValues.assign(bytes.Data().begin(), bytes.Data().end());
}

// Takes off the offset that GridPosToIndexPos() adds, because indices start at the layer's corner
// and not at cell (0, 0).
engine::Vector3 IndoorLayer::IndexPosToPhysicPos(int column, int row) const {
  return GridPosToPhysicPos(column, row) - MathFunctions::GetWorldPhysicPosByLogicPos(offset, 0);
}

engine::Vector2 IndoorLayer::GridPosToIndexPos(int x, int y) const {
  return offset + MathFunctions::GetLogicPosByGridPos({x, y});
}

engine::Vector3 IndoorLayer::GridPosToPhysicPos(int x, int y) {
  return MathFunctions::GetWorldPhysicPosByGridPos({x, y}, 0);
}

engine::Vector2 IndoorLayer::PhysicToGridPos(const engine::Vector3& physicPos) {
  return MathFunctions::GetLogicPosByGridPos(MathFunctions::GetGridPosByPhysicPos(physicPos));
}
