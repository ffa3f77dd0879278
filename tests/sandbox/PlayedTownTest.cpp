/*
 * Plays the running game against the sandbox and checks what a player would notice: hours that
 * pass, a second sign-in, a tall window and a touch in the town. Each test calls Enter() before it
 * reads the game's singletons, which hold the town only after that.
 */
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/widgets/InterfaceRoot.h"
#include "game/core/GameManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/LayerDef.h"
#include "game/net/NetworkManager.h"
#include "game/scenes/FrontendSceneMain.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "tests/support/game/PlayedTown.h"

using Playing = PlayedTown;

TEST_F(Playing, GoesOnAfterHoursAndAfterAnotherStart) {
  Enter(R"({"Town": {"TownName": "Reed Bank"}})");
  EXPECT_EQ(Town().Name.Value(), "Reed Bank");
  std::int64_t guest = FrontendSceneMain::StartUserID();
  Picture("played-town");

  engine::DateTime before = NetworkManager::Instance().Now();
  Skip(2 * 3600);
  // The client's view of the servers' time must jump by the same 7200 seconds; the 1 allows for
  // time that passes meanwhile.
  EXPECT_NEAR((NetworkManager::Instance().Now() - before).TotalSeconds(), 2 * 3600, 1);
  Pass(3);

  SignInAgain();
  EXPECT_EQ(FrontendSceneMain::StartUserID(), guest);
  // One visit comes from Enter() and one from SignInAgain().
  EXPECT_EQ(servers->CountOf("AvatarTownLoginVisitReq"), 2);
}

TEST_F(Playing, ShowsTheInterfaceOnceInATallWindow) {
  Enter();
  EXPECT_EQ(Me().Nickname.Value(), "Wren");
  engine::Screen::SetSize(500, 1500);
  Pass(0.1);
  auto& roots = WidgetManager::Instance().roots;
  // The top edge of the first camera's view must lie below the bottom edge of the second's, so
  // that the views do not overlap.
  EXPECT_LT(roots[0]->camera->ViewportToWorld({0, 1, 1}).y, roots[1]->camera->ViewportToWorld({0, 0, 1}).y);
  EXPECT_GT(roots[0]->camera->ViewportToWorld({0, -1, 1}).y, 500) << "what waits below the screen stands in the town";
}

TEST_F(Playing, FindsTheThingsOfTheTownUnderTheFinger) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  InstanceID me{IdentifierType::Avatar, Me().ID};
  engine::Ray ray = GameManager::Scene->MainCamera()->ScreenRay(PointOf(me));
  engine::RayHit hit = engine::Physics::Raycast(ray, 1000, static_cast<int>(LayerDef::maskForTouch));
  ASSERT_TRUE(hit);
  // The collider may sit on a part of the avatar, so the test accepts children of its object.
  EXPECT_TRUE(hit.collider->object->IsChildOf(Find(me)));
}
