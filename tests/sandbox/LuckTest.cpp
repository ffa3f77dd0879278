/*
 * Repeats games of chance against the sandbox and holds the results against the weights in its
 * tables or answers. Tests of frequency share one path: they fill tallies_ with weights, count
 * what is drawn under the same names, and let ExpectFairness compare the two. Other tests look at
 * what follows from a draw, such as a star or prize that must stay the same once it is settled, or
 * an order that must not come twice running. Patches give the players enough means for many
 * rounds.
 */
#include "tests/sandbox/PlayTest.h"

#include <cmath>
#include <map>

namespace {

class SandboxLuck : public PlayTest {
 protected:
  // How often a result was drawn, and its weight in the tables.
  struct Tally {
    int Count = 0;
    double Weight = 0;
  };
  // Keyed by the text of a result, which must be spelled alike for weight and count. A result
  // without a weight gets an entry of weight 0 by being counted, so ExpectFairness fails from its
  // second appearance on. Tests that measure several things clear the map in between.
  std::map<std::string, Tally> tallies_;

  void ExpectFairness() {
    double draws = 0, weights = 0;
    for (auto& [name, tally] : tallies_) draws += tally.Count, weights += tally.Weight;
    for (auto& [name, tally] : tallies_) {
      // Weights need not add up to 1 or 100, as just their share of the sum matters. With weights
      // 12, 6, 4 and 3 and 400 draws, the first result is expected 400 * 12 / 25 = 192 times.
      double expected = draws * tally.Weight / weights;
      // The square root of the expected count is roughly its standard deviation, so four of them
      // make chance failures rare. For 192 the margin is about 56, which lets 136 to 248 pass. The
      // added 1 leaves room where next to nothing is expected.
      EXPECT_NEAR(tally.Count, expected, 4 * std::sqrt(expected) + 1) << name;
    }
  }
};

// Money, tickets and room in the stores for many rounds, so that no request is turned down for
// want of them and skews the counts.
constexpr const char* kRich = R"({"Player": {
    "AvatarMoney": {"Coin": 9000000, "Crystal": 900000, "FreeCrystal": 900000, "Heart": 90000},
    "TicketList": {"+": [{"TicketRef": 111, "Count": 9000}]},
    "Barn": {"BarnCapacity": 99999}, "Silo": {"SiloCapacity": 99999}},
    "Neighbour": {"TicketList": [{"TicketRef": 111, "Count": 10}]}})";

}  // namespace

TEST_F(SandboxLuck, DrawsCardsAsLikelyAsTheTablesSay) {
  Begin({.Situation = "Village", .Patch = R"({"Player": {"TicketList": {"TicketRef=4000": {"Count": 9000},
      "TicketRef=20000": {"Count": 90000}, "TicketRef=4100": {"Count": 900}}, "Barn": {"BarnCapacity": 99999}}})"});
  Client wren = Enter();
  const Json contents = sandbox::ReadJson("assets/data/CardBagContent.json");
  for (int card : {1, 1001}) {
    SCOPED_TRACE(card);
    // Both cards count into the same map, and what is left of the first would spoil the shares of
    // the second.
    tallies_.clear();
    for (auto& [id, row] : contents.items()) {
      if (row["CardID"] == card) tallies_[id].Weight = row["Probability"];
    }
    // Sixty times ten picks make 600 draws for a card.
    for (int time = 0; time < 60; time++) {
      Pass(0.1);
      Json drawn = wren.Ask("GachaNewPickReq", Json{{"CardID", card}, {"PickCount", 10}}.dump())["WinList"];
      ASSERT_EQ(drawn.size(), 10u);
      // dump() turns the number 12 into "12", which matches the id used as key in the table. A
      // string would keep its quotes and miss it.
      for (const Json& prize : drawn) tallies_[prize.dump()].Count++;
    }
    ExpectFairness();
  }

  tallies_.clear();
  // Gives a prize the same name in the list of weights and in the list of rewards. A missing
  // StuffID counts as 0, so Type 3 with Count 5 becomes "3 0 x 5".
  auto nameOf = [](const Json& prize) {
    return prize["Type"].dump() + " " + std::to_string(prize.value("StuffID", 0)) + " x " + prize["Count"].dump();
  };
  Json prizes = wren.Ask("GetBattleTicketCfgReq")["BattleTicketGachaCfg"];
  for (const Json& prize : prizes) tallies_[nameOf(prize)].Weight = prize["Weight"];
  for (int time = 0; time < 60; time++) {
    Pass(0.1);
    Json drawn = wren.Ask("GetBattleTicketGachaReq", R"({"TicketCost": 10})")["BattleTicketGachaRewardList"];
    // The number of rewards in an answer does not matter, because ExpectFairness adds up the draws
    // that were counted.
    for (const Json& prize : drawn) tallies_[nameOf(prize)].Count++;
  }
  ExpectFairness();
}

