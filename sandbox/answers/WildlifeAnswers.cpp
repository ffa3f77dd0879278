/*
 * Answers the requests with which players collect shellfish and wild animals. Both go through
 * Renew, which swaps the find for a successor whose CreatedAt lies in the future, so the lists
 * themselves keep the waiting times. Rewards and counted deeds come after it, because it refuses a
 * find that is not ready. Collecting an animal also brings in more of the kinds that the player's
 * level allows.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"

#include <algorithm>

namespace sandbox {
namespace {

constexpr int kShellfishMinutes = 20;

// Removes the animal or shellfish that the player has found, and adds another one that appears after `minutes`. Returns
// the one that was found.
Json Renew(Act& act, const std::string& kind, int no, int minutes) {
  Json& list = act.Home()[kind + "List"];
  Json found = act.Item(list, kind + "No", no), next = found;
  if (Date(found, "CreatedAt") > Now()) act.Refuse("NotReadyToCollect");
  // The number is taken while the find is still in the list, so that its own number still counts
  // as used.
  next.update({{kind + "No", NextNumber(list, kind + "No")}, {"CreatedAt", Now().AddMinutes(minutes)}});
  Erase(list, kind + "No", no);
  act.Tell(kind + "ChangeRemove", found);
  act.Tell(kind + "ChangeAdd", list.emplace_back(next));
  return found;
}

const Json& RowOfAnimal(Act& act, const std::string& table, int animal) {
  for (auto& [key, row] : act.Design.Rows(table)) {
    if (row["AnimalId"] == animal) return row;
  }
  act.Refuse("BadSeqData");
}

// Adds one animal of each kind that comes at the player's level, unless the town has all animals of that kind.
void WelcomeNewAnimals(Act& act) {
  Json& animals = act.Town["AnimalList"];
  for (auto& [key, row] : act.Design.Rows("AnimalQty")) {
    auto isOfKind = [&row = row](const Json& animal) { return animal["AnimalRef"] == row["AnimalId"]; };
    // Each call adds at most one animal of a kind: with MaxQty 3 and one there, this call makes it
    // two and the next one three.
    if (Number(row, "Lv") > act.Level() || std::ranges::count_if(animals, isOfKind) >= Number(row, "MaxQty")) continue;
    animals.push_back(
        {{"AnimalNo", NextNumber(animals, "AnimalNo")}, {"AnimalRef", row["AnimalId"]}, {"CreatedAt", Now()}});
    act.Tell("AnimalChangeAdd", animals.back());
  }
}

}  // namespace

void AddWildlifeAnswers(Answers& answers) {
  answers.On("ShellfishCollectReq", [](Act& act) {
    int reward = act.Design.Rows("Shellfish").begin()->second["Reward"];
    if (act.Level() < Number(act.Row("Stuff", reward), "LevLimit")) act.Refuse("BadAvatarLevel");
    for (int no : act.AskedList("ShellfishNoList")) {
      Renew(act, "Shellfish", no, kShellfishMinutes);
      Harvest(act, reward, 1);
      CountDeed(act, "WildShellfishCollect", 0);
    }
  });
  answers.On("AnimalCollectReq", [](Act& act) {
    // The kind is read before Renew, which erases the entry with this number.
    int no = act.Asked("AnimalNo"), kind = act.Item(act.Home()["AnimalList"], "AnimalNo", no)["AnimalRef"];
    Renew(act, "Animal", no, RowOfAnimal(act, "AnimalSeq", kind)["CoolTimeMinute"]);
    const Json& gifts = RowOfAnimal(act, "AnimalRewardSeq", kind);
    int special = Number(gifts, "SpecialRatio");
    // With SpecialRatio 10 and NormalRatio 90, the draw is out of 100, and a result below 10 gives
    // the special reward.
    bool isSpecial = Draw(act, special + Number(gifts, "NormalRatio")) < special;
    Json gift = {{"ItemRef", gifts[isSpecial ? "SpecialReward" : "NormalReward"]}, {"Count", 1}};
    Reward(act, {{"StuffReward", Json::array({gift})}});
    CountDeed(act, "WildAnimalKick", kind);
    WelcomeNewAnimals(act);
  });
}

}  // namespace sandbox
