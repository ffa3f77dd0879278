/*
 * Sends the player in and out of a town's buildings and checks what the rooms show and what has
 * become of the town meanwhile. A test enters with a patch of the town's data, goes in with GoInto
 * and comes back with GoOut. In between it may skip time or use Tell to deliver a server's notice,
 * as changes that happen indoors have to show outside afterwards. Survey turns the town into text
 * for comparison, and the last test compares counts of objects to find what visits leave behind.
 */
#include "engine/platform/log/Census.h"
#include "engine/scene/Template.h"
#include "game/characters/looks/EquipParts.h"
#include "game/data/town/SiteData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/buildings/VisitorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/world/buildings/AquariumController.h"
#include "game/world/decorations/SiteController.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "game/world/finds/TreasureBoxManager.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/rooms/ShopDisplay.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/design/Npc.h"
#include "schema/wire/Farm.h"
#include "schema/wire/Landmark.h"
#include "schema/wire/Tree.h"
#include "schema/wire/WareHouse.h"
#include "tests/game/world/things/StandingTown.h"

namespace {

class Doors : public StandingTown {
 protected:
  // Neither search is checked for null, so the player must be in a room with a display that has
  // this slot.
  static engine::SceneObject* Slot(int number) { return Find("SocketDisplay")->Find(std::to_string(number)); }
  static std::string GoodsOn(int slot) {
    auto* goods = Slot(slot)->GetComponentInChildren<ShopDisplay>();
    return goods ? goods->object->Name() : "";
  }
  // Leaves only the indoor pictures of the given helper, so one that hangs outdoors does not
  // count.
  static std::vector<UIPropProfile*> Pictures(std::int64_t whose) {
    auto all = GameManager::Scene->FXGroup->GetComponentsInChildren<UIPropProfile>();
    std::erase_if(all, [&](auto* picture) { return picture->helperID != whose || picture->isOutdoor; });
    return all;
  }

  // Returns the places of all buildings, and a map of the free, built-up and blocked cells.
  static std::string Survey() {
    // The result is one string, so two surveys can be compared directly. The order of the
    // buildings counts too, not only their places.
    std::string seen;
    for (auto* holder : GameManager::Scene->BuildingGroup->GetComponentsInChildren<ModelHolder>())
      seen += fmt::format("{} {}/{}, ", holder->modelName, holder->currentPosition.x, holder->currentPosition.y);
    for (int y = -24; y <= 24; y++) {
      seen += '\n';
      for (int x = -24; x <= 24; x++) {
        bool isFree = GridSystem::Instance().IsPlaceable(true, {x, x, y, y});
        // A cell that cannot be walked on is '#', whether or not it is placeable. An 'o' can be
        // walked on but not built on.
        seen += !GridSystem::Instance().IsWalkable(true, x, y) ? '#' : isFree ? '.' : 'o';
      }
    }
    return seen;
  }
};

TEST_F(Doors, ShopsShowTheirGoodsAndTheTownIsUnchangedAfterwards) {
  situation = "Village";
  // Item 3 of shop 1 has already been bought by helper 7. That is why slot 4 of the tailor shows a
  // sold-out sign and one picture of that helper hangs in the room.
  EnterAt({12, -2}, R"({"Operators": {"Visitors": 0}, "Town": {"AnimalList": [],
      "ShopList": {"ShopNo=1": {"ItemList": {"3": {"BuyerId": 7}}}}}})");
  LoadEverything();
  // Taken only after everything is loaded, as a building that appeared later would look like a
  // change made by the visits.
  std::string town = Survey();

  GoInto(kCarpenter);
  EXPECT_EQ(GoodsOn(11), "Furniture_Stove");
  EXPECT_EQ(GoodsOn(15), "Furniture_Rug_Goods");
  EXPECT_EQ(GoodsOn(14), "Furniture_Piano_dp");
  EXPECT_TRUE(Slot(16)->Find("Frame")->IsActive());
  EXPECT_EQ(Slot(16)->GetComponent<ShopDisplay>()->refId, 40103);
  Picture("carpenter");
  GoOut();

  GoInto(kTailor);
  for (auto [slot, goods] : {std::pair{1, 110003}, {2, 111004}}) {
    const auto& worn = Slot(slot)->GetComponentInChildren<EquipParts>()->datas;
    std::string name = Designs().Equipment->Item(goods)->Name();
    // A figure wears other parts as well, so one match is enough. Parts without a prefab are
    // passed over before their name is read.
    auto isGoods = [&](const EquipPartData& part) { return part.prefab && part.prefab->Root().Name() == name; };
    EXPECT_TRUE(std::ranges::any_of(worn, isGoods)) << name;
  }
  EXPECT_EQ(GoodsOn(4), "SoldOutA01");
  EXPECT_EQ(Pictures(7).size(), 1u);
  Picture("tailor");
  GoOut();
  EXPECT_TRUE(Pictures(7).empty());
  EXPECT_EQ(Survey(), town);

  // New goods arrive while the player is in the shop.
  GoInto(kTailor);
  Skip(5 * 3600);
  // The skipped hours make the shop's goods due for a change, but the display can only follow once
  // the answer is here.
  WaitForAnswer("ShopItemUpdateReq");
  Pass(2);
  EXPECT_NE(GoodsOn(4), "SoldOutA01");
  EXPECT_TRUE(Pictures(7).empty());
  EXPECT_EQ(servers->CountOf("ShopItemUpdateReq"), 1);
  Picture("tailor-anew");
}

