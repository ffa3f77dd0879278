/*
 * Checks what the townsfolk do on their own as time passes: they decide about trades, buy from
 * stalls, admit to guilds, run contests and come to visit. A test asks them for something, moves
 * the clock with Pass or StartAnew and then looks at the news or at the state on the next entry.
 * Many checks are made both for players who stay and for those who have left or whose sandbox was
 * restarted, because the answers have to be the same.
 */
#include "engine/platform/files/Files.h"
#include "tests/sandbox/PlayTest.h"

#include <algorithm>
#include <vector>

namespace {

// Tests what the townsfolk do, whether the players are there or not.
class SandboxFolk : public PlayTest {
 protected:
  // Returns the title of the entry at the end of the list, or an empty text if there is no mail.
  static std::string FirstMail(const Json& state) {
    const Json& mails = state["AvatarBag"]["AvatarMail"]["MailList"];
    return mails.empty() ? "" : mails.back().value("Title", "");
  }
};

}  // namespace

TEST_F(SandboxFolk, AnswersWhoHasLeftTheTown) {
  const char* trade = R"({"SlotNo": 5, "StuffItemRef": 50001, "Count": 1, "TraderId": 1000000000024680000,
                          "TradeItemRef": 50001, "TradeItemCount": 1})";
  // Leaves three questions open, a trade, an advertised item and an application to a guild, and
  // goes away before they are answered.
  auto askFolk = [&] {
    Client wren = Enter();
    EXPECT_EQ(wren.Ask("RoadShopItemTradeSellReq", trade)["Result"], "Success");
    EXPECT_EQ(wren.Ask("RoadShopItemAdvertReq", R"({"SlotNo": 1})")["Result"], "Success");
    wren.Ask("AssociationApplyReq", R"({"AssociationId": 8})");
    wren.Ask("TSAccountByeReq");
  };
  const char* answers = R"({"AssociationBag/AssociationId": 8, "TownBag/RoadShop/RoadShopItemList": {
      "0": {"SlotNo": 1, "Nickname": "Tansy"}, "2": {"SellingState": "SoldOut", "Nickname": "Sorrel"}}})";

  Begin();
  askFolk();
  // The player waits in another town and still gets the news there: the guild's decision and the
  // letter about the trade, and nothing about the advertised item.
  Client away = Enter(kGuest, kMarlow);
  Pass(61);
  ExpectHolds(away.TakeNews(), R"({"0/Fields/AuditStatus": "Pass",
      "1/Fields/MailChangeList/0/MailChangeAdd/NewMail/Title": "A trade with Sorrel", "2": null})");
  away.Ask("TSAccountByeReq");
  ExpectHolds(Enter().State, answers);

  BeginKept({});
  askFolk();
  // The same minute passes across a restart this time, so the open questions have to be in the
  // kept file and be answered from there.
  StartAnew(61);
  Json state = Enter().State;
  ExpectHolds(state, answers);
  EXPECT_EQ(FirstMail(state), "A trade with Sorrel");
}

TEST_F(SandboxFolk, BuyWhatMarlowsStallBeganWithOnceSomebodyPlaysHim) {
  Begin();
  Enter();
  Client marlow = Enter(kFriend);
  marlow.Ask("RoadShopItemSellReq",
             R"({"SlotNo": 5, "StuffItemRef": 50001, "Count": 1, "Price": 4, "AdvertState": "Advert"})");
  Pass(61);
  marlow.Ask("TSAccountByeReq");
  ExpectHolds(Enter(kFriend).State, R"({"TownBag/RoadShop/RoadShopItemList": {
      "0/SellingState": "SoldOut", "1/SellingState": "Selling", "4/SellingState": "SoldOut"}})");
}

TEST_F(SandboxFolk, GiveNoMoreInATradeThanTheyGet) {
  Begin();
  Client wren = Enter();
  // Asks for two of the same item in return for one. Sorrel's letter has the same title as after a
  // trade that was made, but the offer stays in its slot until the player removes it.
  wren.Ask("RoadShopItemTradeSellReq", R"({"SlotNo": 5, "StuffItemRef": 50001, "Count": 1,
      "TraderId": 1000000000024680000, "TradeItemRef": 50001, "TradeItemCount": 2})");
  Pass(46);
  ExpectHolds(wren.TakeNews(), R"({"0/Fields/MailChangeList/0/MailChangeAdd/NewMail/Title": "A trade with Sorrel"})");
  // The player also gets back the stamp that the offer has cost.
  ExpectHolds(wren.Ask("RoadShopItemTradeRemoveReq", R"({"SlotNo": 5})"),
              R"({"Result": "Success", "TicketChangeList/0/TicketItemChangeCount/DeltaCount": 1})");
}

