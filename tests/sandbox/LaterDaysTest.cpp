/*
 * Lets hours, days and years go by in a kept world, and checks that presents, limits, events, mail
 * and the results of help come when they are due and not twice. A test begins a world with
 * BeginKept, signs clients in with Enter, sends requests, signs off, moves the clock and signs in
 * again to see what the servers have kept. SandboxLaterDays moves the clock mostly through Await,
 * which either restarts the servers or lets them run. SandboxClock also puts the clock back and
 * compares what players had before and after.
 */
#include "engine/platform/files/Files.h"
#include "sandbox/Agenda.h"
#include "sandbox/rules/People.h"
#include "tests/sandbox/PlayTest.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <set>

namespace {

constexpr double kDay = 86'400;

// The world weeks after it began. Each test runs twice: with servers that are restarted meanwhile, and with servers
// that go on all the time.
class SandboxLaterDays : public PlayTest, public testing::WithParamInterface<bool> {
 protected:
  // Both ways move the clock by the same time, so a test expects the same results from each. Tests
  // in which a player has to stay in town meanwhile call Pass or engine::Clock::Turn instead,
  // since Await may restart the servers.
  void Await(double seconds) { GetParam() ? StartAnew(seconds) : Pass(seconds); }
  // Checks each list in the bag whose name ends in "EventList", except those that begin with
  // "Avatar", such as the player's own attendance. An event may have either end field, so the
  // later of the two counts, and one with neither is skipped. The count at the end keeps the check
  // from passing when hardly an event was found.
  static void ExpectThatEventsAreOn(const Json& bag) {
    int count = 0;
    for (auto& [name, events] : bag.items()) {
      if (!name.ends_with("EventList") || name.starts_with("Avatar")) continue;
      for (const Json& event : events) {
        if (!event.contains("EndAt") && !event.contains("EndTime")) continue;
        EXPECT_GT(std::max(sandbox::Date(event, "EndAt"), sandbox::Date(event, "EndTime")), sandbox::Now()) << event;
        count++;
      }
    }
    EXPECT_GT(count, 15);
  }
};

constexpr std::int64_t kSorrel = 1000000000024680000, kTownsfolk = -1;

// A request that must succeed on each of the days tried, and the town in which the player has to
// be to send it.
struct Deed {
  std::int64_t town;
  const char *request, *fields;
};
constexpr std::int64_t kHome = 0, kNeighbour = Sandbox::kNeighbour;
// Deeds in the same town stand together, because each change of town costs a sign-off and a new
// sign-in. Those at home come first, as the player is already there.
constexpr Deed kDeeds[] = {
    {kHome, "SpecialItemEventBuyReq", R"({"SaleItemRef": 503})"},
    {kHome, "DailyItemEventQueryReq", "{}"},  // the client's store sends this, too
    {kHome, "SpecialItemEventBuyReq", R"({"SaleItemRef": 513})"},
    {kHome, "LuckyBagEventBuyReq", R"({"SaleItemRef": 551})"},
    {kHome, "RoseItemEventBuyReq", R"({"RoseItemEventRef": 2})"},
    {kHome, "GachaNewPickReq", R"({"CardID": 4, "PickCount": 1})"},
    {kHome, "GetBattleTicketGachaReq", R"({"TicketCost": 1})"},
    {kHome, "CurrencyShopRefreshReq", "{}"},
    {kNeighbour, "FarmCropWaterReq", R"({"FarmNo": 1})"},
    {kNeighbour, "FarmCropWaterReq", R"({"FarmNo": 3})"},
    {kNeighbour, "TreeFruitWaterReq", R"({"TreeNo": 1})"},
    {kNeighbour, "BoatBoxSupplyHelpReq", R"({"BoatRef": 1, "BoxNo": 1})"},
    {kNeighbour, "ArtifactMixerHelpReq", R"({"ArtifactMixerNo": 1})"},
    {kNeighbour, "SpecialtyMakerHandReq", R"({"SpecialtyMakerNo": 1})"},
    {kNeighbour, "FieldPetCareReq", R"({"FieldPetNo": 1})"},
    {kNeighbour, "RoadShopItemBuyReq", R"({"SlotNo": 1})"},
    {kSorrel, "FarmCropWaterReq", R"({"FarmNo": 1})"},
    {kSorrel, "RoadShopItemBuyReq", R"({"SlotNo": 3})"},
    {kTownsfolk, "NpcTownRoadShopItemBuyReq", R"({"SlotNo": 1})"},
};

// Tests a computer's clock that is put back. Players must not get the presents of a day or a month twice, nor wait
// until the wrong date has come again.
class SandboxClock : public PlayTest {
 protected:
  // Takes what the day offers: the next calendar present for the guest, one shop refresh, and all
  // pending ranking rewards. The present must succeed, so call this for the guest only when a new
  // day has begun since the last time; a second call on the same day would fail.
  void TakeAll(std::int64_t device) {
    Client player = Enter(device);
    const Json bag = player.State["AvatarBag"], results = player.Ask("RankingResultRecordReq");
    if (device == kGuest) {
      int next = sandbox::Number(bag["AvatarAttendanceBasic"], "LastAttendDayNo") + 1;
      auto day = fmt::format(R"({{"Month": {}, "DayNo": {}}})", sandbox::Now().Month(), next);
      EXPECT_EQ(player.Ask("AttendanceBasicAttendReq", day)["Result"], "Success");
    }
    EXPECT_EQ(player.Ask("CurrencyShopRefreshReq")["Result"], "Success");
    for (const Json& result : sandbox::List(results, "ResultRecordList")) {
      // A pending result may come without a reward, and then there is nothing to collect.
      if (result["RewardCollectState"] != "Pending" || !result.contains("RankingReward")) continue;
      const Json reward = sandbox::As("RankingRewardCollectReq", result);
      EXPECT_EQ(player.Ask("RankingRewardCollectReq", reward.dump())["Result"], "Success") << reward;
    }
    player.Ask("TSAccountByeReq");
  }
  // Returns the data that must stay the same when the clock is put back.
  Json Look(std::int64_t device) {
    // Only reads, so it can be repeated on the same day without using up a present or a refresh.
    // The result holds the calendar progress, the shop's state and the state of each ranking
    // reward, and is compared as a whole.
    Client player = Enter(device);
    // The ampersand belongs to bag alone; seen is a value of its own, which is returned after the
    // client is gone.
    Json &bag = player.State["AvatarBag"], seen;
    if (device == kGuest) EXPECT_EQ(bag["AttendanceBasic"]["Month"], sandbox::Now().Month());
    EXPECT_EQ(sandbox::Date(bag["BattleTicketInfo"], "EndAt").TimeOfDay(), engine::TimeSpan()) << "not at midnight";
    for (const char* part : {"AvatarAttendanceBasic", "CurrencyShopInfo"}) seen[part] = bag[part];
    const Json results = player.Ask("RankingResultRecordReq");
    for (const Json& result : sandbox::List(results, "ResultRecordList")) {
      seen["Rankings"].push_back(result["RewardCollectState"]);
    }
    player.Ask("TSAccountByeReq");
    return seen;
  }
};

}  // namespace

