/*
 * A standing player meets a second character at nearly the same spot. Both carry avoidance
 * colliders, but the other's position is fixed, so the player has to yield.
 */
#include "engine/math/Numbers.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "tests/support/game/PlayedTown.h"

namespace {

using Avoidance = PlayedTown;

TEST_F(Avoidance, WhoStandsAboutStepsAsideForAnotherAndTurnsBack) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  player->WarpTo({0, -10});
  CharacterHelper::AddAvoidanceCollider(*player->object);
  Pass(1);
  float facing = player->currentAngle;
  ASSERT_EQ(player->currentPosition, (engine::Vector2{0, -10})) << "not for its own body";

  auto* other = engine::SceneObject::New("Other")->AddComponent<CharacterBase>();
  other->fixedPosition = true;
  // The other stands 0.2 to the right, so the way out is to the left, about 0.5 from the start.
  other->object->SetPosition(player->object->Position() + engine::Vector3(0.2f, 0, 0));
  CharacterHelper::AddAvoidanceCollider(*other->object);
  Pass(3);
  EXPECT_LT(Distance(player->currentPosition, {-0.5f, -10}), 0.2f);
  // DeltaAngle compares across the full circle, where 359 and 1 are 2 degrees apart.
  EXPECT_NEAR(engine::DeltaAngle(player->currentAngle, facing), 0, 1);
}

}  // namespace
