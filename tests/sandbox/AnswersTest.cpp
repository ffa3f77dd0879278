/*
 * Holds the sandbox to the answers that a client expects, request by request. Most tests hand Play
 * a list of steps and an outcome: Play begins a world, sends the steps in order, compares each
 * answer, and then signs in again to see that the changes are in the state and not just in the
 * answers. The world begins at noon, and time moves only where a test passes it, so the expected
 * times can be reckoned from 12:00. Expected values are named by paths such as
 * "FarmList/10/CropRef", which count list entries from zero, and an expected null stands for
 * something that must be absent.
 */
#include "tests/sandbox/PlayTest.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

namespace {

class SandboxAnswers : public PlayTest {
 protected:
  // One request and what must come of it. An Answer that names no Result expects "Success", so the
  // default "{}" checks for success and nothing more. Paths in Answer need to name just the fields
  // that matter, since other fields of the real answer are not compared.
  struct Step {
    const char *Request, *Fields;
    // Fields that the answer must have.
    const char* Answer = "{}";
    // Time that passes after the previous step and before this request. The waits add up over the
    // list: 119 in one step and 1 in the next put the second request at 120 seconds.
    double SecondsBefore = 0;
  };

  // Sends the steps' requests, which have to succeed unless a step names another result. Then signs in again and checks
  // that the login's answer has what `outcome` names.
  void Play(const std::vector<Step>& steps, const char* outcome, const Sandbox::Options& options = {}) {
    // Each call begins a world of its own, so two calls in one test share nothing, and options
    // such as the patch have to be given to each.
    Begin(options);
    {
      // The client lives in this inner block only, so it is gone before the second login below.
      Client player = Enter();
      for (const Step& step : steps) {
        SCOPED_TRACE(std::string(step.Request) + step.Fields);
        Pass(step.SecondsBefore);
        Json answer = player.Ask(step.Request, step.Fields);
        // An assertion that fails here returns from Play alone: the remaining steps and the
        // outcome go unchecked, but a test that calls Play again goes on with its next call.
        ASSERT_EQ(answer["Result"], Json::parse(step.Answer).value("Result", "Success")) << answer;
        ExpectHolds(answer, step.Answer);
      }
    }
    // The new login shows what the world has stored. A change that was announced in an answer but
    // never made would pass the steps and fail here.
    ExpectHolds(Enter().State, outcome);
    // Refusals that a step expects must not leave a complaint either. A request that the sandbox
    // takes for a client's mistake therefore cannot be tested with Play, but needs a test that
    // counts the complaints itself.
    EXPECT_THAT(sandbox_->Complaints(), testing::IsEmpty());
  }
};

}  // namespace

// Follows one chain of goods, where each step needs what an earlier one has brought: seed,
// harvest, feed, animal, order. The order of the steps can therefore not be changed freely, and a
// wait that is changed moves all times after it.
TEST_F(SandboxAnswers, LeadFromTheSeedThroughTheMillToAnOrder) {
  // Sowing two fields takes two seeds, which leaves 12, and the crop is ripe after two minutes. At
  // 119 seconds the harvest is refused and at 120 it succeeds. The factory's job is added then, at
  // 12:02. It starts when the cow feed is done at 12:03 and needs two minutes, hence 12:05 and the
  // wait of 180 seconds. The order brings 102 coins on top of 2480. Field 11 is entry 10 of the
  // list, and its CropRef is 0 again after the harvest.
  Play(
      {{"FarmCropAddReq", R"({"FarmNoList": [11, 12], "CropRef": 50001})",
        R"({"SiloChangeList/0/SiloItemChangeCount": {"NewItemCount": 12, "DeltaItemCount": -2, "NewTypeCount": 49},
             "FarmChangeList/1/FarmChangeCropState": {"FarmNo": 12, "GrowAt": "2026-01-01T12:02:00"}})"},
       {"FarmCropCollectReq", R"({"FarmNoList": [11]})", R"({"Result": "BadGrowAt"})", 119},
       {"FarmCropCollectReq", R"({"FarmNoList": [11, 12]})",
        R"({"LevelChangeList/1/AvatarLevelChangeExp": {"NewExp": 422, "DeltaExp": 1}})", 1},
       // This job waits for the cow feed, which takes another minute.
       {"FactoryProductAddReq", R"({"FactoryNo": 1, "ItemRef": 20119})",
        R"({"FactoryChangeList/0/FactoryProductChangeAdd/Product": {"ProductNo": 3, "FinishAt": "2026-01-01T12:05:00"}})"},
       {"FactoryProductCollectReq", R"({"Product": {"FactoryNo": 1, "ProductNoList": [3]}})",
        R"({"BarnChangeList/0/BarnItemChangeCount": {"BarnItemRef": 20119, "NewItemCount": 9}})", 180},
       {"LivestockFeedPutReq", R"({"RanchLiveStockList": [{"RanchNo": 1, "LivestockNo": 4}]})"},
       {"LivestockProductCollectReq", R"({"RanchLiveStockList": [{"RanchNo": 1, "LivestockNo": 4}]})", "{}", 1200},
       {"BoardOrderItemSupplyReq", R"({"SlotNo": 2})"},
       {"BoardOrderItemCollectReq", R"({"SlotNo": 2})",
        R"({"MoneyChangeList/0/AvatarMoneyChangeCoin": {"NewCoin": 2582, "DeltaCoin": 102}})"},
       {"BoardOrderItemRefuseReq", R"({"SlotNo": 7})"},
       {"BoardOrderItemSupplyReq", R"({"SlotNo": 7})", R"({"Result": "BadOrderItemState"})"},
       {"BoardOrderItemSkipCoolTimeReq", R"({"SlotNo": 7})"}},
      R"({"AvatarBag": {"Silo/SiloItemList/0/SiloItemCount": 15, "Barn/BarnItemList/0/BarnItemCount": 3,
                         "BoardOrderItemList/1/State": "Normal", "AvatarMoney/Coin": 2582},
           "TownBag": {"FarmList/10/CropRef": 0, "FactoryList/0/ProductList/2": null}})");
}

// The sign that leads to the golden seeds is there from the first evening on. A newcomer cannot pay for them yet, and
// needs all fields for wheat.
TEST_F(SandboxAnswers, SellGoldenSeedsToWhoCanSpareAField) {
  // The outcome "{}" asks for nothing in particular, so beyond the refusal this call checks that a
  // new login works and that there are no complaints.
  Play({{"TicketShopItemBuyReq", R"({"ItemRef": 12})", R"({"Result": "BadCost"})"}}, "{}",
       {.Situation = "Newcomer", .Patch = R"({"Operators": {"Account": {"HasAvatar": true}}})"});
  // With exactly the 30 crystals that the seed costs, the purchase must succeed. The seed is sown
  // with a weather in the request, ripens for 240 minutes, and brings a single item into the silo.
  Play({{"TicketShopItemBuyReq", R"({"ItemRef": 12})",
         R"({"MoneyChangeList/0/AvatarMoneyChangeCrystal/DeltaCrystal": -30})"},
        {"FarmCropAddReq", R"({"FarmNoList": [3], "CropRef": 50102, "WeatherType": "Clear"})"},
        {"FarmCropCollectReq", R"({"FarmNoList": [3]})", "{}", 240 * 60}},
       R"({"AvatarBag/Silo/SiloItemList/2/SiloItemCount": 1})",
       {.Situation = "Newcomer", .Patch = R"({"Operators": {"Account": {"HasAvatar": true}},
                                              "Player": {"AvatarMoney": {"Crystal": 30, "FreeCrystal": 30}}})"});
}

// No time passes between these steps, so all reckoning starts at 12:00. Product 4, the cake, is
// under way, 5 is the pie, and the first step adds 6. Reordering leaves 4 in place and gives the
// waiting ones new numbers: 6 becomes 7 and 5 becomes 8, so later steps must use those. Without 7,
// the pie follows the cake directly and ends at 12:06 + 30 minutes = 12:36. Finishing the cake at
// once moves what waits behind it forward by the six minutes that were left.
TEST_F(SandboxAnswers, KeepAFactorysQueueInOrder) {
  // The oven makes a cake until 12:06, and a pie after it.
  Play({{"FactoryProductAddReq", R"({"FactoryNo": 2, "ItemRef": 20120})"},
        {"FactoryProductAddReq", R"({"FactoryNo": 2, "ItemRef": 20120})", R"({"Result": "OverflowQueue"})"},
        {"FactoryProductReorderReq", R"({"FactoryNo": 2, "ProductNoList": [4, 6, 5]})",
         R"({"FactoryChangeList/0/FactoryProductChangeReorder": {"RemoveNoList": [6, 5],
             "AddProductList": {"0": {"ProductNo": 7, "ItemRef": 20120}, "1": {"ProductNo": 8, "ItemRef": 54003}}}})"},
        {"FactoryProductRemoveReq", R"({"FactoryNo": 2, "ProductNo": 7})",
         R"({"FactoryChangeList/0/FactoryProductChangeUpdate/UpdateList/0/FinishAt": "2026-01-01T12:36:00"})"},
        {"FactoryProductFinishNowReq", R"({"FactoryNo": 2, "ProductNo": 4, "CostCrystalSum": 3})",
         R"({"FactoryChangeList/0/FactoryProductChangeTimeSkip/Delta": "-00:06:00"})"},
        {"FactoryProductTimeSkipReq", R"({"FactoryNo": 2, "ProductNo": 8, "TicketRef": 3002})"},
        {"FactoryProductCollectMultiReq", R"({"ProductList": [{"FactoryNo": 2, "ProductNoList": [3, 4, 8]}]})"},
        {"FactoryCapacityUpgradeReq", R"({"FactoryNo": 2, "Capacity": 4})"}},
       R"({"TownBag/FactoryList/1": {"ProductList/0": null, "Capacity": 4},
           "AvatarBag": {"AvatarMoney": {"Crystal": 43, "FreeCrystal": 43}, "Silo/SiloItemList/1/SiloItemCount": 11}})");
}

