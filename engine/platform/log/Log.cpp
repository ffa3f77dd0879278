#include "engine/platform/log/Log.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/platform/log/LogFile.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <mutex>
#include <utility>
#include <vector>

#include <fcntl.h>
#include <fmt/chrono.h>

namespace engine {
namespace {

using Listener = std::function<void(LogLevel, std::string_view)>;

// The lock and the listeners are never destroyed, because threads and static objects may still log while the process
// ends.
std::mutex& Lock() {
  static auto& lock = *new std::mutex;
  return lock;
}

// The list is copied on each change, so that the listeners are called without holding the lock.
std::shared_ptr<const std::vector<std::pair<int, Listener>>>& Listeners() {
  using List = const std::vector<std::pair<int, Listener>>;
  static auto& listeners = *new std::shared_ptr<List>(std::make_shared<List>());
  return listeners;
}

thread_local bool telling = false;
std::FILE* logFile = nullptr;

// Replaces the control characters with which a text from a server or another player could steer the terminal.
std::string WithoutControlCodes(std::string_view text) {
  if (std::ranges::all_of(text, [](char byte) { return byte >= ' ' && byte <= '~'; })) return std::string(text);
  std::u32string characters = Unicode::Decode(text);
  for (char32_t& one : characters) {
    if ((one < ' ' && one != '\n' && one != '\t') || (one >= 0x7F && one <= 0x9F)) one = '?';
  }
  return Unicode::Encode(characters);
}

}  // namespace

void LogToFile(const std::string& path) {
  std::rename(path.c_str(), (path + ".before").c_str());
  int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (file < 0) return;
  std::lock_guard guard(Lock());
  if (logFile) std::fclose(logFile);
  logFile = ::fdopen(file, "w");
}

void WriteLog(LogLevel level, std::string_view text) {
  static constexpr const char* kMarks[] = {"", "warning: ", "error: "};
  std::shared_ptr<const std::vector<std::pair<int, Listener>>> listeners;
  std::string line = kMarks[static_cast<int>(level)] + WithoutControlCodes(text) + '\n';
  {
    std::lock_guard guard(Lock());
    if (!logFile || level != LogLevel::Info) std::fputs(line.c_str(), stderr);
    if (logFile) {
      // In UTC, like the logs of servers.
      std::fputs(fmt::format("{:%F %T} ", fmt::gmtime(std::time(nullptr))).c_str(), logFile);
      std::fputs(line.c_str(), logFile);
      std::fflush(logFile);
    }
    listeners = Listeners();
  }
  if (telling || listeners->empty()) return;
  telling = true;
  for (auto& [number, listener] : *listeners) {
    try {
      listener(level, text);
    } catch (...) {
      // An error in a listener must not reach the code that writes to the log.
    }
  }
  telling = false;
}

void LogException(std::string_view place) {
  try {
    throw;
  } catch (const std::exception& e) {
    LogError("[{}] {}", place, e.what());
  } catch (...) {
    LogError("[{}] an exception of an unknown kind", place);
  }
}

int AddLogListener(std::function<void(LogLevel, std::string_view)> listener) {
  static int last = 0;
  std::lock_guard guard(Lock());
  auto listeners = std::make_shared<std::vector<std::pair<int, Listener>>>(*Listeners());
  listeners->emplace_back(++last, std::move(listener));
  Listeners() = std::move(listeners);
  return last;
}

void RemoveLogListener(int listener) {
  std::lock_guard guard(Lock());
  auto listeners = std::make_shared<std::vector<std::pair<int, Listener>>>(*Listeners());
  std::erase_if(*listeners, [&](auto& entry) { return entry.first == listener; });
  Listeners() = std::move(listeners);
}

}  // namespace engine