// The names end up in the test names, so one way of running can be picked with a filter such as
// *StartedAnew.
INSTANTIATE_TEST_SUITE_P(Servers, SandboxLaterDays, testing::Bool(),
                         [](const auto& info) { return info.param ? "StartedAnew" : "GoingOn"; });

TEST_P(SandboxLaterDays, OfferWhatTheFirstDayDid) {
  BeginKept({.Situation = "Village", .Patch = R"({"Operators": {"Account": {"LoginAt": "now"}}, "Player": {
      "AvatarMoney": {"Coin": 90000, "Crystal": 9000, "Heart": 9000}, "Barn": {"BarnCapacity": 999},
      "Silo": {"SiloCapacity": 999, "SiloItemList": {"SiloItemRef=50001": {"SiloItemCount": 99}}}}})"});
  for (int lastDay = 0; int day : {0, 1, 9, 40, 400}) {
    SCOPED_TRACE(fmt::format("after {} days", day));
    // The list counts days from the beginning, while Await takes the time since the last step:
    // from day 9 to day 40 it is 31 days.
    Await((day - lastDay) * kDay);
    lastDay = day;
    Client wren = Enter();
    const Json bag = wren.State["AvatarBag"];
    int month = sandbox::Now().Month();
    EXPECT_EQ(bag["AttendanceBasic"]["Month"], month);
    // Without a LastAttendDayNo no present has been taken yet, so the next one is number 1.
    int present = bag["AvatarAttendanceBasic"].value("LastAttendDayNo", 0) + 1;
    EXPECT_EQ(
        wren.Ask("AttendanceBasicAttendReq", fmt::format(R"({{"Month": {}, "DayNo": {}}})", month, present))["Result"],
        "Success");
    present = bag["AvatarAttendanceEventList"][0].value("LastAttendDayNo", 0) + 1;
    EXPECT_EQ(wren.Ask("AttendanceEventAttendReq",
                       fmt::format(R"({{"AttendanceEventRef": 1, "DayNo": {}}})", present))["Result"],
              "Success");
    ExpectThatEventsAreOn(bag);
    EXPECT_GT(sandbox::Date(bag["BattleTicketInfo"], "EndAt"), sandbox::Now());

    std::int64_t town = kHome;
    for (const Deed& deed : kDeeds) {
      // The exchange stores the new town and returns the old one in one step, so the player signs
      // in again only when the town changes. The first deeds use the client that is already at
      // home.
      if (std::exchange(town, deed.town) != deed.town) {
        wren.Ask("TSAccountByeReq");
        wren = Enter(kGuest, deed.town);
      }
      EXPECT_EQ(wren.Ask(deed.request, deed.fields)["Result"], "Success")
          << deed.town << " " << deed.request << deed.fields;
    }
    wren.Ask("TSAccountByeReq");
    // A reply can say "Success" while the servers still had something to complain about, so this
    // is checked on its own.
    EXPECT_THAT(sandbox_->Complaints(), testing::IsEmpty());
  }
}

