/*
 * Checks the arithmetic on the change records that come with an answer, in three layers.
 * DataHelper sums changes, turns gains into a list to show, and takes amounts already shown out of
 * the records. AssetArgs gathers the change lists and remembers whether one of them had content.
 * AssetBasketData counts what was shown before the answer came and removes that much from the
 * answer's changes, without changing its own counts.
 */
#include "game/data/player/AssetChanges.h"

#include "engine/thrift/RecordType.h"
#include "game/data/player/AssetArgs.h"
#include "game/data/player/AssetBasketData.h"
#include "schema/design/Crop.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/Barn.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/Level.h"
#include "schema/wire/Money.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Skill.h"
#include "schema/wire/Ticket.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

#include <fmt/ranges.h>
#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using Money = Kivra::AvatarMoneyChangeBase;

// A heart record follows the coin records, so the lists are mixed and the coin functions have to
// skip a record without a coin change.
DataHelper::Changes<Money> CoinChanges(const std::vector<int>& deltas) {
  DataHelper::Changes<Money> changes;
  for (int delta : deltas) {
    // Doubled braces stand for single ones in a format string: a delta of 5 gives
    // {"AvatarMoneyChangeCoin": {"DeltaCoin": 5}}.
    changes.push_back(RecordOf<Money>(fmt::format(R"({{"AvatarMoneyChangeCoin": {{"DeltaCoin": {}}}}})", delta)));
  }
  changes.push_back(RecordOf<Money>(R"({"AvatarMoneyChangeHeart": {"DeltaHeart": 1000}})"));
  return changes;
}

std::vector<int> CoinsOf(const DataHelper::Changes<Money>& changes) {
  std::vector<int> deltas;
  for (const auto& change : changes) {
    if (change->AvatarMoneyChangeCoin()) deltas.push_back(change->AvatarMoneyChangeCoin()->DeltaCoin());
  }
  return deltas;
}

TEST(AssetChanges, TellsGainsFromSpending) {
  auto changes = CoinChanges({5, 0, -3});
  // The 99s show that the call overwrites its outputs and does not add to them. The form with one
  // argument returns the gains alone, 5 and not 5 - 3 = 2.
  std::int32_t earned = 99, spent = 99;
  DataHelper::GetCoinDelta(changes, earned, spent);
  EXPECT_EQ(earned, 5);
  EXPECT_EQ(spent, -3);
  EXPECT_EQ(DataHelper::GetCoinDelta(changes), 5);
  EXPECT_EQ(DataHelper::GetHeartDelta(changes), 1000);
  EXPECT_EQ(DataHelper::GetCrystalDelta(changes), 0);
}

TEST(AssetChanges, LeavesOutTheMoneyThatWasShown) {
  // A shown amount is used up in order by changes of the same sign. Of 5 shown, the 3 takes 3 and
  // becomes 0, and the 4 takes the other 2 and becomes 2. With -5 shown, -3 becomes 0 and the
  // unused -2 does not touch the 10. Records that reach 0 stay in the list, and the result is the
  // sum of what is left.
  struct {
    std::vector<int> deltas;
    int shown;
    std::vector<int> left;
    int sum;
  } cases[] = {
      {{3, 4}, 5, {0, 2}, 2},    {{-3, 10}, -5, {0, 10}, 10}, {{3, -4}, 0, {3, -4}, -1},
      {{-3, 4}, 2, {-3, 2}, -1}, {{3, -4}, -1, {3, -3}, 0},   {{2}, 7, {0}, 0},
  };
  for (auto& c : cases) {
    auto changes = CoinChanges(c.deltas);
    EXPECT_EQ(DataHelper::AdjustCoin(changes, c.shown), c.sum) << fmt::format("{} shown {}", c.deltas, c.shown);
    EXPECT_EQ(CoinsOf(changes), c.left) << fmt::format("{} shown {}", c.deltas, c.shown);
  }
}

TEST(AssetChanges, LeavesOutTheExperienceThatWasShown) {
  auto changes = RecordsOf<Kivra::AvatarLevelChangeBase>(
      R"([{"AvatarLevelChangeExp": {"DeltaExp": 4}}, {"AvatarLevelChangeLevel": {"DeltaExp": 6}}])");
  EXPECT_EQ(DataHelper::GetExpDelta(changes), 10);
  EXPECT_EQ(DataHelper::AdjustExp(changes, 0), 10);
  // The 4 is used up first, so the 6 in the level record gives the last point and becomes 5. The
  // records themselves change, so a second call would start from the reduced values.
  EXPECT_EQ(DataHelper::AdjustExp(changes, 5), 5);
  EXPECT_EQ(changes[1]->AvatarLevelChangeLevel()->DeltaExp(), 5);

  // This is the lowest 32-bit number, from which 5 more could not be taken without overflow. A
  // loss yields 0 here.
  auto loss = RecordsOf<Kivra::AvatarLevelChangeBase>(R"([{"AvatarLevelChangeExp": {"DeltaExp": -2147483648}}])");
  EXPECT_EQ(DataHelper::AdjustExp(loss, 5), 0);

  // The delta is 2^53 + 1, which a double cannot hold, so the difference of 1 comes out right only
  // in whole numbers.
  auto skills = RecordsOf<Kivra::SkillChangeBase>(R"([{"SkillChangeExp": {"DeltaExp": 9007199254740993}}])");
  EXPECT_EQ(DataHelper::AdjustSkillExp(skills, 9007199254740992), 1) << "to the last point";
}

