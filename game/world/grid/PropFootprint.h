#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "game/world/grid/GridMark.h"
#include "schema/map/Forward.h"

#include <memory>
#include <vector>

// The cells that a model covers: a rectangle of bits around its origin, which turns with the model.
class PropFootprint : public engine::Component {
 public:
  // Returns the bits. They are unpacked at the first call, because Awake() is never called for the components of a
  // template.
  CData::GridBitData& Data() const;
  // Convert the bits to the fields that templates store, and back.
  void OnBeforeSerialize();
  void OnAfterDeserialize() { data_ = nullptr; }

  // Returns the position of a bit, relative to the model's origin and before the model is turned.
  engine::Vector3 IndexPosToLocalPhysicPos(int column, int row) const;
  // Returns the marks for the cells that the model covers where it stands now.
  GridMarks GetMarks() const;

  engine::Vector2 dimension;  // in cells
  engine::Vector2 offset;     // of the footprint's centre, in bits
  GridOccupants gridOccupant;
  std::vector<bool> serializedValues;  // row by row; ignored unless there is one for each bit

 protected:
  PropFootprint(int bitsPerCell, GridOccupants occupant) : gridOccupant(occupant), bitsPerCell_(bitsPerCell) {}

  // Half of the footprint's size, in whole cells.
  engine::Vector2 HalfSize() const { return {std::trunc(dimension.x / 2), std::trunc(dimension.y / 2)}; }
  // Returns the vector on the ground from the model's origin to physicPos.
  engine::Vector2 WayTo(const engine::Vector3& physicPos) const;

 private:
  // Returns the bits for a covered point at this offset from its cell's centre.
  virtual GridOccupants BitsAt(engine::Vector2 fromCentre) const = 0;

  const int bitsPerCell_;  // along a side of the cell
  mutable std::shared_ptr<CData::GridBitData> data_;
};
