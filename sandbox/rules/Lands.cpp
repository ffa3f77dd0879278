/*
 * Plans and carries out changes that come over a town with time. Weather and boat help are owed as
 * named deeds, and each of these two deeds plans its own successor, so one arrival can start a
 * whole chain. The neighbour's land change is a single delayed call instead, and a later arrival
 * of his own unlocks the lands again.
 */
#include "sandbox/rules/Lands.h"

#include "sandbox/Sandbox.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/People.h"

#include <algorithm>

namespace sandbox {

static constexpr const char *kWeatherTurns = "WeatherTurns", *kHelpWithBoats = "NeighbourHelpsWithBoats";

// Deed and creditor must both match, so two players can wait for the same deed. Without the check,
// each arrival would start one more chain beside the running one.
static void OweOnce(Act& act, double seconds, const char* deed) {
  bool isPlanned = std::ranges::any_of(act.World.State["Debts"], [&](const Json& debt) {
    return debt["Deed"] == deed && debt["Creditor"] == act.Me.Id();
  });
  if (!isPlanned) act.Owe(seconds, deed);
}

void PlanWeather(Act& act) {
  int seconds = Number(act.World.Operators, "WeatherSeconds");
  if (seconds > 0 && act.Bag.contains("GoldenSeed")) OweOnce(act, seconds, kWeatherTurns);
}

void TurnWeather(Act& act) {
  Json& seed = act.Bag["GoldenSeed"];
  seed["WeatherType"] = seed["WeatherType"] == "Clear" ? "Rainy" : "Clear";
  act.Notify(Act::To::Me, "Blueprint.GoldenSeedChangeWeatherNoti", {{"GoldenSeed", seed}});
  // The chain ends here once the player is offline.
  if (act.Servers.Sessions.IsOnline(act.Me)) PlanWeather(act);
}

void PlanHelpWithBoats(Act& act) {
  constexpr double kSecondsUntilHelp = 20;
  bool isWanted = Number(WishesOf(act, act.Me), "State") & kBoatWish;
  // The neighbour fills one box an hour at most, or boats would bring goods for nothing.
  double secondsBusy = (Date(act.Me.Account, "HelpedWithBoatAt").AddHours(1) - Now()).TotalSeconds();
  // Someone helped 50 minutes ago waits another 600 seconds. After two hours the rest is negative,
  // and the 20 seconds apply.
  if (act.IsAtHome() && isWanted) OweOnce(act, std::max(secondsBusy, kSecondsUntilHelp), kHelpWithBoats);
}

void LetNeighbourHelpWithBoats(Act& act) {
  if (IsNeighbourPlayed(act)) return;
  for (Json& boat : act.Me.Town["BoatList"]) {
    Json* box = Find(boat["BoxList"], "HelpState", "NeedHelp");
    if (!box) continue;
    // Has to be set before PlanHelpWithBoats() below, which reads it to keep the hour's distance.
    act.Me.Account["HelpedWithBoatAt"] = Now();
    box->update({{"HelperId", HelperOf(act)}, {"HelpState", "None"}});
    // A copy, so that BoatRef goes to the client but not into the stored box.
    Json change = *box;
    change["BoatRef"] = boat["BoatRef"];
    act.Show("BoatChangeBoxState", change);
    return PlanHelpWithBoats(act);  // for the next box that needs help
  }
}

void PlanNeighboursLandChange(Act& act) {
  int seconds = Number(act.World.Operators, "NeighbourLandSeconds");
  if (seconds <= 0 || act.TownId != Sandbox::kNeighbour || act.IsAtHome()) return;
  act.After(seconds, [](Act& later) {
    if (HasPerson(NeighbourOf(later))) return;  // the person who plays him decides about his lands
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
