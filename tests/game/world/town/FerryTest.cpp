/*
 * Follows the ferry and the journeys between towns, including those that go wrong. The first tests
 * watch the ferry itself: when it leaves, and that it does not outlive its town. The others make
 * the servers refuse, cut or drop a connection and check whether the player arrives, is told or
 * returns to the title. References to a ferry become null when it is gone, which is how its end is
 * noticed.
 */
#include "engine/platform/device/Window.h"
#include "engine/scene/Scene.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/net/NetworkManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/ground/Train.h"
#include "schema/wire/Login.h"
#include "tests/support/game/PlayedTown.h"

namespace {

class Ferry : public PlayedTown {
 protected:
  // Sends the player to a town that the servers do not let them enter, and waits for the message that says so.
  void RefuseAt(std::int64_t town) {
    // The servers must be told before the player leaves, or the request could be answered as
    // usual.
    servers->Misbehave("AvatarTownLoginVisitReq",
                       {.Result = static_cast<int>(Kivra::AvatarTownLoginVisitResult::BadTownPermit)});
    SceneHelper::LeaveTown(town, false);
    WaitFor("System Message Widget");
    Pass(1);
  }
};

TEST_F(Ferry, WaitsUntilItsPassengerIsAshoreAndThenLeaves) {
  SignInAsGuest();
  WaitUntil([] { return engine::Scenes::Find("3D-Ship-Arrive"); }, 60);
  WaitForTown();
  engine::Ref<Train> ferry = GameManager::Scene->Train;
  ASSERT_TRUE(ferry);
  WaitUntil([&] { return ferry->trainState == Train::E_TRAIN_STATE::STOP; });
  // Taken while the ferry lies still, as the place where its passenger should be when it departs.
  engine::Vector2 ashore = ferry->GetBoardingLogicPos();
  WaitUntil([&] { return ferry->trainState == Train::E_TRAIN_STATE::DEPARTURE; });
  EXPECT_LT(engine::Distance(AvatarManager::Instance().GetPlayerCharacter()->currentPosition, ashore), 1);
  Picture("ashore");
  WaitUntil([&] { return !ferry; });
}

TEST_F(Ferry, DoesNotWaitForNobodyNorTakeTheNextOnesPlace) {
  Enter();
  WaitUntil([] { return !GameManager::Scene->Train; });
  engine::Ref<Train> first = Train::SpawnArrival(true, nullptr);
  Pass(3);
  engine::Ref<Train> second = Train::SpawnArrival(false, nullptr);
  // When the first ferry goes, it must not clear the scene's ferry, which is the second one by
  // then.
  WaitUntil([&] { return !first; });
  ASSERT_TRUE(second);
  EXPECT_EQ(GameManager::Scene->Train, second);
}

TEST_F(Ferry, IsNotSeenInTheNextTown) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  WaitUntil([] { return !GameManager::Scene->Train; });
  engine::Ref<Train> ferry = Train::SpawnArrival(false, nullptr);
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  // The old town is still active at first, so without this wait the next one could end at once,
  // before the journey has begun.
  WaitUntil([] { return GameManager::TownScenePhase.Value() == TownScenePhase::Unactivated; });
  WaitUntil([] { return GameManager::IsTownActive(); });
  EXPECT_FALSE(ferry);
}

TEST_F(Ferry, SetsOutOnceMoreWhenTheLastSessionIsStillThere) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  auto setOut = [this](std::int64_t town) {
    // Counted beforehand, so that an earlier sign-in does not satisfy the wait.
    int before = servers->CountOf("TSAccountAuthReq");
    servers->Misbehave("TSAccountAuthReq", {.Result = static_cast<int>(Kivra::TSAccountAuthResult::DuplicatedSession)});
    SceneHelper::LeaveTown(town, false);
    WaitForAnswer("TSAccountAuthReq", before + 1);
  };
  setOut(Sandbox::kNeighbour);
  // The first load was that of the town entered above, so the second is the arrival at the
  // neighbour's.
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_EQ(Town().ID, Sandbox::kNeighbour);

  // The player has already left the neighbour's town, so a lost connection leads back to the title.
  setOut(Me().HomeTownID);
  servers->Misbehave("DSAccountAuthReq", {.IsCut = true});
  WaitFor("System Message Widget");
  Pass(1);
  Touch("System Message Widget/Yes");
  WaitUntil([] { return !GameManager::IsTownScene(); });
  TakeComplaints();
}

TEST_F(Ferry, GoesOnWhileThePlayerLooksAtAnotherWindow) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  // Changes the focus in every frame, so that each moment of the journey is tested.
  auto travelOn = [this](int arrivals) {
    // Also ends at the title, so that a failed journey is reported by the expectation below
    // instead of by a wait that runs out.
    WaitUntil([=, this] {
      for (bool hasFocus : {false, true}) engine::Window::TellFocus(hasFocus);
      return servers->CountOf("TownLoadFinishedReq") == arrivals || !GameManager::IsTownScene();
    });
    EXPECT_TRUE(GameManager::IsTownScene()) << "back at the title";
  };
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  travelOn(2);
  EXPECT_EQ(Town().ID, Sandbox::kNeighbour);

  RefuseAt(Me().HomeTownID);
  // After a refusal this button leads home. That is the third load, after the first town and the
  // neighbour's.
  Touch("System Message Widget/Yes");
  travelOn(3);
  EXPECT_EQ(Town().ID, Me().HomeTownID);
  TakeComplaints();
}

TEST_F(Ferry, WhoIsRefusedAndCannotGetHomeIsTold) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  RefuseAt(Sandbox::kNeighbour);
  // The way home fails as well, so the button brings up a second message, and only that one leads
  // to the title.
  servers->Misbehave("ESEntryPointReq", {.Status = 500});
  Touch("System Message Widget/Yes");
  Pass(1);
  WaitFor("System Message Widget");
  Pass(1);
  Touch("System Message Widget/Yes");
  WaitUntil([] { return !GameManager::IsTownScene(); });
  TakeComplaints();
}

TEST_F(Ferry, BringsNobodyIntoATownThatIsLostWithoutAWord) {
  SignInAsGuest();
  // Waits until the sign-in has a context and then until it is gone again, so the line is cut
  // after signing in, not before or during it.
  for (bool isSigningIn : {true, false}) {
    WaitUntil([=] { return static_cast<bool>(NetworkManager::Instance().GetAuthContext()) == isSigningIn; });
  }
  servers->HangUp();
  WaitFor("System Message Widget");
  TakeComplaints();
}

TEST_F(Ferry, TheRiverRunsIntoItsLake) {
  Enter();
  Ground& ground = *GameManager::Scene->GetGround();
  // Near the bridge the water runs mostly towards lower z. Far away from the river there is no
  // direction at all.
  EXPECT_LT(ground.GetWaterDirection({-42, 0, 3}).z, -0.8);
  EXPECT_EQ(ground.GetWaterDirection({-42, 0, 300}), engine::Vector3());
}

}  // namespace
