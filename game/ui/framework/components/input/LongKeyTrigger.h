#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/foundation/Action.h"

#include <cstdint>
#include <limits>

class LongKeyTarget;

// A button that counts a number up or down, the faster the longer it is held. What a short touch does is listed in
// onClick.
class LongKeyTrigger final : public engine::Component {
 public:
  static constexpr float EventStartTime = 0.5f;  // seconds until it counts
  static constexpr float EventValueGap = 0.2f;   // and from one speed to the next

  void SetDefaultValue(bool increase, std::int64_t max, std::int64_t min, std::int32_t delta);
  void SetCallback(Core::Action<> callback) { ChangeValue = std::move(callback); }
  void UpdateValue(std::int32_t value);
  // As if the finger had left it.
  void ForceRelease();
  bool isColliderEnabled() const;

  void OnPress(bool pressed);
  void OnClick();
  void Update() override;
  void OnDisable() override { ForceRelease(); }

  // Whose click is being dealt with. The others don't count meanwhile.
  static inline engine::Ref<LongKeyTrigger> current;

  engine::Event onClick;
  engine::Ref<LongKeyTarget> longKeyTarget;
  std::int64_t maxValue = std::numeric_limits<std::int32_t>::max();
  std::int64_t minValue = std::numeric_limits<std::int32_t>::min();
  bool isIncrease = true;
  std::int32_t deltaValue = 1;
  Core::Action<> ChangeValue;  // hears of each change

 private:
  // Counts until the finger leaves it.
  engine::Routine Repeat(int hold);
  void Step();

  bool isPressed = false;
  float pressedTime = 0;
  int hold_ = 0;  // the number of this touch
  bool isDoing = false;
};
