/*
 * Checks the rules by which MyAvatarData answers questions about its own records: counters that
 * refill with time, rewards that wait, and offers that are open or closed. A test puts wire
 * records into the avatar's members, places their times around a clock that stands still, and
 * calls the method in question. The update methods write the new count and time back into the
 * record, so a second call goes on from where the first one stopped. Because the time is fixed,
 * limits can be tested to the second or even the tick.
 */
#include "engine/platform/time/Clock.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Clothing.h"
#include "schema/design/Shop.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Collection.h"
#include "schema/wire/FarmCrop.h"
#include "schema/wire/Fish.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/Letter.h"
#include "schema/wire/Money.h"
#include "schema/wire/Notice.h"
#include "schema/wire/PondFishing.h"
#include "schema/wire/SeasonShop.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

#include <gtest/gtest.h>

namespace {

using engine::DateTime;
using Kivra::Blueprint::TokenType;

// The clock says noon on the first of January 2026.
class MyAvatarRulesTest : public engine::EngineTest {
 protected:
  MyAvatarData avatar{1};
  // Equal to the "2026-01-01T12:00:00" in the records below, which is how the tests hit a limit
  // exactly.
  DateTime now = engine::Clock::LocalNow();
};

// -- counters that grow back

TEST_F(MyAvatarRulesTest, LetterPapersComeBackAllAtOnce) {
  DesignTables tables{{"Constant", R"({"LetterPaperCountMax": "5", "LetterPaperCoolTime": "30"})"}};
  auto coolTime = BlueprintStorage::Const.LetterCoolTime;
  // Three and a half cool times ago, so three papers are due and half a cool time is left over.
  auto start = DateTime(now.Ticks - coolTime.Ticks * 7 / 2);
  // With room for 2, only two of the three due papers are added and the time moves by two cool
  // times. A full stock gains nothing and keeps its time, and 7 of 5 is not cut down to the limit.
  struct {
    int count, most, countAfter, coolTimes;
  } cases[] = {{0, 5, 3, 3}, {0, 2, 2, 2}, {5, 5, 5, 0}, {7, 5, 7, 0}};
  for (auto& c : cases) {
    BlueprintStorage::Const.MaxLetterCount = c.most;
    // The update changes the record, so each case needs a fresh one; otherwise it would start from
    // the previous count and time.
    avatar.LetterPaper = std::make_shared<Kivra::LetterPaperInfo>();
    avatar.LetterPaper->SetLetterPaperCount(static_cast<std::int16_t>(c.count));
    avatar.LetterPaper->SetLetterPaperLastUpdateAt(start);
    EXPECT_EQ(avatar.UpdateLetterPaper()->LetterPaperCount(), c.countAfter) << c.count << " of " << c.most;
    // The time moves on by whole cool times and not to the present, so the half that has already
    // passed counts towards the next paper.
    EXPECT_EQ(avatar.LetterPaper->LetterPaperLastUpdateAt(), DateTime(start.Ticks + c.coolTimes * coolTime.Ticks));
  }
}

TEST_F(MyAvatarRulesTest, WaterBucketsComeBackOneByOne) {
  DesignTables tables;
  avatar.WaterBucket = std::make_shared<Kivra::FarmWaterBucketInfo>();
  avatar.WaterBucket->SetFarmWaterBucketLastUpdateAt(
      DateTime(now.Ticks - 3 * BlueprintStorage::Const.WaterCoolTimeMin.Ticks));
  // One call adds at most one bucket, though three are due. The third call uses up the last cool
  // time, so the fourth finds nothing more to add.
  for (int count : {1, 2, 3, 3}) EXPECT_EQ(avatar.UpdateWaterBucket()->FarmWaterBucketCount(), count);
  EXPECT_EQ(avatar.WaterBucket->FarmWaterBucketLastUpdateAt(), now);
}

TEST_F(MyAvatarRulesTest, OtherCountersComeBackToo) {
  DesignTables tables{{"Token", R"({"1": {"Type": "TreeWater", "CoolTime": 10, "MaxQty": 3}})"}};
  avatar.TokenList[TokenType::TreeWater] = std::make_shared<Kivra::AvatarToken>();
  avatar.TokenList[TokenType::Lemur] = std::make_shared<Kivra::AvatarToken>();
  // The blank record has no update time set and its limit is 3, yet one call brings a single
  // token.
  EXPECT_EQ(avatar.UpdateToken(TokenType::TreeWater), 1);
  avatar.TokenList[TokenType::TreeWater]->SetTokenLastUpdateAt(now.AddMinutes(-9));
  EXPECT_EQ(avatar.UpdateToken(TokenType::TreeWater), 1) << "not yet";
  EXPECT_EQ(avatar.UpdateToken(TokenType::Lemur), 0) << "without a rule";
  EXPECT_EQ(avatar.UpdateToken(TokenType::PetCare), 0) << "without a token";

  avatar.AquariumFeed = std::make_shared<Kivra::AquariumFishFeedInfo>();
  EXPECT_EQ(avatar.UpdateAquariumFeed()->AquariumFishFeedCount(), 1);
  avatar.PondFishing = std::make_shared<Kivra::AvatarPondFishing>();
  // Unlike the feed above, which gains one, the fishing tokens fill up to their limit in a single
  // call.
  EXPECT_EQ(avatar.UpdatePondFishingToken()->TokenCount(), BlueprintStorage::Const.MaxPondFishingTokenCount);
}

// -- fishing

TEST_F(MyAvatarRulesTest, CountsTheFishingRewardsThatWait) {
  // GoalValue is the size at which a grade is finished, and RewardValue is the step between two
  // rewards within it.
  DesignTables tables{
      {"FishingGrade", R"({"1": {"GoalValue": 100, "RewardValue": 50}, "2": {"GoalValue": 100, "RewardValue": 500},
      "3": {"GoalValue": 500, "RewardValue": 100}, "4": {"GoalValue": 500, "RewardValue": 0}})"}};
  // Without a fishing record the player counts as grade 1 with nothing to collect.
  EXPECT_EQ(avatar.GetFishingGrade(), 1);
  EXPECT_EQ(avatar.GetUncollectedFishingGradeRewardTicketCount(), 0);
  avatar.FishingGrade = std::make_shared<Kivra::AvatarFishingGrade>();
  // The reward fields say how far the player has collected; steps after that point, up to the
  // present grade and size, count one ticket each. From grade 3 at 0 to grade 4 at 500 that is 500
  // / 100 = 5 for grade 3, and none for grade 4, whose step of 0 must not be divided by.
  struct {
    int grade, size, rewardGrade, rewardSize, tickets;
  } cases[] = {
      {3, 250, 3, 100, 1},  // the reward for size 200
      {3, 250, 1, 50, 3},   // the rewards for size 100 of grade 1, and for 100 and 200 of grade 3; grade 2 has none
      {3, 250, 3, 200, 0}, {4, 500, 3, 0, 5}, {2, 100, 2, 0, 0},
  };
  for (auto& c : cases) {
    avatar.FishingGrade->SetGrade(c.grade);
    avatar.FishingGrade->SetSize(c.size);
    avatar.FishingGrade->SetRewardGrade(c.rewardGrade);
    avatar.FishingGrade->SetRewardSize(c.rewardSize);
    EXPECT_EQ(avatar.GetUncollectedFishingGradeRewardTicketCount(), c.tickets) << c.grade << " from " << c.rewardGrade;
  }
  EXPECT_EQ(avatar.GetFishingGrade(), 2);
}

// -- period items

class PeriodItemTest : public MyAvatarRulesTest {
 protected:
  PeriodItemTest() {
    // The lists share these two records with the fixture, so a test that changes event or progress
    // changes what the avatar sees.
    avatar.PeriodItemEventList = {event};
    avatar.AvatarPeriodItemEventList = {progress};
  }

