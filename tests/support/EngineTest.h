#pragma once

#include "engine/platform/log/Log.h"

#include <gtest/gtest.h>

#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A test with an empty scene and the clock in hand: Scenes::Run(2) lets two seconds of game time pass in no time.
// Hears the log; a warning or an error that the test does not take makes it fail, save that something does not exist
// yet.
class EngineTest : public testing::Test {
 protected:
  EngineTest();
  ~EngineTest() override;

  void TearDown() override;

  // The warnings and errors since the last call.
  std::vector<std::string> TakeComplaints();

 private:
  std::mutex lock_;
  std::vector<std::string> complaints_;
  int listener_;
};

}  // namespace engine
