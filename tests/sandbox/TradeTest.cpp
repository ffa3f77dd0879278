#include "engine/platform/files/Files.h"
#include "tests/sandbox/PlayTest.h"

#include <fmt/format.h>

namespace {

// Tests what the townsfolk ask for, and what they give for it.
class Trade : public PlayTest {
 protected:
  // Returns the total worth of the goods. `column` is the column of the table Stuff with the worth of one, and `count`
  // the field of the goods with their number.
  int Worth(const Json& goods, const char* count, const char* column) {
    int sum = 0;
    for (const Json& item : goods) {
      sum += item.at(count).get<int>() * stuff_.at(item.at("ItemRef").dump()).value(column, 0);
    }
    return sum;
  }

  Json stuff_ = Json::parse(engine::Files::Read("assets/data/Stuff.json").value());
};

}  // namespace

TEST_F(Trade, ABoatPaysBetterThanTheBoardWhateverTheLevel) {
  for (int level : {9, 13, 20, 40}) {
    Begin({.Patch = fmt::format(R"({{"Player": {{"AvatarLevel": {{"Level": {0}, "RewardLevel": {0}}},
                                                 "AvatarMoney": {{"Crystal": 999, "FreeCrystal": 999}}}}}})",
                                level)});
    Client player = Enter();
    Json arrived = player.State["TownBag"]["BoatList"][0];
    for (int boat = 0; boat < 20; boat++) {
      int board = Worth(arrived["BoxList"], "ItemCount", "BoardOrderCoin");
      EXPECT_GT(Worth(arrived["RewardList"], "Count", "Price"), board) << arrived;
      // What the boat brings lies on a raft with room for five kinds of goods.
      EXPECT_LE(arrived["RewardList"].size(), 5u);
      Pass(60);
      Json answer = player.Ask("BoatSwitchReq", R"({"BoatRef": 1})");
      arrived = answer["BoatChangeList"][0]["BoatChangeAdd"]["NewBoat"];
      ASSERT_TRUE(arrived.is_object()) << answer;
    }
  }
}

TEST_F(Trade, ALevelTakesAboutAsManyOrdersHoweverFarOneHasCome) {
  const Json levels = Json::parse(engine::Files::Read("assets/data/UserLevel.json").value());
  double atTwenty = 0;
  for (int level : {20, 30, 40, 49}) {
    Begin({.Patch = fmt::format(R"({{"Player": {{"AvatarLevel": {{"Level": {0}, "RewardLevel": {0}}},
                                                 "BoardOrderItemList": []}}}})",
                                level)});
    Json opened = Enter().Ask("BoardOrderOpenReq")["BoardOrderChangeList"][0]["BoardOrderChangeItemAdd"];
    double exp = 0;
    for (const Json& order : opened["BoardOrderItemList"]) {
      exp += Worth(order["MaterialList"], "Count", "BoardOrderExp");
      for (const Json& item : order["MaterialList"]) {
        const std::map<int, int> onlyFound = {{56011, 3}, {56012, 2}, {56013, 1}};
        auto found = onlyFound.find(item["ItemRef"]);
        if (found != onlyFound.end()) EXPECT_LE(item["Count"], found->second) << level << " " << opened;
      }
    }
    double boards = levels[std::to_string(level)]["Exp"].get<int>() / exp;
    if (level == 20) atTwenty = boards;
    EXPECT_LT(boards, 1.25 * atTwenty) << level << " " << opened;
  }
}

TEST_F(Trade, TreesAndMeltedStarsBringWhatTheyTake) {
  auto read = [](const char* table) {
    return Json::parse(engine::Files::Read(fmt::format("assets/data/{}.json", table)).value());
  };
  auto worth = [this](const Json& stuff, int count) { return count * stuff_.at(stuff.dump())["Price"].get<int>(); };
  for (const Json& tree : read("Tree")) {
    EXPECT_GT(worth(tree["FruitID"], tree["Life"].get<int>() * tree["Quantity"].get<int>()), tree["Price"]) << tree;
  }
  for (const Json& melted : read("WrapBoxBulk")) {
    EXPECT_GE(worth(melted["ArticleIDAfter"], melted["AmountAfter"]),
              worth(melted["ArticleIDBefore"], melted["Amount"]))
        << melted;
  }
}

