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

// One of the developer's consoles: its name and the newest lines that were logged to it. Any thread may write to it.
// When it is full, the oldest lines are dropped.
class Console {
 public:
  Console() : Console({}, false) {}
  Console(std::string name, bool showTime);

  void Clear();
  // Adds a line, and counts it if it is a warning or an error.
  void Write(engine::LogLevel level, std::string text);
  // Adds a line, but does not count it or change UpdatedAt().
  void Echo(std::string text);

  // Calls `read` with the lines, which no other thread can change meanwhile.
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