TEST_F(SandboxLuck, LetsARareFishBiteSeldomer) {
  Begin({.Patch = R"({"Player": {"FishKeepnet": null, "Barn": {"BarnCapacity": 99999, "BarnItemList": [
      {"BarnItemRef": 57001, "BarnItemCount": 900}]}}})"});
  Client wren = Enter();
  // The expected weights stand here and are not read from a table. Of 400 fish they foresee 192,
  // 96, 64 and 48.
  const std::pair<const char*, int> kinds[] = {{"1", 12}, {"2", 6}, {"3", 4}, {"4", 3}};
  for (auto [fish, weight] : kinds) tallies_[fish].Weight = weight;
  for (int time = 0; time < 400; time++) {
    Pass(0.1);
    Json answer = wren.Ask("FishingReq", R"({"FishingFloatRef": 57001, "Habitat": "River"})");
    Json fish = answer["FishKeepnetChangeList"][0]["FishKeepnetChangeAdd"]["FishRef"];
    tallies_[fish.dump()].Count++;
    // The fish is used up at once, so that the catch does not pile up over 400 rounds.
    wren.Ask("FishFilletReq", Json{{"FishRef", fish}}.dump());
  }
  ExpectFairness();
}

TEST_F(SandboxLuck, TurnsStarSeedsIntoWhatTheirPanelSays) {
  Json fields, player = Json::parse(R"({"Silo": {"SiloCapacity": 99999, "SiloItemList": [
      {"SiloItemRef": 50100, "SiloItemCount": 9000}]}})");
  // CropRef 0 leaves the ten fields empty, ready to be sown in the first round.
  for (int no = 1; no <= 10; no++) fields["FarmNo=" + std::to_string(no)]["CropRef"] = 0;
  for (int dust : {7000, 7001, 7002}) player["TicketList"].push_back({{"TicketRef", dust}, {"Count", 9000}});
  Begin({.Patch = Json{{"Player", player}, {"Town", {{"FarmList", fields}}}}.dump()});
  Client wren = Enter();
  for (int dust : {7000, 7001, 7002}) {
    SCOPED_TRACE(dust);
    tallies_.clear();
    for (int round = 0; round < 40; round++) {
      Json all, targets;
      for (int no = 1; no <= 10; no++) all.push_back(no), targets.push_back({{"FieldId", no}});
      wren.Ask("FarmCropAddReq", Json{{"FarmNoList", all}, {"CropRef", 50100}}.dump());
      Json strewn = wren.Ask("UseLuckyPowderReq", Json{{"FarmList", targets}, {"LuckyPowderId", dust}}.dump());
      // The chances come from the server's own answer and are taken once for each powder, before
      // the first star is counted. The later contains() relies on these three keys being there.
      if (round == 0) {
        const Json chances = strewn["CurrProbability"];
        tallies_["50200"].Weight = sandbox::Number(chances, "CopperProbability");
        tallies_["50201"].Weight = sandbox::Number(chances, "SliverProbability");
        tallies_["50203"].Weight = sandbox::Number(chances, "GoldenProbability");
        // The chances are shares of 10,000, and what the three named stars leave over goes to the
        // rest together. With 5000, 3000 and 1500, "rarer" would weigh 500.
        tallies_["rarer"].Weight = 10'000;
        for (const char* star : {"50200", "50201", "50203"}) tallies_["rarer"].Weight -= tallies_[star].Weight;
      }
      for (int no : all) wren.Ask("FarmCropFinishNowReq", Json{{"FarmNo", no}}.dump());
      Json reaped = wren.Ask("FarmCropCollectReq", Json{{"FarmNoList", all}}.dump())["SiloChangeList"];
      ASSERT_EQ(reaped.size(), 10u);
      for (const Json& change : reaped) {
        std::string star = change["SiloItemChangeCount"]["SiloItemRef"].dump();
        // contains() keeps an unlisted star from getting an entry of its own with weight 0, and
        // sends it to the common one.
        tallies_[tallies_.contains(star) ? star : "rarer"].Count++;
      }
    }
    ExpectFairness();
  }
}