// The oven makes a cake for six more minutes, and a pie after it. The syrup is ready in ten minutes.
TEST_F(SandboxAnswers, GoOnWithWhatWasBegun) {
  // The pie now goes first and ends after its 30 minutes, at 12:30. The cake follows with the six
  // minutes it still needed, at 12:36, and does not start from the beginning. In the same way the
  // syrup keeps its end at 12:10, although the upgrade changes what is being made. In the patch,
  // "+" appends to a list, a number such as "0" picks the entry at that place, and a plain list in
  // place of these replaces the whole.
  Play({{"FactoryProductReorderReq", R"({"FactoryNo": 2, "ProductNoList": [5, 4]})",
         R"({"FactoryChangeList/0/FactoryProductChangeReorder/AddProductList": {
             "0": {"ItemRef": 54003, "FinishAt": "2026-01-01T12:30:00"},
             "1": {"ItemRef": 54002, "FinishAt": "2026-01-01T12:36:00"}}})"},
        {"SpecialtyMakerUpgradeReq", R"({"SpecialtyMakerNo": 1, "MaterialSpecialtyRef": 46011})",
         R"({"SpecialtyMakerChangeList/0/SpecialtyMakerChangeGrade": {
             "SpecialtyRef": 46021, "ProductCount": 2, "FinishAt": "2026-01-01T12:10:00"}})"}},
       "{}", {.Patch = R"({"Player": {"TicketList": {"+": [{"TicketRef": 112, "Count": 2}]}},
           "Town": {"SpecialtyMakerList": {"0": {"SpecialtyRef": 46012, "FinishAt": "now+00:10:00"}}}})"});
}

// Goes once through all states of the game: opened, joined, announced, closed, paid out, and
// opened again after the cool time. Most steps are followed by one that must be refused, so that
// both sides of each change are covered.
TEST_F(SandboxAnswers, PlayALadderGameToItsEnd) {
  // The player pays 10 for slot 2, and may not take a second slot. 59 seconds are still within the
  // cool time of the notice, and by then slot 1 is taken, which changes the refusal from the
  // player's own slot to the other's. The game is closed at 12:00:59, so the next may open four
  // hours later, at 16:00:59, unless the wait is skipped. The commission is 2 of the 20 that two
  // slots have paid. The new game must begin with its commission not yet collected.
  Play({{"LadderGameOpenReq", R"({"SlotCount": 2, "PlayerTarget": "Friend", "FeeRef": 1, "FeeItemCount": 10})",
         R"({"LadderGameChangeList/0/LadderGameChangeOpen": {"GameState": "Opened", "SlotList/1/SlotNo": 2}})"},
        {"LadderGameJoinReq", R"({"SlotNo": 2})", R"({"TicketChangeList/0/TicketItemChangeCount/DeltaCount": -10})"},
        {"LadderGameJoinReq", R"({"SlotNo": 1})", R"({"Result": "DuplacatedSlot"})"},
        {"LadderGameRewardCollectReq", R"({"SlotNo": 2})", R"({"Result": "BadGameState"})"},
        {"LadderGameNoticeSendReq", "{}", R"({"LadderGameChangeList/0/LadderGameChangeNotice/FeeItemCount": 10})"},
        {"LadderGameNoticeSendReq", "{}", R"({"Result": "BadSendCoolTime"})", 59},
        // Another player has joined by now.
        {"LadderGameJoinReq", R"({"SlotNo": 1})", R"({"Result": "BadSlotPlayerId"})"},
        {"LadderGameCloseReq", "{}",
         R"({"LadderGameChangeList/0/LadderGameChangeClose/CanOpenAt": "2026-01-01T16:00:59"})"},
        {"LadderGameRewardCollectReq", R"({"SlotNo": 2})"},
        {"LadderGameRewardCollectReq", R"({"SlotNo": 2})", R"({"Result": "BadSlotRewardCollected"})"},
        {"LadderGameCommissionCollectReq", "{}", R"({"TicketChangeList/0/TicketItemChangeCount/DeltaCount": 2})"},
        {"LadderGameOpenReq", R"({"SlotCount": 2, "FeeRef": 1, "FeeItemCount": 1})", R"({"Result": "BadCanOpenAt"})"},
        {"LadderGameCoolTimeSkipReq", R"({"CostCrystal": 100})"},
        {"LadderGameSlotAddReq", "{}",
         R"({"LadderGameChangeList/0/LadderGameChangeSlotCount/MaxSlotCount": 3,
             "MoneyChangeList/0/AvatarMoneyChangeCrystal/DeltaCrystal": -15})"},
        {"LadderGameOpenReq", R"({"SlotCount": 3, "FeeRef": 1, "FeeItemCount": 1})"}},
       R"({"TownBag/LadderGame": {"GameState": "Opened", "SlotCount": 3, "CommissionCollected": false}})",
       {.Situation = "Ladder"});
}