TEST(AssetChanges, ShowTheLastFame) {
  const char* fame = R"({"FameChangeFame": {"NewFamePoint": 120}})";
  const char* point = R"({"FameChangePoint": {"NewFamePoint": 130, "DeltaFamePoint": 10}})";
  using Fame = Kivra::FameChangeBase;
  // The last record decides, and nothing is added up. FameChangePoint gives its delta, 10, while
  // FameChangeFame gives its new points, 120.
  EXPECT_EQ(DataHelper::GetFameDelta({RecordOf<Fame>(fame), RecordOf<Fame>(point)}), 10);
  EXPECT_EQ(DataHelper::GetFameDelta({RecordOf<Fame>(point), RecordOf<Fame>(fame)}), 120);
}

// Returns each gain as a text such as "Crop 7: 5 of 53".
std::vector<std::string> Texts(const DataHelper::Acquisitions& acquired) {
  std::vector<std::string> texts;
  for (const auto& a : acquired) {
    texts.push_back(fmt::format("{} {}: {} of {}", a.blueprintType->ShortName(), a.refID, a.count, a.storageCount));
  }
  return texts;
}

TEST(AssetChanges, ListEveryGain) {
  // The negative delta and the record without a count are left out, and the order stays. The
  // storage count is 0 for these kinds, whatever the new count in the record says.
  auto artifacts = RecordsOf<Kivra::ArtifactChangeBase>(R"([
      {"ArtifactChangeRecordAdd": {}},
      {"ArtifactItemChangeCount": {"ArtifactRef": 1, "NewItemCount": 3, "DeltaItemCount": -1}},
      {"ArtifactItemChangeCount": {"ArtifactRef": 2, "NewItemCount": 9, "DeltaItemCount": 2}},
      {"ArtifactItemChangeCount": {"ArtifactRef": 3, "NewItemCount": 1, "DeltaItemCount": 1}}])");
  EXPECT_THAT(Texts(DataHelper::GetAcquiredArtifacts(artifacts)),
              ElementsAre("Artifact 2: 2 of 0", "Artifact 3: 1 of 0"));
  auto clothes = RecordsOf<Kivra::ClothBagChangeBase>(
      R"([{"ClothBagChangeItemCount": {"EquipmentRef": 4, "NewItemCount": 5, "DeltaItemCount": 1}}])");
  EXPECT_THAT(Texts(DataHelper::GetAcquiredEquipments(clothes)), ElementsAre("Equipment 4: 1 of 0"));
  auto tickets = RecordsOf<Kivra::TicketChangeBase>(
      R"([{"TicketItemChangeCount": {"TicketRef": 5, "NewCount": 8, "DeltaCount": 8}}])");
  EXPECT_THAT(Texts(DataHelper::GetAcquiredTickets(tickets)), ElementsAre("Ticket 5: 8 of 0"));
}

TEST(AssetChanges, PutTheGainsOfOneItemTogether) {
  // The two gains of item 7 become one, 2 + 3 = 5, with the storage count of the later record, 53.
  // Barn item 7 stays apart because it is of another type, and furniture is not merged at all: two
  // records give two entries.
  auto silo = RecordsOf<Kivra::SiloChangeBase>(R"([
      {"SiloItemChangeCount": {"SiloItemRef": 7, "DeltaItemCount": 2, "NewTypeCount": 50}},
      {"SiloItemChangeCount": {"SiloItemRef": 8, "DeltaItemCount": -2, "NewTypeCount": 48}},
      {"SiloItemChangeCount": {"SiloItemRef": 7, "DeltaItemCount": 3, "NewTypeCount": 53}}])");
  auto barn = RecordsOf<Kivra::BarnChangeBase>(
      R"([{"BarnItemChangeCount": {"BarnItemRef": 7, "DeltaItemCount": 1, "NewTypeCount": 9}}])");
  auto furniture =
      RecordsOf<Kivra::FurnitureChangeBase>(R"([{"FurnitureItemChangeCount": {"FurnitureRef": 7, "DeltaItemCount": 1}},
                                                {"FurnitureItemChangeCount": {"FurnitureRef": 7, "DeltaItemCount": 1}}])");
  EXPECT_THAT(Texts(DataHelper::GetAcquiredItems(silo, barn, furniture)),
              ElementsAre("Crop 7: 5 of 53", "Stuff 7: 1 of 9", "Furniture 7: 1 of 0", "Furniture 7: 1 of 0"));
  EXPECT_THAT(DataHelper::GetAcquiredItems({}, {}, {}), IsEmpty());
}

// -- the asset changes in an answer