TEST_P(SandboxLaterDays, LeaveTheTownOfWhoIsPlayedAlone) {
  BeginKept({});
  const char* harvest = R"({"FarmNoList": [3]})";
  // Marlow signs in on a device of his own here, which makes him a played person. The field that
  // he harvests must still lie empty 40 days later, when Wren visits.
  Client wren = Enter(), marlow = Enter(kFriend);
  wren.Ask("TSAccountByeReq");
  EXPECT_EQ(marlow.Ask("FarmCropCollectReq", harvest)["Result"], "Success");
  marlow.Ask("TSAccountByeReq");
  Await(40 * kDay);
  wren = Enter(kGuest, kMarlow);
  // Lists count from 0 and fields from 1, so index 2 is field 3.
  ExpectHolds(wren.State, R"({"TownBag/FarmList/2": {"FarmNo": 3, "CropRef": 0}})");
}

TEST_P(SandboxLaterDays, LetAFriendFeedTheFishOncePerDay) {
  BeginKept({});
  Enter().Ask("TSAccountByeReq");
  for (int day = 0; day < 2; day++) {
    // Marlow signs in anew each day, and the second feeding of the day must be refused each time;
    // that the first succeeds again shows that the limit ended with the day.
    Client marlow = Enter(kFriend, kWren);
    for (const char* result : {"Success", "AlreadyFeed"}) {
      EXPECT_EQ(marlow.Ask("AquariumFishFeedReq", R"({"Habitat": "River"})")["Result"], result) << day;
    }
    marlow.Ask("TSAccountByeReq");
    Await(kDay);
  }
}

TEST_P(SandboxLaterDays, BringTheOwnersShareOfWhatAFriendHasBought) {
  BeginKept({});
  Enter().Ask("TSAccountByeReq");
  Client marlow = Enter(kFriend, kWren);
  EXPECT_EQ(marlow.Ask("ShopItemBuyReq", R"({"ShopNo": 2, "SlotNo": 11, "ItemRef": 40004})")["Result"], "Success");
  marlow.Ask("TSAccountByeReq");
  Await(kDay);
  Client wren = Enter();
  wren.Ask("ShopItemUpdateReq", R"({"ShopNo": 2})");  // the client sends this as soon as Wren is in the shop
  wren.Ask("TSAccountByeReq");
  // Looks after one more sign-in, so the 20 coins must have been kept as the last mail and not
  // merely been told to the client that visited the shop.
  const Json bag = Enter().State["AvatarBag"];
  EXPECT_EQ(bag["AvatarMail"]["MailList"].back()["Coin"], 20);
}