// The numbers in later steps are those that earlier ones have handed out, such as field 22, ranch
// 5, factory 6 and name plate 2. A step that is added in between can shift them, and with them the
// entries that the outcome names.
TEST_F(SandboxAnswers, PlaceBuildMoveAndStoreEverySortOfThing) {
  // Field 22 is entry 14 at the end, since the paths go by the place in the list and not by
  // FarmNo. The ranch is refused at once and done after an hour. The name plate is taken away and
  // set up anew without a text, yet must still say "Pigs". There is room for one pet outside, so
  // the second is refused. The pet is put out at 13:00 and still has its 12:15, so it brings its
  // times along instead of starting new ones. The ranking's score equals the 214 field points.
  Play({{"FarmAddReq", R"({"FarmRef": 1009, "TownRef": 1, "Pos": {"X": 22, "Y": 4}, "MoneyPay": {"Coin": 20}})",
         R"({"FarmChangeList/0/FarmChangeAdd": {"FarmNo": 22, "Pos/X": 22}})"},
        {"FarmMoveReq", R"({"FarmNo": 22, "Pos": {"X": 23, "Y": 4}})"},
        {"FarmRemoveReq", R"({"FarmNo": 1})"},
        {"TreeAddReq", R"({"TreeRef": 20001, "TownRef": 1, "Pos": {"X": 16, "Y": 4}})"},
        {"TreeReviveReq", R"({"TreeNo": 4})"},
        {"TreeRemoveReq", R"({"TreeNoList": [2]})"},
        {"RanchAddReq", R"({"RanchRef": 31003, "TownRef": 1, "Pos": {"X": 31, "Y": -19}, "Direction": "West"})",
         R"({"RanchChangeList/0/RanchChangeAdd": {"RanchNo": 5, "State": "WaitForBuild"}})"},
        {"RanchCompleteReq", R"({"RanchNo": 5})", R"({"Result": "BadBuildTime"})"},
        {"RanchCompleteReq", R"({"RanchNo": 5})", "{}", 3600},
        {"LivestockBuyReq", R"({"LivestockRef": 32003, "RanchNo": 5})"},
        {"FactoryAddReq", R"({"FactoryRef": 1011, "TownRef": 1, "Pos": {"X": -19, "Y": 10}, "Direction": "South"})",
         R"({"FactoryChangeList/0/FactoryChangeAdd/NewFactory": {"FactoryNo": 6, "Capacity": 2}})"},
        {"FactoryCompleteNowReq", R"({"FactoryNo": 6, "CostCrystalSum": 99})"},
        {"FacilityCompleteReq", R"({"FacilityNo": 3})"},
        {"FacilityInvenAddReq", R"({"FacilityNo": 2})",
         R"({"FacilityInvenChangeList/0/FacilityInvenChangeCount/Count": 2})"},
        {"FacilityInvenRemoveReq", R"({"FacilityRef": 33002, "TownRef": 1, "Pos": {"X": 18, "Y": 12}})"},
        {"ArtifactItemBuyReq", R"({"ArtifactRef": 41009})"},
        {"NamePlateAddReq", R"({"ArtifactRef": 41009, "TownRef": 1, "Pos": {"X": 22, "Y": 8}})"},
        {"NamePlateTextChangeReq", R"({"NamePlateNo": 2, "Text": "Pigs"})"},
        {"NamePlateRemoveReq", R"({"NamePlateNo": 2})"},
        {"NamePlateAddReq", R"({"ArtifactRef": 41009, "TownRef": 1, "Pos": {"X": 22, "Y": 8}})"},
        {"FieldDecoRemoveByRefReq", R"({"ArtifactRef": 41001, "TownRef": 1})",
         R"({"FieldPointChangeList/0/FieldPointChangeFieldPoint/NewFieldPoint": 214})"},
        {"RankingRecordReq", R"({"Category": "Boom"})", R"({"Ranking/MyRecord": {"Score": 214, "Rank": 87}})"},
        // A lantern may stand on a path.
        {"FieldDecoAddReq", R"({"ArtifactRef": 41001, "TownRef": 1, "Pos": {"X": 0, "Y": -4}})"},
        {"HouseMoveReq", R"({"TownRef": 1, "Pos": {"X": 31, "Y": -10}, "Direction": "East"})"},
        {"AquariumMoveReq", R"({"TownRef": 1, "Pos": {"X": -31, "Y": -11}, "Direction": "South"})"},
        {"FieldPetMoveReq", R"({"FieldPetNo": 1, "TownRef": 1, "Pos": {"X": 3, "Y": 9}})"},
        {"FieldPetRemoveReq", R"({"FieldPetNo": 1})"},
        {"PetItemTransferFieldPetReq", R"({"PetItemNo": 2, "TownRef": 1, "Pos": {"X": 3, "Y": 6}})"},
        {"PetItemTransferFieldPetReq", R"({"PetItemNo": 1, "TownRef": 1, "Pos": {"X": 3, "Y": 12}})",
         R"({"Result": "OverflowFieldPet"})"},
        {"CraftShopAddReq", R"({"CraftShopRef": 351, "TownRef": 1, "Pos": {"X": 0, "Y": -8}})"},
        {"CraftShopCompleteReq", "{}", "{}", 7200},
        {"ShopUpgradeReq", R"({"ShopNo": 1})"}},
       R"({"TownBag": {"FarmList/14/Pos/X": 23, "TreeList/2/State": "Growing", "FactoryList/5/State": "Normal",
                       "RanchList/4/LivestockList/0/LivestockRef": 32003, "NamePlateList/1/Text": "Pigs",
                       "House/0/Direction": "East", "CraftShop/State": "Normal", "ShopList/0/ShopRef": 303,
                       "FieldPet/FieldPetList/0": {"Exp": 35, "WillItemCollectAt": "2026-01-01T12:15:00",
                                                   "WillProductTimeSkip": "2026-01-01T13:00:00"}},
           "AvatarBag/Artifact/ArtifactItemList/0/ItemCount": 5})",
       {.Situation = "Village", .Patch = R"({"Player": {"FieldPoint": 200, "AvatarMoney": {"Coin": 20000}},
                                             "Town": {"FieldPoint": 200}})"});
}

// The crystals in a request are the most that the client is ready to give, not the sum that is
// taken. This is also why other tests can offer 99 for something cheaper.
TEST_F(SandboxAnswers, TakeAsManyCrystalsAsTheMissingCoinsAreWorth) {
  Begin({.Patch = R"({"Player": {"AvatarMoney": {"Coin": 300, "Crystal": 50, "FreeCrystal": 50}}})"});
  Client player = Enter();
  // Asks for the same building with a given offer and returns the answer.
  auto buy = [&](int coins, int crystals) {
    Json request = {{"BuildingRef", 1}, {"MoneyPay", {{"Coin", coins}, {"Crystal", crystals}}}};
    return player.Ask("ActivityBuildingBuyReq", request.dump());
  };
  // 300 coins and one crystal do not cover the price. The refusal must leave the coins alone, or
  // the second offer of 290 out of 300 could not succeed.
  EXPECT_NE(buy(300, 1)["Result"], "Success");
  // An offer that is too low counts as a client's mistake, which is why this test does not use
  // Play.
  EXPECT_EQ(sandbox_->Complaints().size(), 1u);
  // 45 crystals are offered, but the coins that are still missing after 290 are worth 21, so 21
  // are taken.
  ExpectHolds(buy(290, 45), R"({"MoneyChangeList": {"0/AvatarMoneyChangeCoin/DeltaCoin": -290,
                                                    "1/AvatarMoneyChangeCrystal/DeltaCrystal": -21}})");
}

// Small exchanges that share one world but do not build on each other.
TEST_F(SandboxAnswers, ChangeCrystalsAndClearARoom) {
  // Nine crystals are offered for 51 coins, and the three that they are worth are taken. The
  // player begins with 2480 coins, which makes 2531. Clearing the room returns the things to the
  // store, here seen by the fourth change, and leaves no entry in the house. The last request has
  // to be refused with its own result, without a complaint.
  Play({{"CoinBuyNowReq", R"({"Coin": 51, "CostCrystal": 9})",
         R"({"MoneyChangeList/0/AvatarMoneyChangeCrystal/DeltaCrystal": -3})"},
        {"HeartBuyReq", R"({"HeartShopRef": 1})"},
        {"HouseInteriorRemoveAllReq", R"({"TownRef": 1})",
         R"({"FurnitureChangeList/3/FurnitureItemChangeCount/FurnitureRef": 40006})"},
        {"RoseTicketBuyReq", "{}", R"({"Result": "BadRoseShopData"})"}},
       R"({"AvatarBag/AvatarMoney/Coin": 2531, "TownBag/House/0/DecoItemList/0": null})");
}

// The statue and the lessons have in common that a kindness is given once: a second request must
// be refused or bring nothing.
TEST_F(SandboxAnswers, PutUpAStatueThatIsKindOnceADayAndRememberLessons) {
  // Taking the statue away returns it to the store with a count of 1, and when it is put up again
  // it has number 1 as before. The worship is refused a second time, but allowed 12 hours later:
  // from noon this reaches midnight, so the calendar day counts and not 24 hours. Closing lesson
  // 3060 pays 50 coins the first time and nothing the second. The outcome lists 3060 before 3050,
  // so the newest lesson stands first.
  Play({{"ActivityBuildingBuyReq", R"({"BuildingRef": 1})"},
        {"AvatarWorshipStatueSbtReq", "{}",
         R"({"AvatarActBuildingList/0/ItemCount": 1,
             "ContractAddressList/0": "0x57a7000000000000000000000000000000000001"})"},
        {"AvatarActivityBuildingAddReq", R"({"BuildingRef": 1, "TownRef": 1, "Pos": {"X": 22, "Y": 4}})",
         R"({"ActBuildingChangeBase/0/ActBuildingChangeAdd/NewActBuilding/BuildingNo": 1})"},
        {"ActivityBuildingRemoveReq", R"({"BuildingNo": 1})", R"({"AvatarActBuildingChangeBase/0/NewItemCount": 1})"},
        {"AvatarActivityBuildingAddReq", R"({"BuildingRef": 1, "TownRef": 1, "Pos": {"X": 22, "Y": 4}})"},
        {"ActivityBuildingMoveReq", R"({"BuildingNo": 1, "TownRef": 1, "Pos": {"X": 23, "Y": 4}})"},
        {"AvatarWorshipStatueReq", R"({"BuildingRef": 1})"},
        {"AvatarWorshipStatueReq", R"({"BuildingRef": 1})", R"({"Result": "WorshipStatueErr"})"},
        {"AvatarWorshipStatueQueryReq", R"({"BuildingRef": 1})", R"({"CanWorshipStatue": true})", 12 * 3600},
        {"TutorialSaveReq", R"({"TutorialRef": 3050, "State": "Closed"})"},
        {"TutorialSaveReq", R"({"TutorialRef": 3060, "State": "Add"})"},
        {"TutorialSaveReq", R"({"TutorialRef": 3060, "State": "Closed"})",
         R"({"MoneyChangeList/0/AvatarMoneyChangeCoin/DeltaCoin": 50})"},
        {"TutorialSaveReq", R"({"TutorialRef": 3060, "State": "Closed"})", R"({"MoneyChangeList": null})"}},
       R"({"TownBag/ActBuildingList/0/Pos/X": 23,
           "AvatarBag/Tutorials": {"0": {"TutorialRef": 3060, "State": "Closed"}, "1/TutorialRef": 3050}})",
       {.Patch = R"({"Player": {"Tutorials": []}})"});
}

