/*
 * Answers the requests about statues: buying, placing and storing them, and praying at them. A
 * bought statue goes into the stock in the account, and placing or removing it moves it between
 * the stock and the town, together with its field points. Prayers are counted in the account too,
 * so the limit holds for the player and not for a single statue. The query and the prayer itself
 * share NextPrayerAt, so they agree on when the next one is possible.
 */
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"
#include "sandbox/rules/Placing.h"

namespace sandbox {
namespace {

constexpr int kPrayersPerDay = 3, kMinutesBetweenPrayers = 1;

// The possible rewards of a prayer. Their weights are in hundredths of a percent.
const Json& PrayerRewards() {
  // The weights add up to 10000, so 5000 is a chance of 50 percent and 17 one of 0.17 percent.
  // Keep the sum when you change one, or the others no longer mean this.
  static const Json rewards = Json::parse(R"([
    {"RewardType": "Coin", "Count": 50, "Weight": 5000}, {"RewardType": "Coin", "Count": 200, "Weight": 1250},
    {"RewardType": "Heart", "Count": 3, "Weight": 2000}, {"RewardType": "Crystal", "Count": 2, "Weight": 333},
    {"RewardType": "Stuff", "ItemRef": 55001, "Count": 2, "Weight": 1000},
    {"RewardType": "Ticket", "ItemRef": 3002, "Count": 1, "Weight": 400},
    {"RewardType": "Furniture", "ItemRef": 40009, "Count": 1, "Weight": 17}
  ])");
  return rewards;
}

// Changes the number of stored statues. It is kept in the account, because none of the records that are sent at the
// sign-in can hold it.
void ChangeStatues(Act& act, int ref, int delta) {
  Json& stock = act.Me.Account["Statues"];
  if (!Find(stock, "BuildingRef", ref)) stock.push_back({{"BuildingRef", ref}});
  // Looked up again, because adding an entry may move the others.
  Json& kept = *Find(stock, "BuildingRef", ref);
  kept["ItemCount"] = Number(kept, "ItemCount") + delta;
  act.Require(kept["ItemCount"] >= 0, "ActBuildingNotFound", "None is put by");
  act.Answer["AvatarActBuildingChangeBase"].push_back(
      {{"BuildingRef", ref}, {"NewItemCount", kept["ItemCount"]}, {"DeltaItemCount", delta}});
}

// Lists the stored statues, and the contract addresses of all statues that the player has. The catalogue does not show
// a statue without its address.
void ListStatues(Act& act) {
  act.Answer["AvatarActBuildingList"] = List(act.Me.Account, "Statues");
  for (const auto& [ref, row] : act.Design.Rows("ActivityBuilding")) {
    const Json* stored = Find(act.Me.Account["Statues"], "BuildingRef", ref);
    // An entry stays in the stock when its count falls to 0, so finding it is not enough. A statue
    // that stands in the town counts as well.
    bool isOwned =
        (stored && Number(*stored, "ItemCount") > 0) || Find(act.Me.Town["ActBuildingList"], "BuildingRef", ref);
    if (isOwned) act.Answer["ContractAddressList"].push_back(row.value("ContractAddressStg", ""));
  }
}

int CharmOfStatue(Act& act, int ref) { return Number(act.Row("ActivityBuilding", ref), "FieldPoint"); }

// The count is valid just for the day of the last prayer. On a new day it reads as 0, without
// anything having to reset it.
int PrayersToday(Act& act) {
  return Date(act.Me.Account, "PrayedAt").Date() == Now().Date() ? Number(act.Me.Account, "Prayers") : 0;
}

// After a first prayer at 10:00 the next is possible at 10:01, and after the third at midnight.
// The minute also holds across midnight: after a prayer at 23:59:30, the next is at 00:00:30.
engine::DateTime NextPrayerAt(Act& act) {
  return PrayersToday(act) < kPrayersPerDay ? Date(act.Me.Account, "PrayedAt").AddMinutes(kMinutesBetweenPrayers)
                                            : Now().Date().AddDays(1);
}

void Pray(Act& act) {
  act.Require(Find(SortNamed("ActBuilding").In(act.Home()), "BuildingRef", act.Asked("BuildingRef")),
              "WorshipStatueNotFound", "No such statue stands here");
  if (NextPrayerAt(act) > Now()) act.Refuse("WorshipStatueErr");
  // Must be set before PrayedAt, which PrayersToday reads. In the other order, 3 prayers from
  // yesterday would make this the fourth of today.
  act.Me.Account["Prayers"] = PrayersToday(act) + 1;
  act.Me.Account["PrayedAt"] = Now();
  const Json& reward = DrawOne(act, PrayerRewards(), "Weight");
  std::string type = reward.at("RewardType");
  // A reward without ItemRef becomes a plain amount, such as Coin: 50. The others become a list
  // under a name such as StuffReward.
  if (!reward.contains("ItemRef")) return Reward(act, {{type, reward.at("Count")}});
  Reward(act, {{type + "Reward", Json::array({reward})}});
}

}  // namespace

// The statues that can be worshipped.
void AddStatueAnswers(Answers& answers) {
  // The handlers keep a reference to this, so it has to live as long as they do.
  const Sort& statues = SortNamed("ActBuilding");
  answers.On("AvatarWorshipStatueSbtReq", ListStatues);
  answers.On("ActivityBuildingBuyReq", [](Act& act) {
    const Json& row = act.Row("ActivityBuilding", act.Asked("BuildingRef"));
    act.RequireLevel(Number(row, "LevLimit"));
    PayPrice(act, row);
    ChangeStatues(act, act.Asked("BuildingRef"), 1);
  });
  answers.On("AvatarActivityBuildingAddReq", [&statues](Act& act) {
    // Refuses if none is stored, before the points are added and the statue is placed.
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
    act.Answer.update({{"CanWorshipStatue", NextPrayerAt(act) <= Now()},
                       {"WorshipStatueCount", PrayersToday(act)},
                       {"MaxWorshipStatueCount", kPrayersPerDay},
                       {"NextWorshipStatueTime", NextPrayerAt(act)}});
  });
  answers.On("WorshipStatueRewardQueryReq", [](Act& act) { act.Answer["RewardList"] = PrayerRewards(); });
  answers.On("AvatarWorshipStatueReq", Pray);
}

}  // namespace sandbox
