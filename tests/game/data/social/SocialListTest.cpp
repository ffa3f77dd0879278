/*
 * Checks the lists and counters that a player gathers around others and around events: friends,
 * visits, rankings, tickets, mail, luck, benefits, the pass, activities and announcements. Many
 * tests feed records into a data object and read back the derived value, with times chosen right
 * at or one second past the fixed clock. Some state outlives a data object: the DataManager's
 * lists, the avatar, the static luck level and the local store. Tests that write to the local
 * store therefore remove their keys, or leave that to the fixture.
 */
#include "game/data/DataManager.h"
#include "game/data/avatar/LuckLvData.h"
#include "game/data/avatar/VipData.h"
#include "game/data/events/ActivityData.h"
#include "game/data/events/AnnouncementData.h"
#include "game/data/events/BattleTicketData.h"
#include "game/data/events/MultiCollectData.h"
#include "game/data/events/RoseItemEventData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/player/TItemType.h"
#include "game/data/social/FollowerListData.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/social/RankingListData.h"
#include "game/data/social/VisitListData.h"
#include "game/scenes/FrontendSceneMain.h"
#include "schema/design/BattleTicket.h"
#include "schema/design/Lucky.h"
#include "schema/design/Ranking.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Activity.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/BattleTicket.h"
#include "schema/wire/Friend.h"
#include "schema/wire/Notice.h"
#include "schema/wire/Ranking.h"
#include "schema/wire/RoseEvent.h"
#include "schema/wire/Ticket.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

namespace {

using Kivra::Blueprint::RankingCategory;
using Kivra::Blueprint::RankingPeriod;
using Key = PlayerLocalData::Key;

// The clock says noon on the first of January 2026.
class SocialListTest : public engine::EngineTest {
 protected:
  // Level 10 is above the 5 that TownTrip asks for, so friends earn points until a test lowers the
  // level.
  SocialListTest() { data_.NewMyAvatar(7)->Level = 10; }
  // The DataManager outlives the test, so the filled lists are replaced by empty ones. The stored
  // visits are deleted last, which also clears whatever unloading leaves under that key.
  ~SocialListTest() override {
    data_.Friend = std::make_shared<FriendListData>();
    data_.Follower = std::make_shared<FollowerListData>();
    data_.UnloadGame();
    data_.Local->Delete(Key::List_VisitTown);
  }