// A kept town's player may already have the last level when a new quest or wish is added to the tables. Then no new
// level can bring it.
TEST_F(SandboxAnswers, BringANewWishToWhoeverHasGrantedAll) {
  // There are no steps, so the login alone has to bring the new quest and the new wish. Both start
  // from "Closed" entries, the last ones the player had, and the next numbers must be there in the
  // state "Add".
  Play({},
       R"({"AvatarBag": {"MainQuest": {"MainQuestRef": 20006, "State": "Add"},
                         "SideQuest": {"SideQuestRef": 30004, "State": "Add"}}})",
       {.Patch = R"({"Player": {"AvatarLevel": {"Level": 50, "RewardLevel": 50},
                                "MainQuest": {"MainQuestRef": 20005, "State": "Closed"},
                                "SideQuest": {"SideQuestRef": 30003, "State": "Closed"}}})"});
}

// The wish counts boats of one kind, so a boat that is merely full must not move it on. Both boats
// are sent off here to tell the two cases apart.
TEST_F(SandboxAnswers, CountTheBoatThatSomebodyWaitsFor) {
  // Each boat has a single box with a single item, so one supply completes it. The first is done
  // without any change to the wish, and the second fulfils it with a Value1 of 1. The patch gives
  // BoatList as a plain list, which replaces the boats of the usual town, so that no other box is
  // left open.
  Play({{"BoatBoxSupplyReq", R"({"BoatRef": 1, "BoxNoList": [1]})",
         R"({"BoatChangeList/1/BoatChangeState/BoatState": "SupplyDone", "SideQuestChangeList": null})"},
        {"BoatBoxSupplyReq", R"({"BoatRef": 2, "BoxNoList": [1]})",
         R"({"SideQuestChangeList/0/SideQuestChangeState/State": "WaitForClose"})"}},
       R"({"AvatarBag/SideQuest": {"SideQuestRef": 30004, "Value1": 1}})",
       {.Patch = R"({"Player": {"SideQuest": {"SideQuestRef": 30004, "State": "Opened"}}, "Town": {"BoatList": [
           {"BoatRef": 1, "BoatState": "Supplying", "BoxList": [
             {"BoxNo": 1, "ItemRef": 50001, "ItemCount": 1, "BoxState": "Opened"}]},
           {"BoatRef": 2, "BoatState": "Supplying", "BoxList": [
             {"BoxNo": 1, "ItemRef": 50001, "ItemCount": 1, "BoxState": "Opened"}]}
         ]}})"});
}

// Also covers the enlargement of the barn, which needs two kinds of material. It is tried after
// the first purchase, to see that one kind is not enough.
TEST_F(SandboxAnswers, SendTheBoatOffWithItsLastBox) {
  // Boxes 2 and 3 bring two changes and no third, so the boat stays. Box 4 is the last, and its
  // answer adds the boat's own change: the reward is ready after two hours, at 14:00. It is
  // refused before that, then the advert skips the wait and uses up one token. Once the reward is
  // collected, the same place has a boat that is to be supplied again, and no second boat has
  // appeared.
  Play({{"BarnItemBuyNowReq", R"({"ItemList": [{"ItemRef": 55001, "Count": 1}], "CostCrystal": 2})"},
        {"BarnCapacityIncreaseReq", R"({"WareHouseRef": 103})", R"({"Result": "UnderflowMaterial"})"},
        {"BarnItemBuyNowReq", R"({"ItemList": [{"ItemRef": 55003, "Count": 2}], "CostCrystal": 4})"},
        {"BarnCapacityIncreaseReq", R"({"WareHouseRef": 103})"},
        {"BoatBoxSupplyReq", R"({"BoatRef": 1, "BoxNoList": [2, 3]})", R"({"BoatChangeList/2": null})"},
        {"BoatBoxSupplyReq", R"({"BoatRef": 1, "BoxNoList": [4]})",
         R"({"BoatChangeList/1/BoatChangeState": {"BoatState": "SupplyDone", "RewardAt": "2026-01-01T14:00:00"}})"},
        {"BoatRewardCollectReq", R"({"BoatRef": 1})", R"({"Result": "NotCollectTime"})"},
        {"BoatRewardCoolTimeSkipByAdvertReq", R"({"BoatRef": 1})",
         R"({"TokenChangeList/0/AvatarTokenChangeCount/TokenCount": 2})"},
        {"BoatRewardCollectReq", R"({"BoatRef": 1})", R"({"BarnChangeList/0/BarnItemChangeCount/NewItemCount": 2})"}},
       R"({"TownBag": {"BoatList/0/BoatState": "Supplying", "BoatList/1": null, "WareHouseList/0/WareHouseRef": 103},
           "AvatarBag/Barn/BarnCapacity": 130})");
}

// A tree bears a limited number of times. The patch leaves it two, so that its end is reached in a
// few steps.
TEST_F(SandboxAnswers, LetATreeDieWithItsLastFruit) {
  // The first harvest lowers RemainCount from 2 to 1 and the tree grows on. An immediate second
  // try is refused, because no fruit is ripe. After the fruit is brought on for crystals, the last
  // harvest turns the tree to "Dead" instead of "Growing".
  Play({{"TreeFruitCollectReq", R"({"TreeNoList": [1]})",
         R"({"TreeChangeList/0/TreeChangeState": {"State": "Growing", "RemainCount": 1}})"},
        {"TreeFruitCollectReq", R"({"TreeNoList": [1]})", R"({"Result": "BadTreeFruitAt"})"},
        {"TreeFruitBearNowReq", R"({"TreeNo": 1, "CostCrystalSum": 99})"},
        {"TreeFruitCollectReq", R"({"TreeNoList": [1]})"}},
       R"({"TownBag/TreeList/0/State": "Dead", "AvatarBag/Silo/SiloItemList/5/SiloItemCount": 12})",
       {.Patch = R"({"Town": {"TreeList": {"0": {"RemainCount": 2}}}})"});
}

// Runs through the upgrades of the village's buildings. Each uses its own pair of requests, and
// the outcome checks the stored state of all that succeeded.
TEST_F(SandboxAnswers, LetTheVillageGrow) {
  // The house is refused for lack of material, while the aquarium is finished at once for
  // crystals, with 99 as the upper limit. The hairdresser's can be completed right after the
  // upgrade, with no time in between. Boat 2 is added and boat 1 switched, after which boat 1
  // stands second. That the list ends there shows that switching moves boats and adds none.
  Play({{"SiteOpenReq", R"({"FieldSlotRef": 1009, "TownRef": 1})"},
        {"HouseUpgradeReq", R"({"HouseRef": 3, "TownRef": 1})", R"({"Result": "UnderflowMaterial"})"},
        {"AquariumUpgradeReq", R"({"AquariumRef": 342})"},
        {"AquariumCompleteNowReq", R"({"CostCrystalSum": 99})"},
        {"BeautyShopUpgradeReq", "{}"},
        {"BeautyShopCompleteReq", "{}"},
        {"BoatAddReq", R"({"BoatRef": 2})"},
        {"BoatSwitchReq", R"({"BoatRef": 1})"},
        // What a worker harvests counts as the player's own harvest.
        {"MasterCollectReq", R"({"CollectList": [{"MasterId": 2}]})",
         R"({"DailyMissionChangeList/0/DailyMissionChangeLineValue": {"DailyMissionLineRef": 103, "LineValue": 5}})"}},
       R"({"TownBag": {"SiteDic/1/FieldSlotRefs": [1, 1009], "Aquarium": {"AquariumRef": 342, "State": "Normal"},
                       "BeautyShop/BeautyShopRef": 333, "BoatList": {"1/BoatRef": 1, "2": null}},
           "AvatarBag/AvatarMoney/Coin": 1480})",
       {.Situation = "Village"});
}

