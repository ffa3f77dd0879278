#include "sandbox/rules/Lands.h"

#include "sandbox/Operators.h"
#include "sandbox/Sandbox.h"
#include "sandbox/rules/People.h"

namespace sandbox {

void PlanWeather(Act& act) {
  int seconds = Number(act.World.Operators, "WeatherSeconds");
  if (seconds <= 0 || !act.Bag.contains("GoldenSeed")) return;
  act.After(seconds, [](Act& later) {
    Json& seed = later.Bag["GoldenSeed"];
    seed["WeatherType"] = seed["WeatherType"] == "Clear" ? "Rainy" : "Clear";
    later.Notify(Act::To::Me, "Blueprint.GoldenSeedChangeWeatherNoti", {{"GoldenSeed", seed}});
    PlanWeather(later);
  });
}

void PlanNeighboursLandChange(Act& act) {
  int seconds = Number(act.World.Operators, "NeighbourLandSeconds");
  if (seconds <= 0 || act.TownId != Sandbox::kNeighbour || act.IsAtHome()) return;
  act.After(seconds, [](Act& later) {
    if (HasPerson(NeighbourOf(later))) return;  // whose lands they are
    Json& lands = later.Town["TownRefList"];
    if (lands.empty() || !lands.back().value("IsNftLand", false)) return;
    lands.back()["Lock"] = !lands.back().value("Lock", false);
    later.Notify(Act::To::Town, "TownLandChangeRoute", {{"ActorId", Sandbox::kNeighbour}, {"TownLands", lands}});
  });
}

void ReturnNeighboursLands(Design& design, Player& player) {
  bool chooses = Number(player.Bag["AvatarLevel"], "Level") >= design.LevelFor("Master");
  if (player.Id() != Sandbox::kNeighbour || chooses) return;
  for (Json& land : player.Town["TownRefList"]) land["Lock"] = false;
}

}  // namespace sandbox
