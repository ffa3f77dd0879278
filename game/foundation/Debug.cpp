#include "game/foundation/Debug.h"

#include <algorithm>
#include <mutex>
#include <vector>

namespace Core::Debug {
namespace {

using Loggers = std::vector<std::shared_ptr<IMessageLogger>>;

// AddLogger() replaces the list instead of changing it. So no lock is held while the loggers run, and a logger may
// itself log. The registry is created at its first use and never destroyed, because static objects log, too.
struct Registry {
  std::mutex guard;
  std::shared_ptr<const Loggers> loggers = std::make_shared<Loggers>();
};
Registry& TheRegistry() {
  static Registry& registry = *new Registry;
  return registry;
}

std::shared_ptr<const Loggers> AllLoggers() {
  std::lock_guard lock(TheRegistry().guard);
  return TheRegistry().loggers;
}

}  // namespace

void AddLogger(std::shared_ptr<IMessageLogger> logger) {
  std::lock_guard lock(TheRegistry().guard);
  auto& loggers = TheRegistry().loggers;
  if (!logger || std::ranges::find(*loggers, logger) != loggers->end()) return;
  auto longer = std::make_shared<Loggers>(*loggers);
  longer->push_back(std::move(logger));
  loggers = std::move(longer);
}

void Log(int consoleID, std::string_view message) {
  for (auto all = AllLoggers(); auto& logger : *all) logger->Log(consoleID, message);
}
void LogWarning(std::string_view message) {
  for (auto all = AllLoggers(); auto& logger : *all) logger->LogWarning(message);
}
void LogWarning(int consoleID, std::string_view message) {
  for (auto all = AllLoggers(); auto& logger : *all) logger->LogWarning(consoleID, message);
}
void LogError(std::string_view message) {
  for (auto all = AllLoggers(); auto& logger : *all) logger->LogError(message);
}
void LogError(int consoleID, std::string_view message) {
  for (auto all = AllLoggers(); auto& logger : *all) logger->LogError(consoleID, message);
}

}  // namespace Core::Debug