TEST(AssetArgs, AreEmptyUntilSomethingChanges) {
  AssetArgs args;
  // The basket, the effect ID and an empty list do not count as changes. One record is enough to
  // count, even an empty one.
  args.Set(std::make_shared<AssetBasketData>()).SetCoinFxID(7).Set(AssetArgs::List<Kivra::SiloChangeBase>());
  EXPECT_TRUE(args.IsEmpty());
  args.Set(RecordsOf<Kivra::SiloChangeBase>("[{}]"));
  EXPECT_FALSE(args.IsEmpty());
  args.Set(AssetArgs::List<Kivra::SiloChangeBase>());
  EXPECT_FALSE(args.IsEmpty()) << "it has had one";
  EXPECT_TRUE(args.Silos.empty());
}

// -- changes that were shown before the answer

std::vector<std::string> Texts(const DataHelper::Changes<Kivra::BarnChangeBase>& changes) {
  std::vector<std::string> texts;
  for (const auto& change : changes) {
    // The item is read without a check, so the list may hold item changes only. The capacity
    // record that the test puts first must be gone by then.
    const auto& item = change->BarnItemChangeCount();
    texts.push_back(fmt::format("{}: {}", item->BarnItemRef(), item->DeltaItemCount()));
  }
  return texts;
}

TEST(AssetBasket, TakesWhatWasShownOutOfTheAnswer) {
  // Of 3 shown, a delta of 5 keeps 2, while a delta of 2 is used up and its record dropped, not
  // kept with 0. With {2, 2} the second one gives the last point and keeps 1. Shown amounts and
  // deltas of opposite sign leave each other alone.
  struct {
    int shown;
    std::vector<int> deltas;
    std::vector<std::string> left;
  } cases[] = {
      {3, {5}, {"9: 2"}}, {3, {2}, {}},        {3, {2, 2}, {"9: 1"}}, {-3, {-5}, {"9: -2"}},
      {-3, {-2}, {}},     {-3, {4}, {"9: 4"}}, {0, {4}, {"9: 4"}},    {3, {-1}, {"9: -1"}},
  };
  for (auto& c : cases) {
    AssetBasketData basket;
    basket.AddBarnItem(9, c.shown);
    auto changes = RecordsOf<Kivra::BarnChangeBase>(R"([{"BarnChangeCapacity": {}}])");
    for (int delta : c.deltas) {
      changes.push_back(RecordOf<Kivra::BarnChangeBase>(
          fmt::format(R"({{"BarnItemChangeCount": {{"BarnItemRef": 9, "DeltaItemCount": {}}}}})", delta)));
    }
    EXPECT_EQ(Texts(basket.EliminateBarnItemsFrom(changes)), c.left) << fmt::format("{} shown {}", c.deltas, c.shown);
    EXPECT_EQ(basket.GetBarnItemCount(), c.shown) << "the basket stays as it is";
  }
}

TEST(AssetBasket, KeepsLargeTicketRemainders) {
  AssetBasketData basket;
  basket.AddTicket(1, 1);
  // The 40000 that are left exceed 32767, so a signed 16-bit number on the way would spoil the
  // result.
  auto left = basket.EliminateTicketsFrom(
      RecordsOf<Kivra::TicketChangeBase>(R"([{"TicketItemChangeCount": {"TicketRef": 1, "DeltaCount": 40001}}])"));
  ASSERT_EQ(left.size(), 1u);
  EXPECT_EQ(left[0]->TicketItemChangeCount()->DeltaCount(), 40000);
}

class AssetBasketTest : public engine::EngineTest {
 protected:
  // AddExp and AddSkillExp take the worth of one piece from this table, 3 for item 7.
  DesignTables tables{{"Stuff", R"({"7": {"Exp": 3}})"}};
  AssetBasketData basket;
};

TEST_F(AssetBasketTest, AddsUpWhatASweepBrings) {
  // The 250 raises each piece from 3 to 4 after rounding up, so two pieces give 8. Skill
  // experience has no such raise, 2 * 3 = 6, and is counted apart from the 8.
  EXPECT_EQ(basket.AddExp(7, 2, 250), 8) << "rounded up for each piece";
  EXPECT_EQ(basket.AddExp(7, 0, 250), 0);
  EXPECT_EQ(basket.AddSkillExp(7, 2), 6);
  EXPECT_EQ(basket.GetExp(), 8);

  basket.AddSiloItem(7, 2);
  basket.AddSiloItem(8, 1);
  basket.AddBarnItem(7, 3);
  basket.AddCoin(-5);
  // An item's count adds silo and barn, 2 + 3, and is 0 for an unknown one. The silo count below
  // adds its different items, 2 + 1.
  EXPECT_EQ(basket.GetItemCount(7), 5);
  EXPECT_EQ(basket.GetItemCount(1), 0);
  EXPECT_EQ(basket.GetSiloItemCount(), 3);

  // Clear empties experience and items but not the coins, so whoever needs the money at zero
  // cannot rely on it.
  basket.Clear();
  EXPECT_EQ(basket.GetExp() + basket.GetSkillExp() + basket.GetSiloItemCount() + basket.GetBarnItemCount(), 0);
  EXPECT_EQ(basket.GetCoinDelta(), -5) << "the money stays";
}

}  // namespace
