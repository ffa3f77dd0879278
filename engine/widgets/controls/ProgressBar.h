#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/tween/Tinted.h"

namespace engine {

class Widget;

// Shows a value from 0 to 1: the foreground is drawn up to that part of the bar's length.
class ProgressBar : public Component, public Fadable {
 public:
  enum class FillDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

  Ref<Widget> foreground, background;
  // Moves with the end of the foreground.
  Ref<SceneObject> thumb;
  FillDirection fillDirection = FillDirection::LeftToRight;
  int steps = 0;  // number of values that the bar can have; 0 for any value

  Event onChange;  // raised with the bar as argument

  // From 0 to 1.
  float Value() const;
  void SetValue(float value);

  // The opacity of the whole bar.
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
  // Redraws the bar with its present value.
  virtual void ForceUpdate();
  // Draws the foreground between `from` and `to` and puts the thumb at `thumbAt`, all as parts of the bar's length.
  void ShowPart(float from, float to, float thumbAt);

  float value_ = 1;
};

}  // namespace engine
