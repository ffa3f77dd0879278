/*
 * Builds, finishes and stores facilities. A new one is paid for and placed under construction, can
 * be hurried with crystals, and takes its materials on completion. The store keeps no single
 * facilities, only a count for each kind, so taking one out places a new one that is finished
 * already. Field points follow what stands finished: completion and taking out add them, and
 * storing subtracts them.
 */
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Placing.h"

namespace sandbox {
namespace {

// Needs only a FacilityRef, so a request serves as well as a facility.
int PointsOfFacility(Act& act, const Json& facility) {
  return Number(act.Design.Row("Facility", facility["FacilityRef"]), "FieldPoint");
}

// Changes the number of facilities of this kind in the store by `delta`.
void ChangeStock(Act& act, int ref, int delta) {
  Json& stock = act.Home()["FacilityInvenList"];
  const Json* kept = Find(stock, "FacilityRef", ref);
  Json item = {{"FacilityRef", ref}, {"Count", (kept ? Number(*kept, "Count") : 0) + delta}};
  // A negative count means that more was asked for than is stored.
  act.Require(item["Count"] >= 0, "CannotRemoveFacilityFromInven", "None is put by");
  // The entry is replaced, and a count of 0 leaves none: 1 stored and a `delta` of -1 end without
  // an entry.
  Erase(stock, "FacilityRef", ref);
  if (item["Count"] > 0) stock.push_back(item);
  int total = 0;
  for (const Json& one : stock) total += Number(one, "Count");
  // The capacity is for all kinds together. It is checked only when something is added, so a store
  // that is too full can still be emptied.
  if (delta > 0 && total > Number(act.Town, "FacilityStorageCapacity")) act.Refuse("OverflowFacilityStorageCapacity");
  act.Tell("FacilityInvenChangeCount", item);
}

}  // namespace

void AddFacilityAnswers(Answers& answers) {
  // The handlers keep a reference to this sort, so it must live as long as they do.
  const Sort& facilities = SortNamed("Facility");
  answers.On("FacilityAddReq", [&facilities](Act& act) {
    const Json& row = act.Row("Facility", act.Asked("FacilityRef"));
    act.RequireLevel(Number(row, "LevLimit"));
    if (CountAlike(act, facilities) >= Number(row, "MaxQty")) act.Refuse("OverflowFacility");
    PayPrice(act, row);
    Place(act, facilities, UnderConstruction(Number(row, "BuildTime")));
  });
  // Crystals only end the building time. The materials must still be brought.
  answers.On("FacilityTimeSkipReq", [&facilities](Act& act) {
    Json& facility = AskedThing(act, facilities);
    act.Require(facility["State"] == "WaitForBuild", "BadFacilityState", "It is finished already");
    // The facility itself is already in the list. If the constant were 1, the skip would be free
    // only while it is the sole one.
    bool isFree =
        static_cast<int>(facilities.In(act.Home()).size()) <= act.Design.Constant("FreePlayFirstFacilityBuildTimeSkip");
    if (!isFree) PayToSkip(act, "BuildTime", Date(facility, "BuildAt"));
    // Only the date changes, so the client must still send FacilityCompleteReq.
    facility["BuildAt"] = Now();
    act.Show("FacilityChangeState", facility);
  });
  answers.On("FacilityCompleteReq", [&facilities](Act& act) {
    Json& facility = Complete(act, facilities, false);
    TakeAll(act, MaterialsOf(act.Design.Row("Facility", facility["FacilityRef"])));
    AddFieldPoints(act, PointsOfFacility(act, facility));
    CountPossessions(act);
  });

  answers.On("FacilityInvenAddReq", [&facilities](Act& act) {
    Json facility = Remove(act, facilities, act.Asked("FacilityNo"));
    act.Require(facility["State"] == "Normal", "BadFacilityState", "It is not finished yet");
    ChangeStock(act, facility["FacilityRef"], 1);
    AddFieldPoints(act, -PointsOfFacility(act, facility));
  });
  answers.On("FacilityInvenRemoveReq", [&facilities](Act& act) {
    ChangeStock(act, act.Asked("FacilityRef"), -1);
    AddFieldPoints(act, PointsOfFacility(act, act.Request));
    Place(act, facilities, {{"State", "Normal"}}, "ChangeAddFromInven");
  });
  answers.On("FacilityStorageCapacityIncreaseReq", [](Act& act) {
    auto constant = [&](const char* name) {
      return act.Design.Constant(std::string("FacilityStorageCapacity") + name);
    };
    int capacity = Number(act.Home(), "FacilityStorageCapacity");
    if (capacity >= constant("Max")) act.Refuse("OverflowCapacityMax");
    // Each place costs more than the one before. With a default of 10, a first cost of 5 and an
    // increment of 2, going from 12 to 13 costs 5 + 2 * 2 = 9.
    Pay(act, Money::Crystal,
        constant("IncrementFirstCostCrystal") + (capacity - constant("Default")) * constant("IncrementCostCrystal"));
    act.Town["FacilityStorageCapacity"] = ++capacity;
    act.Tell("FacilityStorageChangeCapacity", {{"Capacity", capacity}});
  });
}

}  // namespace sandbox