  std::shared_ptr<Kivra::PeriodItemEvent> event = RecordOf<Kivra::PeriodItemEvent>(R"({
      "PeriodItemEventRef": 8, "StartAt": "2025-12-01T00:00:00", "SaleEndAt": "2026-01-01T12:00:00",
      "EndAt": "2026-02-01T00:00:00", "CoolTime": 60, "TurnQty": 7})");
  std::shared_ptr<Kivra::AvatarPeriodItemEvent> progress = RecordOf<Kivra::AvatarPeriodItemEvent>(
      R"({"SaleItemRef": 8, "TurnStartAt": "2026-01-01T12:00:00", "LastRewardTurn": 0})");
};

TEST_F(PeriodItemTest, BringsSomethingEachTurn) {
  EXPECT_TRUE(avatar.CanCollect(8)) << "the first at once";
  // This counts turns, not days of the calendar: the first of seven is running, so six remain,
  // although the event lasts until February.
  EXPECT_EQ(avatar.GetPeriodItemRemainDays(8), 6);
  EXPECT_EQ(avatar.GetNextItemGetAt(8), now.AddHours(1));
  progress->SetLastRewardTurn(1);
  EXPECT_FALSE(avatar.CanCollect(8));
  // CoolTime is in minutes, so an hour after the start the second turn has begun, and one
  // collected reward no longer covers it.
  progress->SetTurnStartAt(now.AddHours(-1));
  EXPECT_TRUE(avatar.CanCollect(8));

  event->SetEndAt(now.AddSeconds(-1));
  EXPECT_FALSE(avatar.CanCollect(8));
  EXPECT_EQ(avatar.GetPeriodItemRemainDays(8), 0);
  EXPECT_EQ(avatar.GetNextItemGetAt(8), DateTime::MinValue());
  EXPECT_FALSE(avatar.CanCollect(9)) << "there is no such item";
}

