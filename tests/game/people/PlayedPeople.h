#pragma once

#include "game/data/DataManager.h"
#include "tests/game/lands/PlayedLands.h"

#include <string>

// The played town, for the screens that show other players.
class PlayedPeople : public PlayedLands {
 protected:
  static constexpr std::int64_t kTansy = 1000000000077770000;

  static DataManager& Data() { return DataManager::Instance(); }
  void Arrive(const std::string& patch = R"({"Operators": {"Visitors": 0}})") { ArriveInVillage(patch); }
};