// The house grows from 5x5 to 6x6 cells: the far wall and the right one move out, and the slots of floors and walls get
// new numbers.
TEST_F(SandboxAnswers, LeaveARoomAsItWasFurnishedWhenItGrows) {
  // The cells run from -2 to 2 before and from -3 to 2 after. What hangs on the far wall moves
  // from Y -2 to -3, what hangs on the side wall from X -2 to -3, and what stands in the middle
  // stays at 0. Floor slot 25 was the last of 25 and becomes the last of 36. Wallpaper slot 6 is
  // the first after a wall of five, and becomes 7 after a wall of six. The nulls make sure that no
  // copy stays in an old slot.
  Play({{"HouseUpgradeReq", R"({"HouseRef": 2, "TownRef": 1})",
         R"({"DecoItemChangeList/0/DecoItemChangeMove": {"DecoItemNo": 1, "Pos/Y": -3},
             "PartitionChangeList/0/PartitionChangeReplace/PartitionList/0/FurnitureRef": 0})"}},
       R"({"TownBag/House/0": {"DecoItemList": {"0/Pos": {"X": -1, "Y": -3, "Z": 12}, "1/Pos/X": -3, "2/Pos/Y": 0},
             "LinoleumList": {"0/SlotNo": 36, "1": null}, "PartitionList": {"0/SlotNo": 13, "1": null},
             "WallPaperList": {"0/SlotNo": 7, "1": null}}})",
       {.Patch = R"({"Player": {"Barn": {"BarnItemList": [{"BarnItemRef": 55001, "BarnItemCount": 4},
             {"BarnItemRef": 55002, "BarnItemCount": 5}, {"BarnItemRef": 55003, "BarnItemCount": 3}]}},
           "Town": {"House": {"0": {"HouseRef": 1, "DecoItemList": [
             {"ItemNo": 1, "ItemRef": 40201, "Pos": {"X": -1, "Y": -2, "Z": 12}, "Direction": "South", "TownRef": 1},
             {"ItemNo": 2, "ItemRef": 40301, "Pos": {"X": -2, "Y": 0, "Z": 10}, "Direction": "West", "TownRef": 1},
             {"ItemNo": 3, "ItemRef": 40003, "Pos": {"X": 0, "Y": 0, "Z": 0}, "Direction": "South", "TownRef": 1}],
             "LinoleumList": [{"SlotNo": 25, "FurnitureRef": 40105, "TownRef": 1}],
             "PartitionList": [{"SlotNo": 1, "FurnitureRef": 40106, "TownRef": 1}],
             "WallPaperList": [{"SlotNo": 6, "FurnitureRef": 40103, "TownRef": 1}]}}}})"});
}

// Clients offer this upgrade as soon as the hairdresser's is built.
TEST_F(SandboxAnswers, ImproveTheHairdressersAtAnyLevel) {
  // The patch sets level 5, and the upgrade must still succeed. BeautyShopRef has the new value
  // directly after the upgrade, without a request to complete it.
  Play({{"BeautyShopUpgradeReq", "{}"}}, R"({"TownBag/BeautyShop/BeautyShopRef": 333})",
       {.Patch = R"({"Player": {"AvatarLevel": {"Level": 5, "RewardLevel": 5}}})"});
}

// Checks three accounts at once: the points of the house, the points of the player on which the
// quest depends, and the goods that go back and forth between the store and the room.
TEST_F(SandboxAnswers, FurnishTheHouseAndDressAFactory) {
  // The first piece of furniture lifts the player's 59 points over the 60 of the quest. The town's
  // 40 would not do, so the quest has to look at the player's sum. There is no second piece of
  // this kind, so adding it again is refused. InteriorPoint is 24 after the first step and 24 at
  // the end, as what the later steps add and take away cancels out. Of the skins, 10121 replaces
  // 10122, while 10111 belongs to another factory and stays applied.
  Play({{"DecoItemAddReq", R"({"FurnitureRef": 40003, "TownRef": 1, "Pos": {"X": 2, "Y": 1, "Z": 0}})",
         R"({"DecoItemChangeList/0/DecoItemChangeAdd/NewDecoItem": {"ItemNo": 5, "ItemRef": 40003},
             "HouseChangeList/0/HouseChangeInteriorPoint/NewInteriorPoint": 24,
             "MainQuestChangeList/0/MainQuestChangeState/Cond1": true})"},
        {"DecoItemAddReq", R"({"FurnitureRef": 40003, "TownRef": 1})", R"({"Result": "UnderflowFurnitureItem"})"},
        {"DecoItemMoveReq", R"({"DecoItemNo": 5, "TownRef": 1, "Pos": {"X": 1, "Y": 1, "Z": 0}, "Direction": "East"})"},
        {"DecoItemRemoveReq", R"({"DecoItemNo": 1, "TownRef": 1})"},
        // Each partition, wallpaper and floor adds its points once, however many slots it covers, and takes them along
        // when it is removed.
        {"PartitionReplaceReq",
         R"({"TownRef": 1, "PartitionList": [{"SlotNo": 1, "FurnitureRef": 40106},
                                             {"SlotNo": 2, "FurnitureRef": 40106}]})"},
        {"WallPaperReplaceReq", R"({"TownRef": 1, "WallPaperList": [{"SlotNo": 1, "FurnitureRef": 40104}]})"},
        {"WallPaperReplaceReq", R"({"TownRef": 1, "WallPaperList": [{"SlotNo": 2, "FurnitureRef": 40103}]})"},
        {"LinoleumAddAllReq", R"({"TownRef": 1, "FurnitureRef": 40105})"},
        {"LinoleumRemoveByRefReq", R"({"TownRef": 1, "FurnitureRef": 40105})"},
        {"FactorySkinBuyReq", R"({"SkinRef": 10122})", R"({"Result": "AlreadyOwn"})"},
        {"FactorySkinApplyReq", R"({"SkinRef": 10121})"}},
       R"({"TownBag": {"House/0": {"DecoItemList/3/Direction": "East", "WallPaperList/0/FurnitureRef": 40104,
                                   "LinoleumList/0": null, "InteriorPoint": 24},
                       "FactorySkinList": {"0/Apply": true, "1/Apply": false, "2/Apply": true}},
           "AvatarBag": {"Furniture/FurnitureItemList/4/FurnitureRef": 40001, "FieldPoint": 62}})",
       // The quest asks for 60 points. The player has 59, only 40 of them outside the house. The bakery's plain look
       // need not be bought.
       {.Patch = R"({"Player": {"MainQuest": {"MainQuestRef": 20005, "State": "Opened"}, "FieldPoint": 59},
                     "Town": {"FieldPoint": 40, "FactorySkinList": [{"SkinRef": 10111, "Apply": true},
                                                                    {"SkinRef": 10122, "Apply": true}]}})"});
}

// The list of bought looks is empty at the start, although the player wears one. The hair that is
// worn must be entered before it is replaced, or going back to it would cost hearts.
TEST_F(SandboxAnswers, TakeNothingForTheHairThatOneCameWith) {
  // Changing to hair 100009 enters both the old and the new one in the list. It costs 30 of the 35
  // hearts. Changing back costs nothing, so 5 are left.
  Play({{"OutfitBeautyReplaceReq", R"({"HairRef": 100009, "FaceRef": 4, "HairColorRef": 3, "SkinColorRef": 2})",
         R"({"NewBoughtList": [100007, 100009]})"},
        {"OutfitBeautyReplaceReq", R"({"HairRef": 100007, "FaceRef": 4, "HairColorRef": 3, "SkinColorRef": 2})"}},
       R"({"AvatarBag": {"Outfit/HairRef": 100007, "AvatarMoney/Heart": 5}})",
       {.Patch = R"({"Player": {"OutfitBeautyBoughtList": [], "AvatarMoney": {"Heart": 35}}})"});
}

// A change of colour sends the whole look, including the hair. The hair can be missing or one that
// the shop does not offer to this gender, and neither may stop the change.
TEST_F(SandboxAnswers, ColourWhoeverHasTakenOffTheirHairOrWearsTheOtherGenders) {
  // After the hair is taken off, the client sends a HairRef of 0, which has to be accepted as no
  // hair instead of an unknown one. Put on again, it is 100007 on a male player, and colour 1 must
  // be stored with it.
  Play({{"EquipUpdateAllReq", R"({"EquipIdList": [1], "Owner": "Player", "Operate": "Unload"})"},
        {"OutfitBeautyReplaceReq", R"({"HairRef": 0, "FaceRef": 4, "HairColorRef": 3, "SkinColorRef": 2})"},
        {"EquipUpdateAllReq", R"({"EquipIdList": [1], "Owner": "Player", "Operate": "Load"})"},
        {"OutfitBeautyReplaceReq", R"({"HairRef": 100007, "FaceRef": 4, "HairColorRef": 1, "SkinColorRef": 2})"}},
       R"({"AvatarBag/Outfit": {"HairRef": 100007, "HairColorRef": 1}})",
       {.Patch = R"({"Player": {"Gender": "Male"}})"});
}

