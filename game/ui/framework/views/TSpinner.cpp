/*
 * Keeps a whole number within limits and changes it by click or by holding a button. The click and
 * press handlers reset the motion first, and Update() turns a held button into steps at a growing
 * speed. Both ways end in ChangeValue(), which limits the value, shows it and tells onChange and
 * the observers.
 */
#include "game/ui/framework/views/TSpinner.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/text/NumberExtensions.h"

#include <algorithm>
#include <cmath>

static const engine::Declares<TSpinner> declaredTSpinner("TSpinner", [](auto& type) {
  type.Field("minValue", &TSpinner::minValue);
  type.Field("maxValue", &TSpinner::maxValue);
  type.Field("acc", &TSpinner::acc);
  type.Field("loop", &TSpinner::loop);
  type.Field("label", &TSpinner::label);
  type.Field("onChange", &TSpinner::onChange);
  type.Operation("OnUpClicked", &TSpinner::OnUpClicked);
  type.Operation("OnDownClicked", &TSpinner::OnDownClicked);
  type.Operation("OnUpPressed", &TSpinner::OnUpPressed);
  type.Operation("OnDownPressed", &TSpinner::OnDownPressed);
  type.Operation("OnUpReleased", &TSpinner::OnUpReleased);
  type.Operation("OnDownReleased", &TSpinner::OnDownReleased);
});

engine::Ref<TSpinner> TSpinner::current;

int TSpinner::GetClampedValue(std::int64_t newValue) {
  // With limits 0 and 100, loop turns 101 into 0 and -1 into 100; without it, they become 100 and
  // 0.
  minToMax_ = loop && newValue < minValue;
  maxToMin_ = loop && newValue > maxValue;
  if (minToMax_) return maxValue;
  if (maxToMin_) return minValue;
  return static_cast<int>(std::max<std::int64_t>(std::min<std::int64_t>(newValue, maxValue), minValue));
}

int TSpinner::SetValue(std::int64_t newValue) {
  _value = GetClampedValue(newValue);
  Show();
  return _value;
}

void TSpinner::ChangeValue(std::int64_t newValue) {
  engine::Ref<TSpinner> self = this;  // an observer may destroy this spinner
  int value = GetClampedValue(newValue);
  // Also sent when loop wraps round, since 101 then becomes 0, and when the value stays as it was.
  if (value < newValue) onOverflowValue.Send();
  if (value > newValue) onUnderflowValue.Send();
  if (!self || value == _value) return;
  _value = value;
  Show();
  if (!current && !onChange.IsEmpty()) {
    current = this;
    // Raises a copy, so the event lives on if a handler destroys this spinner.
    engine::Event(onChange).Raise(engine::Ref<engine::Component>(this));
    current = nullptr;
  }
  if (self) onChangeValue.Send(_value);  // _value, because onChange may have corrected it
}

void TSpinner::Show() const {
  if (label) label->text = ToNumberString(_value);
}

void TSpinner::Reset() {
  speed = progressValue = 0;
  isUpPressed = isDownPressed = false;
}

void TSpinner::OnUpClicked() {
  Reset();
  // Widened first, so that adding 1 to the largest int doesn't overflow.
  ChangeValue(std::int64_t{_value} + 1);
}

void TSpinner::OnDownClicked() {
  Reset();
  ChangeValue(std::int64_t{_value} - 1);
}

void TSpinner::OnUpPressed() {
  Reset();
  isUpPressed = true;
}

void TSpinner::OnDownPressed() {
  Reset();
  isDownPressed = true;
}

void TSpinner::Start() {
  Reset();
  Show();
  ChangeValue(_value);
}

void TSpinner::Update() {
  if (!isUpPressed && !isDownPressed) return;
  float seconds = engine::Clock::UnscaledDeltaTime();
  // Uses the speed before raising it. With acc 100 and frames of 0.125 seconds, the first frame
  // adds 0 and the second 1.5625: one step is taken and 0.5625 is carried over.
  progressValue += seconds * (isUpPressed ? speed : -speed);
  speed += seconds * static_cast<float>(acc);
  float steps = std::trunc(progressValue);
  progressValue -= steps;
  if (steps != 0) ChangeValue(_value + static_cast<std::int64_t>(steps));
}
