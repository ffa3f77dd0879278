#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "schema/map/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The base of a room's layers, with a byte for each cell. The layers come with the room's model, because rooms have no
// map files.
class IndoorLayer : public engine::Component {
 public:
  // Returns the bytes. They are unpacked at the first call, because Awake() is never called for the components of a
  // template.
  CData::GridByteData& Data() const;
  // Convert the bytes to the fields that templates store, and back.
  void OnBeforeSerialize();
  void OnAfterDeserialize() { data_ = nullptr; }

  engine::Vector3 IndexPosToPhysicPos(int column, int row) const;
  engine::Vector2 GridPosToIndexPos(int x, int y) const;
  static engine::Vector3 GridPosToPhysicPos(int x, int y);
  static engine::Vector2 PhysicToGridPos(const engine::Vector3& physicPos);

  engine::Vector2 dimension;
  engine::Vector2 offset;                      // column and row of cell (0, 0)
  std::vector<std::uint8_t> serializedValues;  // row by row; ignored unless there is one for each cell

 private:
  virtual void WarnOfMismatch() const = 0;

  mutable std::shared_ptr<CData::GridByteData> data_;
};
