#pragma once

#include "sandbox/Json.h"

#include <cstdint>
#include <functional>
#include <map>
#include <vector>

namespace sandbox {

class Act;
class Servers;
struct Player;

// Those who come to a town by themselves and do there what a script says. All who are in the town see the same ones.
class Guests {
 public:
  struct Step {
    double After = 0;  // in seconds from the beginning
    std::string Send;
    Json Fields;
  };

  explicit Guests(Servers& servers) : servers_(servers) {}

  // Whether the player finds somebody else in the town, whose guests are theirs, too. They are shown those by and by.
  bool Join(Act& act);
  // From now on this happens in the town, for as long as anybody is there.
  void Begin(std::int64_t townId, const std::vector<Step>& steps);
  // More of that, which counts from now, and what else is to be done while it lasts.
  void GoOn(std::int64_t townId, const std::vector<Step>& steps);
  void After(std::int64_t townId, double seconds, std::function<void()> work);
  bool IsThere(std::int64_t townId, std::int64_t guest) const;
  // A player has come through a door, before which their client has made everybody get up. Who sits or plays stays so.
  void StayPut(const Player& player, std::int64_t townId);

 private:
  struct Visit {
    int Number = 0;
    // How each guest would appear to somebody who comes now: a PositionSpawnRoute.
    std::map<std::int64_t, Json> Present;
  };

  void Take(std::int64_t townId, const Step& step);
  void Remember(Visit& visit, const Step& step);
  bool IsInNameOfPlayed(const Json& fields) const;

  Servers& servers_;
  std::map<std::int64_t, Visit> visits_;
};

}  // namespace sandbox
