#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "game/world/grid/GridMark.h"
#include "schema/map/Forward.h"

#include <memory>
#include <vector>

// The ground that a model covers: a rectangle of bits around its origin, which turns with it.
class PropFootprint : public engine::Component {
 public:
  // The bits. They are unpacked when they are first asked for, because a template's components never wake.
  CData::GridBitData& Data() const;
  // From the bits to the fields that templates keep, and back.
  void OnBeforeSerialize();
  void OnAfterDeserialize() { data_ = nullptr; }

  // Where a bit lies, from the model's origin and before it is turned.
  engine::Vector3 IndexPosToLocalPhysicPos(int column, int row) const;
  // What it puts on the cells where the model stands now.
  GridMarks GetMarks() const;

  engine::Vector2 dimension;  // in cells
  engine::Vector2 offset;     // of its centre, in bits
  GridOccupants gridOccupant;
  std::vector<bool> serializedValues;  // row by row; it covers nothing unless their number fits

 protected:
  PropFootprint(int bitsPerCell, GridOccupants occupant) : gridOccupant(occupant), bitsPerCell_(bitsPerCell) {}

  // In whole cells.
  engine::Vector2 HalfSize() const { return {std::trunc(dimension.x / 2), std::trunc(dimension.y / 2)}; }
  // On the ground, from the model's origin.
  engine::Vector2 WayTo(const engine::Vector3& physicPos) const;

 private:
  // For a covered point that lies so far from its cell's centre.
  virtual GridOccupants BitsAt(engine::Vector2 fromCentre) const = 0;

  const int bitsPerCell_;  // along a side
  mutable std::shared_ptr<CData::GridBitData> data_;
};
