#include "game/console/ProtocolLogger.h"

#include "engine/platform/log/Log.h"
#include "game/console/ConsoleManager.h"
#include "game/core/config/GameConfig.h"

namespace {

using engine::LogLevel;
namespace Channel = Core::Channel;
namespace Logging = GameConfig::Logging;

// The formats of a line, one for each level: information, warning, error. {text} is the message, {color} the level's
// colour.
using Lines = std::array<std::string_view, 3>;

struct Route {
  int channel;
  int console;
  const std::atomic<bool>* redirect;  // whether lines go only to the engine's log; nullptr: never
  Lines consoleLines, engineLines;
  bool logsFaults = false;  // whether warnings and errors always go to the engine's log, too
};

constexpr Route kRoutes[] = {
    {Channel::Network,
     ConsoleManager::Net,
     &Logging::RedirectNetToDebug,
     {"{text}", "[{color}] {text}[-]", "[{color}][ERR] {text}[-]"},
     {"<color=green>{text}</color>", "<color=green>{text}</color>", "<color=green>{text}</color>"}},
    {Channel::Dev, ConsoleManager::Cmd, nullptr, {"{text}", "{text}", "[{color}]{text}[-]"}, {}},
    {Channel::Quest,
     ConsoleManager::Quest,
     &Logging::RedirectQuestToDebug,
     {"{text}", "[{color}][WARN] {text}[-]", "[{color}][ERR] {text}[-]"},
     {"<color=white>[Q] {text}</color>", "[Q] {text}", "[Q] {text}"},
     true},
    {Channel::Agent,
     ConsoleManager::Agent,
     &Logging::RedirectAgentToDebug,
     {"{text}", "[{color}][WARN] {text}[-]", "[{color}][ERR] {text}[-]"},
     {"<color=white>[A] {text}</color>", "[A] {text}", "[A] {text}"},
     true},
};

std::string Fill(const Lines& lines, LogLevel level, std::string_view text) {
  auto color = level == LogLevel::Error ? GameConfig::DevConsole::ColorError : GameConfig::DevConsole::ColorWarning;
  return fmt::format(fmt::runtime(lines[static_cast<std::size_t>(level)]), fmt::arg("text", text),
                     fmt::arg("color", color));
}

void WriteConsole(int console, LogLevel level, std::string text) {
  auto& manager = ConsoleManager::Instance();
  switch (level) {
    case LogLevel::Info:
      return manager.Log(console, std::move(text));
    case LogLevel::Warning:
      return manager.LogWarning(console, std::move(text));
    case LogLevel::Error:
      return manager.LogError(console, std::move(text));
  }
}

void Write(int channel, LogLevel level, std::string_view text) {
  if (channel == Channel::MapTool || !Core::Debug::IsOn(channel)) return;
  for (auto& route : kRoutes) {
    if (route.channel != channel) continue;
    bool isRedirected = route.redirect && *route.redirect;
    if (!isRedirected) WriteConsole(route.console, level, Fill(route.consoleLines, level, text));
    // A fault in a script must appear in the log, because in the game it only shows as a character who has nothing to
    // say.
    bool isFault = route.logsFaults && level != LogLevel::Info;
    if (isRedirected || isFault) engine::WriteLog(level, Fill(route.engineLines, level, text));
    return;
  }
  if (channel == Channel::Flow) WriteConsole(ConsoleManager::Flow, level, std::string(text));
  engine::WriteLog(level, text);
}

// Registers the logger when the program starts.
[[maybe_unused]] const bool hasLogger = (Core::Debug::AddLogger(std::make_shared<ProtocolLogger>()), true);

}  // namespace

void ProtocolLogger::Log(std::string_view message) { Write(Channel::Debug, LogLevel::Info, message); }
void ProtocolLogger::Log(int consoleID, std::string_view message) { Write(consoleID, LogLevel::Info, message); }
void ProtocolLogger::LogWarning(std::string_view message) { Write(Channel::Debug, LogLevel::Warning, message); }
void ProtocolLogger::LogWarning(int consoleID, std::string_view message) {
  Write(consoleID, LogLevel::Warning, message);
}
void ProtocolLogger::LogError(std::string_view message) { Write(Channel::Debug, LogLevel::Error, message); }
void ProtocolLogger::LogError(int consoleID, std::string_view message) { Write(consoleID, LogLevel::Error, message); }
