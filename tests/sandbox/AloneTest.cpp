/*
 * Plays out what happens around a lone player while time goes by: goods renew, the stall sells,
 * and the neighbour Marlow helps, leaves letters and holds contests. A test begins a world, often
 * with a patch, sends requests through a Client and lets seconds go by with Pass. To see what has
 * changed, it mostly signs in again and reads the state of that login. StartAnew is used on worlds
 * that BeginKept has begun, whose state has to outlast the new start.
 */
#include "tests/sandbox/PlayTest.h"

namespace {

// Tests that a player who is alone in the world does not wait forever for other players.
class Alone : public PlayTest {
 protected:
  Client EnterHome() {
    Client wren = Enter();
    wren.Ask("TownLoadFinishedReq");
    return wren;
  }
};

TEST_F(Alone, TheWeatherTurnsAlsoForWhoComesForShortVisits) {
  Begin({.Patch = R"({"Operators": {"WeatherSeconds": 900}})"});
  for (const char* weather : {"Clear", "Rainy", "Clear"}) {
    // Each round is 600 seconds of play and 600 of absence, so the logins come at 0, 1200 and
    // 2400, each in the next span of 900. If only the time of play counted, the second login would
    // still find the first weather.
    Client wren = EnterHome();
    EXPECT_EQ(wren.State["AvatarBag"]["GoldenSeed"]["WeatherType"], weather);
    Pass(600);
    wren.Ask("TSAccountByeReq");
    Pass(600);
  }
}

TEST_F(Alone, WhatIsUsedUpIsThereAgainTheNextDay) {
  Begin({.Patch = R"({"Player": {"HandInfo": {"HandCount": 0, "LastUpdateAt": "now"}, "TokenList": [
                          {"TokenType": "BoatRewardCoolTimeSkipByAdvert", "TokenCount": 0, "TokenLastUpdateAt": "now"}]},
                      "Events": {"GachaNewChangeList": {"ID=1003": {"Amount": 0}}}})"});
  Pass(24 * 3600);
  // Takes a copy, because the client that Enter returns is gone after this line.
  Json bag = Enter().State["AvatarBag"];
  EXPECT_EQ(bag["HandInfo"]["HandCount"], 5);
  for (const char* film : {"BoatRewardCoolTimeSkipByAdvert", "RaftOpenNowByAdvertReq"}) {
    const Json* token = sandbox::Find(bag["TokenList"], "TokenType", film);
    // A token that is missing counts as 0, so the check fails instead of reading through null.
    EXPECT_EQ(token ? sandbox::Number(*token, "TokenCount") : 0, 3) << film;
  }
  EXPECT_EQ(sandbox::Find(bag["GachaNewChangeList"], "ID", 1003)->at("Amount"), 5);
  EXPECT_GT(sandbox::Date(bag["TreasureBoxNew"], "ExpirationAt"), sandbox::Now());
}

TEST_F(Alone, AnOrderThatWasOnlyOfferedMakesRoomForTheNextDays) {
  Begin({});
  ASSERT_EQ(EnterHome().Ask("TimeOrderAddReq")["Result"], "Success");
  // The waits add up, so the second look comes 25 hours after the offer.
  for (auto [hours, state] : {std::pair{1, "Added"}, {24, "Dropped"}}) {
    Pass(hours * 3600);
    EXPECT_EQ(Enter().State["AvatarBag"]["TimeOrder"]["TimeOrderState"], state);
  }
  EXPECT_EQ(EnterHome().Ask("TimeOrderAddReq")["Result"], "Success");
}

