#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/tween/Tinted.h"

namespace engine {

class Widget;

// Shows how much of something is there: its foreground is drawn up to that part.
class ProgressBar : public Component, public Fadable {
 public:
  enum class FillDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

  Ref<Widget> foreground, background;
  // Goes along with the end of the foreground.
  Ref<SceneObject> thumb;
  FillDirection fillDirection = FillDirection::LeftToRight;
  int steps = 0;  // how many values it can have; 0 for any

  Event onChange;  // raised with the bar

  // From 0 to 1.
  float Value() const;
  void SetValue(float value);

  // Of the foreground and the background.
  float Alpha() const override;
  void SetAlpha(float alpha) override;

  void OnEnable() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  bool IsHorizontal() const { return fillDirection <= FillDirection::RightToLeft; }
  bool IsInverted() const {
    return fillDirection == FillDirection::RightToLeft || fillDirection == FillDirection::TopToBottom;
  }
  // Draws the bar as it is now.
  virtual void ForceUpdate();
  // Shows the foreground between two parts of the way, and the thumb at a third one.
  void ShowPart(float from, float to, float thumbAt);

  float value_ = 1;
};

}  // namespace engine
