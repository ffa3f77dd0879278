#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/foundation/Action.h"

#include <cstdint>
#include <limits>

class LongKeyTarget;

// A button that raises or lowers a number while it is held, faster the longer it is held. A short touch calls onClick
// instead.
class LongKeyTrigger final : public engine::Component {
 public:
  static constexpr float EventStartTime = 0.5f;  // seconds until the speed begins to rise from 0
  static constexpr float EventValueGap = 0.2f;   // seconds between two rises in speed

  void SetDefaultValue(bool increase, std::int64_t max, std::int64_t min, std::int32_t delta);
  void SetCallback(Core::Action<> callback) { ChangeValue = std::move(callback); }
  void UpdateValue(std::int32_t value);
  // Does the same as when the finger leaves the button.
  void ForceRelease();
  bool isColliderEnabled() const;

  void OnPress(bool pressed);
  void OnClick();
  void Update() override;
  void OnDisable() override { ForceRelease(); }

  // The button whose click is being handled. Clicks on other buttons are ignored meanwhile.
  static inline engine::Ref<LongKeyTrigger> current;

  engine::Event onClick;
  engine::Ref<LongKeyTarget> longKeyTarget;
  std::int64_t maxValue = std::numeric_limits<std::int32_t>::max();
  std::int64_t minValue = std::numeric_limits<std::int32_t>::min();
  bool isIncrease = true;
  std::int32_t deltaValue = 1;
  Core::Action<> ChangeValue;  // called after each change of the number

 private:
  // Changes the number until the finger leaves the button.
  engine::Routine Repeat(int hold);
  void Step();

  bool isPressed = false;
  float pressedTime = 0;
  int hold_ = 0;  // number of the current touch
  bool isDoing = false;
  bool hasStepped_ = false;  // the current or last touch has changed the number
};
