#pragma once

#include "engine/platform/log/Log.h"

#include <gtest/gtest.h>

#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A test with an empty scene and a clock that only the test advances: Scenes::Run(2) plays two seconds of game time
// without waiting. The test fails if the log has a warning or an error that it does not take with TakeComplaints().
class EngineTest : public testing::Test {
 protected:
  EngineTest();
  ~EngineTest() override;

  void TearDown() override;

  // Returns the warnings and errors that were logged since the last call.
  std::vector<std::string> TakeComplaints();

 private:
  std::mutex lock_;
  std::vector<std::string> complaints_;
  int listener_;
};

}  // namespace engine