TEST_F(SandboxLuck, LetsAnimalsLeaveWhatTheirTableSays) {
  Begin({.Patch = kRich});
  Client wren = Enter();
  const Json gifts = sandbox::ReadJson("assets/data/AnimalRewardSeq.json")["1"];
  for (std::string kind : {"Special", "Normal"}) {
    tallies_[gifts[kind + "Reward"].dump()].Weight = gifts[kind + "Ratio"];
  }
  // The animal collected from makes way for a new one with another number, so each visit has to
  // take the next number from the answer.
  for (int visit = 0, otter = 1; visit < 60; visit++) {
    Json left = wren.Ask("AnimalCollectReq", Json{{"AnimalNo", otter}}.dump());
    otter = left["AnimalChangeList"][1]["AnimalChangeAdd"]["NewAnimal"]["AnimalNo"];
    // A gift lands in one of two stores. A missing list reads as null, which counts as empty, so
    // Silo is chosen then too.
    std::string store = left["BarnChangeList"].empty() ? "Silo" : "Barn";
    // The store's name builds the three keys, for example BarnChangeList, BarnItemChangeCount and
    // BarnItemRef.
    tallies_[left[store + "ChangeList"][0][store + "ItemChangeCount"][store + "ItemRef"].dump()].Count++;
    Pass(1800);
  }
  ExpectFairness();
}

// It rains in the neighbour's town, and rain brings no copper stars.
TEST_F(SandboxLuck, GoesByTheOwnerOfAStarWhoeverSeesItFirst) {
  Begin({.Patch = R"({"Neighbour": {"GoldenSeed": {"WeatherType": "Rainy"}}, "NeighbourTown": {"FarmList": {
      "FarmNo=1": {"CropRef": 50102, "GrowAt": "now"}, "FarmNo=2": {"CropRef": 50102, "GrowAt": "now"},
      "FarmNo=3": {"CropRef": 50102, "GrowAt": "now"}}}})"});
  Json stars;
  // The guest's client is declared in the loop head and is gone when the loop ends, before the
  // owner enters.
  for (Client wren = Enter(kGuest, kMarlow); int no : {1, 2, 3}) {
    Json seen = wren.Ask("StarProductPreCaculateReq", Json{{"FarmId", no}}.dump());
    stars.push_back(seen["FarmChangeList"][0]["FarmChangeCropState"]["StarProductId"]);
    // 50200 is the copper star, which the rain over the owner's town rules out.
    EXPECT_NE(stars.back(), 50200);
  }
  Client marlow = Enter(kFriend);
  for (int no : {1, 2, 3}) {
    Json reaped = marlow.Ask("FarmCropCollectReq", Json{{"FarmNoList", {no}}}.dump());
    // Looking settles the star, and the harvest must bring that same one. Plots count from 1 and
    // the array from 0, so plot 3 is compared with stars[2].
    EXPECT_EQ(reaped["SiloChangeList"][0]["SiloItemChangeCount"]["SiloItemRef"], stars[no - 1]);
  }
}

TEST_F(SandboxLuck, HidesOtherPrizesBehindEachPlaceOfALadder) {
  Begin({.Situation = "Ladder", .Patch = kRich});
  Client wren = Enter();
  int alike = 0;
  constexpr int kGames = 100;
  for (int game = 0; game < kGames; game++) {
    Pass(0.1);
    Json opened = wren.Ask("LadderGameOpenReq", R"({"SlotCount": 2, "FeeRef": 1, "FeeItemCount": 1})");
    Json places = opened["LadderGameChangeList"][0]["LadderGameChangeOpen"]["SlotList"];
    ASSERT_EQ(places.size(), 2u) << opened;
    // Adds 1 when both places hide the same kind of prize.
    alike += places[0]["ItemType"] == places[1]["ItemType"];
    for (const Json& place : places) tallies_[place["ItemType"]].Count++;
    wren.Ask("LadderGameCloseReq");
    // Skips the wait after a game, so that the next one can be opened at once.
    EXPECT_EQ(wren.Ask("LadderGameCoolTimeSkipReq", R"({"CostCrystal": 999})")["Result"], "Success");
  }
  const Json rewards = sandbox::ReadJson("assets/data/LadderGameReward.json");
  for (const Json& row : rewards) tallies_[row["RewardType"]].Weight = row["Ratio"];
  ExpectFairness();
  // Allows 10 to 40 games with like prizes. Four equally likely kinds drawn independently would
  // match in a quarter of the games, whereas one draw used for both places would give 100.
  EXPECT_NEAR(alike, kGames / 4, 15);
}