  DesignTables tables_{
      {"Constant", R"({"FriendRecentlyVisitedTownCount": "3"})"},
      {"ActionPermit", R"({"1": {"Action": "TownTrip", "Level": 5}})"},
  };
  DataManager& data_ = DataManager::Instance();
};

TEST_F(SocialListTest, FriendsWhoFollowCount) {
  auto friends = RecordOf<Kivra::FriendPaper>(
      R"({"PageNo": 1, "ExpireAt": "2026-01-01T12:00:00", "ItemList": [{"AvatarId": 1}, {"AvatarId": 2}, {"AvatarId": 3}]})");
  auto followers = RecordOf<Kivra::FriendPaper>(R"({"PageNo": 1, "ItemList": [{"AvatarId": 2}, {"AvatarId": 4}]})");
  // Followers 3 and 4 are known before any page arrives. The page then lists 4, which leaves the
  // temporary list, while 3 stays there and still counts as a follower.
  data_.Follower->AddTempFollower(RecordOf<Kivra::FriendPaperItem>(R"({"AvatarId": 3})"));
  data_.Follower->AddTempFollower(RecordOf<Kivra::FriendPaperItem>(R"({"AvatarId": 4})"));
  data_.Follower->AddPaper(followers);
  EXPECT_EQ(data_.Follower->TempFollowerList.size(), 1u) << "the page lists one of them";
  // Of the friends 1, 2 and 3, number 2 follows by the page and number 3 by the temporary list.
  // Two followers at 5 points each make 10, and removing friend 2 leaves 5.
  data_.Friend->AddPaper(friends);
  EXPECT_EQ(data_.Friend->FriendInteriorPoint, 10);
  EXPECT_TRUE(data_.Friend->IsCacheExpired(1)) << "it was good until now";
  // A page that was never added counts as expired too, so a caller knows to ask for it.
  EXPECT_TRUE(data_.Friend->IsCacheExpired(65537));
  data_.Friend->RemoveFriend(2);
  EXPECT_EQ(data_.Friend->FriendInteriorPoint, 5);
  EXPECT_FALSE(data_.Friend->FindFriend(2));
  // Changing the level does not touch the points by itself; they have to be worked out again. At
  // level 4 the town trip is not permitted and nothing is earned.
  data_.MyAvatar->Level = 4;
  data_.Friend->SetFriendInteriorPoint();
  EXPECT_EQ(data_.Friend->FriendInteriorPoint, 0);
}

TEST_F(SocialListTest, VisitedTownsAreRemembered) {
  VisitListData visits;
  // The newest visit comes first and a repeated one moves to the front. After 1, 2, 3 the list is
  // 3, 2, 1; the second visit to 2 makes it 2, 3, 1; then 4 goes in front and 1 falls out, because
  // the table allows three.
  for (int avatar : {1, 2, 3, 2, 4}) {
    auto item = std::make_shared<Kivra::FriendPaperItem>();
    item->SetAvatarId(avatar);
    item->SetLevelPoint(12);
    // Quotes within the name have to be escaped when saved, or the text could not be read back.
    item->SetNickname("\"Ada\"");
    visits.AddItemData(item);
  }
  visits.SaveVisitLocalData();
  VisitListData again;
  again.LoadLocalData();
  ASSERT_EQ(again.listData.size(), 3u);
  EXPECT_EQ(again.listData[0]->AvatarId(), 4);
  EXPECT_EQ(again.listData[1]->AvatarId(), 2);
  EXPECT_EQ(again.listData[2]->Nickname(), "\"Ada\"");

  // One entry is left, the visit to 4, so that the saved text can be compared as a whole.
  visits.listData.resize(1);
  visits.listData[0]->SetNickname("Eve");
  visits.SaveVisitLocalData();
  // This list is empty and was never loaded. Unloading must leave the stored text alone here and
  // not write an empty list over it.
  data_.Visit = std::make_shared<VisitListData>();
  data_.UnloadGame();  // a game that ends at the title screen has not loaded the list
  EXPECT_EQ(data_.Local->Get(Key::List_VisitTown), R"([{"AvatarId":4,"LevelPoint":12,"Nickname":"Eve"}])");

  // This time the list is loaded before the game ends, with the link mark set. The next load must
  // find nothing.
  data_.Visit->LoadLocalData();
  data_.Local->SetLinkUserData(true);
  data_.UnloadGame();
  data_.Visit->LoadLocalData();
  EXPECT_TRUE(data_.Visit->listData.empty()) << "another player signs in";

  // Stored text may be damaged, so loading has to survive an empty text, an object in place of the
  // list and a list that is cut off. In the last text the entries are a bare number, one with a
  // wrong type and one without a level; none of them is taken over.
  for (const char* text : {"", "{}", "[", R"([3, {"AvatarId": "x", "LevelPoint": 1}, {"AvatarId": 1}])"}) {
    data_.Local->Set(Key::List_VisitTown, text);
    VisitListData broken;
    broken.LoadLocalData();
    EXPECT_TRUE(broken.listData.empty()) << text;
  }
}

TEST_F(SocialListTest, TheNextPlayerOnThisDeviceDoesNotSeeTheLastOnesVisits) {
  // The player is set before the load because the load decides whose visits are shown. Both calls
  // load into the same list object, so the load for player 8 must also drop the entry that player
  // 7 left in it.
  auto countVisitsOf = [this](std::int64_t player) {
    FrontendSceneMain::SetStartUserID(player);
    data_.Visit->LoadLocalData();
    return data_.Visit->listData.size();
  };
  FrontendSceneMain::SetStartUserID(7);
  data_.Local->Set(Key::List_VisitTown, R"([{"AvatarId": 4, "LevelPoint": 12}])");
  EXPECT_EQ(countVisitsOf(7), 1u);
  EXPECT_EQ(countVisitsOf(8), 0u);
}

TEST_F(SocialListTest, OnlyTheDaysRankingsAreKept) {
  RankingListData rankings;
  auto ranking = RecordOf<Kivra::Ranking>(R"({"ExpireAt": "2026-01-01T12:00:01", "MyRecord": {}})");
  // The cache does not keep the month apart: this ranking is found under Daily afterwards and not
  // under Month. The avatar's own rank stays unset here and is filled by the daily ranking further
  // down.
  rankings.SetRankingData(RankingCategory::TownVisitor, RankingPeriod::Month, ranking);
  EXPECT_FALSE(data_.MyAvatar->MyRank);
  EXPECT_TRUE(rankings.IsCachedRankingData(RankingCategory::TownVisitor, RankingPeriod::Daily));
  EXPECT_FALSE(rankings.IsCachedRankingData(RankingCategory::TownVisitor, RankingPeriod::Month));
  EXPECT_FALSE(rankings.IsCachedRankingData(RankingCategory::Boom, RankingPeriod::Daily));
  EXPECT_FALSE(rankings.IsCachedFameHallData(0));
  rankings.SetRankingData(RankingCategory::Boom, RankingPeriod::Daily, ranking);
  EXPECT_EQ(data_.MyAvatar->MyRank, ranking->MyRecord());
}

TEST_F(SocialListTest, TicketsOfAKindAreCounted) {
  // Ticket 1 is of the right type and is named by a farm crop row, so its 4 count. Ticket 2 has
  // the type but no row names it, and ticket 3 is named but has no type. Leaving out either
  // condition would add their 5 or 6.
  tables_.Set("Ticket", R"({"1": {"Type": "MultiCollect"}, "2": {"Type": "MultiCollect"}, "3": {}})");
  tables_.Set("MultiCollect", R"({"1": {"Type": "FarmCrop", "Ticket": 1}, "2": {"Type": "FarmCrop", "Ticket": 3}})");
  data_.MyAvatar->Ticket = std::make_shared<StorageTicketData>(RecordsOf<Kivra::TicketItem>(
      R"([{"TicketRef": 1, "Count": 4}, {"TicketRef": 2, "Count": 5}, {"TicketRef": 3, "Count": 6}])"));
  MultiCollectData collects({});
  EXPECT_EQ(collects.HasTicketCount(Kivra::Blueprint::MultiCollectType::FarmCrop), 4);
  EXPECT_EQ(collects.HasTicketCount(Kivra::Blueprint::MultiCollectType::FactoryProduct), 0);
  EXPECT_EQ(collects.Get(Kivra::Blueprint::MultiCollectType::FarmCrop), engine::DateTime::MinValue());
}

TEST_F(SocialListTest, BoxesAndCountersStartAnewInTime) {
  // Without a mail record the box is good for ten minutes from now. A record brings its own time,
  // which then replaces that default.
  MailBoxData box(nullptr);
  EXPECT_EQ(box.WillExpireAt.Value(), engine::DateTime(2026, 1, 1, 12, 10));
  box.Set(RecordOf<Kivra::AvatarMail>(R"({"WillUpdateAt": "2026-01-01T15:00:00", "MailList": [{}, {}]})"));
  EXPECT_EQ(box.Items.size(), 2u);
  EXPECT_EQ(box.WillExpireAt.Value(), engine::DateTime(2026, 1, 1, 15));

  RoseItemEventData rose(RecordOf<Kivra::RoseItemEvent>());
  // A reset time one second ahead keeps the count of 5, while one equal to the present moment
  // already clears it. The count is set anew in each round because the update may have changed it.
  for (auto [second, count] : {std::pair{1, 5}, {0, 0}}) {
    rose.BuyCount = 5;
    rose.BuyResetAt = engine::DateTime(2026, 1, 1, 12, 0, second);
    rose.UpdateBuyCount();
    EXPECT_EQ(rose.BuyCount.Value(), count);
  }
}

TEST_F(SocialListTest, LuckHasAHighestLevel) {
  auto systems = RecordsOf<Kivra::Blueprint::LuckySystem>(R"([{"LuckyLevel": 1}, {"LuckyLevel": 4}])");
  for (auto [level, stored] : {std::pair{5, 4}, {4, 4}, {3, 3}}) {
    // The object is thrown away at once: constructing it writes the static level, and that is what
    // the test reads. The level is held to the highest one in the list, so 5 becomes 4.
    LuckLvData(level, 8, {}, systems, {});
    EXPECT_EQ(LuckLvData::Level, stored);
  }
  // An empty list sets no limit, so the level stays at 5. There is no configuration to find for
  // it, and the lookup gives null.
  LuckLvData(5, 8, {}, {}, {});
  EXPECT_EQ(LuckLvData::Level, 5);
  EXPECT_FALSE(LuckLvData::GetLuckySystemConfig(5));
}

TEST_F(SocialListTest, BenefitsKeepTheirPlaces) {
  // The row fills the slot count and two benefits, each of which leads through a skill to its
  // effect. Both effects carry a value of 7 and a probability of 8, so the numbers below tell
  // which of the two a benefit displays.
  tables_.Set("Equity", R"({"1": {"Slot": 2, "NoMaterial": 6, "NoPhysicalExertion": 5}})");
  tables_.Set("SkillV2", R"({"5": {"Effects": [1]}, "6": {"Effects": [2]}})");
  tables_.Set("SkillV2Effect", R"({"1": {"EffectType": "ShortenTimeRate", "EffectValue": 7, "Prob": 8},
                                   "2": {"EffectValue": 7, "Prob": 8}})");
  tables_.Set("L10N.UIString", R"({"Desc_StarSystem_11": "a", "Desc_StarSystem_12": "a", "Desc_StarSystem_14": "a",
                                   "Desc_StarSystem_16": "a", "Desc_StarSystem_17": "a", "Desc_StarSystem_18": "a"})");
  VipData vip;
  EXPECT_TRUE(VipData::GetVipCfgData(2).empty());
  auto items = VipData::GetVipCfgData(1);
  // The list has a fixed length, and a benefit that the row lacks leaves a null in its place.
  // Callers can then go by index, but must check for null before use.
  ASSERT_EQ(items.size(), 11u);
  EXPECT_EQ(items[0]->Num, 2);
  EXPECT_EQ(items[1]->Num, 7);
  EXPECT_FALSE(items[2]);
  EXPECT_EQ(items[3]->Num, 8);
}

