/*
 * Gives each test a fresh scene and a clock turned by hand, and collects log messages other than
 * Info until the test takes them.
 */
#include "tests/support/EngineTest.h"

#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"

#include <utility>

namespace engine {

EngineTest::EngineTest() {
  MainThread::Claim();
  Clock::TurnByHand();
  Scenes::Reset();
  listener_ = AddLogListener([this](LogLevel level, std::string_view text) {
    if (level == LogLevel::Info) return;
    std::lock_guard guard(lock_);
    complaints_.emplace_back(text);
  });
}

EngineTest::~EngineTest() { RemoveLogListener(listener_); }

void EngineTest::TearDown() {
  // Comes before the check so that complaints logged while the scenes are cleared count too.
  Scenes::Reset();
  EXPECT_EQ(TakeComplaints(), std::vector<std::string>());
}

std::vector<std::string> EngineTest::TakeComplaints() {
  std::lock_guard guard(lock_);
  return std::exchange(complaints_, {});
}

}  // namespace engine
