/*
 * Locks and unlocks the player's NFT lands and replaces a ruined landmark with the real one.
 * SelectLands takes the full list of lands to be worked, and each land that becomes locked goes
 * through CallMastersHome to end the work there. The turning of the weather is only registered
 * here.
 */
#include "sandbox/rules/Lands.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Masters.h"
#include "sandbox/rules/Placing.h"

#include <algorithm>

namespace sandbox {
namespace {

// Ends the work of all masters on a land that is now locked, because the player cannot go there to look after them.
void CallMastersHome(Act& act, const Json& land) {
  for (Json& master : act.Bag["AvatarMasterList"]) {
    if (!IsWorking(master)) continue;
    std::string kind = master["WorkInfo"]["WorkKind"];
    // The kind of work names both the list and its key: a kind "X" is looked up in "XList" by
    // "XNo". A place that is no longer in the list counts as being elsewhere.
    auto isThere = [&](const Json& number) {
      const Json* place = Find(act.Town[kind + "List"], kind + "No", number);
      return place && place->at("TownRef") == land["TownRef"];
    };
    // One place on the locked land is enough to stop the master's whole work.
    if (std::ranges::none_of(master["WorkInfo"]["ManPosNoList"], isThere)) continue;
    EndWork(master, "Stop");
    act.Notify(Act::To::Me, "MasterInfosNoti", {{"MasterInfos", Json::array({master})}});
  }
}

void SelectLands(Act& act) {
  Json& lands = act.Home()["TownRefList"];
  const Json& worked = act.AskedList("SelectTownRefList");
  act.Require(std::ssize(worked) <= act.Design.Constant("LandWorkMaxLimit"), "BadTownRef", "That is too many lands");
  for (const Json& ref : worked) act.Require(Find(lands, "TownRef", ref), "NotAddedTownRef", "There is no such land");
  for (Json& land : lands) {
    // A land left out of the request is to be locked, so an empty list locks them all.
    bool isLocked = std::find(worked.begin(), worked.end(), land["TownRef"]) == worked.end();
    // Skips lands that cannot be locked and those already in the wanted state, so only real
    // changes are told.
    if (!land.value("IsNftLand", false) || land.value("Lock", false) == isLocked) continue;
    land["Lock"] = isLocked;
    act.Tell("TownChangeState", land);
    if (isLocked) CallMastersHome(act, land);
  }
}

void BuildLandmark(Act& act) {
  const Sort& landmarks = SortNamed("Landmark");
  Json& ruin = AskedThing(act, landmarks);
  const Json& old = act.Row("Landmark", Number(ruin, "LandmarkRef"));
  act.Require(old.value("Dummy", false), "BadLandmarkRef", "The landmark stands already");
  for (const auto& [ref, row] : act.Design.Rows("Landmark")) {
    // Takes the first row of the same town that is not a dummy. The loop returns from there, so
    // the refusal below is reached only if there is none.
    if (row.value("Dummy", false) || row.at("TownID") != old.at("TownID")) continue;
    TakeAll(act, MaterialsOf(row));
    ruin["LandmarkRef"] = ref;
    return act.Show("LandmarkChangeState", ruin);
  }
  act.Refuse("BadLandmarkGroupRef");
}

}  // namespace

void AddLandAnswers(Answers& answers) {
  answers.Later("WeatherTurns", TurnWeather);
  answers.On("TownSelectReq", SelectLands);
  answers.On("LandmarkUpgradeReq", BuildLandmark);
}

}  // namespace sandbox
