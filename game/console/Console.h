#pragma once

#include "engine/platform/log/Log.h"
#include "engine/platform/time/DateTime.h"
#include "game/foundation/containers/ConsoleBuffer.h"

#include <mutex>
#include <string>

// A line of a developer console, with the local time at which it was written.
struct ConsoleMessage {
  engine::DateTime time;
  std::string message;
};

// One of the developer's consoles: a name and the newest lines of what is logged to it. Any thread may write; a flood
// of lines only drops the oldest.
class Console {
 public:
  Console() : Console({}, false) {}
  Console(std::string name, bool showTime);

  void Clear();
  // A warning or an error is counted, too.
  void Write(engine::LogLevel level, std::string text);
  // Adds a line that is no news: neither the counts nor the time of the last change follow it.
  void Echo(std::string text);

  // Hands the lines to a function, which sees them as they are at one moment.
  template <class F>
  auto Read(F&& read) const {
    std::lock_guard lock(guard_);
    return read(buffer_);
  }

  engine::DateTime UpdatedAt() const;
  int ErrorCount() const;
  int WarningCount() const;

  std::string name;
  bool showTime;
  int StartLine = 0;  // how many lines the view is scrolled back from the newest

 private:
  mutable std::mutex guard_;
  ConsoleBuffer<ConsoleMessage> buffer_;
  engine::DateTime updatedAt_;
  int errorCount_ = 0, warningCount_ = 0;
};
