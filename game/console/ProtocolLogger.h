#pragma once

#include "game/foundation/Debug.h"

// Sends messages to the developer console of their channel, to the engine's log or to both, depending on the channel
// and the settings.
class ProtocolLogger final : public Core::IMessageLogger {
 public:
  void Log(std::string_view message);
  void Log(int consoleID, std::string_view message) override;
  void LogWarning(std::string_view message) override;
  void LogWarning(int consoleID, std::string_view message) override;
  void LogError(std::string_view message) override;
  void LogError(int consoleID, std::string_view message) override;

  // These overloads format the text first.
  template <class First, class... Rest>
  void Log(int consoleID, fmt::format_string<First, Rest...> format, First&& first, Rest&&... rest) {
    Log(consoleID, fmt::format(format, std::forward<First>(first), std::forward<Rest>(rest)...));
  }
  template <class First, class... Rest>
  void LogWarning(int consoleID, fmt::format_string<First, Rest...> format, First&& first, Rest&&... rest) {
    LogWarning(consoleID, fmt::format(format, std::forward<First>(first), std::forward<Rest>(rest)...));
  }
  template <class First, class... Rest>
  void LogError(int consoleID, fmt::format_string<First, Rest...> format, First&& first, Rest&&... rest) {
    LogError(consoleID, fmt::format(format, std::forward<First>(first), std::forward<Rest>(rest)...));
  }
};