// Gathered things come back in different ways: some have their successor in the same answer, some
// appear later, and shops refill at fixed times.
TEST_F(SandboxAnswers, BringBackWhatWasGatheredOrSold) {
  // Collecting shellfish 2 brings number 3 at once, but it cannot be collected yet. The animal's
  // successor dates from 12:30, half an hour after the catch. The crop's yield is worked out
  // before the harvest, and the harvest then gives just that one item. Five hours later it is
  // 17:00: the next sync is allowed at 17:30, and the shop's goods last another six hours, until
  // 23:00.
  Play(
      {{"ShellfishCollectReq", R"({"ShellfishNoList": [2]})",
        R"({"ShellfishChangeList/1/ShellfishChangeAdd/NewShellfish/ShellfishNo": 3})"},
       {"ShellfishCollectReq", R"({"ShellfishNoList": [3]})", R"({"Result": "NotReadyToCollect"})"},
       {"AnimalCollectReq", R"({"AnimalNo": 1})"},
       {"StarProductPreCaculateReq", R"({"FarmId": 1})",
        R"({"FarmChangeList/0/FarmChangeCropState/StarProductCount": 1})"},
       {"FarmCropCollectReq", R"({"FarmNoList": [1]})",
        R"({"SiloChangeList/0/SiloItemChangeCount/DeltaItemCount": 1})"},
       {"EventQuestSyncReq", "{}", R"({"CanEventQuestSyncAt": "2026-01-01T17:30:00"})", 5 * 3600},
       {"ShopItemUpdateReq", R"({"ShopNo": 1})",
        R"({"ShopChangeList/0/ShopChangeItemUpdate": {"ItemExpireAt": "2026-01-01T23:00:00", "ItemList/3/State": "Selling"}})"}},
      R"({"TownBag/AnimalList/1": {"AnimalNo": 3, "AnimalRef": 1, "CreatedAt": "2026-01-01T12:30:00"}})",
      {.Patch = R"({"Town": {"FarmList": {"0": {"CropRef": 50100}}}})"});
}

// A guest can be the first to need the missions of a new day, before the player has been at home.
// Then the new list has to be made on the spot, and the present counted in it.
TEST_F(SandboxAnswers, CountAPresentThatIsLeftInAnotherTown) {
  // Today's mission to leave a present is done already.
  Begin({.Patch = R"({"Player": {"DailyMission": {"DailyMission": {"LineList": {
      "DailyMissionLineRef=105": {"LineState": "Closed", "LineValue": 1}}}}}})"});
  Client visitor = Enter(kGuest, kMarlow);
  // After a whole day the finished mission of the patch belongs to yesterday.
  Pass(86400);
  Json answer = visitor.Ask("FriendGiftAddReq", R"({"TownRef": 1, "Pos": {"X": 1, "Y": -2}})");
  // The order of the two changes matters: first the new list, then the count in it. The other way
  // round, the value of 1 would go to the old list and be lost with it.
  ExpectHolds(answer, R"({"DailyMissionChangeList": {
      "0/DailyMissionChangeAdd/NewDailyMission/Type": "DailyMission",
      "1/DailyMissionChangeLineValue": {"DailyMissionLineRef": 105, "LineValue": 1}}})");
  visitor.Ask("TSAccountByeReq");
  Client home = Enter();
  // At home there is nothing left to add, because the list was already made during the visit. A
  // missing change list and an empty one are both accepted.
  EXPECT_EQ(home.Ask("DailyMissionAddReq").value("DailyMissionChangeList", Json::array()), Json::array());
  ExpectHolds(home.State,
              R"({"AvatarBag/DailyMission/DailyMission/LineList/4": {"LineState": "Opened", "LineValue": 1}})");
}

// The missions of the week and of the hundred days also count each day on which the player looks into the chat.
TEST_F(SandboxAnswers, CountTheDaysOnWhichOneLooksIntoTheChat) {
  // The same request is sent three times, so it has names of its own here.
  const char *kLook = "DailyMissionActionReq", *kChat = R"({"DailyMissionAction": "ChatChannel"})";
  // The second look on the same day must change nothing. The third comes 86'400 seconds later, on
  // the next day, and raises the long mission to 2. The patch removes the player's missions, so
  // they also have to be made anew before the first look can count.
  Play({{kLook, kChat}, {kLook, kChat, R"({"DailyMissionChangeList": null})"}, {kLook, kChat, "{}", 86'400}},
       R"({"AvatarBag/DailyMission/TotalMission/LineList/5": {"DailyMissionLineRef": 306, "LineValue": 2}})",
       {.Patch = R"({"Player": {"DailyMission": null}})"});
}

// The player gets as many coins as the shop shows at this level, and the crystals with the bonus for fame.
TEST_F(SandboxAnswers, DeliverWhatTheShopPromisesAndWheelCoinsThoughTheyAreSoldAsCrystals) {
  // Sale 3002 has to bring two kinds of tickets, 30 and 10, and not crystals. The other two
  // purchases are seen in the outcome: 2780 coins are 300 more than the 2480 with which the player
  // begins.
  Play({{"BillingCollectReq", R"({"BillingNo": 1})",
         R"({"TicketChangeList": {"0/TicketItemChangeCount": {"TicketRef": 20000, "DeltaCount": 30},
                                  "1/TicketItemChangeCount": {"TicketRef": 20001, "DeltaCount": 10}}})"},
        {"BillingCollectReq", R"({"BillingNo": 2})"},
        {"BillingCollectReq", R"({"BillingNo": 3})"}},
       R"({"AvatarBag/AvatarMoney": {"Crystal": 320, "Coin": 2780}})", {.Patch = R"({"Player": {"PaymentFirst": true,
           "BillingBox": {"BillingList": [{"BillingNo": 1, "SaleItemRef": 3002}, {"BillingNo": 2, "SaleItemRef": 1001},
                                          {"BillingNo": 3, "SaleItemRef": 2003}]}}})"});
}

// Counting and rewarding must not get in each other's way. A step whose goal is reached stays
// until its reward is fetched, and meanwhile the value goes on growing.
TEST_F(SandboxAnswers, CountOnWhileARewardWaits) {
  constexpr const char *kHarvest = "FarmCropCollectReq", *kClaim = "AchievementRewardCollectReq";
  // "Closed" means here that the goal is reached and the reward can be fetched, and "Opened" that
  // it is still being worked on. The first harvest raises 248 to 250 and changes no state.
  // Fetching the reward of step 11 leads to 12, which 250 already fulfils, so it is "Closed" at
  // once and can be fetched too. Step 13 is not reached and is refused. The second harvest brings
  // 252.
  Play({{kHarvest, R"({"FarmNoList": [1]})",
         R"({"AchievementChangeList": {"0/AchievementChangeValue": {"GroupRef": 1, "NewValue": 250}, "1": null}})"},
        {kClaim, R"({"GroupRef": 1, "AchievementRef": 11})",
         R"({"AchievementChangeList/0/AchievementChangeStep": {"AchivementRef": 12, "State": "Closed"}})"},
        {kClaim, R"({"GroupRef": 1, "AchievementRef": 12})",
         R"({"AchievementChangeList/0/AchievementChangeStep": {"AchivementRef": 13, "State": "Opened"}})"},
        {kClaim, R"({"GroupRef": 1, "AchievementRef": 13})", R"({"Result": "BadState"})"},
        {kHarvest, R"({"FarmNoList": [2]})"}},
       R"({"AvatarBag/AchievementList/0": {"Value": 252, "State": "Opened"}})",
       {.Patch = R"({"Player": {"AchievementList": {
           "GroupRef=1": {"AchivementRef": 11, "Value": 248, "State": "Closed"}}}})"});
}

// What the player had before, in the house, the town and the stores, is entered at the login.
TEST_F(SandboxAnswers, EnterInTheCollectionsWhateverThePlayerGets) {
  // The patch removes both records, so the login has to rebuild them from what the player owns.
  // One piece is missing from the first collection, and buying it adds 40004 alone, because the
  // others were entered before. Artifact 41004 is already known, so its purchase makes no second
  // change, whereas 41008 is new and does.
  Play({{"FurnitureCollectionRewardCollectReq", R"({"CollectionRef": 1})", R"({"Result": "NotCollectedAll"})"},
        {"ShopItemBuyReq", R"({"ShopNo": 2, "SlotNo": 11, "ItemRef": 40004})",
         R"({"FurnitureChangeList/1/FurnitureChangeRecordAdd/AddFurnitureList": [40004]})"},
        {"FurnitureCollectionRewardCollectReq", R"({"CollectionRef": 1})"},
        {"ArtifactItemBuyReq", R"({"ArtifactRef": 41004})", R"({"ArtifactChangeList/1": null})"},
        {"ArtifactItemBuyReq", R"({"ArtifactRef": 41008})",
         R"({"ArtifactChangeList/1/ArtifactChangeRecordAdd/AddArtifactList": [41008]})"}},
       "{}", {.Patch = R"({"Player": {"FurnitureRecord": null, "ArtifactRecord": null,
                                      "AvatarMoney": {"Coin": 9000, "Crystal": 900, "Heart": 900}}})"});
}

