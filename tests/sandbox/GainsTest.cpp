/*
 * Checks that a player's gains shorten work, enlarge harvests, give materials back and make better
 * stars likelier. Each test patches a starting world, begins it, enters as a client and compares
 * the replies or the news with exact numbers. Most gains are part of the patch and so must be in
 * it before Begin; a meal is eaten in town instead. Times are seconds measured against the
 * sandbox's own clock.
 */
#include "tests/sandbox/PlayTest.h"

namespace {

class SandboxGains : public PlayTest {
 protected:
  // Returns the seconds from now until the date in this field.
  static double Until(const Json& thing, const char* date) {
    return (sandbox::Date(thing, date) - sandbox::Now()).TotalSeconds();
  }
  static double Sow(Client& player, int plot) {
    Json sown = player.Ask("FarmCropAddReq", Json{{"FarmNoList", {plot}}, {"CropRef", 20101}}.dump());
    return Until(sown["FarmChangeList"][0]["FarmChangeCropState"], "GrowAt");
  }
  // Measures until the product is finished, not how long it is worked on. Time spent waiting
  // behind another product counts too, so a test needs an empty ProductList to see a single
  // duration.
  static double Grind(Client& player) {
    Json made = player.Ask("FactoryProductAddReq", R"({"FactoryNo": 1, "ItemRef": 20122})");
    return Until(made["FactoryChangeList"][0]["FactoryProductChangeAdd"]["Product"], "FinishAt");
  }
};

}  // namespace

TEST_F(SandboxGains, LetWorkBeDoneSooner) {
  constexpr const char* kRank = R"({"EquityChangeBase": {"EquityID": 3, "ExpireAt": "now+01:00:00"}})";
  constexpr const char* kElf = R"({"ElfList": [{"Id": 1, "Level": 3, "Skills": [2001, 2002], "FollowLead": true}]})";
  // An elf of an older kept town, with a skill that no longer exists.
  constexpr const char* kOldElf = R"({"ElfList": [{"Id": 1, "Level": 3, "Skills": [9], "FollowLead": true}]})";
  // 300 seconds less 3 percent is 291, less 8 percent 276 and less 30 percent 210. Only the rank
  // treats the two kinds of work differently: wheat stays at 300, while feed drops by 5 percent to
  // 285.
  struct {
    const char *Player, *Land;
    double Wheat, Feed;  // seconds that each takes; 300 without any gain
  } cases[] = {{"{}", "{}", 300, 300},
               {R"({"EnergyInfo": {"Energy": 30}})", "{}", 291, 291},
               {R"({"EnergyInfo": {"Energy": 100}})", "{}", 276, 276},
               {"{}", R"({"Rarity": "R"})", 292, 292},
               {"{}", R"({"Rarity": "LR", "Resource-Center": "Sunny", "Resource-Left": "Ore"})", 210, 210},
               {kRank, "{}", 300, 285},
               {kElf, "{}", 282, 282},
               {kOldElf, "{}", 300, 300}};
  for (const auto& c : cases) {
    SCOPED_TRACE(std::string(c.Player) + c.Land);
    Json patch = {{"Player", Json::parse(c.Player)}};
    patch["Town"] = {{"TownRefList", {{"0", {{"MetaData", Json::parse(c.Land)}}}}},
                     {"FactoryList", {{"0", {{"ProductList", Json::array()}}}}}};
    Begin({.Patch = patch.dump()});
    Client wren = Enter();
    // The doubles are compared exactly, which holds only while the clock stands still between the
    // request and Until.
    EXPECT_EQ(Sow(wren, 11), c.Wheat);
    EXPECT_EQ(Grind(wren), c.Feed);
  }
}

TEST_F(SandboxGains, ComeWithAMealAndLeaveWhatWasBegun) {
  Begin({.Patch = R"({"Town": {"FactoryList": {"0": {"ProductList": []}}}})"});
  Client wren = Enter();
  EXPECT_EQ(Grind(wren), 300);
  EXPECT_EQ(wren.Ask("AvatarEnergyFeedReq", R"({"StuffRef": 20120, "Count": 2})")["EnergyInfo"]["Energy"], 30);
  ExpectHolds(wren.TakeNews(), R"({"0/Fields/SkillEffectInfo/SkillEffectList/0/EffectValue": 300})");
  // 300 seconds for the product begun before the meal, which keeps its old time, plus 291 for this
  // one, which gets 3 percent off.
  EXPECT_EQ(Grind(wren), 591);
  // With the first product gone, the second starts now: its end moves from 591 to 291 seconds
  // away, and its own gain remains.
  Json removed = wren.Ask("FactoryProductRemoveReq", R"({"FactoryNo": 1, "ProductNo": 1})");
  EXPECT_EQ(Until(removed["FactoryChangeList"][0]["FactoryProductChangeUpdate"]["UpdateList"][0], "FinishAt"), 291);
}