TEST_F(SandboxFolk, PromiseNothingForAPresent) {
  Begin();
  Client wren = Enter();
  // Without a TradeItemRef the offer asks for nothing in return, which makes it a present.
  wren.Ask("RoadShopItemTradeSellReq",
           R"({"SlotNo": 5, "StuffItemRef": 50001, "Count": 1, "TraderId": 1000000000024680000})");
  Pass(46);
  wren.Ask("TSAccountByeReq");
  const Json mail = Enter().State["AvatarBag"]["AvatarMail"]["MailList"].back();
  EXPECT_EQ(mail["Message"], "Sorrel has accepted your present, and says thank you.");
}

TEST_F(SandboxFolk, AGuildThatHasBecomeFullSaysSo) {
  // With 28 strangers the guild has room for one more, so of two applicants the first gets in and
  // the second is told that it is full.
  Begin({.Patch = R"({"Society": {"Guilds": {"8": {"Strangers": 28}}}})"});
  Client first = Enter(), late = Enter(kFriend);
  for (Client* applicant : {&first, &late}) applicant->Ask("AssociationApplyReq", R"({"AssociationId": 8})");
  first.TakeNews(), late.TakeNews();
  Pass(31);
  ExpectHolds(first.TakeNews(), R"({"0/Fields/AuditStatus": "Pass"})");
  ExpectHolds(late.TakeNews(), R"({"0/Fields/Result": "AssociationApplyJoinError",
      "1/Fields/MailChangeList/0/MailChangeAdd/NewMail/Title": "The Reed Cutters"})");
}

TEST_F(SandboxFolk, AFriendHearsOfATradeAndDecidesAlone) {
  // The \n is an escape in the JSON, so the town's name has a line break in the middle of a word.
  // The letter further down must show the name without it.
  Begin({.Patch = R"({"Town": {"TownName": "Lanterns and wa\nter lilies"}})"});
  Client wren = Enter(), friends = Enter(kFriend);
  // Marlow has now been played by a person, who then leaves. From here on he has to decide for
  // himself.
  friends.Ask("TSAccountByeReq");
  wren.Ask("RoadShopItemTradeSellReq", R"({"SlotNo": 5, "StuffItemRef": 50001, "Count": 1,
      "TraderId": 1000000000056780000, "TradeItemRef": 50001, "TradeItemCount": 1})");
  Pass(2 * 86'400);
  EXPECT_EQ(wren.TakeNews(), Json::array()) << "nobody says yes in the name of a person";
  friends = Enter(kFriend, kWren);
  const Json& letter = friends.State["AvatarBag"]["AvatarMail"]["MailList"].back();
  EXPECT_EQ(letter["Title"], "A trade with Wren");
  EXPECT_THAT(letter["Message"], testing::HasSubstr("Come to Lanterns and water lilies"));
  EXPECT_EQ(friends.Ask("RoadShopItemTradeBuyReq", R"({"SlotNo": 5})")["Result"], "Success");
  ExpectHolds(wren.TakeNews(), R"({"1/Fields/RoadShopChangeList/0/RoadShopChangeItemSellingState/Nickname": "Marlow",
      "2/Fields/MailChangeList/0/MailChangeAdd/NewMail/Title": "A trade with Marlow"})");
}