// Goods are drawn by chance, so the test does not name them. It checks rules that hold for each
// draw: the number of stands is filled, nothing is there twice, and there is always some
// difference.
TEST_F(SandboxAnswers, BringOtherGoodsWithEachDeliveryAndEachGradeOfAShop) {
  Begin({.Patch = R"({"Player": {"AvatarLevel": {"Level": 20, "RewardLevel": 20},
      "AvatarMoney": {"Coin": 9000, "Crystal": 90, "FreeCrystal": 90},
      "Barn": {"BarnCapacity": 500, "BarnItemList": {"+": [{"BarnItemRef": 55005, "BarnItemCount": 8}],
                                                     "BarnItemRef=55002": {"BarnItemCount": 30}}}}})"});
  Client player = Enter();
  for (int shop : {1, 2}) {
    // Both sets start empty for each shop: `before` holds the last delivery, and `known` all goods
    // seen so far.
    std::set<int> before, known;
    // Each upgrade adds two stands, so the number goes from 4 to 6 to 8. The deliveries before an
    // upgrade fill `known` with goods of the lower grade.
    for (auto [request, stands] : {std::pair{"ShopItemUpdateNowReq", 4},
                                   {"ShopItemUpdateNowReq", 4},
                                   {"ShopUpgradeReq", 6},
                                   {"ShopItemUpdateNowReq", 6},
                                   {"ShopUpgradeReq", 8}}) {
      SCOPED_TRACE(fmt::format("{} {} with {} stands", request, shop, stands));
      // One side is a std::string, so the texts are compared. Two plain literals would compare
      // their addresses.
      bool isDelivery = request == std::string("ShopItemUpdateNowReq");
      // In the format string, doubled braces stand for single ones. Only a delivery has a price,
      // so shop 1 gets {"ShopNo": 1, "CostCrystal": 20} for a delivery and {"ShopNo": 1} for an
      // upgrade.
      Json answer =
          player.Ask(request, fmt::format(R"({{"ShopNo": {}{}}})", shop, isDelivery ? R"(, "CostCrystal": 20)" : ""));
      ASSERT_EQ(answer["Result"], "Success");
      std::set<int> goods;
      // The goods are in the last change of the answer, whatever other changes come before it.
      for (const Json& item : answer["ShopChangeList"].back()["ShopChangeItemUpdate"]["ItemList"]) {
        EXPECT_EQ(item["State"], "Selling");
        goods.insert(item["ItemRef"].get<int>());
      }
      // A set keeps equal goods once, so four stands with one item twice would give 3 here.
      EXPECT_EQ(std::ssize(goods), stands) << "something is there twice";
      EXPECT_NE(goods, before);
      if (!isDelivery) {
        // A higher grade must offer at least one item that has not been seen in this shop. Both
        // sets are sorted, as std::ranges::includes requires.
        EXPECT_FALSE(std::ranges::includes(known, goods)) << "nothing that the lower grade did not have";
      }
      // This copy has to come before the merge, which moves out of `goods` whatever `known` does
      // not have yet.
      before = goods;
      known.merge(goods);
    }
  }
}

// Follows the very first minutes of play. The steps use both ways to a harvest, waiting and
// paying, and both must count for the quest.
TEST_F(SandboxAnswers, LeadANewcomerThroughTheFirstQuestToTheNextLevel) {
  // The quest asks for three harvests. Fields 3 and 1 make two of them and are reported in one
  // change, not one for each field. Field 3 is sown again and finished for a crystal, and its
  // harvest meets the condition. Closing the quest leads to level 2 with 3 points left over. The
  // reward of that level can be fetched once. The orders are opened last, and the outcome checks
  // their slots as well as the next quest.
  Play({{"MainQuestAcceptReq", R"({"MainQuestRef": 20000})"},
        {"FarmCropAddReq", R"({"FarmNoList": [3], "CropRef": 50001})"},
        {"FarmCropCollectReq", R"({"FarmNoList": [3, 1]})",
         R"({"MainQuestChangeList": {"0/MainQuestChangeState": {"Value1": 2, "State": "Opened"}, "1": null}})", 120},
        {"FarmCropAddNowReq", R"({"FarmNo": 3, "CropRef": 50001})"},
        {"FarmCropFinishNowReq", R"({"FarmNo": 3, "CropRef": 50001, "CostCrystalSum": 1})"},
        {"FarmCropCollectReq", R"({"FarmNoList": [3]})",
         R"({"MainQuestChangeList/0/MainQuestChangeState": {"Cond1": true, "State": "WaitForClose"}})"},
        {"MainQuestCloseReq", R"({"MainQuestRef": 20000})",
         R"({"LevelChangeList/0/AvatarLevelChangeLevel": {"NewLevel": 2, "DeltaLevel": 1, "NewExp": 3}})"},
        {"LevelRewardCollectReq", R"({"Level": 2})"},
        {"LevelRewardCollectReq", R"({"Level": 2})", R"({"Result": "BadRewardLevel"})"},
        {"BoardOrderOpenReq", "{}"}},
       R"({"AvatarBag": {"MainQuest": {"MainQuestRef": 20001, "State": "Add"}, "AvatarMoney/Coin": 390,
                         "AvatarLevel/Exp": 3, "BoardOrderItemList/5/SlotNo": 7,
                         "BoardOrderItemList/0": {"SlotNo": 2, "MaterialList": [{"ItemRef": 20120, "Count": 1}]}}})",
       {.Situation = "Newcomer",
        .Patch = R"({"Operators": {"Account": {"HasAvatar": true}}, "Player": {"AvatarLevel": {"Exp": 10}}})"});
}

// The next quest depends on a level whose reward has been fetched, so closing the old quest is not
// always the moment at which it comes.
TEST_F(SandboxAnswers, GiveTheNextQuestAsSoonAsItCanBeAccepted) {
  // Closing quest 20005 raises the points from 519 to 819, but the level is still 9 and nothing
  // follows. The reward for level 9 does not bring the quest either. One harvest is then enough
  // for level 10, and fetching the reward of this level finally adds 20006.
  Play(
      {{"MainQuestCloseReq", R"({"MainQuestRef": 20005})",
        R"({"LevelChangeList/0/AvatarLevelChangeExp/NewExp": 819, "MainQuestChangeList/1": null})"},
       {"LevelRewardCollectReq", R"({"Level": 9})", R"({"MainQuestChangeList": null})"},
       {"FarmCropCollectReq", R"({"FarmNoList": [1]})", R"({"LevelChangeList/0/AvatarLevelChangeLevel/NewLevel": 10})"},
       {"LevelRewardCollectReq", R"({"Level": 10})",
        R"({"MainQuestChangeList/0/MainQuestChangeAdd/MainQuestRef": 20006})"}},
      R"({"AvatarBag/MainQuest": {"MainQuestRef": 20006, "State": "Add"}})",
      {.Patch = R"({"Player": {"AvatarLevel": {"Level": 9, "Exp": 519, "RewardLevel": 8},
                                "MainQuest": {"MainQuestRef": 20005, "State": "WaitForClose", "Cond1": true}}})"});
}

// The client sends the price it has shown, as free, reduced or full. Where this does not agree
// with the card, the draw has to be refused.
TEST_F(SandboxAnswers, DrawCardsAtThePriceThatIsShown) {
  // The free draw can be had once, and after it the player cannot pay for the full one. Card 3 is
  // reduced, so it needs the Status flag and then costs 8 crystals. The wheel costs 10: all 4 of
  // ticket 20000, and 6 of the 8 of ticket 20001. Card 1103 reports a WinCount of 1 for its
  // bundle, can be drawn twice, and has an Amount of 0 afterwards, so Amount tells how many draws
  // are left.
  Play({{"GachaNewPickReq", R"({"CardID": 1, "PickCount": 1, "IsFree": true})", R"({"WinCount": 1})"},
        {"GachaNewPickReq", R"({"CardID": 1, "PickCount": 1, "IsFree": true})", R"({"Result": "BadFreePick"})"},
        {"GachaNewPickReq", R"({"CardID": 1, "PickCount": 1})", R"({"Result": "BadInsufficientExpenses"})"},
        {"GachaNewPickReq", R"({"CardID": 3, "PickCount": 1})", R"({"Result": "BadConfigDiscount"})"},
        {"GachaNewPickReq", R"({"CardID": 3, "PickCount": 1, "Status": true})",
         R"({"MoneyChangeList/0/AvatarMoneyChangeCrystal": {"NewCrystal": 50, "DeltaCrystal": -8}})"},
        {"GachaNewPickReq", R"({"CardID": 1, "PickCount": 10})", R"({"Result": "BadInsufficientExpenses"})"},
        // A wheel of fortune takes bought coins first, and then those that were given. Card 1103 draws ten turns of
        // another wheel at once, twice a day.
        {"GachaNewPickReq", R"({"CardID": 1001, "PickCount": 1})",
         R"({"TicketChangeList/0/TicketItemChangeCount": {"TicketRef": 20000, "DeltaCount": -4},
            "TicketChangeList/1/TicketItemChangeCount": {"TicketRef": 20001, "DeltaCount": -6}})"},
        {"GachaNewPickReq", R"({"CardID": 1103, "PickCount": 1})", R"({"WinCount": 1})"},
        {"GachaNewPickReq", R"({"CardID": 1103, "PickCount": 1})", R"({"WinCount": 1})"},
        {"GachaNewPickReq", R"({"CardID": 1103, "PickCount": 1})", R"({"Result": "BadCardBagLimitCount"})"},
        {"GetBattleTicketRewardReq", R"({"Level": 2})", R"({"NormalPirzeList": [1, 2]})"},
        {"GetBattleTicketRewardReq", R"({"Level": 3})", R"({"Result": "InternalErr"})"}},
       R"({"AvatarBag/GachaNewChangeList/0": {"IsFree": false, "Amount": 1}, "AvatarBag/GachaNewChangeList/2/Amount": 1,
          "AvatarBag/GachaNewChangeList/10": {"ID": 1103, "Amount": 0}})",
       {.Patch = R"({"Player": {"TicketList": {"+": [{"TicketRef": 20000, "Count": 4}, {"TicketRef": 20001, "Count": 8},
                                                    {"TicketRef": 7000, "Count": 70}]}}})"});
}

