#include "game/console/Console.h"

#include "engine/platform/time/Clock.h"
#include "game/core/config/GameConfig.h"

using engine::Clock::LocalNow;

Console::Console(std::string name, bool showTime)
    : name(std::move(name)), showTime(showTime), buffer_(GameConfig::DevConsole::BufferLines) {}

void Console::Clear() {
  std::lock_guard lock(guard_);
  buffer_.Clear();
  StartLine = 0;
  updatedAt_ = LocalNow();
  errorCount_ = warningCount_ = 0;
}

void Console::Write(engine::LogLevel level, std::string text) {
  engine::DateTime now = LocalNow();
  std::lock_guard lock(guard_);
  buffer_.Add({now, std::move(text)});
  // Makes the time later than before, even within one tick of the clock, because views compare it to find out if there
  // are new lines.
  updatedAt_ = std::max(now, updatedAt_ + engine::TimeSpan{1});
  if (level == engine::LogLevel::Warning) warningCount_++;
  if (level == engine::LogLevel::Error) errorCount_++;
}

void Console::Echo(std::string text) {
  std::lock_guard lock(guard_);
  buffer_.Add({LocalNow(), std::move(text)});
}

engine::DateTime Console::UpdatedAt() const {
  std::lock_guard lock(guard_);
  return updatedAt_;
}
int Console::ErrorCount() const {
  std::lock_guard lock(guard_);
  return errorCount_;
}
int Console::WarningCount() const {
  std::lock_guard lock(guard_);
  return warningCount_;
}