TEST_F(PeriodItemTest, IsSoldAgainWhenItHasRunOut) {
  EXPECT_TRUE(avatar.IsSalePeriodItem(8)) << "to the last moment";
  EXPECT_FALSE(avatar.CanBuyPeriodItem(8)) << "it still runs";
  progress->SetLastRewardTurn(7);
  EXPECT_TRUE(avatar.CanBuyPeriodItem(8)) << "everything is collected";
  progress->SetLastRewardTurn(1);
  // Seven turns of 60 minutes have passed, which ends the item even though just one reward was
  // collected.
  progress->SetTurnStartAt(now.AddHours(-7));
  EXPECT_TRUE(avatar.CanBuyPeriodItem(8)) << "its time is over";
  avatar.AvatarPeriodItemEventList.clear();
  EXPECT_TRUE(avatar.CanBuyPeriodItem(8));
  // One tick past the end of the sale is enough to close it, and then having no running item does
  // not help.
  event->SetSaleEndAt(DateTime(now.Ticks - 1));
  EXPECT_FALSE(avatar.IsSalePeriodItem(8));
  EXPECT_FALSE(avatar.CanBuyPeriodItem(8));
}

// -- collections and clothes

TEST_F(MyAvatarRulesTest, RewardsAFullCollectionOnce) {
  // The unset entries between Item1 and Item12 ask for nothing. Collection 2 wants 12, which is
  // never recorded, so the answers below depend on collection 1 alone.
  DesignTables tables{{"ClothCollection", R"({"1": {"Item1": 10, "Item12": 11}, "2": {"Item1": 12}})"},
                      {"FurnitureCollection", R"({"1": {}})"}};
  EXPECT_FALSE(avatar.EnableRewardClothCollection());
  EXPECT_TRUE(avatar.EnableRewardFurnitureCollection()) << "it wants nothing";
  avatar.ClothRecord = RecordOf<Kivra::ClothRecord>(R"({"ClothList": [10]})");
  EXPECT_FALSE(avatar.EnableRewardClothCollection());
  avatar.ClothRecord = RecordOf<Kivra::ClothRecord>(R"({"ClothList": [11, 10]})");
  EXPECT_TRUE(avatar.EnableRewardClothCollection());
  // Collection 1 is still full, but its reward has been taken.
  avatar.ClothCollection = RecordOf<Kivra::ClothCollection>(R"({"RewardedList": [1]})");
  EXPECT_FALSE(avatar.EnableRewardClothCollection());
}

TEST_F(MyAvatarRulesTest, CountsClothes) {
  avatar.ClothBagList = RecordsOf<Kivra::ClothBag>(R"([{}, {"ItemList": [{"EquipmentRef": 4, "ItemCount": 2}]},
                                                       {"ItemList": [{"EquipmentRef": 4, "ItemCount": 9}]}])");
  avatar.ClothCabinetItemList = RecordsOf<Kivra::ClothCabinetItem>(R"([{"EquipmentRef": 4, "ItemCount": 3}])");
  EXPECT_EQ(avatar.GetEquipmentCountInClothBag(4), 2) << "of the first bag that has it";
  EXPECT_EQ(avatar.GetEquipmentCountInClothCabinet(4), 3);
  EXPECT_EQ(avatar.GetEquipmentCountInClothBag(5) + avatar.GetEquipmentCountInClothCabinet(5), 0);
  EXPECT_TRUE(avatar.IsEnableAddClothBag(4, 1));
}

// -- offers and notices

