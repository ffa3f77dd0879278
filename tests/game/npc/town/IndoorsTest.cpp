/*
 * Plays the town as someone who goes into shops, a beauty shop and an aquarium, and checks who is
 * active there, what they do and who is left outside afterwards. A test arrives in the town, goes
 * in through the fixture's helper, acts by touches or by events sent directly, and then looks at
 * the townsfolk again. The helpers share the spot on which the player came in, so going out works
 * only after going in. The last test enters no building but travels between two towns and counts
 * townsfolk and agents.
 */
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/core/SceneTransitions.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/quests/EventQuestData.h"
#include "game/data/town/TownData.h"
#include "game/services/quests/QuestManager.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "schema/wire/Quest.h"
#include "tests/game/npc/town/AmongTownsfolk.h"

namespace {

class Indoors : public AmongTownsfolk {
 protected:
  // Counts only buildings of the wanted type, because the second half of the condition is not
  // reached for the others. With index 1 the first match sees 1 != 0, lowers the index to 0 and is
  // passed over; the second sees 0 != 0 and is entered.
  void GoInto(IdentifierType type, int index = 0) {
    for (const auto& [id, building] : BuildingManager::Instance().Ctrls) {
      if (id.Type() != type || index-- != 0) continue;
      // The door is looked up on the building's scene object, so the model is loaded first.
      building->EnsureModelLoaded();
      engine::Vector3 door = SceneHelper::GetBuildingSpawnPoint(building->GetSceneObject())->Position();
      StandAt({door.x, door.z});
      Tap(building->GetSceneObject());
      break;
    }
    Touch("BuildingEnter");
    WaitUntilIn(false);
    // Taken after the change of scene, so this is a place in the room. GoOut puts the player back
    // on it before tapping the exit.
    entrance_ = Player().currentPosition;
  }

  void GoOut() {
    StandAt(entrance_);
    Tap(SceneHelper::FindExitWarp());
    WaitUntilIn(true);
  }

  // Keeps the order of the manager's list, so comparing two results with == also demands the same
  // order.
  static std::vector<NPC*> Seen() {
    std::vector<NPC*> seen;
    for (auto& npc : NPCManager::Instance().GetNPCList()) {
      if (npc->object->IsActive()) seen.push_back(npc.Get());
    }
    return seen;
  }

 private:
  void WaitUntilIn(bool isOutdoor) {
    WaitUntil([=] { return DataManager::Instance().IsOutdoor() == isOutdoor && UIManager::Instance().IsBasicState(); });
    Pass(2);
  }

  Vector2 entrance_;
};

}  // namespace

TEST_F(Indoors, TheKeeperIsInTheShopOnlyAndFetchesNewGoodsForCrystals) {
  Arrive(R"({"Town": {"ShopList": {"ShopNo=2": {"ItemList": []}}}})");
  std::vector<NPC*> outside = Seen();
  GoInto(IdentifierType::Shop, 1);
  ASSERT_EQ(Seen(), std::vector{Villager(kTobin)});
  Picture("keeper");
  Tap(Villager(kTobin));
  Touch("ObjRefresh");
  Touch("Header/Ranking");  // opens a screen while the player walks to the counter
  Pass(4);
  EXPECT_EQ(UIManager::Instance().GetCurrentState(), UIState::GUIView);
  PressBack();
  WaitUntilFree();
  Pass(1);

  Tap(Villager(kTobin));
  Touch("ObjRefresh");
  WaitForLine("New goods come in");
  EXPECT_EQ(TextOf("0_Refresh"), "8");  // the price for the four full hours that are left
  Picture("refresh");
  Touch("0_Refresh");
  Pass(0.5);
  Touch("0_Refresh");
  WaitForAnswer("ShopItemUpdateNowReq");
  WaitUntilFree();

  Tap(Villager(kTobin));
  Touch("Talk");
  WaitForLine("Birch, mostly");
  EXPECT_GT(Player().currentPosition.y, Villager(kTobin)->currentPosition.y + 1.5f) << "before the counter";
  Touch("2_End");
  WaitUntilFree();
  Pass(1);
  GoOut();
  EXPECT_EQ(Seen(), outside);
  EXPECT_FALSE(Villager(kTobin));
}

