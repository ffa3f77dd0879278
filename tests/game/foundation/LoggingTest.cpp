/*
 * Checks where log lines go: to the engine's log, to one of the game's consoles, to both or to
 * none, depending on the channel and the redirect flags. Written gathers both sides into one
 * string, and Silent counts what reaches a registered logger. The flags, consoles and loggers are
 * shared by the whole process, so the fixture restores the flags and the tests compare differences
 * in the count.
 */
#include "engine/platform/log/Log.h"
#include "game/console/ConsoleManager.h"
#include "game/console/ProtocolLogger.h"

#include <gtest/gtest.h>

#include <thread>

namespace {

using engine::LogLevel;
namespace Logging = GameConfig::Logging;

// Collects what the engine's log and the consoles have received since the last Take().
class Written {
 public:
  Written() {
    listener_ = engine::AddLogListener([this](LogLevel, std::string_view text) {
      std::lock_guard lock(guard_);
      engineLines_ += std::string(text) + "|";
    });
    // Throws away what earlier tests have left in the consoles.
    Take();
  }
  // The listener holds a pointer to this object, so it must be gone before the object is.
  ~Written() { engine::RemoveLogListener(listener_); }

  std::string Take() {
    std::lock_guard lock(guard_);
    std::string text = std::exchange(engineLines_, {});
    for (int i = 0; i < ConsoleManager::Count; i++) {
      auto& console = ConsoleManager::Instance().GetConsole(i);
      console.Read([&](auto& lines) {
        // Index 0 is the newest line, so counting down gives the lines in the order in which they
        // were written. Lines from the engine always come before those from the consoles.
        for (int line = lines.GetCount() - 1; line >= 0; line--)
          text += console.name + ":" + lines.Peek(line).message + "|";
      });
      console.Clear();
    }
    return text;
  }

 private:
  std::mutex guard_;
  std::string engineLines_;
  int listener_;
};

class LoggingTest : public testing::Test {
 protected:
  LoggingTest() { Core::Debug::AddLogger(logger()); }
  // Puts the global flags back even when a test has failed halfway, so that the next test starts
  // with all channels on and nothing redirected.
  ~LoggingTest() override {
    for (auto* flag : {&Logging::LoggingDebug, &Logging::LoggingNetwork, &Logging::LoggingDev, &Logging::LoggingQuest,
                       &Logging::LoggingAgent}) {
      *flag = true;
    }
    for (auto* flag : {&Logging::RedirectNetToDebug, &Logging::RedirectQuestToDebug, &Logging::RedirectAgentToDebug}) {
      *flag = false;
    }
  }
  // The logger that counts messages. All tests share it, because a registered logger stays registered.
  static std::shared_ptr<Core::IMessageLogger> logger() {
    static auto silent = std::make_shared<Silent>();
    return silent;
  }
  struct Silent : Core::IMessageLogger {
    void Log(int, std::string_view) override { heard++; }
    void LogWarning(std::string_view) override { heard++; }
    void LogWarning(int, std::string_view) override { heard++; }
    void LogError(std::string_view) override { heard++; }
    void LogError(int, std::string_view) override { heard++; }
    // Atomic because messages may be logged from several threads at once.
    std::atomic<int> heard = 0;
  };

