#pragma once

#include "engine/scene/Ref.h"

namespace engine {
class SceneObject;
}
class ConsoleExecutor;

// Something that a developer has done to see what a device would show, without the servers.
class IDebugTask {
 public:
  virtual ~IDebugTask() = default;
  virtual void Execute() = 0;
};

// A screen with a notch passes for one without, and the other way round. The HUD asks when it is made.
class DebugTaskScreenInfoChangeIsSafeAreaValid final : public IDebugTask {
 public:
  void Execute() override;
};

// Shows every button that the HUD's header can have.
class DebugTaskShowAllHeaderCenterGridIcons final : public IDebugTask {
 public:
  void Execute() override;
};

// Brings rain, or ends it, after a countdown. Run again meanwhile, it counts anew. The servers' weather comes back with
// the next town.
class DebugTaskWeatherChangeCountdown final : public IDebugTask {
 public:
  void Execute() override;

  float CountdownSeconds = 3;

 private:
  engine::Ref<engine::SceneObject> countdownObject;
};

// As commands that can be typed.
void AddDebugTasks(ConsoleExecutor& executor);