TEST_F(Doors, TheAquariumsVisitorsShareItsTillAnewAtEachVisit) {
  EnterAt({-17, -2},
          R"({"Town": {"Aquarium": {"FishRewardInfo": {"RemainFishReward": 150, "FishRewardPerTime": 0}}}})");
  // Nothing is added to the till as time passes, so the coins of the visitors must add up to 150
  // at each of the three visits.
  for (int visit = 0; visit < 3; visit++) {
    GoInto(kAquarium);
    int coins = 0;
    // The set is new for each visit. A visitor may come again another time but must not be listed
    // twice at once, as insert would then report false.
    std::set<std::int32_t> folk;
    for (const auto& visitor : Buildings().FindAquarium()->Data->InteriorData->VisitorList) {
      coins += visitor->Coin;
      EXPECT_TRUE(folk.insert(visitor->NpcRef->ID()).second);
      EXPECT_TRUE(Find(InstanceID{IdentifierType::Npc, visitor->NpcRef->ID()}));
    }
    EXPECT_EQ(coins, 150);
    Picture("aquarium");
    GoOut();
  }
}

TEST_F(Doors, TheAquariumHasItsVisitorsForWhoComesInRightThere) {
  EnterAt({-17, -2},
          R"({"Town": {"Aquarium": {"FishRewardInfo": {"RemainFishReward": 150, "FishRewardPerTime": 0}}}})");
  GoInto(kAquarium);
  // The player now starts inside the room and does not come through GoInto, so the visitors have
  // to be set up on this way as well.
  SignInAgain();
  ASSERT_FALSE(Data().IsOutdoor());
  Pass(1);
  const auto& visitors = Buildings().FindAquarium()->Data->InteriorData->VisitorList;
  // With an empty list the loop below would check nothing and pass.
  ASSERT_FALSE(visitors.empty());
  for (const auto& visitor : visitors) EXPECT_TRUE(Find(InstanceID{IdentifierType::Npc, visitor->NpcRef->ID()}));
}

TEST_F(Doors, WhatEndsOrGrowsMeanwhileIsSoOnComingOut) {
  constexpr InstanceID kReeds{IdentifierType::Site, 1}, kOldPier{IdentifierType::Site, 1009};
  constexpr InstanceID kStore{IdentifierType::WareHouse, 1};
  EnterAt({0, -2}, R"({"Town": {"SiteDic": {"1": {"FieldSlotRefs": []}}}})");
  auto& sites = SiteManager::Instance().Ctrls;
  // The cells are copied now, because both controllers are gone by the time the cells are looked
  // at again.
  GridPos reeds = sites.Find(kReeds)->Data->GridPos, pier = sites.Find(kOldPier)->Data->GridPos;
  std::string store = ModelOf(kStore);
  ASSERT_EQ(TreasureBoxManager::Instance().Ctrls.Count(), 1);
  Tell<Kivra::SiteChangeNoti>(R"({"SiteChangeList": [{"SiteChangeAdd": {"FieldSlotRef": 1, "TownRef": 1}}]})");
  Pass(3);
  // The work on the first site must still be going on when the player goes in, or its absence in
  // the room would mean nothing.
  ASSERT_TRUE(IsPlaying("FX_UnderConstruct_Soil"));

  GoInto(Home());
  EXPECT_FALSE(IsPlaying("FX_UnderConstruct_Soil")) << "in the room";
  Tell<Kivra::SiteChangeNoti>(R"({"SiteChangeList": [{"SiteChangeAdd": {"FieldSlotRef": 1009, "TownRef": 1}}]})");
  Tell<Kivra::WareHouseChangeNoti>(
      R"({"WareHouseChangeList": [{"WareHouseChangeUpgrade": {"WareHouseNo": 1, "WareHouseRef": 103}}]})");
  // The work on both sites and the warehouse's upgrade run out while the player is indoors, and so
  // does the treasure box, which must be gone even before they come out.
  Skip(51 * 60);
  Pass(2);
  EXPECT_EQ(TreasureBoxManager::Instance().Ctrls.Count(), 0);
  GoOut();

  EXPECT_FALSE(sites.Find(kReeds) || sites.Find(kOldPier));
  EXPECT_FALSE(Has(reeds, GridOccupants::Site) || Has(pier, GridOccupants::Site));
  EXPECT_NE(ModelOf(kStore), store);
  // An empty name would also differ from the old model, so the check above is not enough alone.
  EXPECT_NE(ModelOf(kStore), "");
  EXPECT_FALSE(GridSystem::Instance().IsWalkable(true, 2, -16));
  // The lemurs are still there as the player comes out and must be gone 5 seconds later, although
  // the upgrade ended during the visit.
  EXPECT_FALSE(Buildings().Ctrls.Find(kStore)->GetLemurs().empty());
  Pass(5);
  EXPECT_TRUE(Buildings().Ctrls.Find(kStore)->GetLemurs().empty());
}