TEST_F(Indoors, GoodsThatHaveChangedByThemselvesAreNotChangedAgain) {
  Arrive(R"({"Town": {"ShopList": {"ShopNo=2": {"ItemExpireAt": "now+00:03:00"}}}})");
  GoInto(IdentifierType::Shop, 1);
  Tap(Villager(kTobin));
  Touch("ObjRefresh");
  WaitForLine("New goods come in");
  EXPECT_EQ(TextOf("0_Refresh"), "1");
  // The goods expire after 180 seconds and the clock jumps by 200 while the offer is on the
  // screen. The button is therefore touched for goods that have changed already, and neither touch
  // may send a request.
  Skip(200);
  Touch("0_Refresh");
  Pass(0.5);
  Touch("0_Refresh");
  WaitUntilFree();
  EXPECT_EQ(servers->CountOf("ShopItemUpdateNowReq"), 0);
}

TEST_F(Indoors, TheHairDesignerComesToTheChairAndGoesBack) {
  Arrive();
  GoInto(IdentifierType::BeautyShop);
  ASSERT_EQ(Seen(), std::vector{Villager(kOdette)});
  NPC& odette = *Villager(kOdette);
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::UI_STATE_BEAUTYSHOP_ENTER);
  WaitUntil([&] { return odette.GetCurrentCharacterState() == State::HAIR_CUT; });
  // The chair and the place to which she returns are 1.96 apart. With a tolerance of 0.6 around
  // each, no single position can pass both checks.
  EXPECT_LT(engine::Distance(odette.currentPosition, {-2, -0.96f}), 0.6f);
  Picture("hair-designer");
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::UI_STATE_BEAUTYSHOP_LEAVE);
  WaitUntil([&] { return engine::Distance(odette.currentPosition, {-2, 1}) < 0.6f; });
}

TEST_F(Indoors, AVisitorOfTheAquariumGivesItsCoinsOnce) {
  Arrive();
  for (int visit = 0; visit < 2; visit++) {
    GoInto(IdentifierType::Aquarium);
    ASSERT_FALSE(Seen().empty()) << visit;
    if (visit == 0) {
      auto coinOf = [](NPC* npc) {
        return npc->GetComponent<CharacterWidgetHolder>()->GetUI3D(CharacterUI3D::RewardCue);
      };
      std::vector<NPC*> visitors = Seen();
      auto giver = std::ranges::find_if(visitors, coinOf);
      ASSERT_NE(giver, visitors.end());
      Picture("aquarium");
      Tap(coinOf(*giver));
      WaitForAnswer("AquariumFishRewardCollectReq");
      // The same visitor is asked again and has no coin left; a tap on it now brings words
      // instead.
      EXPECT_FALSE(coinOf(*giver));
      Pass(1);
      Tap(*giver);
      WaitUntil([] { return !Bubble().empty(); });
    }
    GoOut();
    for (std::int32_t visitor : {3001, 3002, 3003}) EXPECT_FALSE(Villager(visitor)) << visitor;
    Skip(3600);
  }
}

TEST_F(Indoors, WhoCameForAnEventQuestIsGoneIfItEndsIndoors) {
  Arrive();
  QuestManager& quests = QuestManager::Instance();
  auto quest = quests.FillEventQuestData(40001, Kivra::EventQuestState::Opened, nullptr, 1, 0, 0);
  QuestManager::CallEventQuestNpc(*quest);
  Pass(1);
  ASSERT_TRUE(Villager(kLinnet));
  GoInto(IdentifierType::Shop, 1);
  // The quest closes while the player is in the shop, so its visitor must not be found when the
  // player comes out.
  quests.OnEventQuestClosed(quest);
  GoOut();
  EXPECT_FALSE(Villager(kLinnet));
}

TEST_F(Indoors, EachTownHasItsOwnTownsfolk) {
  Arrive();
  std::size_t atHome = Seen().size(), agents = AgentManager::Instance().Agents().size();
  for (std::int64_t town : {std::int64_t{-1}, Me().HomeTownID}) {
    SceneHelper::LeaveTown(town, 0);
    WaitUntil(
        [&] { return DataManager::Instance().Town && Town().ID == town && UIManager::Instance().IsFreeUIState(); }, 60);
    Pass(10);
    EXPECT_EQ(Villager(kMoss) != nullptr, town == -1);
    EXPECT_EQ(AgentManager::Instance().Agents().size(), agents);
    DialogManager::Instance().SpeakMessage("MPC_NoPath");
    WaitUntil([] { return Bubble() == "I can't get there."; });
    Picture("town" + std::to_string(town == -1));
  }
  EXPECT_EQ(Seen().size(), atHome);
}