TEST_F(SocialListTest, ThePassShowsWhatWaits) {
  for (int level = 1; level <= 4; ++level) {
    data_.MyAvatar->BattleTicketCfg.push_back(std::make_shared<Kivra::BattleTicketCfg>());
    data_.MyAvatar->BattleTicketCfg.back()->SetLevel(level);
  }
  // At level 3 a reward waits as long as one of the levels 1 to 3 is not in the list. The advanced
  // list matters only once the pass is advanced: with 1 and 3 taken there, level 2 still waits. At
  // level 9 the four existing levels are enough.
  struct {
    int level;
    bool isAdvance;
    std::vector<std::int32_t> normal, advanced;
    bool waits;
  } cases[] = {{3, false, {1, 2}, {}, true},
               {3, false, {1, 2, 3}, {}, false},
               {3, true, {1, 2, 3}, {1, 3}, true},
               {9, false, {1, 2, 3, 4}, {}, false}};  // the pass has no more levels
  for (auto& c : cases) {
    BattleTicketData pass;
    pass.Level = c.level;
    pass.IsAdvance = c.isAdvance;
    pass.UpdateGotList(c.normal, c.advanced);
    EXPECT_EQ(pass.ShowMainRedNode(), c.waits) << c.level << ' ' << c.isAdvance;
    EXPECT_EQ(pass.IsGotedCurrentAllReward(), !c.waits) << c.level << ' ' << c.isAdvance;
    EXPECT_EQ(pass.IsCanGradeUp(), !c.isAdvance);
  }
  // A number outside the known kinds maps to None.
  EXPECT_EQ(BattleTicketData::KindType2TItemType(static_cast<Kivra::Blueprint::KindType>(7)), TItemType::None);
}

