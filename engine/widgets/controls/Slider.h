#pragma once

#include "engine/math/Vector.h"
#include "engine/widgets/controls/ProgressBar.h"

namespace engine {

// A bar whose value the player changes by touching it or by dragging its thumb. It reacts to the colliders on its own
// object, background, foreground and thumb.
class Slider : public ProgressBar {
 public:
  Event onDragFinished;  // raised with the slider as argument

  void OnPress(bool isPressed);
  void OnDrag(Vector2 pixels);

  void Start() override;
  void OnDisable() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  // Returns the value for a finger at this part of the bar's length.
  virtual float ValueAt(float part) const { return part; }

 private:
  float PartUnderFinger() const;

  float grabbedAt_ = 0;  // distance from the thumb's middle to the finger
  bool isPressed_ = false;
};

// Passes the touches of a slider's thumb, background or foreground on to the slider.
class SliderHandle final : public Component {
 public:
  Ref<Slider> slider;

  void OnPress(bool isPressed);
  void OnDrag(Vector2 pixels);
};

}  // namespace engine
