/*
 * Plays short lists of film steps through a MovieController in a played town and checks what the
 * world looks like afterwards. Begin puts the controller on a new scene object and starts it, and
 * WaitForEnd blocks until the finish action has set the shared flag isOver_, so one film must be
 * waited for before the next begins. The cases cover ruins whose upgrade the servers refuse, the
 * way out of a room, and a villager who travels, talks and leaves.
 */
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/tutorial/movies/MovieController.h"
#include "game/world/props/DeliveryDragon.h"
#include "game/world/props/DeliveryPot.h"
#include "schema/wire/BeautyShop.h"
#include "schema/wire/Shop.h"
#include "tests/game/rooms/PlayedRooms.h"

namespace {

using enum E_MOVIE_ACTION;

class MovieSteps : public PlayedRooms {
 protected:
  static constexpr int kTobin = 1054;

  void Begin(std::vector<MovieSetting> steps) {
    auto* movie = engine::SceneObject::New("Movie")->AddComponent<MovieController>();
    movie->movies = std::move(steps);
    // The action captures this, so the film has to end while the fixture is still alive.
    movie->onFinish = GOAction<>::New()->OnAlways([this] { isOver_ = true; });
    movie->playNow = true;
    isOver_ = false;
  }
  void WaitForEnd(Line line = Line::current()) {
    WaitUntil([this] { return isOver_; }, 60, line);
    // A film that ends but leaves cinematic mode on fails here, in whichever test played it.
    EXPECT_FALSE(UIManager::Instance().IsCinematicMode());
  }

 private:
  bool isOver_ = false;
};

TEST_F(MovieSteps, OpenARuinAndGoOnWhenThatIsRefused) {
  Arrive(R"({"Town": {"ShopList": {"ShopNo=1": {"ShopRef": 301, "ItemList": []}}, "BeautyShop":
      {"BeautyShopRef": 331}}})");
  struct {
    IdentifierType type;
    int ruin;
    const char* request;
    int refusal;
  } cases[] = {{IdentifierType::Shop, 301, "ShopUpgradeReq", int(Kivra::ShopResult::BadTownPermit)},
               {IdentifierType::BeautyShop, 331, "BeautyShopUpgradeReq", int(Kivra::BeautyShopResult::BadTownPermit)}};
  for (auto& c : cases) {
    SCOPED_TRACE(c.request);
    servers->Misbehave(c.request, {.Result = c.refusal});
    // The refusal spoils one answer only. The first film therefore ends with design 301 still
    // standing, and the second opens the same ruin again and leaves 302; for the beauty shop it is
    // 331 and then 332.
    for (int design : {c.ruin, c.ruin + 1}) {
      Begin({{ShopOpen, 0, {}, std::to_string(c.ruin)}});
      WaitForEnd();
      EXPECT_TRUE(BuildingManager::Instance().FindByRefID(c.type, design)) << design;
      Pass(5);
    }
  }
}

TEST_F(MovieSteps, LeadOutOfARoomToATownThatIsAsItWas) {
  Arrive();
  GoInto(IdentifierType::House);
  Begin({{Move_Outdoor}});
  WaitForEnd();
  EXPECT_TRUE(DataManager::Instance().IsOutdoor());
  EXPECT_EQ(DeliveryPot::Find()->object->At<DeliveryDragon>("Unbroken/Dragons/0")->state,
            DeliveryDragon::DragonState::Idle);
}

TEST_F(MovieSteps, BringAVillagerByFerryWhoTalksAndGoesHome) {
  Arrive();
  Pass(15);
  Begin({{Npc_Disappear, kTobin},
         {Npc_Train, kTobin},
         {Npc_Style, kTobin, {}, "110002;111001"},
         {Npc_Anim, kTobin, {}, "idle01"},
         {Npc_LookCamera, kTobin},
         {TalkAndWait, kTobin, {}, "Fenwick_Goodbye"},
         {Npc_SetPosition, kTobin, {16, 0, -1}},
         {Wait_ForSecond, 0, {}, "0.5"},
         {Npc_Enter_Building, kTobin, {1, 0, 1}, "312"}});
  auto tobin = NTAgentHelper::GetAgent(kTobin);
  Pass(1);
  // This must be looked at early, because the villager has left the ferry by the time he speaks.
  EXPECT_TRUE(tobin->character && tobin->character->onRiding);
  WaitUntil([] { return IsWritten("Mind how you go!"); }, 60);
  EXPECT_FALSE(tobin->character->onRiding);
  Picture("movie-talk");
  Touch("2_End");
  WaitForEnd();
  // Going home counts as done when the character is gone or is merely indoors, so the null check
  // has to come first.
  WaitUntil([&] { return !tobin->character || !tobin->character->isOutdoor; }, 60);

  // The film does not wait for the words of a person who has disappeared.
  Begin({{Npc_Disappear, kTobin}, {Wait_ForSecond, 0, {}, "0.2"}, {SpeakAndWait, kTobin, {}, "Tobin_Passing1"}});
  WaitForEnd();
  // Nor for words that nobody has.
  Begin({{Npc_SetPosition, kTobin, {16, 0, -1}},
         {Npc_MoveTo, kTobin, {12, 0, -1}},
         {Wait_NpcArrive, kTobin},
         {SpeakAndWait, kTobin, {}, "Tobin_Unheard"}});
  WaitForEnd();
  EXPECT_NEAR(tobin->character->currentPosition.x, 12, 1);
}

}  // namespace
