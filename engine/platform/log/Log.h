#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// The engine's log. Any thread may write; a line reaches the output and the listeners whole.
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

// Logs the exception that is being handled, with the place that caught it. Only inside a catch block.
void LogException(std::string_view place);

// Tells every line to the listener too, on the thread that writes it. Returns a number for RemoveLogListener.
// While a listener runs, lines that it writes itself are not told to it.
int AddLogListener(std::function<void(LogLevel, std::string_view)> listener);
void RemoveLogListener(int listener);

}  // namespace engine
