#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Vector.h"
#include "engine/reactive/Stream.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <optional>
#include <vector>

// Lines objects of different sizes up in a row or a column. If one of them is shown or hidden, or its TLocalizedString
// writes a text, they are aligned again, at most once per frame. Call SetDirty() or AlignNow() after other changes. An
// element can itself be a TAlign; changes of its size are noticed, too.
class TAlign final : public engine::Component {
 public:
  enum class Alignment : std::int32_t {
    Center = 0,  // this and the next two: a row
    Left = 1,
    Right = 2,
    Middle = 3,  // this and the next two: a column
    Top = 4,
    Bottom = 5,
    None = 100  // only measures the elements
  };
  struct Element {
    engine::Ref<engine::SceneObject> target;
    engine::Vector2 padding;  // the room before and after the element, along the row or column
  };

  std::vector<Element> elements;
  float spacing = 0;
  engine::Vector2 offset;  // moves a row to the right, or a column upwards
  Alignment alignment = Alignment::None;

  // The box around all elements, in this object's space.
  engine::Rect Dimension;
  // Whether the elements are aligned in the next frame.
  bool Dirty = true;

  void Align();
  // Aligns the elements at once. If some of them are TAligns, aligns only those now; this object follows when their
  // sizes change.
  void AlignNow();
  void SetDirty() { Dirty = true; }
  // Sends after each alignment that has changed the dimension.
  engine::Observable<engine::Unit> OnDimensionChangedAsObservable();
  // Makes all children elements, in their order. Existing elements keep their padding.
  void InsertAll();
  void Reverse();
  // Returns which point of the whole row or column keeps its place, as parts of its width and height.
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