// Runs with a Marlow whom nobody has ever played, and with one whom a guest has played once.
TEST_P(SandboxLaterDays, BringWhatWasBegunInAnothersTown) {
  // The text stops with four braces open, so that begun can add to the same maker. Used alone, it
  // needs the four closing braces that BeginKept appends below.
  const std::string maker = R"({"NeighbourTown": {"SpecialtyMakerList": {"0": {"FinishAt": "now+13:00:00")";
  // In towns that were kept by older versions, the player has helped without the servers having noted a debt for it.
  const std::string begun = maker + R"(, "HanderId": 1000000000012340000, "HanderAccept": true}},
      "LadderGame": {"SlotList": {"1": {"PlayerId": 1000000000012340000}}}}})";
  // Marks the case in which the patch has already done the player's part, so that nothing is
  // joined or helped in the test itself.
  constexpr double kLongAgo = 0;
  for (double beforeMidnight : {3 * 3600., 5., kLongAgo}) {
    for (bool wasPlayed : {false, true}) {
      SCOPED_TRACE(fmt::format("{} s before midnight, {}", beforeMidnight, wasPlayed ? "played once" : "never played"));
      // The servers of the round before have to end before their world is removed, so that each
      // round starts from a new one.
      sandbox_ = nullptr;
      std::filesystem::remove(folder_.Path() + "/World.json");
      BeginKept({.Situation = "Ladder", .Patch = beforeMidnight == kLongAgo ? begun : maker + "}}}}"});
      Client first = Enter();                            // this guest plays Wren
      first.Ask("LetterReadReq", R"({"LetterNo": 1})");  // the servers save the world after a request
      first.Ask("TSAccountByeReq");
      if (wasPlayed) Enter(kFriend).Ask("TSAccountByeReq");
      if (beforeMidnight != kLongAgo) {
        // The world begins at noon, half a day before midnight: with three hours left, 9 hours
        // pass here.
        Pass(kDay / 2 - beforeMidnight);
        Client wren = Enter(kGuest, kMarlow);
        EXPECT_EQ(wren.Ask("LadderGameJoinReq", R"({"SlotNo": 2})")["Result"], "Success");
        EXPECT_EQ(wren.Ask("SpecialtyMakerHandReq", R"({"SpecialtyMakerNo": 1})")["Result"], "Success");
        wren.Ask("TSAccountByeReq");
      }
      Json bag;
      // Midnight falls into a different wait each time. From 23:59:55 it comes within the first 10
      // seconds, from 21:00 during the three hours, and from noon only during the last day. By
      // then the maker, which is done 13 hours after noon, has finished in each case.
      for (double seconds : {10., 3 * 3600., kDay}) {
        Await(seconds);
        Client wren = Enter();
        bag = wren.State["AvatarBag"];
        wren.Ask("TSAccountByeReq");
      }
      auto isPrize = [](const Json& mail) { return mail.value("Title", "") == "The ladder of Marlow"; };
      // Only the bag of the last of the three visits is left here. Exactly one prize in it means
      // that the visits neither lost it nor brought it again; the share below follows the same
      // rule.
      EXPECT_EQ(std::ranges::count_if(bag["AvatarMail"]["MailList"], isPrize), 1);
      auto isShare = [](const Json& mail) { return mail["SocialMailRef"] == 1 && !mail.contains("SenderId"); };
      EXPECT_EQ(std::ranges::count_if(bag["AvatarSocialMail"]["SocialMailList"], isShare), 1);
    }
  }
}

TEST_P(SandboxLaterDays, TakeAPresentEachDayAndMakeUpForMissedOnes) {
  BeginKept({});
  Client wren = Enter();
  // Captures wren by reference, so it goes on working after wren is replaced by a new client.
  auto attend = [&](int month, int day) {
    return wren.Ask("AttendanceBasicAttendReq", fmt::format(R"({{"Month": {}, "DayNo": {}}})", month, day))["Result"];
  };
  // Day 4 is next because the world begins with three presents taken. Day 5 is refused until the
  // date has changed.
  EXPECT_EQ(attend(1, 4), "Success");
  EXPECT_EQ(attend(1, 5), "BadAttend");
  engine::Clock::Turn(kDay);
  EXPECT_EQ(attend(1, 5), "Success") << "in town over midnight";
  // A year later it is January again, and its calendar begins anew.
  wren.Ask("TSAccountByeReq");
  Await(365 * kDay);
  wren = Enter();
  ExpectHolds(wren.State["AvatarBag"]["AvatarAttendanceBasic"],
              R"({"LastAttendDayNo": 0, "CanAttendDayNo": 1, "RemainExtraCount": 3})");
  EXPECT_EQ(attend(1, 1), "Success");
  // From 2 January this leads to 2 February, so January's second present is out of reach and
  // February starts at 1.
  engine::Clock::Turn(31 * kDay);
  EXPECT_EQ(attend(1, 2), "BadMonth");
  EXPECT_EQ(attend(2, 1), "Success") << "in town over the end of the month";
}

TEST_P(SandboxLaterDays, BringTheLastPresentToWhoHasMissedOneDay) {
  BeginKept({.Patch = R"({"Operators": {"Account": {"MonthOfAttendance": "2026-01"}},
                          "Player": {"AvatarAttendanceBasic": {"LastAttendDayNo": 26, "CanAttendDayNo": 27}}})"});
  // It is now 28 January, and 26 presents have been taken. Number 27 counts as today's, which
  // leaves one missed day to make up for: 28 is granted, and 29 would be more than the month has
  // had days.
  Await(27 * kDay);
  Client wren = Enter();
  ExpectHolds(
      wren.Ask("AttendanceBasicAttendReq", R"({"Month": 1, "DayNo": 27})"),
      R"({"AttendanceBasicChangeList/0/AttendanceBasicChangeState/AvatarAttendanceBasic/CanExtraAttendDayNo": 28})");
  EXPECT_EQ(wren.Ask("AttendanceBasicExtraAttendReq", R"({"Month": 1, "DayNo": 28})")["Result"], "Success");
  EXPECT_EQ(wren.Ask("AttendanceBasicExtraAttendReq", R"({"Month": 1, "DayNo": 29})")["Result"], "BadExtraAttend");
}

