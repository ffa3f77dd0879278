#include "engine/platform/Log.h"

#include <gtest/gtest.h>

#include <thread>

namespace engine {
namespace {

TEST(Log, AFailingOrLoggingListenerHurtsNobody) {
  std::vector<std::string> heard;
  int failing = AddLogListener([](LogLevel, std::string_view) { throw std::runtime_error("broken"); });
  int listener = AddLogListener([&](LogLevel, std::string_view text) {
    heard.emplace_back(text);
    Log("from the listener");
  });
  Log("{} and {}", 1, 2);
  Pending("Something.New");
  Pending("Something.New");
  RemoveLogListener(failing);
  RemoveLogListener(listener);
  Log("unheard");
  EXPECT_EQ(heard, (std::vector<std::string>{"1 and 2", "Something.New does not exist yet."}));
}

}  // namespace
}  // namespace engine
