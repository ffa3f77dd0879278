#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/containers/ConsoleBuffer.h"

#include <string>
#include <string_view>

struct LogMessage {
  engine::DateTime when;  // local time
  std::string text;
};

// The latest messages of the map tool, for its screen.
class MapToolLogger {
 public:
  static MapToolLogger& Instance();

  void Log(std::string_view message);
  void LogWarning(std::string_view message);
  void LogError(std::string_view message);

  ConsoleBuffer<LogMessage> Buffer{3};
};