TEST_P(SandboxLaterDays, CountNoDayAsMissedBeforeTheFirst) {
  // The last missed present is today's plus the number of days skipped. Who signs in on the 23rd
  // and again on the 26th has skipped two, so present 6 is followed by 7 and 8 to make up for. 0
  // means that there is none.
  struct Day {
    int date, present, last;  // the last missed present that the player can make up for
  };
  // The calendar comes with the second sign-in, which may still be on the first evening.
  const std::pair<int, std::vector<Day>> players[] = {{18, {{18, 4, 0}, {20, 5, 6}}},
                                                      {21, {{22, 4, 0}, {23, 5, 0}, {26, 6, 8}}}};
  for (auto& [firstDate, days] : players) {
    engine::Files::Remove(folder_.Path() + "/World.json");
    BeginKept({});
    // Turns a date in January into a wait. It may be 0 days, as for the player who signs in twice
    // on the 18th.
    Await((firstDate - sandbox::Now().Day()) * kDay);
    Client newcomer = Enter();
    newcomer.Ask("TownLoadFinishedReq");
    newcomer.Ask("TSAccountByeReq");
    for (auto& day : days) {
      Await((day.date - sandbox::Now().Day()) * kDay);
      Client wren = Enter();
      ExpectHolds(wren.Ask("AttendanceBasicAttendReq", Json{{"Month", 1}, {"DayNo", day.present}}.dump()),
                  fmt::format(R"({{"AttendanceBasicChangeList/0/AttendanceBasicChangeState/AvatarAttendanceBasic": {{
                      "CanExtraAttendDayNo": {}}}}})",
                              day.last));
      wren.Ask("TSAccountByeReq");
    }
  }
}

TEST_P(SandboxLaterDays, WelcomeBackWhoeverHasBeenAwayForAWeek) {
  BeginKept({.Patch = R"({"Operators": {"Account": {"LoginAt": "now-7.00:00:00"}},
                          "Player": {"AvatarFame": {"FameRef": 2, "FamePoint": 99999}}})"});
  // The days since the last visit, the present that the player finds, and whether their new rank is celebrated, which
  // has to wait if they have just come back. kNone means that the calendar is over.
  constexpr int kNone = 0;
  // The first visit comes a week after LoginAt and opens a calendar. Visits 1, 6 and 6 days later
  // go on with it, and on day 14 it is over. Another 6 days away are too few for a new one, while
  // 8 and then 7 days each begin again at present 1.
  const struct {
    int days, present;
    bool hasRisen = false;
  } visits[] = {{0, 1}, {1, 2, true}, {6, 3}, {6, 4}, {1, kNone}, {6, kNone}, {8, 1}, {7, 1}};
  for (int visit = 0; auto& v : visits) {
    SCOPED_TRACE(fmt::format("visit {}, after {} days", visit++, v.days));
    Await(v.days * kDay);
    Client wren = Enter();
    // Refers into wren, so it must not be used once wren is assigned the client for Marlow's town
    // below.
    const Json& bag = wren.State["AvatarBag"];
    bool isOn = sandbox::Date(bag["AttendanceComebackEvent"], "EndAt") > sandbox::Now();
    EXPECT_EQ(isOn ? sandbox::Number(bag["AvatarAttendanceComebackEvent"], "CanAttendDayNo") : kNone, v.present);
    EXPECT_EQ(!sandbox::List(bag, "FameChangeList").empty(), v.hasRisen);
    EXPECT_EQ(bag["LoginFreq"], v.present == 1 ? "Rarely" : "Normal") << "back at home, or where they were";
    // The second request asks for the same present on the same day and must be refused.
    for (const char* result : {"Success", "BadDayNo"}) {
      if (!isOn) break;
      auto present = fmt::format(R"({{"AttendanceComebackEventRef": 1, "DayNo": {}}})", v.present);
      EXPECT_EQ(wren.Ask("AttendanceComebackEventAttendReq", present)["Result"], result);
    }
    wren.Ask("TSAccountByeReq");
    wren = Enter(kGuest, kMarlow);       // a new rank is not celebrated in another town
    wren.Ask("CurrencyShopRefreshReq");  // the servers save the world after a request
    wren.Ask("TSAccountByeReq");
  }
  Client wren = Enter();
  // Eight days pass, more than the week that opens a calendar, but with a request on each and
  // without a sign-off. A new calendar would have put LastAttendDayNo back; it stays at the 1 from
  // the last visit.
  for (int day = 0; day < 8; day++) {
    Pass(kDay);
    wren.Ask("SocialMailReq");
  }
  wren.Ask("TSAccountByeReq");
  const Json bag = Enter().State["AvatarBag"];
  EXPECT_EQ(bag["AvatarAttendanceComebackEvent"]["LastAttendDayNo"], 1) << "who stays for days has not been away";
}

