#pragma once

#include "engine/reactive/Stream.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <cstdint>

namespace engine {
class Label;
}

// A number that the player changes with two buttons, for more and for less. While a button is held, the number changes
// faster and faster.
class TSpinner final : public engine::Component {
 public:
  int minValue = 0, maxValue = 100;
  int acc = 100;      // how much the speed grows each second, in steps per second
  bool loop = false;  // whether the lowest value follows the highest, and the reverse
  engine::Ref<engine::Label> label;
  engine::Event onChange;

  int Value() const { return _value; }
  void ChangeValue(std::int64_t newValue);
  // Sets the value without calling onChange or the observers. Returns the value after limiting it.
  int SetValue(std::int64_t newValue);
  int GetClampedValue(std::int64_t newValue);
  // Whether the latest change went below the minimum and came out at the maximum, or the reverse.
  bool MinToMax() const { return minToMax_; }
  bool MaxToMin() const { return maxToMin_; }
  // Ends the pressing of both buttons.
  void Reset();

  void OnUpClicked();
  void OnDownClicked();
  void OnUpPressed();
  void OnDownPressed();
  void OnUpReleased() { Reset(); }
  void OnDownReleased() { Reset(); }

  const engine::Observable<int>& OnChangeAsObservable() const { return onChangeValue; }
  // Sent when a value above the maximum, or below the minimum, was asked for.
  const engine::Observable<engine::Unit>& OnOverflowAsObservable() const { return onOverflowValue; }
  const engine::Observable<engine::Unit>& OnUnderflowAsObservable() const { return onUnderflowValue; }

  void Start() override;
  void Update() override;
  void OnDisable() override { Reset(); }

  // The spinner whose onChange is running. Other spinners that change meanwhile don't call theirs.
  static engine::Ref<TSpinner> current;

 private:
  void Show() const;

  int _value = 0;
  bool minToMax_ = false, maxToMin_ = false;
  engine::Stream<int> onChangeValue;
  engine::Stream<> onOverflowValue, onUnderflowValue;
  bool isUpPressed = false, isDownPressed = false;
  float speed = 0;          // in steps per second
  float progressValue = 0;  // the fraction of a step that is still to be counted
};