TEST_F(SandboxFolk, ContestsAndSalesEndAcrossStarts) {
  constexpr double kDay = 86'400;
  // Puts exactly the 7 loaves into the barn that are delivered to the match below.
  BeginKept({.Situation = "Village", .Patch = R"({"Society": {"Guilds": {"7": {"Strangers": 9000}}},
      "Player": {"Barn": {"BarnItemList": {"BarnItemRef=20120": {"BarnItemCount": 7}}}}})"});
  auto running = [&](Client& player) {
    Json answer = player.Ask("ActivityBagReq");
    return answer["ActivityBag"]["ActivityEvent"]["Activities"][0]["Seasons"][0]["Rounds"][0];
  };
  // Holds if any bag has a true Status. Bags without this entry count as not on sale.
  auto hasSale = [](Client& player) {
    const Json bags = player.Ask("GachaNewRenewReq")["GachaNewChangeList"];
    return std::ranges::any_of(bags, [](const Json& bag) { return bag.value("Status", false); });
  };
  {
    Client wren = Enter();
    EXPECT_TRUE(hasSale(wren));
    ExpectHolds(running(wren), R"({"RoundId": 3, "EndTime": "2026-01-07T12:00:00"})");
    const char* bread = R"({"rankingId": 2, "stuffRef": 20120, "deliverAmount": 7})";
    EXPECT_EQ(wren.Ask("IndividualRankingDeliverReq", bread)["Result"], "Success");
  }
  StartAnew(5 * kDay);
  Client wren = Enter();
  EXPECT_FALSE(hasSale(wren));
  ExpectHolds(running(wren), R"({"RoundId": 3, "EndTime": "2026-01-07T12:00:00"})");
  // The round ends on 7 January at 12:00. After the five days before, one more day and 2 seconds
  // carry the clock just past it, so the prizes and the next round arrive as news.
  Pass(kDay + 2);
  ExpectHolds(wren.TakeNews(), R"({"0/Fields/MailChangeList/0/MailChangeAdd/NewMail": {"Coin": 5000, "Crystal": 20},
      "1/Fields/Activities/0/Seasons/0/Rounds/0": {"RoundId": 4, "Status": "Ongoing", "Rewards/0/RoundId": 4},
      "2/Fields/MailChangeList/0/MailChangeAdd/NewMail": {"Title": "The match of deliveries", "Coin": 1000},
      "3/Fields/CurrentIndividualRanking": {"Times": 2, "Status": "Ended"}})");
  ExpectHolds(
      wren.Ask("HistoryActivityRankReq", R"({"ActivityId": 1, "SeasonId": 1})"),
      R"({"AllianceActivityRanks/0": {"RoundId": 3, "AllianceActivityRank/0/AssociationName": "The Lamplighters"}})");
  wren.TakeNews();
  wren.Ask("ChatChannelSendReq", R"({"Message": "We have won!"})");
  ExpectHolds(wren.TakeNews(), R"({"0/Fields": {"Status": "On", "RewardType": "Honor"}})");
  ExpectHolds(wren.Ask("GetOrvElfBalanceReq"), R"({"TokenBalances/0/Balance": "1253"})");

  StartAnew(30 * kDay);
  wren = Enter();
  // Rounds last a week. Round 3 ended on 7 January, and five weeks later, on 11 February, round 8
  // ends. The rounds between were skipped while the sandbox was not running.
  ExpectHolds(running(wren), R"({"RoundId": 8, "Status": "Ongoing", "EndTime": "2026-02-11T12:00:00"})");
  ExpectHolds(wren.Ask("IndividualRankingBagReq"), R"({"IndividualRanking": {"Times": 7, "Status": "Ongoing"}})");

  // The clock jumps by 56 years, as if it had stood at 1970 before. The history has the rounds that were played before
  // the jump, and none of the years between.
  StartAnew(56 * 365 * kDay);
  wren = Enter();
  // Whatever round is running after the jump, it must end within a week of the new time.
  EXPECT_LE((sandbox::Date(running(wren), "EndTime") - sandbox::Now()).TotalDays(), 7);
  ExpectHolds(wren.Ask("HistoryActivityRankReq", R"({"ActivityId": 1, "SeasonId": 1})"),
              R"({"AllianceActivityRanks": {"0/RoundId": 8, "1/RoundId": 4}})");
  Json matches = wren.Ask("IndividualRankingBagReq");
  EXPECT_GE(sandbox::Date(matches["IndividualRanking"], "HideTime"), sandbox::Now());
  // The list of past matches stays short instead of getting an entry for each match that the jump
  // has passed over.
  EXPECT_LE(matches["PastIndividualRankingsAll"].size(), 10u);
}

// A newcomer who has come far finds the pets, the match and the visitors that the situation "Village" has, even in a
// town that was kept before the match existed.
TEST_F(SandboxFolk, MeetANewcomerWhoHasComeFar) {
  // Level and finished lessons decide together what a newcomer meets. With lesson 4102 finished,
  // level 17 brings pets and visitors, and level 18 adds the match.
  const struct {
    int Level;
    std::vector<int> Lessons;  // that the player has finished
    bool HasPets, HasMatch, IsVisited;
  } cases[] = {{9, {3320}, false, false, false},
               {16, {4011}, true, false, false},
               {17, {4102}, true, false, true},
               {18, {4102}, true, true, true},
               {30, {4102, 3310, 3440, 4103, 4104}, true, true, true}};
  const std::string file = folder_.Path() + "/World.json";
  BeginKept({.Situation = "Newcomer", .Patch = R"({"Operators": {"Account": {"HasAvatar": true}}})"});
  Enter().Ask("TownNameChangeReq", R"({"TownName": "Wick"})");
  sandbox_ = nullptr;
  Json kept = Json::parse(engine::Files::Read(file).value());
  // Makes the file look like one that was kept before the match existed.
  kept["Seasons"].erase("IndividualRanking");
  for (auto& c : cases) {
    SCOPED_TRACE(c.Level);
    kept["Player"]["AvatarLevel"]["Level"] = c.Level;
    kept["Player"]["Tutorials"] = Json::array();
    for (int lesson : c.Lessons) {
      kept["Player"]["Tutorials"].push_back({{"TutorialRef", lesson}, {"State", "Closed"}});
    }
    engine::Files::Write(file, kept.dump());
    StartAnew(1800);
    Client newcomer = Enter();
    EXPECT_EQ(Holds(newcomer.State["AvatarBag"], Json{{"MyPet/PetRef", 101}, {"PetItemList/0/PetRef", 201}}),
              c.HasPets);
    EXPECT_EQ(newcomer.Ask("IndividualRankingBagReq").contains("IndividualRanking"), c.HasMatch);
    newcomer.Ask("TownLoadFinishedReq");
    Pass(10);
    EXPECT_EQ(newcomer.TakeNews().dump().find("Tansy") != std::string::npos, c.IsVisited);
    // The contest at the pond is tried from level 10 on, so the first case ends here.
    if (c.Level < 10) continue;
    EXPECT_EQ(newcomer.Ask("PondFishingContestOpenReq")["Result"], "Success");
    Pass(40);
    EXPECT_NE(newcomer.TakeNews().dump().find("Pike"), std::string::npos) << "at the pond";
  }
}

