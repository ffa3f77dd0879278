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

// Guests come to a town by themselves and do there what a script says. All players in the town see the same guests.
class Guests {
 public:
  struct Step {
    double After = 0;  // seconds from Begin or GoOn
    std::string Send;
    Json Fields;
  };

  explicit Guests(Servers& servers) : servers_(servers) {}

  // Called when a player has the town on their screen. Returns true if another player is already there. The guests in
  // the town are then shown to the new player, too.
  bool Join(Act& act);
  // Removes the guests from the town and starts these steps. They go on only as long as a player is there.
  void Begin(std::int64_t townId, const std::vector<Step>& steps);
  // GoOn() adds more steps, and After() adds other work. Both also end when no player is in the town. The seconds count
  // from now.
  void GoOn(std::int64_t townId, const std::vector<Step>& steps);
  void After(std::int64_t townId, double seconds, std::function<void()> work);
  bool IsThere(std::int64_t townId, std::int64_t guest) const;
  // Called when a player has come through a door. Their client has made all guests stand up, so it is told again which
  // of them sit or play.
  void StayPut(const Player& player, std::int64_t townId);

 private:
  struct Visit {
    int Number = 0;
    // How each guest would appear to a player who comes now: the fields of a PositionSpawnRoute, by the guest's number.
    std::map<std::int64_t, Json> Present;
  };

  void Take(std::int64_t townId, const Step& step);
  void Remember(Visit& visit, const Step& step);
  bool IsInNameOfPlayed(const Json& fields) const;

  Servers& servers_;
  std::map<std::int64_t, Visit> visits_;
};

}  // namespace sandbox
