#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Placing.h"

namespace sandbox {
namespace {

constexpr int kCoinsForAPrayer = 50;

// No record of the login holds the statues that are put by, so the account does.
void ChangeStatues(Act& act, int ref, int delta) {
  Json& stock = act.Me.Account["Statues"];
  if (!Find(stock, "BuildingRef", ref)) stock.push_back({{"BuildingRef", ref}});
  Json& kept = *Find(stock, "BuildingRef", ref);
  kept["ItemCount"] = Number(kept, "ItemCount") + delta;
  act.Require(kept["ItemCount"] >= 0, "ActBuildingNotFound", "None is put by");
  act.Answer["AvatarActBuildingChangeBase"].push_back(
      {{"BuildingRef", ref}, {"NewItemCount", kept["ItemCount"]}, {"DeltaItemCount", delta}});
}

int CharmOfStatue(Act& act, int ref) { return Number(act.Row("ActivityBuilding", ref), "FieldPoint"); }

bool HasPrayedToday(Act& act) { return Date(act.Me.Account, "PrayedAt").Date() == Now().Date(); }

}  // namespace

// The statues that can be worshipped, once a day.
void AddStatueAnswers(Answers& answers) {
  const Sort& statues = SortNamed("ActBuilding");
  answers.On("AvatarWorshipStatueSbtReq",
             [](Act& act) { act.Answer["AvatarActBuildingList"] = List(act.Me.Account, "Statues"); });
  answers.On("ActivityBuildingBuyReq", [](Act& act) {
    const Json& row = act.Row("ActivityBuilding", act.Asked("BuildingRef"));
    act.RequireLevel(Number(row, "LevLimit"));
    PayPrice(act, row);
    ChangeStatues(act, act.Asked("BuildingRef"), 1);
  });
  answers.On("AvatarActivityBuildingAddReq", [&statues](Act& act) {
    ChangeStatues(act, act.Asked("BuildingRef"), -1);
    AddFieldPoints(act, CharmOfStatue(act, act.Asked("BuildingRef")));
    Place(act, statues);
  });
  answers.On("ActivityBuildingRemoveReq", [&statues](Act& act) {
    int ref = Remove(act, statues, act.Asked("BuildingNo"))["BuildingRef"];
    ChangeStatues(act, ref, 1);
    AddFieldPoints(act, -CharmOfStatue(act, ref));
  });

  answers.On("AvatarWorshipStatueQueryReq", [](Act& act) {
    act.Answer.update({{"CanWorshipStatue", !HasPrayedToday(act)},
                       {"WorshipStatueCount", HasPrayedToday(act) ? 1 : 0},
                       {"MaxWorshipStatueCount", 1},
                       {"NextWorshipStatueTime", HasPrayedToday(act) ? Now().Date().AddDays(1) : Now()}});
  });
  answers.On("AvatarWorshipStatueReq", [&statues](Act& act) {
    act.Require(Find(statues.In(act.Home()), "BuildingRef", act.Asked("BuildingRef")), "WorshipStatueNotFound",
                "No such statue stands here");
    if (HasPrayedToday(act)) act.Refuse("WorshipStatueErr");
    act.Me.Account["PrayedAt"] = Now();
    Earn(act, Money::Coin, kCoinsForAPrayer);
  });
}

}  // namespace sandbox
