/*
 * Plays in a town against servers that a test can make send notices, hang up or misbehave, and
 * watches what reaches the scene and the screen. The first tests are about other players, the rest
 * about bans and lost connections, whose messages must be seen even while the game changes towns,
 * refuses jobs or signs in. The counts given to WaitForAnswer include the answers from Enter, so 2
 * means a second one.
 */
#include "game/characters/AvatarManager.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/WidgetManager.h"
#include "sandbox/Sandbox.h"
#include "schema/wire/Common.h"
#include "schema/wire/Login.h"
#include "schema/wire/Notice.h"
#include "schema/wire/Peer.h"
#include "schema/wire/Town.h"
#include "tests/support/HttpServer.h"
#include "tests/support/RunUntil.h"
#include "tests/support/game/PlayedTown.h"

namespace {

using Peers = PlayedTown;

TEST_F(Peers, AVisitorComesWalksAndLeaves) {
  auto& avatars = AvatarManager::Instance();
  Enter(R"({"Operators": {"Visitors": 1}})");
  WaitForAnswer("TownLoadFinishedReq");
  WaitUntil([&] { return avatars.HasActiveFriends(); });
  // The Ref does not keep the character alive: it turns false once the character is destroyed,
  // which is checked after the visitor has left.
  engine::Ref<CharacterBase> visitor = avatars.OnlineFriends[0]->Character;
  ASSERT_TRUE(visitor);
  WaitUntil([&] { return engine::Distance(visitor->currentPosition, {-2, 0}) < 1; });
  Picture("Visitor");
  WaitUntil([&] { return !avatars.HasOnlineFriends(); }, 90);
  Pass(0.1);
  EXPECT_FALSE(visitor);
  EXPECT_TRUE(DataManager::Instance().PeerLocations.empty());
}

TEST_F(Peers, WhatIsForgedOrNoNumberChangesNothing) {
  situation = "Village";
  Enter(R"({"Operators": {"Visitors": 0}})");
  auto land = DataManager::Instance().Town->TownLands.at(0);
  ASSERT_FALSE(land->Lock());
  // A copy, because changing the town's own land here would spoil the check at the end.
  auto locked = std::make_shared<Kivra::TownLand>(*land);
  locked->SetLock(true);
  Kivra::TownLandChangeRoute lock;
  lock.SetActorId(77);
  lock.SetTownLands({locked});
  servers->Notify(lock);

  Kivra::PositionSpawnRoute spawn;
  spawn.SetActorId(77);
  spawn.SetPeerInfo(std::make_shared<Kivra::PeerInfo>());
  spawn.SetCurPos(std::make_shared<Kivra::Vector2f>());
  // The other parts of the spawn are filled in, so a missing one is not what keeps the visitor
  // out.
  spawn.SetCurAngle(NAN);
  servers->Notify(spawn);
  Pass(1);
  EXPECT_FALSE(land->Lock());
  EXPECT_FALSE(AvatarManager::Instance().HasOnlineFriends());
}

TEST_F(Peers, ABanOnTheWayToAnotherTownIsStillThereOnArrival) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  Pass(10);
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  // The ban has to arrive between the two towns, while neither is active.
  WaitUntil([] { return !GameManager::IsTownActive(); }, 60);
  servers->Notify(Kivra::TSAccountSessionKickOutNoti());
  WaitUntil([] { return IsWritten("This account is closed."); });
  Pass(0.4);
  Picture("ban-on-the-way");
  WaitForAnswer("TownLoadFinishedReq", 2);
  Pass(3);
  EXPECT_TRUE(IsWritten("This account is closed."));
  Picture("ban-on-arrival");
}

TEST_F(Peers, WhoIsCutOffIsBackAtTheTitleAndTheOperatorsHearOfIt) {
  HttpServer operators([](const HttpServer::Request&) { return HttpServer::Answer(200, ""); });
  Enter();
  GameConfig::Build::ErrorReportUrl = operators.Url("/hook");
  servers->Notify(Kivra::ForceDownLine());
  WaitUntil([] { return GameManager::CurrentScene == SceneType::FrontendMenu; });
  // The setting is shared with other tests. Clearing it here also keeps later failures from adding
  // to the one report that is expected.
  GameConfig::Build::ErrorReportUrl.clear();
  WaitForAnswer("AvatarTownLoginVisitReq", 2);
  EXPECT_TRUE(RunUntil([&] { return operators.RequestCount() == 1; }));
}

TEST_F(Peers, ABanIsShownThoughTheGameTakesNoJobs) {
  Enter();
  // While the queue is locked, a message that depended on a job would not appear.
  JobHelper::Lock();
  servers->Notify(Kivra::TSAccountSessionKickOutNoti());
  WaitUntil([] { return IsWritten("This account is closed."); });
}

TEST_F(Peers, WhyThePlayerHasToLeaveIsNotHiddenByTheLostLine) {
  Enter();
  servers->Notify(Kivra::TSAccountGroundingNoti());
  servers->HangUp();
  WaitFor("Message Widget");
  // Gives the lost line time to replace the message. It must still be there to be answered, and
  // Yes then leads to a new sign-in.
  Pass(5);
  Touch("Message Widget/Yes");
  WaitForAnswer("AvatarTownLoginVisitReq", 2);
}

TEST_F(Peers, ALostLineIsToldAlsoAfterAnAnsweredMessage) {
  Enter();
  WidgetManager::Instance().ShowOneButtonMessagePopup("Good morning", {}, "OK", 30, false, {});
  Pass(1);
  Touch("Message Widget/Yes");
  Pass(1);
  // The earlier message has been answered, so it must not hold back the one about the lost line.
  servers->HangUp();
  WaitFor("System Message Widget");
  TakeComplaints();
}

TEST_F(Peers, ABanAtTheTitleIsStillThereWhenTheTownHasCome) {
  Enter();
  // The ban is sent ahead of the answer to the sign-in, so the town arrives after it and must not
  // wipe the message away.
  servers->Misbehave("AvatarTownLoginVisitReq", {.Before = std::make_shared<Kivra::TSAccountSessionKickOutNoti>()});
  SignInAgain();
  EXPECT_TRUE(IsWritten("This account is closed."));
}

}  // namespace
