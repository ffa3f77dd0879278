#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "schema/map/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// A byte for each cell of a room. A room has no map files: its layers come with its model.
class IndoorLayer : public engine::Component {
 public:
  // The bytes. They are unpacked when they are first asked for, because a template's components never wake.
  CData::GridByteData& Data() const;
  // From the bytes to the fields that templates keep, and back.
  void OnBeforeSerialize();
  void OnAfterDeserialize() { data_ = nullptr; }

  engine::Vector3 IndexPosToPhysicPos(int column, int row) const;
  engine::Vector2 GridPosToIndexPos(int x, int y) const;
  static engine::Vector3 GridPosToPhysicPos(int x, int y);
  static engine::Vector2 PhysicToGridPos(const engine::Vector3& physicPos);

  engine::Vector2 dimension;
  engine::Vector2 offset;                      // the column and the row of cell (0, 0)
  std::vector<std::uint8_t> serializedValues;  // row by row; all cells are 0 unless their number fits

 private:
  virtual void WarnOfMismatch() const = 0;

  mutable std::shared_ptr<CData::GridByteData> data_;
};
