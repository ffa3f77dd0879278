/*
 * Feeds pets and elves, lets them fetch items, moves pets between town and bag, and lets visitors
 * care for them. Feeding and fetching work alike for all animals: Feed and FetchItem check a date
 * in the animal's JSON, and move it forward once the player has paid or received something. The
 * handlers differ in where they find the animal and in how they report the change. A field pet's
 * HelperId links the visitor's care with the owner's reward.
 */
#include "sandbox/rules/Gains.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Pets.h"
#include "sandbox/rules/Placing.h"
#include "sandbox/rules/Shares.h"

namespace sandbox {
namespace {

// The ticket that both sides get for care: the visitor at once, the owner on collecting.
constexpr int kPetBiscuit = 114;
constexpr int kElfErrandMinutes = 60;

const Json& RowOfPet(Act& act, const Json& pet) { return act.Row("Pet", Number(pet, "PetRef")); }

// Asks contains() first, because operator[] would add an empty MyPet to the bag of a player who
// has none.
Json& OwnPet(Act& act) {
  act.Require(act.Bag.contains("MyPet") && act.Bag["MyPet"].is_object(), "BadMyPet", "No pet is at the player's side");
  return act.Bag["MyPet"];
}

Json& AskedElf(Act& act) {
  for (Json& elf : act.Bag["ElfList"]) {
    if (elf["Id"] == act.Request["ElfId"]) return elf;
  }
  act.Refuse("BadElf");
}

// Feeds a pet or an elf. Elves eat goods from the barn, pets eat tickets.
void Feed(Act& act, Json& pet, const std::string& hungryAt, const std::string& table, Goods goods) {
  const Json& food = act.Row(table, act.Asked("FoodRef"));
  if (Date(pet, hungryAt) > Now()) act.Refuse("BadFeedPutState");
  // The food is taken before the animal changes. The next meal counts from now: food with a
  // CoolTime of 30 given at 12:00 allows the next at 12:30.
  Take(act, goods, act.Asked("FoodRef"), 1);
  pet["Exp"] = Number(pet, "Exp") + Number(food, "Exp");
  pet[hungryAt] = Now().AddMinutes(Number(food, "CoolTime"));
}

void FeedPet(Act& act, Json& pet) { Feed(act, pet, "WillFeedPutAt", "PetFood", Goods::Ticket); }

// Gives the player what the animal has brought. It fits even into a full store, because these answers have no result
// for that.
void FetchItem(Act& act, Json& pet, const std::string& readyAt, int minutes) {
  if (Date(pet, readyAt) > Now()) act.Refuse("BadCollectAt");
  Reward(act, {{"StuffReward", Json::array({{{"ItemRef", act.Asked("ItemRef")}, {"Count", 1}}})}});
  // The wait starts at the moment of collecting, so an animal left alone for a long time still
  // brings one item and not several.
  pet[readyAt] = Now().AddMinutes(minutes);
}

// The names of a pet's fields in the town and in the bag.
constexpr std::pair<const char*, const char*> kPetFields[] = {{"PetRef", "PetRef"},
                                                              {"Exp", "Exp"},
                                                              {"WillFeedPutAt", "WillFeedPutAt"},
                                                              {"WillItemCollectAt", "WillItemCollectAt"},
                                                              {"WillProductTimeSkip", "WillProductTimeSkipAt"}};

// Only the fields in kPetFields go along, so whatever else the pet had in the town, such as its
// HelperId, is lost. The pet gets a new number in the bag, and a field it lacks stays absent.
void PutPetInBag(Act& act, const Json& pet) {
  Json& bag = act.Bag["PetItemList"];
  Json item = {{"PetItemNo", NextNumber(bag, "PetItemNo")}};
  for (auto [inTown, inBag] : kPetFields) {
    if (pet.contains(inTown)) item[inBag] = pet[inTown];
  }
  bag.push_back(item);
  act.Tell("PetItemChangeAdd", item);
}

void TakePetOutOfBag(Act& act, const Sort& pets) {
  Json& bag = act.Bag["PetItemList"];
  // This is a copy, since the original is erased below while its fields are still needed for the
  // message and for the new pet.
  const Json item = act.Item(bag, "PetItemNo", act.Asked("PetItemNo"));
  // Room is checked before the pet leaves the bag, so a refusal here leaves it there.
  if (std::ssize(pets.All(act.Home())) >= Number(act.Town["FieldPet"], "Capacity")) act.Refuse("OverflowFieldPet");
  Erase(bag, "PetItemNo", act.Asked("PetItemNo"));
  act.Tell("PetItemChangeRemove", item);
  // Place works with the same request, which should no longer carry the number of an item that has
  // left the bag.
  act.Request.erase("PetItemNo");
  Json pet = Json::object();
  // Reverses the renaming of PutPetInBag, so "WillProductTimeSkipAt" becomes "WillProductTimeSkip"
  // again.
  for (auto [inTown, inBag] : kPetFields) {
    if (item.contains(inBag)) pet[inTown] = item[inBag];
  }
  Place(act, pets, pet);
}

void AddFieldPetAnswers(Answers& answers) {
  // The handlers below capture this by reference, so it has to live as long as they do.
  const Sort& pets = SortNamed("FieldPet");
  answers.On("FieldPetRemoveReq", [&pets](Act& act) {
    // A HelperId other than 0 means that the owner's reward for care is still waiting. The owner
    // has to collect it before the pet can go into the bag.
    if (AskedThing(act, pets).value("HelperId", std::int64_t{0}) != 0) act.Refuse("BadHelperState");
    PutPetInBag(act, Remove(act, pets, act.Asked("FieldPetNo")));
  });
  answers.On("PetItemTransferFieldPetReq", [&pets](Act& act) { TakePetOutOfBag(act, pets); });
  answers.On("FieldPetFeedPutReq", [&pets](Act& act) {
    Json& pet = AskedThing(act, pets);
    FeedPet(act, pet);
    act.Show("FieldPetChangeFeedPut", pet);
  });
  answers.On("FieldPetSelectItemCollectReq", [&pets](Act& act) {
    Json& pet = AskedThing(act, pets);
    FetchItem(act, pet, "WillItemCollectAt", Number(RowOfPet(act, pet), "ItemCollectCoolTime"));
    act.Show("FieldPetChangeItemCollect", pet);
  });
  answers.On("FieldPetCareReq", [&pets](Act& act) {
    act.Require(!act.IsAtHome(), "BadTownPermit", "Only visitors care for a pet");
    // Looks in the town that the player is visiting, not in the player's own.
    Json& pet = act.Item(pets.In(act.Town), "FieldPetNo", act.Asked("FieldPetNo"));
    // A pet can be cared for once until its owner collects the reward, which sets HelperId back to
    // 0. This is checked before the visitor's token is used.
    if (pet.value("HelperId", std::int64_t{0}) != 0) act.Refuse("AlreadyCare");
    UseToken(act, "PetCare");
    pet["HelperId"] = act.Me.Id();
    act.Show("FieldPetChangeCare", pet);
    Give(act, Goods::Ticket, kPetBiscuit, 1);
    ThankHelper(act, "FieldPetCare");
  });
  answers.On("FieldPetCareRewardCollectReq", [&pets](Act& act) {
    Json& pet = AskedThing(act, pets);
    act.Require(pet.value("HelperId", std::int64_t{0}) != 0, "BadHelperState", "Nobody has cared for the pet");
    pet["HelperId"] = 0;
    act.Show("FieldPetChangeCare", pet);
    Give(act, Goods::Ticket, kPetBiscuit, 1);
  });
}

void AddElfAnswers(Answers& answers) {
  // Keeps two rules: at most one elf follows the player, and at most one follows each master. If
  // elf 1 follows master 7 and elf 2 is sent to master 7, elf 1 is set free first and both changes
  // are told.
  answers.On("ElfFollowReq", [](Act& act) {
    Json& elf = AskedElf(act);
    bool followsPlayer = act.Request.value("FollowLead", false);
    // Following the player excludes following a master. If the request names neither, both fields
    // are cleared and the elf follows nobody.
    std::int64_t master = followsPlayer ? 0 : act.Request.value("MasterId", std::int64_t{0});
    if (master != 0 && !Find(act.Bag["AvatarMasterList"], "MasterId", master)) act.Refuse("BadMaster");
    for (Json& other : act.Bag["ElfList"]) {
      // Master 0 means none, so it must not count as a match, or each elf without a master would
      // be in the way.
      bool isInTheWay =
          followsPlayer ? other.value("FollowLead", false) : master != 0 && other.value("MasterId", Json()) == master;
      if (&other == &elf || !isInTheWay) continue;
      other.update({{"FollowLead", false}, {"MasterId", 0}});
      act.Tell("ElfChangeFollow", other);
    }
    elf.update({{"FollowLead", followsPlayer}, {"MasterId", master}});
    act.Tell("ElfChangeFollow", elf);
    TellGains(act);
  });
  answers.On("ElfFeedPutReq", "UnderflowItem", [](Act& act) {
    Json& elf = AskedElf(act);
    Feed(act, elf, "NextFeedPutAt", "ElfFood", Goods::Stuff);
    // Takes the highest level whose experience is reached, in whatever order the rows come, and
    // does not lower a level. If levels 1, 2 and 3 need 0, 10 and 30, an elf with 12 is at level
    // 2.
    for (const auto& [level, exp] : act.Design.Rows("ElfLevel")) {
      if (Number(elf, "Exp") >= exp.get<int>()) elf["Level"] = std::max(Number(elf, "Level"), level);
    }
    act.Answer["ElfChangeBase"] = {
        {"ElfChangeLevel", {{"Id", elf["Id"]}, {"Exp", elf["Exp"]}, {"Level", Number(elf, "Level")}}},
        {"ElfChangeFeedPut", {{"Id", elf["Id"]}, {"Exp", elf["Exp"]}, {"NextFeedPutAt", elf["NextFeedPutAt"]}}}};
    TellGains(act);
  });
  answers.On("ElfSelectItemCollectReq", [](Act& act) {
    Json& elf = AskedElf(act);
    // Elves all wait the same time, whereas pets take theirs from their row in the design.
    FetchItem(act, elf, "NextSeekAt", kElfErrandMinutes);
    act.Answer["ElfChangeBase"]["ElfChangeSeekAt"] = {{"Id", elf["Id"]}, {"NextSeekAt", elf["NextSeekAt"]}};
  });
}

}  // namespace

void AddPetAnswers(Answers& answers) {
  AddFieldPetAnswers(answers);
  AddElfAnswers(answers);
  answers.On("MyPetFeedPutReq", [](Act& act) {
    Json& pet = OwnPet(act);
    FeedPet(act, pet);
    // The feeding changes Exp, so growth is worked out after it, and a change of level is told
    // only if there was one.
    bool hasGrown = GrowUp(act.Design, pet);
    act.Tell("MyPetChangeFeedPut", pet);
    if (hasGrown) act.Tell("MyPetChangeLevel", pet);
  });
  answers.On("MyPetSelectItemCollectReq", [](Act& act) {
    Json& pet = OwnPet(act);
    FetchItem(act, pet, "WillItemCollectAt", Number(RowOfPet(act, pet), "ItemCollectCoolTime"));
    act.Tell("MyPetChangeItemCollect", pet);
  });
}

}  // namespace sandbox