TEST_F(Doors, TheAquariumsCoinStaysOutsideAndPowderThatIsStrewnMeanwhileGlitters) {
  constexpr InstanceID kPlot{IdentifierType::Farm, 1}, kTree{IdentifierType::Tree, 1};
  EnterAt({0, -2},
          R"({"Town": {"Aquarium": {"FishRewardInfo": {"RemainFishReward": 100000, "FishRewardPerTime": 0}}}})");
  LoadEverything();
  // The widget is kept from before the visit, so the later checks show that the same one is hidden
  // indoors and shown again.
  auto coin = Buildings().FindAquarium()->coinWidget;
  ASSERT_TRUE(coin && coin->IsActive());
  // Looks the model up anew at each call, so the answer holds even if a notice has replaced the
  // model.
  auto glitters = [](const InstanceID& thing) {
    return Find(thing)->GetComponent<ModelHolder>()->Model()->At("powder_effect/Powder_effect_1")->IsActive();
  };
  ASSERT_FALSE(glitters(kPlot) || glitters(kTree));

  GoInto(Home());
  EXPECT_FALSE(coin->IsActive());
  // Both notices arrive while the player is indoors, so the glitter must be there on coming out
  // without another message.
  Tell<Kivra::FarmChangeNoti>(R"({"FarmChangeList": [{"FarmChangeCropState": {
      "FarmNo": 1, "CropRef": 50001, "LuckyPowder": 1, "LuckyPowderCount": 2, "EffectLevel": 2}}]})");
  Tell<Kivra::TreeChangeNoti>(R"({"TreeChangeList": [{"TreeChangeState": {
      "TreeNo": 1, "State": "Growing", "RemainCount": 6, "LuckyPowder": 1, "LuckyPowderCount": 3}}]})");
  GoOut();
  EXPECT_TRUE(coin->IsActive());
  EXPECT_TRUE(glitters(kPlot));
  EXPECT_TRUE(glitters(kTree));
}

TEST_F(Doors, TenTownsAndTenRoomsLeaveNoMoreBehindThanTwo) {
  // The bird bath is replaced, because its bird comes and goes at random.
  EnterAt({0, -2}, R"({"Town": {"DayNightState": "DayAlways", "FieldDecoList": {"FieldDecoNo=17":
      {"ArtifactRef": 41001}}}})");
  // Adds up the children of all pools that share a parent with "Prop Pool", not just of that one.
  auto pooled = [] {
    int models = 0;
    for (const auto* pool : Find("Prop Pool")->Parent()->Children()) models += pool->ChildCount();
    return models;
  };
  // Hens and townsfolk make the counts vary a little, so the first two and the last two are compared.
  auto expectNoGrowth = [&](const char* what, const std::function<void()>& twice) {
    std::map<std::string, std::vector<int>> counts;
    // Runs five times and measures after each pair of visits, which makes ten visits and five
    // numbers in each row.
    for (int done = 0; done < 10; done += 2) {
      twice();
      // Models still on their way would be missing from the count and make the rows uneven.
      LoadEverything();
      Pass(1);
      using enum engine::Census::Kind;
      auto census = engine::Census::Take();
      counts["objects"].push_back(census[Objects]);
      counts["components"].push_back(census[Components]);
      counts["subscriptions"].push_back(census[Subscriptions]);
      counts["materials"].push_back(census[Materials]);
      counts["textures"].push_back(census[Textures]);
      counts["pooled models"].push_back(pooled());
    }
    for (const auto& [kind, row] : counts) {
      // The lower of the last two must not exceed the higher of the first two. A row of 100, 103,
      // 101, 102, 104 passes, as 102 is below 103. Steady growth such as 100, 102, 104, 106, 108
      // fails, as 106 is above 102.
      EXPECT_LE(std::min(row[3], row[4]), std::max(row[0], row[1]))
          << kind << " after " << what << ": " << testing::PrintToString(row);
    }
  };
  expectNoGrowth("towns", [&] {
    // The way leads to the neighbour and back home, so each count is taken in the same town.
    for (std::int64_t town : {Sandbox::kNeighbour, Me().HomeTownID}) {
      TravelTo(town);
      LoadEverything();
    }
  });
  expectNoGrowth("rooms", [&] {
    for (const InstanceID& building : {Home(), kTailor}) {
      GoInto(building);
      GoOut();
    }
  });
}

}  // namespace