TEST_F(SocialListTest, TheFirstActivityOfAKindRuns) {
  // The ended season is passed over for the ongoing one, and within it round 6 is chosen because
  // round 5 has no ongoing status. The list of rounds still holds both.
  ActivityData none, data(RecordsOf<Kivra::Activity>(R"([
      {"ActivityId": 1, "Type": "Avatar", "Seasons": [{"SeasonId": 1, "Status": "Ended"},
       {"SeasonId": 2, "Status": "Ongoing", "Rounds": [{"RoundId": 5}, {"RoundId": 6, "Status": "Ongoing"}]}]},
      {"ActivityId": 2, "Type": "Avatar"}])"));
  EXPECT_EQ(data.GetCurrSeason(Kivra::ActivityType::Avatar)->SeasonId(), 2);
  EXPECT_EQ(data.GetCurrRound(Kivra::ActivityType::Avatar)->RoundId(), 6);
  EXPECT_EQ(data.GetRounds(Kivra::ActivityType::Avatar).size(), 2u);
  EXPECT_EQ(data.GetActivityType(1), Kivra::ActivityType::Avatar);
  // A second activity of the same kind is not kept, so its number is answered like an unknown one.
  EXPECT_EQ(data.GetActivityType(2), Kivra::ActivityType::Other);
  // Even without any activity the current round is an object and not null.
  EXPECT_TRUE(none.GetCurrRound(Kivra::ActivityType::Avatar));
}

TEST_F(SocialListTest, AnnouncementsAreInThePlayersLanguageOrEnglish) {
  auto info = RecordOf<Kivra::AnnInfo>(
      R"({"AnnId": 77, "AnnDetailList": [{"Language": "ja", "Title": "J"}, {"Language": "en", "Title": "E"}]})");
  // French is not in the list and an empty setting names no language, so both get the English
  // title. Japanese is there and wins over English.
  for (auto [language, title] : {std::pair{"fr", "E"}, {"ja", "J"}, {"", "E"}}) {
    data_.Local->Set(Key::Setting_Locale, language);
    EXPECT_EQ(AnnouncementData(info).Title(), title) << language;
  }
  data_.Local->Delete(Key::Setting_Locale);
  EXPECT_FALSE(AnnouncementData(RecordOf<Kivra::AnnInfo>()).IsValidForUserLanguage());

  // Three separate objects are made here, so the mark that Read leaves cannot live in any of them.
  // It is in the local store under a key that ends in the announcement's number, and it is deleted
  // below so that the next run finds the announcement new again.
  EXPECT_TRUE(AnnouncementData(info).IsNew());
  AnnouncementData(info).Read();
  EXPECT_FALSE(AnnouncementData(info).IsNew());
  data_.Local->Delete("AnnouncementData_IsNew_77");
}

}  // namespace
