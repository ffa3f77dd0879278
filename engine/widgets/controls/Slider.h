#pragma once

#include "engine/math/Vector.h"
#include "engine/widgets/controls/ProgressBar.h"

namespace engine {

// A bar whose value the player can change: by touching it, or by dragging its thumb. It hears the colliders on its own
// object, its background, its foreground and its thumb.
class Slider : public ProgressBar {
 public:
  Event onDragFinished;  // raised with the slider

  void OnPress(bool isPressed);
  void OnDrag(Vector2 pixels);

  void Start() override;
  void OnDisable() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  // The value that a finger at this part of the way asks for.
  virtual float ValueAt(float part) const { return part; }

 private:
  float PartUnderFinger() const;

  float grabbedAt_ = 0;  // from the thumb's middle to the finger
  bool isPressed_ = false;
};

// Passes on to a slider what happens to its thumb, its background or its foreground.
class SliderHandle final : public Component {
 public:
  Ref<Slider> slider;

  void OnPress(bool isPressed);
  void OnDrag(Vector2 pixels);
};

}  // namespace engine