// At this level, the elf's skill brings more at every harvest, and not only by chance.
TEST_F(SandboxGains, BringMoreAsFarAsThereIsRoom) {
  // One place less in the silo, 55 instead of 56, costs exactly one carrot. At 90 there is room to
  // spare, so 20 is the full harvest.
  for (auto [capacity, carrots] : {std::pair{90, 20}, {56, 19}, {55, 18}}) {
    SCOPED_TRACE(capacity);
    Json player = Json::parse(R"({"ElfList": [{"Id": 1, "Level": 400, "Skills": [2002], "FollowLead": true}]})");
    player["Silo"]["SiloCapacity"] = capacity;
    Begin({.Patch = Json{{"Player", player}}.dump()});
    Json reaped = Enter().Ask("FarmCropCollectReq", R"({"FarmNoList": [1, 2]})");
    EXPECT_EQ(reaped["SiloChangeList"].back()["SiloItemChangeCount"]["NewItemCount"], carrots) << reaped;
  }
}

// With three lands of this kind, the workshop is certain to save materials.
TEST_F(SandboxGains, GiveBackWhatAWorkshopDidNotNeedWhenItIsDone) {
  const Json land = Json::parse(R"({"TownRef": 1, "MetaData": {
      "Rarity": "LR", "Resource-Center": "Ore", "Resource-Left": "Thorn", "Resource-Right": "Acid Swamp"}})");
  Begin({.Patch = Json{{"Town", {{"TownRefList", {land, land, land}}}}}.dump()});
  Client wren = Enter();
  // The requests below call these products 3 and 4. Together they take four wheat, so 9 after the
  // removal means that 7 were left, and 11 after collecting means that both wheat of product 3
  // were saved.
  for (int time = 0; time < 2; time++) wren.Ask("FactoryProductAddReq", R"({"FactoryNo": 1, "ItemRef": 20119})");
  // Each product takes two wheat. The wheat of the removed product comes back at once; what the workshop saves on the
  // other comes back when that one is collected.
  ExpectHolds(wren.Ask("FactoryProductRemoveReq", R"({"FactoryNo": 1, "ProductNo": 4})"),
              R"({"SiloChangeList/0/SiloItemChangeCount/NewItemCount": 9})");
  Pass(600);
  ExpectHolds(wren.Ask("FactoryProductCollectReq", R"({"Product": {"FactoryNo": 1, "ProductNoList": [3]}})"),
              R"({"SiloChangeList/0/SiloItemChangeCount/NewItemCount": 11})");
}

// A worker is helped by the elf that follows them, not by the player's own.
TEST_F(SandboxGains, LetWorkersBringMoreAndNotTire) {
  // The two elves have different skills and only the second is tied to master 1, so the numbers
  // below depend on whose skills count.
  Begin({.Situation = "Village", .Patch = R"({"Player": {
      "AvatarMasterList": {"MasterId=1": {"Level": 400, "SkillList": [2002, 2003]}},
      "ElfList": {"0": {"Skills": [2001]}, "1": {"MasterId": 1}}}})"});
  Client wren = Enter();
  wren.Ask("MasterSendToWorkReq", R"({"MasterId": 1, "WorkKind": "Farm", "PosNo": 1, "WorkTarget": 50001})");
  Pass(10);
  ExpectHolds(wren.TakeNews()[0]["Fields"],
              R"({"MasterInfo": {"Vit": 30, "Exp": 181, "WorkInfo/WorkStore/ReapItemDic/50001": 3},
                  "FarmChangeList/0/FarmChangeCropState/GrowAt": "2026-01-01T12:02:02"})");
}

TEST_F(SandboxGains, MakeStarsOfSilverAndGoldLikelier) {
  struct {
    const char* Patch;
    int Silver, Gold;  // in hundredths of a percent
  } cases[] = {{"{}", 300, 50},
               {R"({"Player": {"AvatarLuckySystemLevel": 3}})", 500, 120},
               {R"({"Player": {"EquityChangeBase": {"EquityID": 3, "ExpireAt": "now+01:00:00"}}})", 800, 350},
               {R"({"Player": {"FieldPoint": 999999}, "Operators": {"RankingTurnEndAt": "now"}})", 700, 300},
               {R"({"Town": {"TownRefList": {"0": {"MetaData": {"Rarity": "MR", "Elf": "Candra"}}}}})", 500, 100},
               {R"({"Town": {"FarmList": {"0": {"HelperId": 1000000000077770000}}}})", 500, 100},
               {R"({"Town": {"FarmList": {"0": {"LuckyPowder": 9000}}}})", 5000, 5000}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.Patch);
    Json patch = Json::parse(R"({"Town": {"FarmList": {"0": {"CropRef": 50100}}}})");
    // Merges member by member, so CropRef stays when a case adds HelperId or LuckyPowder to the
    // same field. This needs the list written as an object with the key "0"; an array would
    // replace it whole.
    patch.merge_patch(Json::parse(c.Patch));
    Begin({.Patch = patch.dump()});
    Json chances = Enter().Ask("GetStarProductProbabilityReq", R"({"FarmId": 1})")["CurrProbability"];
    EXPECT_EQ(sandbox::Number(chances, "SliverProbability"), c.Silver);
    EXPECT_EQ(sandbox::Number(chances, "GoldenProbability"), c.Gold);
    // The three chances share 10,000: without gains 9,650 are left for copper, with the powder
    // none.
    EXPECT_EQ(sandbox::Number(chances, "CopperProbability"), 10'000 - c.Silver - c.Gold);
  }
}