TEST_P(SandboxLaterDays, LeaveNewcomersToTheirLessons) {
  BeginKept({.Situation = "Newcomer", .Patch = R"({"Operators": {"Account": {"HasAvatar": true}}})"});
  // Eight days would be enough to welcome an ordinary player back, so the second round shows that
  // newcomers are left out.
  for (int days : {0, 8}) {
    Await(days * kDay);
    Client newcomer = Enter();
    EXPECT_FALSE(newcomer.State["AvatarBag"].contains("AvatarAttendanceComebackEvent"));
    newcomer.Ask("FarmCropCollectReq", R"({"FarmNoList": [1]})");  // the servers save the world after a request
    newcomer.Ask("TSAccountByeReq");
  }
}

// Clients get the day's limits with the login, and do not ask for them later.
TEST_P(SandboxLaterDays, BeginWithAllThatADayHas) {
  BeginKept({.Patch = R"({"Player": {"AvatarSpecialBoardOrder": {"RemainOrderLimit": 0, "ExtraOrderCount": 2}},
      "Events": {"BattleTicketInfo": {"DayAccumulateExp": 160}}})"});
  for (std::int64_t device : {kGuest, kFriend}) {
    Client player = Enter(device);
    // Three refreshes a day: the count falls to 0, and the fourth request is refused.
    for (int left : {2, 1, 0}) {
      EXPECT_EQ(sandbox::Number(player.Ask("CurrencyShopRefreshReq")["CurrencyShopInfo"], "RefreshCount"), left);
    }
    EXPECT_EQ(player.Ask("CurrencyShopRefreshReq")["Result"], "RefreshCountNotEnough");
    player.Ask("TSAccountByeReq");
  }
  Await(kDay);
  for (std::int64_t device : {kGuest, kFriend}) {
    Client player = Enter(device);
    Json bag = player.State["AvatarBag"];
    // Read from the bag before any request, so the new day's limit must have come with the login
    // itself.
    EXPECT_EQ(sandbox::Number(bag["CurrencyShopInfo"], "RefreshCount"), 3);
    EXPECT_EQ(sandbox::Number(bag["BattleTicketInfo"], "DayAccumulateExp"), 0);
    if (device == kGuest)
      ExpectHolds(bag, R"({"AvatarSpecialBoardOrder": {"RemainOrderLimit": 3, "ExtraOrderCount": 0}})");
    player.Ask("TSAccountByeReq");
  }
}

TEST_P(SandboxLaterDays, BringOneThingFromTheNeighbour) {
  // Runs at level 10 and at the last level.
  BeginKept({.Patch = fmt::format(R"({{"Player": {{"AvatarLevel": {{"Level": {0}, "RewardLevel": {0}}},
      "Barn": {{"BarnCapacity": 999}}, "Silo": {{"SiloCapacity": 999}}}}}})",
                                  GetParam() ? 50 : 10)});
  // Holds the texts of all letters and packages opened in this test; insert reports false for one
  // that came before.
  std::set<std::string> words;
  // Enters the town and returns the kinds of post that are unread there. Opens the post if `isOpened`.
  auto visit = [&](bool isOpened) {
    // The kinds are always looked through in the same order and each adds a trailing space, so the
    // result can be compared as one text.
    Client wren = Enter();
    std::string found;
    for (std::string kind : {"Letter", "Package", "FriendGift"}) {
      for (const Json& post : sandbox::List(wren.State["TownBag"], kind + "List")) {
        if (post["State"] != "Unread") continue;
        found += kind + " ";
        if (!isOpened) continue;
        std::string number = Json{{kind + "No", post[kind + "No"]}}.dump();
        const Json detail = wren.Ask(kind + "ReadReq", number)[kind + "Detail"];
        EXPECT_EQ(detail["Nickname"], "Marlow");
        if (kind != "FriendGift") EXPECT_TRUE(words.insert(detail["Text"]).second) << "again: " << detail["Text"];
        // A letter is only read, while a package and a gift also have to be collected, each with a
        // request of its own.
        std::string fetch = kind == "Package" ? "PackageItemCollectReq" : "FriendGiftCollectReq";
        if (kind != "Letter") EXPECT_EQ(wren.Ask(fetch, number)["Result"], "Success") << detail;
      }
    }
    wren.Ask("SocialMailReq");  // the servers save the world after a request
    wren.Ask("TSAccountByeReq");
    return found;
  };
  EXPECT_EQ(visit(true), "Letter Package FriendGift ") << "as the world begins";
  EXPECT_EQ(visit(true), "") << "on the same day";
  // One kind comes per visit, in turn, for 24 visits. In the second round a week lies between
  // visits, and still only one thing may be waiting.
  for (int round = 0; round < 8; round++) {
    for (const char* kind : {"Letter ", "Package ", "FriendGift "}) {
      Await((round == 1 ? 7 : 1) * kDay);
      EXPECT_EQ(visit(true), kind) << round;
    }
  }
  // Nothing is opened now, so one kind more lies there each day. The fourth day would bring a
  // letter again, but as one is still unread, the list stays the same.
  for (const char* lying : {"Letter ", "Letter Package ", "Letter Package FriendGift ", "Letter Package FriendGift "}) {
    Await(kDay);
    EXPECT_EQ(visit(false), lying) << "it waits, and does not pile up";
  }
}

