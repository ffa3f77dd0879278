#pragma once

#include "engine/reactive/Stream.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <cstdint>

namespace engine {
class Label;
}

// A number that the player sets with a button for more and one for less. Held, they count faster and faster.
class TSpinner final : public engine::Component {
 public:
  int minValue = 0, maxValue = 100;
  int acc = 100;      // steps per second more in each second
  bool loop = false;  // after the highest comes the lowest
  engine::Ref<engine::Label> label;
  engine::Event onChange;

  int Value() const { return _value; }
  void ChangeValue(std::int64_t newValue);
  // Without telling anybody. The value that it has now.
  int SetValue(std::int64_t newValue);
  int GetClampedValue(std::int64_t newValue);
  // Whether the latest value has come around from the other end.
  bool MinToMax() const { return minToMax_; }
  bool MaxToMin() const { return maxToMin_; }
  // Lets go of the buttons.
  void Reset();

  void OnUpClicked();
  void OnDownClicked();
  void OnUpPressed();
  void OnDownPressed();
  void OnUpReleased() { Reset(); }
  void OnDownReleased() { Reset(); }

  const engine::Observable<int>& OnChangeAsObservable() const { return onChangeValue; }
  // Somebody has asked for more than there may be, or for less.
  const engine::Observable<engine::Unit>& OnOverflowAsObservable() const { return onOverflowValue; }
  const engine::Observable<engine::Unit>& OnUnderflowAsObservable() const { return onUnderflowValue; }

  void Start() override;
  void Update() override;
  void OnDisable() override { Reset(); }

  // The one whose onChange runs now. What the others do meanwhile runs nobody's.
  static engine::Ref<TSpinner> current;

 private:
  void Show() const;

  int _value = 0;
  bool minToMax_ = false, maxToMin_ = false;
  engine::Stream<int> onChangeValue;
  engine::Stream<> onOverflowValue, onUnderflowValue;
  bool isUpPressed = false, isDownPressed = false;
  float speed = 0;          // steps per second
  float progressValue = 0;  // parts of a step that are left
};