TEST_F(Alone, WhatIsNotTooDearIsSoldAtTheStallByTheNextDay) {
  constexpr int kCarrot = 50001, kWorth = 4;
  // The price is for the whole lot: two carrots are worth 8, so the lots for 8 and 2 sell, while 9
  // is one coin too many.
  struct {
    int slot, price;
    const char* state;
  } wares[] = {{3, 2 * kWorth, "SoldOut"}, {4, 2 * kWorth + 1, "Selling"}, {6, 2, "SoldOut"}};
  BeginKept({});
  Client wren = Enter();
  for (auto [slot, price, state] : wares) {
    Json ware = {{"SlotNo", slot}, {"StuffItemRef", kCarrot}, {"Count", 2}, {"Price", price}};
    EXPECT_EQ(wren.Ask("RoadShopItemSellReq", ware.dump())["Result"], "Success");
  }
  Pass(2 * 3600);
  ExpectHolds(wren.TakeNews(), R"({"0/Fields/RoadShopChangeList/0/RoadShopChangeItemSellingState/SlotNo": 3})");
  const char* unfair = R"({"SlotNo": 5, "StuffItemRef": 50001, "Count": 1, "TraderId": 1000000000024680000,
                           "TradeItemRef": 50001, "TradeItemCount": 9})";
  EXPECT_EQ(wren.Ask("RoadShopItemTradeSellReq", unfair)["Result"], "Success");
  StartAnew(24 * 3600);
  wren = Enter();
  // This refers into wren.State, so wren must not be assigned again while it is in use.
  Json& lying = wren.State["TownBag"]["RoadShop"]["RoadShopItemList"];
  for (auto [slot, price, state] : wares) {
    EXPECT_EQ(sandbox::Find(lying, "SlotNo", slot)->at("SellingState"), state) << slot;
  }
  EXPECT_EQ(sandbox::Find(lying, "SlotNo", 5)->at("SellingState"), "Selling") << "which is a trade";
  ExpectHolds(wren.Ask("RoadShopItemIncomeCollectReq", R"({"SlotNo": 3})"),
              R"({"MoneyChangeList/0/AvatarMoneyChangeCoin/DeltaCoin": 8})");
}

TEST_F(Alone, WhoOnlyLooksAroundFindsTheSameAfterANewStart) {
  BeginKept({});
  Pass(24 * 3600);
  Client wren = Enter();
  Json box = wren.State["AvatarBag"]["TreasureBoxNew"];
  // No request here asks for a change, yet the box that was there before the new start has to come
  // back equal in every field.
  wren.Ask("AvatarPreviewReq", R"({"AvatarId": 1000000000056780000})");
  StartAnew(600);
  EXPECT_EQ(Enter().State["AvatarBag"]["TreasureBoxNew"], box);
}

// Box 4 already waits for help when the world begins, without a request of the player.
TEST_F(Alone, TheNeighbourFillsABoxOfTheBoat) {
  Begin({.Patch = R"({"Town": {"BoatList": {"0": {"BoxList": {"BoxNo=4": {"HelpState": "NeedHelp"}}}}}})"});
  Client wren = EnterHome();
  Pass(30);
  ExpectHolds(wren.Ask("FriendHelperPaperReq", R"({"PageNo": 1})"), R"({"HelperPaper/ItemList/0/Nickname": "Marlow"})");
  EXPECT_EQ(wren.Ask("BoatBoxHelpCloseReq", R"({"BoatRef": 1, "BoxNo": 4})")["Result"], "Success");
  ASSERT_EQ(wren.Ask("BoatBoxNeedHelpReq", R"({"BoatRef": 1, "BoxNo": 2})")["Result"], "Success");
  // Half a minute is too soon after a new call for help, and an hour more is enough. The box above
  // could be closed after 30 seconds, because it had been waiting from the start.
  for (auto [seconds, result] : {std::pair(30, "NotHelped"), {3600, "Success"}}) {
    Pass(seconds);
    EXPECT_EQ(wren.Ask("BoatBoxHelpCloseReq", R"({"BoatRef": 1, "BoxNo": 2})")["Result"], result)
        << "a boat is not loaded for nothing";
  }
}

TEST_F(Alone, WhoeverIsAddedFollowsBackUnlessAPersonDecides) {
  constexpr const char* kBurr = R"({"AvatarId": 1000000000098760000})";
  Begin({.Situation = "Newcomer", .Patch = R"({"Operators": {"Account": {"HasAvatar": true}}})"});
  const std::string marlow = Json{{"AvatarId", kMarlow}}.dump();
  Client wren = EnterHome();
  auto followers = [&] {
    std::vector<Json> names;
    // The answer is kept in a local, because the loop refers into it.
    const Json mails = wren.Ask("SocialMailReq")["SocialMail"];
    for (const Json& mail : sandbox::List(mails, "SocialMailList")) {
      EXPECT_EQ(mail["SocialMailRef"], 12);
      names.push_back(mail["SenderId"]);
    }
    return names;
  };
  for (int times = 0; times < 3; times++) {
    EXPECT_EQ(wren.Ask("FriendAddReq", kBurr)["Result"], "Success");
    Pass(30);
    EXPECT_EQ(wren.Ask("FriendRemoveReq", kBurr)["Result"], "Success");
  }
  // Burr was added and removed three times, yet may follow only once.
  EXPECT_THAT(followers(), testing::ElementsAre(1000000000098760000));

  // From here on a person plays Marlow, who therefore does not follow by himself: the count stays
  // at 1 until this client adds Wren.
  Client friendly = Enter(kFriend);
  wren.Ask("FriendAddReq", marlow);
  Pass(30);
  EXPECT_EQ(followers().size(), 1u);
  friendly.Ask("FriendAddReq", Json{{"AvatarId", kWren}}.dump());
  EXPECT_EQ(followers().size(), 2u);
}