  Written written;
};

TEST_F(LoggingTest, SendsEachChannelToItsConsoleOrToTheEnginesLog) {
  struct {
    int channel;
    std::atomic<bool>* redirect;
    const char *line, *warning, *error;
  } cases[] = {
      {0, nullptr, "a|", "b|", "c|"},
      {7, nullptr, "a|", "b|", "c|"},
      {1, nullptr, "Net:a|", "Net:[FF6464] b[-]|", "Net:[FF0000][ERR] c[-]|"},
      {1, &Logging::RedirectNetToDebug, "<color=green>a</color>|", "<color=green>b</color>|",
       "<color=green>c</color>|"},
      {10, nullptr, "Cmd:a|", "Cmd:b|", "Cmd:[FF0000]c[-]|"},
      {11, nullptr, "a|Log:a|", "b|Log:b|", "c|Log:c|"},
      {12, nullptr, "Quest:a|", "[Q] b|Quest:[FF6464][WARN] b[-]|", "[Q] c|Quest:[FF0000][ERR] c[-]|"},
      {12, &Logging::RedirectQuestToDebug, "<color=white>[Q] a</color>|", "[Q] b|", "[Q] c|"},
      {13, nullptr, "Agent:a|", "[A] b|Agent:[FF6464][WARN] b[-]|", "[A] c|Agent:[FF0000][ERR] c[-]|"},
      {13, &Logging::RedirectAgentToDebug, "<color=white>[A] a</color>|", "[A] b|", "[A] c|"},
      {20, nullptr, "", "", ""},
  };
  for (auto& c : cases) {
    // The flag stays set until the fixture is destroyed, so the row without a redirect must come
    // before the redirected row of the same channel.
    if (c.redirect) *c.redirect = true;
    Core::Debug::Log(c.channel, "a");
    EXPECT_EQ(written.Take(), c.line) << c.channel;
    Core::Debug::LogWarning(c.channel, "b");
    EXPECT_EQ(written.Take(), c.warning) << c.channel;
    Core::Debug::LogError(c.channel, "c");
    EXPECT_EQ(written.Take(), c.error) << c.channel;
  }
}

TEST_F(LoggingTest, WritersPassOnWarningsAndErrorsOnly) {
  DCon::Log("{} lines", 3);
  NCon::Log("a line");
  EXPECT_EQ(written.Take(), "");
  // With arguments the text is a format, so doubled braces become single ones. Without arguments
  // the text is taken as it stands, and braces in it need no care.
  NCon::LogWarning("{} of {{2}}", 1);
  NCon::LogWarning("as it {stands}");
  EXPECT_EQ(written.Take(), "Net:[FF6464] 1 of {2}[-]|Net:[FF6464] as it {stands}[-]|");
}

TEST_F(LoggingTest, AChannelThatIsOffFormatsNothing) {
  struct Costly {
    int& count;
  };
  for (auto* flag : {&Logging::LoggingDebug, &Logging::LoggingNetwork, &Logging::LoggingDev, &Logging::LoggingQuest,
                     &Logging::LoggingAgent}) {
    *flag = false;
  }
  int before = static_cast<Silent&>(*logger()).heard;
  DCon::LogWarning("{}", 1);
  NCon::LogWarning("{}", 1);
  DevCon::LogError("{}", 1);
  QCon::LogError("a");
  ACon::LogError("{}", 1);
  // The logger hears of every channel that is on, so an unchanged count shows that all five calls
  // stopped at their flags.
  EXPECT_EQ(static_cast<Silent&>(*logger()).heard, before);
  // This channel has none of the five flags and still writes, both to the engine's log and to its
  // console.
  LCon::LogError("the start goes on");
  EXPECT_EQ(written.Take(), "the start goes on|Log:the start goes on|");
}

TEST_F(LoggingTest, ALoggerThatIsAddedTwiceHearsOnce) {
  Core::Debug::AddLogger(logger());
  int before = static_cast<Silent&>(*logger()).heard;
  // Channel 20 has no console, but registered loggers still hear it. The fixture has already added
  // this logger, so a second entry would raise the count by two.
  Core::Debug::LogWarning(20, "once");
  EXPECT_EQ(static_cast<Silent&>(*logger()).heard, before + 1);
}

TEST_F(LoggingTest, AFloodFromManyThreadsKeepsTheNewestLinesAndTheCounts) {
  auto& net = ConsoleManager::Instance().GetConsole(ConsoleManager::Net);
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; i++) {
    threads.emplace_back([] {
      for (int line = 0; line < 1000; line++) NCon::LogWarning("lost {}", line);
    });
  }
  for (auto& thread : threads) thread.join();
  // Four threads write 4000 lines in all. The console keeps the last 1024, but its count includes
  // the lines that were pushed out.
  EXPECT_EQ(net.Read([](auto& lines) { return lines.GetCount(); }), 1024);
  EXPECT_EQ(net.WarningCount(), 4000);
  // Whichever thread finishes last, its final line is number 999, so the newest entry is known
  // although the order of the threads is not.
  EXPECT_EQ(net.Read([](auto& lines) { return lines.Peek().message; }), "[FF6464] lost 999[-]");
}

}  // namespace
