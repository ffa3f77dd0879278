/*
 * Checks that a throwing or logging listener does no harm, that control characters do not reach
 * the terminal, and that JSON errors do not quote their input.
 */
#include "engine/platform/formats/Json.h"
#include "engine/platform/log/Log.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <thread>

namespace engine {
namespace {

TEST(Log, AFailingOrLoggingListenerHurtsNobody) {
  std::vector<std::string> heard;
  // Added first, so its exception would keep the second listener from hearing anything if it got
  // out.
  int failing = AddLogListener([](LogLevel, std::string_view) { throw std::runtime_error("broken"); });
  int listener = AddLogListener([&](LogLevel, std::string_view text) {
    heard.emplace_back(text);
    // This message must not come back to the listener, or it would call itself without end.
    Log("from the listener");
  });
  Log("{} and {}", 1, 2);
  RemoveLogListener(failing);
  RemoveLogListener(listener);
  Log("unheard");
  EXPECT_EQ(heard, (std::vector<std::string>{"1 and 2"}));
}

TEST(Log, LetsNobodySteerTheTerminal) {
  testing::internal::CaptureStderr();
  // The escape character, the two-byte control character U+009B and the carriage return become one
  // question mark each; the tab and the é stay. The literal is split because "\x9B1" would be read
  // as one longer number.
  LogWarning("{}",
             "caf\xC3\xA9 \x1B[2J \xC2\x9B"
             "1m\r\tend");
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "warning: caf\xC3\xA9 ?[2J ?1m?\tend\n");
}

TEST(Log, GetsNoSecretFromABrokenSettingsFile) {
  // An unclosed string, a stray letter and a number too large for a double fail in different ways.
  // Each secret contains "e7", which the message must not.
  for (const char* text : {"{\"Key\": \"0x5ec2e7,\n}", R"({"Key": "0x5ec2e7" x})", R"({"Key": 5277e7777})"}) {
    std::string error;
    EXPECT_TRUE(Json::Parse(text, &error).is_discarded());
    EXPECT_EQ(error.find("e7"), error.npos) << error;
  }
}

}  // namespace
}  // namespace engine
