#pragma once

#include "engine/scene/Ref.h"

namespace engine {
class SceneObject;
}
class ConsoleExecutor;

// A test that a developer runs to see how the game looks in another situation, without the servers.
class IDebugTask {
 public:
  virtual ~IDebugTask() = default;
  virtual void Execute() = 0;
};

// Makes the game treat a screen with a notch like one without, and the other way round. The HUD follows when it is
// created the next time.
class DebugTaskScreenInfoChangeIsSafeAreaValid final : public IDebugTask {
 public:
  void Execute() override;
};

// Shows all buttons that the HUD's header can have.
class DebugTaskShowAllHeaderCenterGridIcons final : public IDebugTask {
 public:
  void Execute() override;
};

// Starts the rain, or ends it, after a countdown. Running the task again restarts the countdown. The servers' weather
// returns in the next town.
class DebugTaskWeatherChangeCountdown final : public IDebugTask {
 public:
  void Execute() override;

  float CountdownSeconds = 3;

 private:
  engine::Ref<engine::SceneObject> countdownObject;
};

// Adds the tasks as commands that can be typed.
void AddDebugTasks(ConsoleExecutor& executor);
