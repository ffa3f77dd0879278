/*
 * Keeps the map tool's messages with their local time; warnings and errors are Log() entries
 * wrapped in a colour.
 */
#include "game/console/MapToolLogger.h"

#include "engine/platform/time/Clock.h"

#include <fmt/format.h>

// Created at the first call, and only once even if several threads call.
MapToolLogger& MapToolLogger::Instance() {
  static MapToolLogger instance;
  return instance;
}

void MapToolLogger::Log(std::string_view message) { Buffer.Add({engine::Clock::LocalNow(), std::string(message)}); }
void MapToolLogger::LogWarning(std::string_view message) { Log(fmt::format("[FFCC33]{}[-]", message)); }
void MapToolLogger::LogError(std::string_view message) { Log(fmt::format("[FF0000]{}[-]", message)); }
