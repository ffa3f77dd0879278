#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Vector.h"
#include "engine/reactive/Stream.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <optional>
#include <vector>

// Lines things up in a row or a column, each as large as it is, and again when one of them has changed: at most once a
// frame. Aligners can lie in one another.
class TAlign final : public engine::Component {
 public:
  enum class Alignment : std::int32_t {
    Center = 0,  // rows
    Left = 1,
    Right = 2,
    Middle = 3,  // columns
    Top = 4,
    Bottom = 5,
    None = 100  // only measures them
  };
  struct Element {
    engine::Ref<engine::SceneObject> target;
    engine::Vector2 padding;  // the room before and after it, on the way of the row or the column
  };

  std::vector<Element> elements;
  float spacing = 0;
  engine::Vector2 offset;  // of a row to the right, of a column upwards
  Alignment alignment = Alignment::None;

  // The box around the elements, in this object's space.
  engine::Rect Dimension;
  // Is to be aligned in the next frame.
  bool Dirty = true;

  void Align();
  // At once, the aligners within this one first. When there are any, this one follows as soon as their sizes change.
  void AlignNow();
  void SetDirty() { Dirty = true; }
  // Rings after each alignment that has changed the dimension.
  engine::Observable<engine::Unit> OnDimensionChangedAsObservable();
  // All children, in their order; those that were elements before keep their padding.
  void InsertAll();
  void Reverse();
  // The part of the width and the height that lies before the fixed point.
  static engine::Vector2 GetPivotOffset(Alignment alignment);

  void Start() override;
  void Update() override;

 private:
  struct Measured;
  std::vector<Measured> Measure() const;
  engine::Rect Place(std::vector<Measured> measured) const;
  void Watch(engine::SceneObject* element);

  std::optional<engine::Stream<>> onDimensionChanged;
};