TEST_P(SandboxLaterDays, KeepAPresentUntilItsOwnerIsBack) {
  BeginKept({});
  for (std::int64_t device : {kGuest, kFriend}) Enter(device).Ask("TSAccountByeReq");
  for (int gift = 0; gift < 2; gift++) {
    Client wren = Enter(kGuest, kMarlow);
    EXPECT_EQ(wren.Ask("FriendGiftAddReq", R"({"TownRef": 1, "Pos": {"X": 1, "Y": -2}})")["Result"], "Success");
    wren.Ask("TSAccountByeReq");
    Await(3 * kDay);
  }
  Client marlow = Enter(kFriend);
  std::vector<Json> waiting;
  for (const Json& gift : marlow.State["TownBag"]["FriendGiftList"]) {
    // Others may have sent gifts too, and some may have run out, so only Wren's that still last
    // are counted.
    if (gift["SenderId"] == kWren && sandbox::Date(gift, "WillRemoveAt") > sandbox::Now()) waiting.push_back(gift);
  }
  ASSERT_EQ(waiting.size(), 1u) << "the second takes the place of the first";
  std::string number = Json{{"FriendGiftNo", waiting[0]["FriendGiftNo"]}}.dump();
  EXPECT_EQ(marlow.Ask("FriendGiftCollectReq", number)["Result"], "Success");
}

TEST_P(SandboxLaterDays, BringThanksForEachKindOfHelp) {
  // The last number is the SocialMailRef of the thanks that the help brings, or 0 for none.
  // Watering a second field and writing a second letter succeed but bring no further thanks on
  // that day.
  constexpr struct {
    const char *request, *fields;
    int mail;
  } kHelp[] = {{"FarmCropWaterReq", R"({"FarmNo": 1})", 3},
               {"FarmCropWaterReq", R"({"FarmNo": 3})", 0},
               {"AquariumFishFeedReq", R"({"Habitat": "River"})", 4},
               {"TreeFruitWaterReq", R"({"TreeNo": 1})", 5},
               {"LetterAddReq", R"({"Text": "Hello", "TownRef": 1})", 7},
               {"LetterAddReq", R"({"Text": "Hello again", "TownRef": 1})", 0},
               {"PackageAddReq", R"({"TownRef": 1, "ItemRef": 52001, "ItemCount": 1})", 8},
               {"BoatBoxSupplyHelpReq", R"({"BoatRef": 1, "BoxNo": 1})", 10},
               {"FriendGiftAddReq", R"({"TownRef": 1})", 11},
               {"FieldPetCareReq", R"({"FieldPetNo": 1})", 13},
               {"ArtifactMixerHelpReq", R"({"ArtifactMixerNo": 1})", 14}};
  // The mail list is cleared because the test compares all of it. The silo gets enough wares for
  // three days of giving, and the neighbour a fish that can be fed.
  BeginKept({.Situation = "Village", .Patch = R"({"Player": {"AvatarSocialMail": {"SocialMailList": null},
      "Barn": {"BarnCapacity": 999}, "Silo": {"SiloItemList": {"SiloItemRef=50001": {"SiloItemCount": 99}}}},
      "NeighbourTown": {"Aquarium": {"AquariumRef": 341, "FishList": [{"FishNo": 1, "FishRef": 1, "Habitat": "River"}]}}})"});
  for (int day = 0; day < 3; day++) {
    SCOPED_TRACE(day);
    Client wren = Enter(kGuest, kMarlow);
    std::vector<Json> expected;
    for (auto& help : kHelp) {
      EXPECT_EQ(wren.Ask(help.request, help.fields)["Result"], "Success") << help.request;
      if (help.mail != 0) expected.emplace_back(help.mail);
    }
    wren.Ask("TSAccountByeReq");
    wren = Enter();
    std::vector<Json> come, numbers;
    int coins = 0;
    for (const Json& mail : wren.State["AvatarBag"]["AvatarSocialMail"]["SocialMailList"]) {
      come.push_back(mail["SocialMailRef"]);
      numbers.push_back(mail["SocialMailNo"]);
      coins += sandbox::Number(mail, "Coin");
      EXPECT_EQ(mail["SenderId"], kMarlow);
      EXPECT_GT(sandbox::Number(mail, "Coin"), 0);
    }
    // Compares the order as well: thanks come in the order of the help. On later days it also
    // shows that the mail read the day before is gone.
    EXPECT_EQ(come, expected);
    // Read before the mail is taken, since the reply gives only the new total of coins.
    int purse = wren.State["AvatarBag"]["AvatarMoney"]["Coin"];
    const Json taken = wren.Ask("SocialMailReadAllReq", Json{{"SocialMailNoList", numbers}}.dump());
    EXPECT_EQ(taken["MoneyChangeList"].back()["AvatarMoneyChangeCoin"]["NewCoin"], purse + coins);
    wren.Ask("TSAccountByeReq");
    Await(kDay);
  }
}