// Some answers have no result for a full barn, and any other failure would end the game. So these presents fit into a
// full barn.
TEST_F(SandboxAnswers, BringEveryPresentIntoAFullBarn) {
  // The barn has a capacity of 37, and the first present brings it to 38, so it is let in beyond
  // the limit. The package is the exception: its answer has a result for a full barn and must use
  // it. After eight more days, day 5 is attended as usual, and 6 to 8 are made up for with the
  // extra request, in order.
  Play(
      {{"PackageItemCollectReq", R"({"PackageNo": 1})", R"({"Result": "OverflowStuffCapacity"})"},
       {"AttendanceBasicAttendReq", R"({"Month": 1, "DayNo": 4})",
        R"({"BarnChangeList/0/BarnItemChangeCount": {"BarnItemRef": 55002, "DeltaItemCount": 1, "NewTypeCount": 38}})"},
       {"AttendanceEventAttendReq", R"({"AttendanceEventRef": 1, "DayNo": 5})"},
       {"SpecialItemEventBuyReq", R"({"SaleItemRef": 501})"},
       {"CurrencyShopBuyReq", R"({"Slot": 1})"},
       {"AdvertRewardCollectReq", R"({"AdvertRef": 13})"},
       {"LevelGuideRewardCollectReq", R"({"LevelGuideRef": 1})"},
       {"LevelChanceShopBuyReq", R"({"SaleItemRef": 601})"},
       // The player has missed some days, and can make up for the presents up to the eighth.
       {"AttendanceBasicAttendReq", R"({"Month": 1, "DayNo": 5})", "{}", 8 * 86'400},
       {"AttendanceBasicExtraAttendReq", R"({"Month": 1, "DayNo": 6})"},
       {"AttendanceBasicExtraAttendReq", R"({"Month": 1, "DayNo": 7})"},
       {"AttendanceBasicExtraAttendReq", R"({"Month": 1, "DayNo": 8})"}},
      "{}", {.Patch = R"({"Player": {"Barn": {"BarnCapacity": 37}, "AvatarMoney": {"Crystal": 900},
            "AvatarLevelChanceShop": {"SaleItemRef": 601, "ExpireAt": "now+01:00:00"}},
          "Events": {"AvatarAttendanceEventList": {"0": {"LastAttendDayNo": 4, "CanAttendDayNo": 5}}}})"});
}

// A refusal has to be complete: no part of the request may be carried out, nobody may hear of it,
// and the state must be the same afterwards. Several cases therefore begin with a part that would
// succeed by itself.
TEST_F(SandboxAnswers, ChangeNothingWhenTheyRefuse) {
  // The silo has room for one more harvest.
  Begin({.Patch = R"({"Operators": {"Account": {"LoginAt": "now"}},
                      "Player": {"AvatarMoney": {"Coin": 19, "Crystal": 0}, "Silo": {"SiloCapacity": 53}},
                      "Town": {"FarmList": {"FarmNo=12": {"CropRef": 50102, "GrowAt": "now+04:00:00"}}}})"});
  // The state of a first login, to be compared with a later one. No time passes in this test, so
  // nothing grows or renews between the two.
  Json before = Enter().State;
  // isMistake tells whether the refusal also has to be entered as a complaint. Running short of
  // money, goods or room can happen to any player and is none, while a wrong number or a forbidden
  // place is. In "FarmNoList": [1, 2] there is room for field 1 alone, and still neither may be
  // harvested. In [1, 1] the second harvest finds no crop, which must undo the first. Offering 1
  // crystal is too little, and 99 would be enough, but the player has none.
  struct {
    const char *request, *fields, *result;
    bool isMistake;
  } cases[] = {
      {"FarmCropCollectReq", R"({"FarmNoList": [1, 2]})", "OverflowStorage", false},
      {"TutorialSaveReq", R"({"TutorialRef": 7, "State": "Add"})", "BadTutorialRef", true},
      {"FarmCropCollectReq", R"({"FarmNoList": [1, 1]})", "CropNotExist", true},
      {"FarmCropAddReq", R"({"FarmNoList": [11, 99], "CropRef": 50001})", "BadFarmNo", true},
      {"FarmCropAddReq", R"({"FarmNoList": [11], "CropRef": 50005})", "UnderflowStorage", false},
      {"FarmAddReq", R"({"FarmRef": 1009, "TownRef": 1, "Pos": {"X": 22, "Y": 4}})", "UnderflowCoin", false},
      {"TreeReviveReq", R"({"TreeNo": 4})", "UnderflowCoinCrystal", false},
      {"ArtifactItemBuyReq", R"({"ArtifactRef": 41004})", "UnderflowMoney", false},
      {"ArtifactItemBuyReq", R"({"ArtifactRef": 41011})", "BadLevLimit", true},
      {"FarmCropFinishNowReq", R"({"FarmNo": 10, "CostCrystalSum": 1})", "BadCrystalCost", false},
      {"FarmCropFinishNowReq", R"({"FarmNo": 10, "CostCrystalSum": 99})", "UnderflowCrystal", false},
      // Stardust cannot be used on a golden seed, whose product depends on the weather.
      {"UseLuckyPowderReq", R"({"FarmList": [{"FieldId": 12}], "LuckyPowderId": 7000})", "BadUseTicket", true},
      {"FactoryProductAddReq", R"({"FactoryNo": 1, "ItemRef": 20120})", "BadRecipeFactory", true},
      {"BarnItemBuyNowReq", R"({"ItemList": [{"ItemRef": 55001, "Count": -5}], "CostCrystal": -5})", "BadBarnItemList",
       true},
      {"RanchMoveReq", R"({"RanchNo": 1, "TownRef": 1, "Pos": {"X": 4, "Y": 0}, "Direction": "West"})", "BadRanchPos",
       true},
      {"FieldDecoAddReq", R"({"ArtifactRef": 41001, "TownRef": 1, "Pos": {"X": 15, "Y": 3}})", "BadFieldDecoPos", true},
      // These places are in the lake and on a site that is still wild.
      {"FarmMoveReq", R"({"FarmNo": 1, "Pos": {"X": 10, "Y": -45}})", "BadTownPermit", true},
      {"FarmMoveReq", R"({"FarmNo": 1, "Pos": {"X": 27, "Y": 12}})", "BadTownPermit", true},
      // These places are beyond the wall and on the bed.
      {"DecoItemMoveReq", R"({"DecoItemNo": 3, "TownRef": 1, "Pos": {"X": 4, "Y": 0}})", "BadAvatarPos", true},
      {"DecoItemMoveReq", R"({"DecoItemNo": 3, "TownRef": 1, "Pos": {"X": 1, "Y": -2}})", "BadAvatarPos", true},
      {"FieldDecoAddReq", R"({"ArtifactRef": 41001, "TownRef": 9, "Pos": {"X": 22, "Y": 4}})", "NotAddedTownRef", true},
  };
  {
    Client player = Enter();
    for (auto& c : cases) {
      // Complaints pile up over the whole test, so each case counts from what was there before it.
      std::size_t complaints = sandbox_->Complaints().size();
      // Compares the whole answer, so a change list beside the result makes the case fail.
      EXPECT_EQ(player.Ask(c.request, c.fields), (Json{{"Result", c.result}})) << c.request << c.fields;
      EXPECT_EQ(sandbox_->Complaints().size() - complaints, c.isMistake ? 1u : 0u) << c.request << c.fields;
    }
    // Changes must not reach the client as news either, and this covers all cases together.
    EXPECT_EQ(player.TakeNews(), Json::array());
  }
  // The player of the block above is gone by now. An empty difference means that no field of the
  // state has changed, including those that no case names.
  EXPECT_EQ(Json::diff(before, Enter().State), Json::array());
}
