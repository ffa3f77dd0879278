/*
 * Answers the requests about fishing and the aquarium. A catch goes into the keepnet, which holds
 * one fish at a time; from there it is cut into fillets or put into the aquarium, and both ways
 * take it out through TakeFromNet. Fish in the aquarium earn coins, which are not counted up
 * minute by minute but calculated from a remainder, a start time and a rate. Whoever changes the
 * fish must therefore call ReckonAquariumIncome afterwards, so that earlier minutes are still paid
 * at the old rate.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Achievements.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"
#include "sandbox/rules/Shares.h"

#include <algorithm>
#include <cmath>

namespace sandbox {
namespace {

// Searches all rows for the pair, since they are not keyed by it. A pair without a row is refused,
// so callers need not check the result.
const Json& GradeOfFish(Act& act, int fish, int grade) {
  for (auto& [key, row] : act.Design.Rows("FishGrade")) {
    if (row["FishID"] == fish && row["Grade"] == grade) return row;
  }
  act.Refuse("BadFishGradeRef");
}

// Returns the fish that bites. Better floats attract larger fish, and rare fish bite less often.
Json ChooseCatch(Act& act, const Json& floatRow) {
  Json catches = Json::array();
  for (auto& [key, row] : act.Design.Rows("FishGrade")) {
    const Json& fish = act.Row("Fish", row["FishID"]);
    if (fish["Habitat"] != act.Request.value("Habitat", "River")) continue;
    // Pushes a copy, so that the ratio can be written into it without changing the design data.
    catches.push_back(row);
    int ratio = Number(floatRow, "FishGrade" + std::to_string(Number(row, "Grade")) + "Ratio");
    // This is a division of integers: a ratio of 100 becomes 33 at rarity 3, and a ratio smaller
    // than the rarity becomes 0. The lower bound of 1 prevents a division by zero.
    catches.back()["Ratio"] = ratio / std::max(Number(fish, "FishRarity"), 1);
  }
  if (catches.empty()) act.Refuse("BadFloatFishRatio");
  const Json& row = DrawOne(act, catches, "Ratio");
  int size = DrawBetween(act, Number(row, "SizeMin"), Number(row, "SizeMax"));
  return {{"FishRef", row["FishID"]}, {"FishSize", size}, {"FishGrade", row["Grade"]}};
}

// Each fish has one page, with the largest size caught so far for each grade, in fields such as
// SizeGrade2. A catch that is no larger than the record changes nothing and tells nothing.
void EnterInFishBook(Act& act, const Json& fish) {
  Json& pages = act.Home()["FishBook"]["FishBookItemList"];
  std::string field = "SizeGrade" + std::to_string(Number(fish, "FishGrade"));
  for (Json& page : pages) {
    if (page["FishRef"] != fish["FishRef"]) continue;
    if (Number(page, field) >= Number(fish, "FishSize")) return;
    page[field] = fish["FishSize"];
    return act.Tell("FishBookItemChangeNewSize",
                    {{"ItemRef", fish["FishRef"]}, {"Grade", fish["FishGrade"]}, {"NewSize", fish["FishSize"]}});
  }
  pages.push_back({{"FishRef", fish["FishRef"]}, {field, fish["FishSize"]}});
  act.Tell("FishBookItemChangeAdd", pages.back());
}

// Raises the grade by at most one for each catch and carries the surplus over. With a goal of
// 1000, a size of 900 and a catch of 250 lead to the next grade with 150.
void CreditAngler(Act& act, int grams) {
  Json& angler = act.Bag["AvatarFishingGrade"];
  int grade = std::max(Number(angler, "Grade"), 1), size = Number(angler, "Size") + grams;
  int goal = Number(act.Row("FishingGrade", grade), "GoalValue");
  // The number of rows serves as the highest grade, so grades must be numbered from 1 without
  // gaps. At the highest grade, the size simply goes on growing.
  if (size >= goal && grade < static_cast<int>(act.Design.Rows("FishingGrade").size())) {
    grade++;
    size -= goal;
  }
  angler["Grade"] = grade;
  angler["Size"] = size;
  act.Tell("AvatarFishingChangeGrade", angler);
}

// The entry may be there without being an object, so both are checked.
bool HasFishInNet(Act& act) { return act.Bag.contains("FishKeepnet") && act.Bag["FishKeepnet"].is_object(); }

// The request must name the very fish that is in the net. The fish is copied before the erase,
// which would leave a reference dangling.
Json TakeFromNet(Act& act) {
  if (!HasFishInNet(act) || act.Bag["FishKeepnet"]["FishRef"] != act.Asked("FishRef")) act.Refuse("NoFishInKeepnet");
  Json fish = act.Bag["FishKeepnet"];
  act.Bag.erase("FishKeepnet");
  act.Tell("FishKeepnetChangeRemove", fish);
  return fish;
}

Json& AquariumOf(Act& act, Json& town) {
  if (!town.contains("Aquarium") || !town["Aquarium"].is_object()) act.Refuse("BadAquariumId");
  return town["Aquarium"];
}

// Returns how many coins visitors have left in the till so far, calculated as clients do it.
int CoinsInTill(Act& act, Json& aquarium) {
  Json& till = aquarium["FishRewardInfo"];
  if (!till.is_object()) till = Json::object();
  // Only whole minutes count. After 2 minutes and 50 seconds at 1.5 coins a minute, 3 coins have
  // been added; with a remainder of 10 that makes 13, unless CoinLimit is lower.
  double minutes = std::trunc((Now() - Date(till, "FishRewardStartAt")).TotalMinutes());
  float earned = static_cast<float>(minutes) * till.value("FishRewardPerTime", 0.f);
  int limit = Number(act.Row("Aquarium", aquarium["AquariumRef"]), "CoinLimit");
  return static_cast<int>(std::min<double>(Number(till, "RemainFishReward") + earned, limit));
}

// Keeps the coins that are in the till. From now on, the income is that of the present fish.
void ReckonAquariumIncome(Act& act, Json& aquarium) {
  double perMinute = 0;
  for (const Json& fish : List(aquarium, "FishList"))
    perMinute += GradeOfFish(act, fish["FishRef"], fish["Grade"]).value("CoinPerTime", 0.0);
  // CoinsInTill still needs the old start time and rate, so the new till is built completely
  // before it replaces the old one. The minute that has just begun is lost, because counting
  // starts again from now.
  Json till = {
      {"RemainFishReward", CoinsInTill(act, aquarium)}, {"FishRewardStartAt", Now()}, {"FishRewardPerTime", perMinute}};
  aquarium["FishRewardInfo"] = till;
  act.Answer["FishRewardInfo"] = till;
}

// Collects coins from the till, either at the aquarium's door or from one of its visitors.
void EmptyTill(Act& act) {
  Json& aquarium = AquariumOf(act, act.Home());
  int coins = CoinsInTill(act, aquarium), wanted = act.Asked("Reward");
  act.Require(wanted > 0 && wanted <= coins, "BadReward BadTownPermit", "takes more coins than visitors have left");
  Earn(act, Money::Coin, wanted);
  Json& till = aquarium["FishRewardInfo"];
  // If 25 of 40 coins are taken, 15 remain. The start time has to move as well, or the same
  // minutes would be paid twice. The rate stays, since the fish are the same.
  till["RemainFishReward"] = coins - wanted;
  till["FishRewardStartAt"] = Now();
  act.Answer["FishRewardInfo"] = till;
}

void PutIntoTank(Act& act) {
  Json& aquarium = AquariumOf(act, act.Home());
  Json fish = TakeFromNet(act);
  std::string habitat = act.Row("Fish", fish["FishRef"])["Habitat"];
  Json& tanks = aquarium["FishList"];
  if (tanks.is_null()) tanks = Json::array();
  auto held = std::count_if(tanks.begin(), tanks.end(),
                            [&](const Json& other) { return other.value("Habitat", "River") == habitat; });
  // Each habitat has a limit of its own, for River in the field RiverFishTank. Fish stored without
  // a habitat count as River.
  if (held >= Number(act.Row("Aquarium", aquarium["AquariumRef"]), habitat + "FishTank"))
    act.Refuse("Overflow" + habitat + "FishTank");
  tanks.push_back({{"FishNo", NextNumber(tanks, "FishNo")},
                   {"FishRef", fish["FishRef"]},
                   {"FishSize", fish["FishSize"]},
                   {"Grade", fish["FishGrade"]},
                   {"Habitat", habitat}});
  act.Show("AquariumChangeFishAdd", tanks.back());
  // Comes after the fish has joined the list, so that the new rate includes it.
  ReckonAquariumIncome(act, aquarium);
  CountDeed(act, "AquariumFishAdd", fish["FishRef"]);
}

void LetFishGo(Act& act) {
  Json& aquarium = AquariumOf(act, act.Home());
  // The player may touch a second time before the first answer has come.
  if (!Find(aquarium["FishList"], "FishNo", act.Asked("FishNo"))) act.Refuse("BadFishNo");
  Erase(aquarium["FishList"], "FishNo", act.Asked("FishNo"));
  act.Show("AquariumChangeFishRemove", act.Request);
  ReckonAquariumIncome(act, aquarium);
}

// Creates the tank's entry when it is first asked for. The entry is looked up again at the end,
// because adding to the list may move its elements.
Json& AskedTank(Act& act, Json& town) {
  Json& tanks = AquariumOf(act, town)["FishTankList"];
  std::string habitat = act.Request.value("Habitat", "River");
  if (!Find(tanks, "Habitat", habitat)) tanks.push_back({{"Habitat", habitat}});
  return *Find(tanks, "Habitat", habitat);
}

void FeedTank(Act& act) {
  Json& tank = AskedTank(act, act.Town);
  // AskedTank has already refused towns without an aquarium, so the list can be reached directly
  // here.
  if (!Find(act.Town["Aquarium"]["FishList"], "Habitat", tank["Habitat"])) act.Refuse("NoFishInTank");
  if (tank.value("HelperId", std::int64_t{0}) != 0) act.Refuse("AlreadyFeed");
  Json& food = act.Bag["AquariumFishFeedInfo"];
  UseRefilling(act, food, "AquariumFishFeed", act.Design.Constant("AquariumFishFeedCountMax"),
               act.Design.Constant("AquariumFishFeedCoolTimeHour") * 60);
  act.Answer["AquariumFishFeedInfo"] = food;
  // Marks the tank as fed. It cannot be fed again until the owner's collect request sets this back
  // to 0.
  tank["HelperId"] = act.Me.Id();
  act.Show("AquariumChangeFishTankState", tank);
  Earn(act, Money::Heart, act.Design.Constant("AquariumFishFeedHelperRewardHeart"));
  ThankHelper(act, "AquariumFishFeed");
}

}  // namespace

void AddFishingAnswers(Answers& answers) {
  answers.On("FishingReq", [](Act& act) {
    if (HasFishInNet(act)) act.Refuse("OverflowKeepnet");
    if (!act.Bag["AvatarFishingGrade"].is_object()) act.Bag["AvatarFishingGrade"] = {{"Grade", 1}, {"Size", 0}};
    // The catch is drawn before the float is taken, so a habitat without fish is refused before it
    // costs anything.
    Json fish = ChooseCatch(act, act.Row("FishingFloat", act.Asked("FishingFloatRef")));
    Take(act, Goods::Stuff, act.Asked("FishingFloatRef"), 1);
    act.Bag["FishKeepnet"] = fish;
    act.Tell("FishKeepnetChangeAdd", fish);
    EnterInFishBook(act, fish);
    CreditAngler(act, fish["FishSize"]);
    CountForAchievements(act, "Fishing" + act.Request.value("Habitat", "River"));
  });
  answers.On("FishFilletReq", [](Act& act) {
    Json fish = TakeFromNet(act);
    const Json& fillets = GradeOfFish(act, fish["FishRef"], fish["FishGrade"])["StuffReward"];
    Give(act, Goods::Stuff, fillets["ItemRef"], fillets["Count"]);
  });
  answers.On("AquariumFishAddReq", PutIntoTank);
  answers.On("AquariumFishRemoveReq", LetFishGo);
  answers.On("AquariumFishRewardCollectReq", EmptyTill);
  answers.On("AquariumFishFeedReq", FeedTank);
  answers.On("AquariumFishFeedRewardCollectReq", [](Act& act) {
    Json& tank = AskedTank(act, act.Home());
    if (tank.value("HelperId", std::int64_t{0}) == 0) act.Refuse("BadHelpState");
    tank["HelperId"] = 0;
    act.Show("AquariumChangeFishTankState", tank);
  });
}

}  // namespace sandbox
