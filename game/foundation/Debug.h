#pragma once

#include <fmt/format.h>

#include <atomic>
#include <memory>
#include <string_view>

// Which channels of diagnostic output are written, and which of them go to the engine's log instead of their own
// console. Every thread that logs reads these.
namespace GameConfig::Logging {
inline std::atomic<bool> LoggingDebug = true;
inline std::atomic<bool> LoggingNetwork = true;
inline std::atomic<bool> LoggingDev = true;
inline std::atomic<bool> LoggingQuest = true;
inline std::atomic<bool> LoggingAgent = true;
inline std::atomic<bool> RedirectNetToDebug = false;
inline std::atomic<bool> RedirectQuestToDebug = false;
inline std::atomic<bool> RedirectAgentToDebug = false;
inline std::atomic<bool> UserLogToDebug = false;
}  // namespace GameConfig::Logging

namespace Core {

// The channels of diagnostic output. Any other number counts as Debug.
namespace Channel {
inline constexpr int Debug = 0;
inline constexpr int Network = 1;
inline constexpr int Dev = 10;
inline constexpr int Flow = 11;
inline constexpr int Quest = 12;
inline constexpr int Agent = 13;
inline constexpr int MapTool = 20;
}  // namespace Channel

// Receives the messages of all channels, on the thread that writes them.
class IMessageLogger {
 public:
  virtual ~IMessageLogger() = default;
  virtual void Log(int consoleID, std::string_view message) = 0;
  virtual void LogWarning(std::string_view message) = 0;
  virtual void LogWarning(int consoleID, std::string_view message) = 0;
  virtual void LogError(std::string_view message) = 0;
  virtual void LogError(int consoleID, std::string_view message) = 0;
};

// Passes the game's diagnostic output to all loggers, in the order in which they were added. Any thread may write. A
// message with format arguments is skipped if its channel is off.
namespace Debug {

inline constexpr bool IsOn(int consoleID) {
  switch (consoleID) {
    case Channel::Network:
      return GameConfig::Logging::LoggingNetwork.load(std::memory_order_relaxed);
    case Channel::Dev:
      return GameConfig::Logging::LoggingDev.load(std::memory_order_relaxed);
    case Channel::Quest:
      return GameConfig::Logging::LoggingQuest.load(std::memory_order_relaxed);
    case Channel::Agent:
      return GameConfig::Logging::LoggingAgent.load(std::memory_order_relaxed);
    case Channel::Flow:
    case Channel::MapTool:
      return true;
    default:
      return GameConfig::Logging::LoggingDebug.load(std::memory_order_relaxed);
  }
}

// Adding the same logger again has no effect.
void AddLogger(std::shared_ptr<IMessageLogger> logger);

void Log(int consoleID, std::string_view message);
void LogWarning(std::string_view message);
void LogWarning(int consoleID, std::string_view message);
void LogError(std::string_view message);
void LogError(int consoleID, std::string_view message);

template <class First, class... Rest>
void Log(int consoleID, fmt::format_string<First, Rest...> format, First&& first, Rest&&... rest) {
  if (IsOn(consoleID)) {
    Log(consoleID, fmt::format(format, std::forward<First>(first), std::forward<Rest>(rest)...));
  }
}

}  // namespace Debug

// Writes to one channel. Log() does nothing; only warnings and errors are written.
template <int kChannel>
class ChannelWriter {
 public:
  static void Log(std::string_view) {}
  template <class First, class... Rest>
  static void Log(fmt::format_string<First, Rest...>, First&&, Rest&&...) {}

  static void LogWarning(std::string_view message) {
    if (Debug::IsOn(kChannel)) Debug::LogWarning(kChannel, message);
  }
  template <class First, class... Rest>
  static void LogWarning(fmt::format_string<First, Rest...> format, First&& first, Rest&&... rest) {
    if (Debug::IsOn(kChannel)) {
      Debug::LogWarning(kChannel, fmt::format(format, std::forward<First>(first), std::forward<Rest>(rest)...));
    }
  }

  static void LogError(std::string_view message) {
    if (Debug::IsOn(kChannel)) Debug::LogError(kChannel, message);
  }
  template <class First, class... Rest>
  static void LogError(fmt::format_string<First, Rest...> format, First&& first, Rest&&... rest) {
    if (Debug::IsOn(kChannel)) {
      Debug::LogError(kChannel, fmt::format(format, std::forward<First>(first), std::forward<Rest>(rest)...));
    }
  }
};

}  // namespace Core

// For general messages.
class DCon : public Core::ChannelWriter<Core::Channel::Debug> {
 public:
  using ChannelWriter::Log;
  static void Log(int /*consoleIndex*/, std::string_view) {}
  template <class First, class... Rest>
  static void Log(int /*consoleIndex*/, fmt::format_string<First, Rest...>, First&&, Rest&&...) {}
};
// For the network, also on its own threads.
class NCon : public Core::ChannelWriter<Core::Channel::Network> {};
// For developers, and for messages of the console itself.
class DevCon : public Core::ChannelWriter<Core::Channel::Dev> {};
// For the start of the game and the change of scenes.
class LCon : public Core::ChannelWriter<Core::Channel::Flow> {};
// For quests and dialogues.
class QCon : public Core::ChannelWriter<Core::Channel::Quest> {};
// For the townsfolk's agents.
class ACon : public Core::ChannelWriter<Core::Channel::Agent> {};
// For the map tool.
class MTCon : public Core::ChannelWriter<Core::Channel::MapTool> {};