TEST_P(SandboxLaterDays, BeginTheNextSeasonForWhoIsThere) {
  BeginKept({});
  Client wren = Enter();
  // Uses Pass and not Await, because the player has to stay in town while the season changes.
  Pass(20 * kDay + 1);
  const Json pass = wren.Ask("GetBattleTicketInfoReq")["BattleTicketInfo"];
  EXPECT_GT(sandbox::Date(pass, "EndAt"), sandbox::Now());
  EXPECT_EQ(pass["Level"], 1);
}

TEST_P(SandboxLaterDays, TellOnceWhatHasGoneBad) {
  BeginKept({.Situation = "Away"});
  // Three kinds are reported at the first sign-in and none at the next, after the client has said
  // that the town was loaded.
  for (std::size_t kinds : {3u, 0u}) {
    Client wren = Enter();
    EXPECT_EQ(sandbox::List(wren.State["AvatarBag"], "ExpireBarn").size(), kinds);
    wren.Ask("TownLoadFinishedReq");
    wren.Ask("TSAccountByeReq");
    Await(kDay);
  }
}

TEST_P(SandboxLaterDays, OpenAgainAfterTheServersHaveClosed) {
  BeginKept({.Situation = "Closing"});
  auto isOpen = [this] {
    EnterAt();
    return Book() != nullptr;
  };
  EXPECT_TRUE(isOpen());
  // Open at first, closed after 7 minutes and open again after 8. The last check, a day later,
  // shows that the closing does not come back.
  Await(7 * 60);
  EXPECT_FALSE(isOpen());
  Await(60);
  EXPECT_TRUE(isOpen());
  Await(kDay);
  EXPECT_TRUE(isOpen());
}

TEST_F(SandboxClock, BringsNothingAnewWhenItIsPutBack) {
  // One player signs in while the clock is ahead, the other is absent. From noon on 1 January,
  // 1.48 days lead to 23:31 on the 2nd, so an hour more crosses midnight; 58.48 days lead to 23:31
  // on 28 February, so it crosses into March.
  const struct {
    const char* what;
    double before, ahead;
    std::int64_t player, absent;
  } cases[] = {{"an hour", kDay, 3600, kGuest, kFriend},
               {"an hour, over midnight", 1.48 * kDay, 3600, kFriend, kGuest},
               {"an hour, over the end of the month", 58.48 * kDay, 3600, kGuest, kFriend},
               {"40 days", kDay, 40 * kDay, kGuest, kFriend},
               {"a year", kDay, 365 * kDay, kFriend, kGuest}};
  for (auto& c : cases) {
    SCOPED_TRACE(c.what);
    engine::Files::Remove(folder_.Path() + "/World.json");
    BeginKept({});
    Pass(c.before);
    for (std::int64_t device : {kGuest, kFriend}) TakeAll(device);
    // Taken before the clock runs ahead, as this player must not be touched by what happens
    // meanwhile.
    const Json absents = Look(c.absent);
    engine::DateTime day = sandbox::Now().Date();
    Pass(c.ahead);
    // On the same date there is nothing new to take, and the guest's present would be refused.
    if (sandbox::Now().Date() != day) TakeAll(c.player);
    const Json players = Look(c.player);
    StartAnew(-c.ahead);
    EXPECT_EQ(Look(c.player), players);
    EXPECT_EQ(Look(c.absent), absents);
    // One ordinary day after the clock was put back, both must get something new again, even if
    // one of them already took presents a year ahead.
    Pass(kDay);
    for (std::int64_t device : {kGuest, kFriend}) TakeAll(device);
  }
}

TEST_F(SandboxClock, PutsNothingOffWhenItIsPutBack) {
  BeginKept({});
  sandbox::Agenda agenda;
  bool isDone = false;
  agenda.After(60, [&] { isDone = true; });
  // The agenda is asked both before and after the clock is put back, so that it can notice the
  // jump. The task then comes due after the 60 seconds that were left, although the clock still
  // shows almost a day less than when it was planned.
  agenda.CatchUp();
  Pass(-kDay);
  agenda.CatchUp();
  EXPECT_FALSE(isDone);
  Pass(61);
  agenda.CatchUp();
  EXPECT_TRUE(isDone);
}

TEST_F(SandboxClock, ClosesNoServersWhenItIsPutBackMeanwhile) {
  BeginKept({});
  // From noon on 1 January this leads to the start of 31 December, before the world began, and
  // players must still be let in.
  Pass(-1.5 * kDay);
  EnterAt();
  EXPECT_TRUE(Book());
}