TEST_F(Trade, WhoServesTheBoardGetsSpecialOrdersSoManyADay) {
  Begin({.Situation = "Newcomer", .Patch = R"({"Operators": {"Account": {"HasAvatar": true}},
      "Player": {"AvatarLevel": {"Level": 5, "RewardLevel": 5}, "AvatarSpecialBoardOrder": null,
                 "AvatarMoney": {"Crystal": 99, "FreeCrystal": 99},
                 "BoardOrderItemList": [
                     {"SlotNo": 2, "State": "Normal", "MaterialList": [{"ItemRef": 50001, "Count": 1}]}]}})"});
  Client player = Enter();
  // Buys whatever the order asks for and delivers it. Returns the changes of the order board that come with the reward.
  auto serve = [&](const Json& order) {
    for (const Json& item : order["MaterialList"]) {
      std::string store = stuff_.at(item["ItemRef"].dump())["Type"];
      int price = Worth(Json::array({item}), "Count", "CrystalCost");
      player.Ask(store + "ItemBuyNowReq", Json{{"ItemList", {item}}, {"CostCrystal", price}}.dump());
    }
    std::string slot = Json{{"SlotNo", order["SlotNo"]}}.dump();
    EXPECT_EQ(player.Ask("BoardOrderItemSupplyReq", slot)["Result"], "Success");
    return player.Ask("BoardOrderItemCollectReq", slot)["BoardOrderChangeList"];
  };
  Json changes = serve(player.State["AvatarBag"]["BoardOrderItemList"][0]);
  ExpectHolds(changes, R"({"2/BoardOrderChangeSpecialInfo": {"RemainOrderLimit": 3, "ExtraOrderCount": 0}})");
  Json special = changes[1]["BoardOrderChangeItemAdd"]["BoardOrderItemList"][0];
  for (int left : {2, 1, 0}) {
    ExpectHolds(special, R"({"SlotNo": 1, "SpecialOrder": true, "State": "Normal"})");
    changes = serve(special);
    EXPECT_EQ(changes[0]["BoardOrderChangeSpecialInfo"].value("RemainOrderLimit", 0), left);
    special = changes[1]["BoardOrderChangeItemUpdate"]["BoardOrderItemList"][0];
  }
  ExpectHolds(special, R"({"State": "WaitForCoolTime", "CoolEndAt": "2026-01-02T00:00:00"})");

  // One more special order costs a crystal today, and the next one two.
  for (int price : {1, 2}) {
    Json bought = player.Ask("BoardOrderItemSkipCoolTimeReq", R"({"SlotNo": 1})");
    EXPECT_EQ(bought["MoneyChangeList"][0]["AvatarMoneyChangeCrystal"]["DeltaCrystal"], -price) << bought;
    special = serve(special)[1]["BoardOrderChangeItemUpdate"]["BoardOrderItemList"][0];
  }
  Pass(12 * 3600 + 60);
  ExpectHolds(serve(special), R"({"0/BoardOrderChangeSpecialInfo": {"RemainOrderLimit": 2, "ExtraOrderCount": 0}})");
  EXPECT_THAT(sandbox_->Complaints(), testing::IsEmpty());
}

TEST_F(Trade, SuddenOffersCostLessThanWhatTheyHold) {
  Begin({.Patch = R"({"Player": {"AvatarMoney": {"Coin": 9000, "Crystal": 99, "FreeCrystal": 99}}})"});
  Client player = Enter();
  const Json tickets = sandbox::ReadJson("assets/data/Ticket.json");
  int coinsPerCrystal =
      std::stoi(sandbox::ReadJson("assets/data/Constant.json")["CrystalToCoinRate"].get<std::string>());
  for (const Json& offer : sandbox::ReadJson("assets/data/ChanceShop.json")) {
    SCOPED_TRACE(offer);
    int crystals = Worth(sandbox::List(offer, "Stuff"), "Count", "CrystalCost") + sandbox::Number(offer, "Crystal");
    for (const Json& item : sandbox::List(offer, "Ticket")) {
      crystals += item["Count"].get<int>() * tickets[item["ItemRef"].dump()]["Crystal"].get<int>();
    }
    const Json* sale = sandbox::Find(player.State["AvatarBag"]["SaleItemList"], "ID", offer["ChanceShopID"]);
    ASSERT_TRUE(sale);
    int price = sandbox::Number(*sale, "CostCoin") + sandbox::Number(*sale, "CostCrystal") * coinsPerCrystal;
    EXPECT_GT(price, 0);
    EXPECT_LT(price, crystals * coinsPerCrystal + sandbox::Number(offer, "Coin"));

    std::string id = Json{{"SaleItemRef", offer["ChanceShopID"]}}.dump();
    for (auto [request, result] : {std::pair("ChanceShopOpenReq", "Success"),
                                   {"ChanceShopBuyReq", "Success"},
                                   {"ChanceShopBuyReq", "AlreadyExpired"}}) {
      EXPECT_EQ(player.Ask(request, id)["Result"], result);
    }
  }
}

TEST_F(Trade, MoreKindsOfAnimalsComeWithTheLevel) {
  constexpr int kHeron = 2, kFox = 3;
  for (auto [level, kinds] : {std::pair(5, std::vector<int>()), {6, {kHeron}}, {9, {kHeron, kFox}}}) {
    Begin({.Situation = "Newcomer",
           .Patch = fmt::format(R"({{"Operators": {{"Account": {{"HasAvatar": true}}}},
                                    "Player": {{"AvatarLevel": {{"Level": {0}, "RewardLevel": {0}}}}}}})",
                                level)});
    std::vector<int> come;
    Client player = Enter();
    const Json answer = player.Ask("AnimalCollectReq", R"({"AnimalNo": 1})");
    for (const Json& change : answer.at("AnimalChangeList")) {
      if (!change.contains("AnimalChangeAdd")) continue;
      int kind = change["AnimalChangeAdd"]["NewAnimal"]["AnimalRef"];
      if (kind != 1) come.push_back(kind);
    }
    EXPECT_EQ(come, kinds) << level;
  }
}
