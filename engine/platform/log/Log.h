#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// Writes a line to the engine's log. Any thread may call this; lines of different threads do not mix.
void WriteLog(LogLevel level, std::string_view text);

template <class... Args>
void Log(fmt::format_string<Args...> format, Args&&... args) {
  WriteLog(LogLevel::Info, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void LogWarning(fmt::format_string<Args...> format, Args&&... args) {
  WriteLog(LogLevel::Warning, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void LogError(fmt::format_string<Args...> format, Args&&... args) {
  WriteLog(LogLevel::Error, fmt::format(format, std::forward<Args>(args)...));
}

// Logs the exception that is being handled, with the place that caught it. Call this only inside a catch block.
void LogException(std::string_view place);

// Calls the listener for every line, on the thread that writes it, but not for lines that a listener writes. Returns a
// number for RemoveLogListener.
int AddLogListener(std::function<void(LogLevel, std::string_view)> listener);
void RemoveLogListener(int listener);

}  // namespace engine
