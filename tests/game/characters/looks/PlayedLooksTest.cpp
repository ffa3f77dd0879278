/*
 * Plays the town and looks at the player's body from outside: how it gives way to another body
 * placed too close, and when its bones move. Each test enters the town, waits for the load to be
 * answered, then lets time pass with Pass before it looks, because the reactions take some time to
 * show.
 */
#include "engine/animation/Animation.h"
#include "engine/math/Numbers.h"
#include "engine/render/camera/Display.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/GOHelper.h"
#include "tests/support/game/PlayedTown.h"

namespace {

class PlayedLooks : public PlayedTown {
 protected:
  // Puts a character beside the player. That character does not step aside.
  static void PutBeside(const PlayerCharacter& player, const engine::Vector3& way) {
    // The other body keeps its place, so any change of distance comes from the player.
    auto* other = engine::SceneObject::New("Other")->AddComponent<CharacterBase>();
    other->fixedPosition = true;
    other->object->SetPosition(player.object->Position() + way);
    CharacterHelper::AddAvoidanceCollider(*other->object);
  }
};

TEST_F(PlayedLooks, WhoStandsAboutStepsAsideForAnotherAndTurnsBack) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  player->WarpTo({0, -1});
  Pass(1);
  float facing = player->currentAngle;
  ASSERT_EQ(player->currentPosition, (engine::Vector2{0, -1})) << "not for its own body";

  PutBeside(*player, {0.2f, 0, 0});
  Pass(3);
  // The other body stands at x = 0.2, so the player gives way towards negative x, to about 0.7
  // from it.
  EXPECT_LT(Distance(player->currentPosition, {-0.5f, -1}), 0.2f);
  EXPECT_NEAR(engine::DeltaAngle(player->currentAngle, facing), 0, 1);
}

TEST_F(PlayedLooks, NobodyIsPushedOutOfAHouse) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  ASSERT_TRUE(SceneHelper::VisitHouse(nullptr));
  auto isOutdoor = [] { return DataManager::Instance().IsOutdoor(); };
  // Being indoors is not enough. The wait also needs the normal UI state, so the second body does
  // not appear before that state is back.
  WaitUntil([&] { return !isOutdoor() && UIManager::Instance().GetCurrentState() == UIState::Normal; });
  Pass(1);
  PutBeside(Player(), {0, 0, -0.2f});  // the door is behind the player
  Pass(3);
  EXPECT_FALSE(isOutdoor());
}

TEST_F(PlayedLooks, ABodyThatNobodySeesKeepsItsPoseWhileItsClipGoesOn) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  Pass(1);
  if (!engine::Display::OpenOffScreen()) GTEST_SKIP() << "Nothing can be drawn here";
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  engine::SceneObject* hand = GOHelper::FindChild(player->object, "RightHand_root");
  // Samples the hand twice, 0.04 apart, and returns whether it moved. The clip's time must grow in
  // both cases, which tells a frozen pose from a stopped animation. The first Pass lets a camera
  // change take effect.
  auto moves = [&] {
    Pass(0.04);
    engine::Vector3 before = hand->Position();
    float time = player->FindClip("idle01")->time;
    Pass(0.04);
    EXPECT_GT(player->FindClip("idle01")->time, time);
    return hand->Position() != before;
  };
  EXPECT_TRUE(moves());
  CameraController& camera = *GameManager::Scene->CameraController;
  // Looks at a far place instead of the player, so that the body leaves the view.
  camera.SetLookAtTarget(engine::Vector3(-60, 0, 40));
  camera.currentSetting.yaw.value = 0;
  camera.FlushCamera();
  EXPECT_FALSE(moves());
  camera.SetLookAtTarget(player->object);
  camera.FlushCamera();
  EXPECT_TRUE(moves());
  engine::Display::Close();
}

}  // namespace