TEST_F(SandboxFolk, LeaveLearnersInPeaceWhoeverIsWithThem) {
  Begin({.Situation = "Newcomer", .Patch = R"({"Operators": {"Account": {"HasAvatar": true}}})"});
  Client newcomer = Enter(), marlow = Enter(kFriend, kWren);
  // Marlow reports first that the town is loaded. That must not bring in visitors whom the
  // newcomer is not ready for.
  marlow.Ask("TownLoadFinishedReq");
  newcomer.Ask("TownLoadFinishedReq");
  Pass(10);
  EXPECT_EQ(newcomer.TakeNews().dump().find("Tansy"), std::string::npos);
}

TEST_F(SandboxFolk, EverybodyInATownSeesTheSameGuests) {
  Begin({.Patch = R"({"Operators": {"Visitors": 1, "Guests": ["Marlow"]},
      "Neighbour": {"AvatarPreferenceList": {"Type=OneToOneChatPropose": {"Active": false}}}})"});
  Client wren = Enter();
  wren.Ask("TownLoadFinishedReq");
  Pass(10);
  wren.TakeNews();
  Client marlow = Enter(kFriend, kWren);
  marlow.Ask("TownLoadFinishedReq");
  Pass(1);
  // Whoever comes later is told of Wren and Tansy, who are there already, and of the spot where
  // Tansy stands now.
  ExpectHolds(marlow.TakeNews(), R"({"0/Type": "TownRoomJoinNoti", "1/Type": "TownRoomJoinNoti",
      "2/Fields": {"PeerInfo/Nickname": "Tansy", "CurPos/X": -2}, "3": null})");
  // Drops what Wren heard about Marlow's arrival. Both lists now begin at the same moment and can
  // be compared as a whole after the 200 seconds.
  wren.TakeNews();
  Pass(200);
  Json news = marlow.TakeNews();
  EXPECT_EQ(news, wren.TakeNews());
  EXPECT_EQ(news.back()["Type"], "TownRoomLeaveNoti") << "and Marlow speaks for himself";
}

TEST_F(SandboxFolk, WhatDidNotFitOnTheDeviceIsKeptOnceThereIsRoom) {
  std::string blocked = folder_.Path() + "/disk";
  auto rename = [&](const char* name) {
    EXPECT_EQ(Enter().Ask("TownNameChangeReq", Json{{"TownName", name}}.dump())["Result"], "Success");
  };
  // A plain file stands where the folder should be, so the town cannot be saved until the file is
  // removed.
  engine::Files::Write(blocked, "");
  Sandbox::Options options{.Kept = blocked + "/Town.json"};
  Begin(options);
  rename("Goose Green");
  engine::Files::Remove(blocked);
  // Nothing changes in the town during these seconds, so the sandbox must have tried again by
  // itself.
  Pass(6);
  EXPECT_THAT(engine::Files::Read(options.Kept).value_or(""), testing::HasSubstr("Goose Green"));

  options.Kept = folder_.Path() + "/other/Town.json";
  engine::Files::Write(folder_.Path() + "/other", "");
  Begin(options);
  rename("Duck Pond");
  engine::Files::Remove(folder_.Path() + "/other");
  // No time passes here after the file is removed. The last attempt, when the sandbox ends, has to
  // save the town.
  sandbox_ = nullptr;
  EXPECT_THAT(engine::Files::Read(options.Kept).value_or(""), testing::HasSubstr("Duck Pond"));
}
