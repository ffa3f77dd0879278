/*
 * Moves placed things, adds and upgrades buildings, and opens sites. A Sort names the table, the
 * reference field and the requests of one kind of thing, so the same code serves many kinds.
 * Levels, points and states are checked before anything is paid. Added buildings and upgraded
 * aquariums or beauty shops then go under construction, while houses and shops change at once.
 */
#include "sandbox/rules/Achievements.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Displays.h"
#include "sandbox/rules/GrownRooms.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Placing.h"

namespace sandbox {
namespace {

// Returns the row of a building's next grade. Refuses the request if there is none or the player's level is too low for
// it.
std::pair<int, Json> NextGrade(Act& act, const Sort& sort, const Json& thing) {
  const Json& now = act.Design.Row(sort.Table, thing[sort.Ref()]);
  for (auto& [key, row] : act.Design.Rows(sort.Table)) {
    // Rows without a ShopType compare as equal here. A thing of Grade 2 thus gets the Grade 3 row
    // of its own group and, for shops, of its own type.
    bool isKin = row["GroupID"] == now["GroupID"] && row.value("ShopType", "") == now.value("ShopType", "");
    if (!isKin || Number(row, "Grade") != Number(now, "Grade") + 1) continue;
    act.RequireLevel(Number(row, "LevLimit"));
    return {key, row};
  }
  throw Refusal{"Bad" + std::string(sort.Name) + "Grade", "It cannot grow any further"};
}

void Upgrade(Act& act, const Sort& sort, bool takesTime) {
  Json& thing = AskedThing(act, sort);
  act.Require(thing.value("State", "") != "WaitForBuild", "BadBuildingState", "It is being built");
  auto [key, row] = NextGrade(act, sort, thing);
  // A grade with a Price above 0 costs coins alone; otherwise the row's materials are taken.
  Number(row, "Price") > 0 ? Pay(act, Money::Coin, row["Price"]) : TakeAll(act, MaterialsOf(row));
  Json fields = takesTime ? UnderConstruction(Number(row, "BuildTime")) : Json::object();
  // The new grade is stored at once, even if the building still has to be finished.
  fields[sort.Ref()] = key;
  thing.update(fields);
  act.Show(sort.Name + std::string("ChangeState"), thing);
}

void OpenSite(Act& act) {
  const Json& slot = act.Row("FieldSlot", act.Asked("FieldSlotRef"));
  act.Require(slot["Type"] == "Site", "BadSlotType", "That is no site");
  const Json& site = act.Design.Row("Site", slot["ReferenceID"]);
  act.RequireLevel(Number(site, "LevLimit"));
  if (Number(act.Bag, "FieldPoint") < Number(site, "FieldPointLimit")) act.Refuse("UnderflowFieldPoint");
  // For a town's first site the brackets create an empty value, which the loop passes over and
  // push_back turns into a list.
  Json& opened = act.Town["SiteDic"][std::to_string(act.Asked("TownRef"))]["FieldSlotRefs"];
  for (int other : opened) act.Require(other != act.Asked("FieldSlotRef"), "AlreadyOpened", "The site is open");
  opened.push_back(act.Asked("FieldSlotRef"));
  TakeAll(act, MaterialsOf(site));
  GainExp(act, Number(site, "Exp"));
  act.Show("SiteChangeAdd", act.Request);
  CountForAchievements(act, "SiteOpen");
}

}  // namespace

// Moving things in a town, adding and upgrading buildings, and opening sites.
void AddBuildingAnswers(Answers& answers) {
  for (const Sort& sort : kSorts) {
    std::string name = sort.Name;
    // The sort is captured by reference, so kSorts must outlive the registered answers. The name
    // is copied because it ends with each turn of the loop.
    answers.On(sort.Requests + std::string("MoveReq"), [&sort, name](Act& act) {
      Json& thing = AskedThing(act, sort);
      Move(act, sort, thing);
      if (name == "Facility") CountDeed(act, "FacilityMove", thing["FacilityRef"]);
    });
  }

  for (std::string name : {"Aquarium", "CraftShop", "Laboratory"}) {
    const Sort& sort = SortNamed(name);
    answers.On(name + "AddReq", [&sort](Act& act) {
      const Json& row = act.Row(sort.Table, act.Asked(sort.Ref()));
      act.RequireLevel(Number(row, "LevLimit"));
      if (Number(act.Bag, "FieldPoint") < Number(row, "FieldPointLimit")) act.Refuse("UnderflowFieldPoint");
      PayCoins(act, Number(row, "Price"));
      PayPrice(act, row);
      Place(act, sort, UnderConstruction(Number(row, "BuildTime")));
    });
    AddCompletion(answers, sort);
  }

  answers.On("HouseUpgradeReq", [](Act& act) {
    const Sort& houses = SortNamed("House");
    // The old grade must be read before Upgrade overwrites it, because RefitRoom needs it.
    int before = Number(AskedThing(act, houses), "HouseRef");
    Upgrade(act, houses, false);
    RefitRoom(act, AskedThing(act, houses), before);
  });
  answers.On("ShopUpgradeReq", [](Act& act) {
    const Sort& shops = SortNamed("Shop");
    Upgrade(act, shops, false);
    Json& shop = AskedThing(act, shops);
    // SendShares gets the shop while the old goods are still in ItemList; one line later it would
    // find the list empty.
    SendShares(act, shop);
    shop["ItemList"] = Json::array();  // the new grade has its own goods
    RenewDisplay(act, shop);
  });
  answers.On("AquariumUpgradeReq", [](Act& act) { Upgrade(act, SortNamed("Aquarium"), true); });
  answers.On("BeautyShopUpgradeReq", [](Act& act) { Upgrade(act, SortNamed("BeautyShop"), true); });
  answers.On("BeautyShopCompleteReq", [](Act& act) { Complete(act, SortNamed("BeautyShop"), false); });
  answers.On("SiteOpenReq", OpenSite);
}

}  // namespace sandbox