TEST_F(Alone, TheNeighbourLeavesNothingForWhoDoesNotWantItOrStillLearns) {
  const struct {
    const char *who, *situation, *patch;
    bool isPlayed;
    std::size_t letters;
  } cases[] = {{"anybody", "", "{}", false, 1},
               {"a newcomer", "Newcomer", R"({"Operators": {"Account": {"HasAvatar": true}}})", false, 0},
               {"who has blocked him", "", R"({"Town": {"BlockAvatarIdList": [1000000000056780000]}})", false, 0},
               {"a friend of who plays him", "", "{}", true, 0}};
  for (auto& c : cases) {
    SCOPED_TRACE(c.who);
    Begin({.Situation = c.situation, .Patch = c.patch});
    Client wren = Enter();
    // The old letter goes first, so that the count at the end is of new ones.
    wren.Ask("LetterRemoveReq", R"({"LetterNo": 1})");
    wren.Ask("TSAccountByeReq");
    // One short visit is enough for him to count as played by a person.
    if (c.isPlayed) Enter(kFriend).Ask("TSAccountByeReq");
    Pass(24 * 3600);
    EXPECT_EQ(sandbox::List(Enter().State["TownBag"], "LetterList").size(), c.letters);
  }
}

TEST_F(Alone, TheNeighbourHasAFishingContest) {
  Begin();
  Client wren = EnterHome();
  EXPECT_TRUE(sandbox::List(wren.Ask("PondFishingContestPaperReq"), "PaperItemList").empty());
  Pass(3600);
  EXPECT_EQ(wren.Ask("PondFishingContestPaperReq")["PaperItemList"][0]["TownId"], kMarlow);
  wren.Ask("TSAccountByeReq");
  // Comes back as a guest in Marlow's town, where the contest is held.
  wren = Enter(kGuest, kMarlow);
  wren.Ask("TownLoadFinishedReq");
  EXPECT_EQ(wren.Ask("PondFishingContestJoinReq")["Result"], "Success");
  wren.Ask("PondFishingPlayEndReq", R"({"PlayResult": "Catch", "FishRef": 4, "FishSize": 900})");
  Pass(2 * 3600);
  EXPECT_EQ(wren.Ask("PondFishingContestPaperReq")["PaperItemList"][0]["TownId"], kMarlow)
      << "though the reward of the last one was not fetched";
}

// The neighbour's town is renewed at midnight, but the prize must still be there.
TEST_F(Alone, ThePrizeOfTheNeighboursContestWaitsOverMidnight) {
  // At 12 hours and a minute the contest is closed, the next opening at 11:52 is past too, and the
  // reward still has 49 minutes to run.
  Begin({.Patch = R"({"NeighbourTown": {"PondFishingContest": {
      "WillCloseAt": "now+11:50:00", "WillNextOpenAt": "now+11:52:00", "WillRewardExpireAt": "now+12:50:00",
      "PlayerList": [{"PlayerId": 1000000000012340000, "Nickname": "Wren", "FishSizeList": [900, 0, 0], "Rank": 1}]}}})"});
  Pass(12 * 3600 + 60);
  Client wren = Enter(kGuest, kMarlow);
  EXPECT_EQ(wren.Ask("PondFishingContestRewardCollectReq")["Result"], "Success");
}

TEST_F(Alone, WhoComesLaterIsLetIntoTheGuildUnasked) {
  Begin({.Situation = "Newcomer", .Patch = R"({"Operators": {"Account": {"HasAvatar": true}},
      "Player": {"AvatarLevel": {"Level": 20, "RewardLevel": 20}, "AvatarMoney": {"Coin": 9000}}})"});
  Client wren = Enter();
  wren.Ask("AssociationCreateReq", R"({"AssociationName": "Mine"})");
  wren.Ask("AssociationAutoApproveEditReq",
           R"({"LevelAllowed": true, "MinLevel": 1, "BoomAllowed": true, "MinBoom": 10})");
  Pass(600);
  // Empties the news, so that entry 0 below is what the next request brings. A TotalCount of 0
  // means that nobody is left waiting for approval.
  wren.TakeNews();
  wren.Ask("AssociationApplyRecordReq");
  ExpectHolds(wren.TakeNews(), R"({"0/Fields/TotalCount": 0})");
}

}  // namespace