TEST_F(SandboxLuck, SendsThePrizeAfterWhoWasAwayWhenALadderGameEnded) {
  Begin({.Situation = "Ladder", .Patch = kRich});
  Client wren = Enter(), marlow = Enter(kFriend, kWren);
  const char* open = R"({"SlotCount": 2, "FeeRef": 1, "FeeItemCount": 1})";
  // Remembers what lies behind the first place, which Marlow then takes as SlotNo 1.
  Json slot = wren.Ask("LadderGameOpenReq", open)["LadderGameChangeList"][0]["LadderGameChangeOpen"]["SlotList"][0];
  EXPECT_EQ(marlow.Ask("LadderGameJoinReq", R"({"SlotNo": 1})")["Result"], "Success");
  // He has to leave before the game closes, otherwise he would be there to receive the prize.
  marlow.Ask("TSAccountByeReq");
  wren.Ask("LadderGameCloseReq");
  wren.Ask("LadderGameCoolTimeSkipReq", R"({"CostCrystal": 999})");
  // Two more games without him must not send the prize again, which is why a single mail is
  // expected below.
  for (int time = 0; time < 2; time++) {
    wren.Ask("LadderGameOpenReq", open);
    wren.Ask("LadderGameCloseReq");
    wren.Ask("LadderGameCoolTimeSkipReq", R"({"CostCrystal": 999})");
  }
  const Json mails = Enter(kFriend).State["AvatarBag"]["AvatarMail"]["MailList"];
  ASSERT_EQ(mails.size(), 1u) << "it comes once";
  EXPECT_EQ(mails[0]["Title"], "The ladder of Wren");
  EXPECT_TRUE(mails[0].contains(slot["ItemType"])) << mails[0] << slot;
}

// A beginner's orders can ask for few kinds of goods, so the same order could easily come again.
TEST_F(SandboxLuck, BringsAnotherOrderInPlaceOfOneThatWasRefused) {
  for (int level : {2, 3, 10}) {
    SCOPED_TRACE(level);
    Json player = Json::parse(R"({"BoardOrderItemList": [], "AvatarMoney": {"Crystal": 9000, "FreeCrystal": 9000}})");
    player["AvatarLevel"]["Level"] = level;
    Begin({.Patch = Json{{"Player", player}}.dump()});
    Client wren = Enter();
    Json orders =
        wren.Ask("BoardOrderOpenReq")["BoardOrderChangeList"][0]["BoardOrderChangeItemAdd"]["BoardOrderItemList"];
    // Six slots with four refusals apiece give 24 chances for a repeat at every level.
    for (int slot = 2; slot <= 7; slot++) {
      Json before = sandbox::Find(orders, "SlotNo", slot)->at("MaterialList");
      for (int time = 0; time < 4; time++) {
        std::string asked = Json{{"SlotNo", slot}}.dump();
        Json refused = wren.Ask("BoardOrderItemRefuseReq", asked);
        Json order = refused["BoardOrderChangeList"][0]["BoardOrderChangeItemUpdate"]["BoardOrderItemList"][0];
        ASSERT_TRUE(order.contains("MaterialList")) << refused;
        EXPECT_NE(order["MaterialList"], before);
        // A new order is compared with the one just refused, so an earlier one may come back
        // later.
        before = order["MaterialList"];
        // The new order is already known while it waits. Skipping the wait makes it open to the
        // next refusal.
        if (order["State"] == "WaitForCoolTime") {
          EXPECT_EQ(wren.Ask("BoardOrderItemSkipCoolTimeReq", asked)["Result"], "Success");
        }
      }
    }
  }
}