TEST_F(MyAvatarRulesTest, ShowsTheFirstAdvertPaper) {
  EXPECT_FALSE(avatar.IsExistSpecialItemAdPaper());
  // The first event is passed over and the second is taken; it is Luxury, runs at the present time
  // and has a slot.
  avatar.SpecialItemEventList = RecordsOf<Kivra::SpecialItemEvent>(R"([
      {"SpecialItemEventRef": 1, "EventCategory": 9, "EventType": "Basic"},
      {"SpecialItemEventRef": 2, "EventCategory": 9, "EventType": "Luxury", "StartAt": "2025-12-31T00:00:00",
       "EndAt": "2026-01-02T00:00:00", "SlotList": [{}]}])");
  EXPECT_EQ(avatar.GetSpecialAdItem(), avatar.SpecialItemEventList[1]);
  EXPECT_TRUE(avatar.IsExistSpecialItemAdPaper());
  // The end is exclusive here: an event that ends now is already closed, whereas the sale of a
  // period item includes its last moment.
  avatar.SpecialItemEventList[1]->SetEndAt(now);
  EXPECT_FALSE(avatar.IsExistSpecialItemAdPaper());
}

TEST_F(MyAvatarRulesTest, OffersWhatIsOpenNow) {
  auto survey = RecordOf<Kivra::Survey>(R"({"Type": "Feedback", "EndAt": "2026-01-01T12:00:01"})");
  avatar.SurveyList = {survey};
  // A full second must have passed since the start, so 0.9 seconds are too few.
  struct {
    double startedBefore;
    bool isOffered;
  } surveys[] = {{0.9, false}, {1, true}};
  for (auto& s : surveys) {
    survey->SetStartAt(now.AddSeconds(-s.startedBefore));
    EXPECT_EQ(avatar.IsSupportedSurvey(), s.isOffered) << s.startedBefore;
  }
  survey->SetType(Kivra::Blueprint::SurveyType::Survey);
  EXPECT_FALSE(avatar.IsSupportedSurvey());

  auto season =
      RecordOf<Kivra::SeasonShopEvent>(R"({"StartAt": "2026-01-01T12:00:00", "EndAt": "2026-01-02T00:00:00"})");
  avatar.SeasonShopEvents = {season};
  EXPECT_FALSE(avatar.FindOpenedSeasonEvent()) << "in a moment";
  season->SetStartAt(now.AddSeconds(-1));
  EXPECT_EQ(avatar.FindOpenedSeasonEvent(), season);
}

TEST_F(MyAvatarRulesTest, OpensTheOffersOfALogin) {
  // Offer 1 starts now and counts, offer 3 ends now and does not. Offer 2 waits for another
  // action, 5 needs level 6, and 6 is already in the player's list. Offer 4 asks for level 5,
  // which the player has just reached.
  DesignTables tables{{"ChanceShop", R"({
      "1": {"Action": "Login", "StartTime": "2026-01-01T12:00:00", "EndTime": "2026-01-02T00:00:00"},
      "2": {"Action": "SiteOpen", "StartTime": "2025-01-01T12:00:00", "EndTime": "2027-01-02T00:00:00"},
      "3": {"Action": "Login", "StartTime": "2025-01-01T12:00:00", "EndTime": "2026-01-01T12:00:00"},
      "4": {"Action": "Login", "StartTime": "2025-01-01T12:00:00", "EndTime": "2027-01-02T00:00:00", "LevLimit": 5},
      "5": {"Action": "Login", "StartTime": "2025-01-01T12:00:00", "EndTime": "2027-01-02T00:00:00", "LevLimit": 6},
      "6": {"Action": "Login", "StartTime": "2025-01-01T12:00:00", "EndTime": "2027-01-02T00:00:00"}})"}};
  avatar.Level = 5;
  avatar.AvatarChanceShopList = RecordsOf<Kivra::AvatarChanceShop>(R"([{"SaleItemRef": 6}])");
  EXPECT_EQ(avatar.FindLoginChanceShops(), (std::vector{1, 4}));
}

TEST_F(MyAvatarRulesTest, LooksForStuffInTheBarnFirst) {
  auto item = [](int count) { return std::make_shared<StorageStuffItemData>(nullptr, count); };
  avatar.Seed->Items.Add(7, item(3));
  EXPECT_EQ(avatar.GetStuffCount(7), 3);
  avatar.Stuff->Items.Add(7, item(1));
  // An entry in the barn hides the one in the silo: the answer is 1, not the sum of 4.
  EXPECT_EQ(avatar.GetStuffCount(7), 1);
}

}  // namespace
