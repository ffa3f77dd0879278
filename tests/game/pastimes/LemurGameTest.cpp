/*
 * Takes the lemur's gem game through its phases, from hosting and joining over the countdown and
 * the field of gems to the result and back to idle. Touches or direct requests move the game on,
 * the sandbox servers answer or push news, and the phase in the town's data decides which UI
 * state, buttons and gems are present. Most waiting is done by skipping the clock to times held in
 * that data, so a phase must have begun before its times are used. The last two tests leave the
 * rounds aside and put single gems in the field, to look at other players' strokes and at a gem's
 * life from growth to removal.
 */
#include "engine/thrift/Json.h"
#include "engine/widgets/Label.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/TargetActionController.h"
#include "game/net/requests/LemurGameRequests.h"
#include "game/services/TipIconManager.h"
#include "game/ui/screens/actionmenu/TargetActionButton.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/finds/ShellfishManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/Identity.h"
#include "game/world/lemurs/LemurGameManager.h"
#include "game/world/lemurs/LemurGemController.h"
#include "game/world/traits/TraitTouchable.h"
#include "schema/design/MiniGame.h"
#include "schema/design/Ticket.h"
#include "schema/wire/LemurGame.h"
#include "schema/wire/Peer.h"
#include "tests/game/rooms/PlayedRooms.h"
#include "tests/support/game/Openings.h"

#include <nlohmann/json.hpp>

namespace {

class LemurGame : public PlayedRooms {
 protected:
  static LemurGameData& Game() { return *Town().LemurGame; }
  static LemurGameManager& Field() { return LemurGameManager::Instance(); }
  static bool ShowsTip() { return TipIconManager::Instance().Tips[TipIconType::LemurGame].Active.Value(); }

  // By default a round may start without delay and no rivals take part, which keeps scores and
  // ranks predictable. The game is held in town 2, so the player travels there after arriving, and
  // the state has to be normal before the first touch.
  void GoToTheLemurs(const std::string& patch = R"({"Operators": {"LemurRoundAfter": 0, "Rivals": []}})") {
    situation = "Lemurs";
    Arrive(patch);
    SceneHelper::SwitchTown(2, nullptr);
    WaitUntil([] { return Town().TownRefID == 2 && State() == UIState::Normal; });
    Pass(1);
  }

  // The player is put down without walking, and the camera is turned to them and flushed, so that
  // touches and pictures do not depend on a camera still on its way.
  void StandAt(engine::Vector2 place) {
    Player().WarpTo(place);
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    GameManager::Scene->CameraController->FlushCamera();
    Pass(0.5);
  }

  // The game itself shows no lemur, so a plain object stands in for it.
  void TouchLemur() {
    if (!lemur) {
      lemur = engine::SceneObject::New("Lemur");
      lemur->AddComponent<TraitTouchable>();
      lemur->AddComponent<Identity>()->Set(InstanceID{IdentifierType::Creature, 1, 0}, 1);
    }
    lemur->SetPosition(Player().object->Position());
    UIManager::Instance().SelectTarget(lemur.Get());
  }

  // The default for the line is taken where this helper is called, so a timeout points to the test
  // and not to this wait.
  void WaitForPhase(LemurGameState phase, Line line = Line::current()) {
    WaitUntil([phase] { return Game().State.Value() == phase; }, kPatience, line);
  }

  // Turns a point in server time into a span: a phase that starts 90 seconds from now skips 90
  // seconds.
  void SkipTo(engine::DateTime time) { Skip((time - ServerNow()).TotalSeconds()); }

  engine::Ref<engine::SceneObject> lemur;
};

TEST_F(LemurGame, IsHostedPlayedAndRewarded) {
  GoToTheLemurs();
  EXPECT_TRUE(ShowsTip());
  StandAt(Game().GemFieldPos());
  TouchLemur();
  Touch("LemurGameAdd");
  WaitForPhase(LemurGameState::Joinable);
  // Hosting at once pushes the next possible start more than 200 minutes away, which is 3 hours
  // and 20 minutes.
  EXPECT_GT(Game().JoinStartAt.Value(), ServerNow().AddMinutes(200));
  Pass(1);
  TouchLemur();
  Touch("LemurGameChat");
  WaitForAnswer("LemurGameNoticeSendReq");
  WaitUntil([] { return IsWritten("Come and break gems"); });
  Pass(1);
  PressBack();
  Pass(1);
  TouchLemur();
  Touch("LemurGameJoin");
  // No rival is there to join, so going on alone has to be confirmed before the countdown starts.
  WaitUntil([] { return IsWritten("Only 0 more joined"); });
  Touch("Question Widget/Yes");
  WaitUntil([] { return State() == UIState::LemurGameReady; });
  // While the player waits for the game there must be no other action to choose; the check after
  // the reward shows that they come back.
  EXPECT_TRUE(UIManager::Instance().ActionCtrl->Actions.empty());
  Pass(1);
  Picture("countdown");
  EXPECT_GT(std::stoi(TextOf("LemurGame Countdown Widget/time")), 5);

  SkipTo(Game().PlayStartAt.Value());
  Pass(1.5);
  Picture("gem-field");
  ASSERT_EQ(State(), UIState::LemurGame);
  EXPECT_TRUE(Player().GetEquippedTool());
  ASSERT_EQ(Field().Gems.Count(), 4);

  auto amber = Field().Gems.Find({IdentifierType::LemurGem, 9, 0});
  ASSERT_TRUE(amber);
  int flown = 0;
  // Counts the moment at which a broken gem reaches the score. The data has the new score as soon
  // as the hit is answered, but the display follows only when the gem has flown there, so the
  // count is still 0 after 0.3 seconds and 1 after a further 1.5.
  auto watch = Game().MyGem2FxFire.Subscribe([&] { flown++; });
  Tap(amber->ID());
  WaitForAnswer("LemurGamePlayerHitReq");
  Pass(0.3);
  Picture("gem-broken");
  EXPECT_TRUE(amber->Object->IsBroken);
  EXPECT_EQ(Game().MyScore.Value(), 2);
  EXPECT_EQ(Game().MyRank.Value(), 1);
  EXPECT_EQ(flown, 0);
  Pass(1.5);
  EXPECT_EQ(flown, 1);
  EXPECT_EQ(TextOf("LemurGame MyScore Widget/score/value"), "2");
  // A broken gem stays in the manager for a while and can still be tapped, but this must not send
  // a second hit. The 3 seconds give a wrong request time to appear.
  Tap(amber->ID());
  Pass(3);
  EXPECT_EQ(servers->CountOf("LemurGamePlayerHitReq"), 1);

  // Read before the game ends, so that the checks after collecting measure just what the reward
  // added.
  auto fame = Me().FamePoint.Value();
  auto tickets = Me().Ticket->GetCount(107);
  SkipTo(Game().PlayEndAt.Value());
  Pass(1);
  Picture("gems-over");
  // The end comes in two steps: the tool is taken away at once, while the UI stays in the game's
  // state until the result has been collected.
  EXPECT_EQ(State(), UIState::LemurGame);
  EXPECT_FALSE(ShowsTip() || Player().GetEquippedTool());
  WaitFor("LemurGame Result Widget");
  Pass(1);
  Picture("result");
  EXPECT_EQ(TextOf("reward/grid/ticket/qty"), "1");
  EXPECT_EQ(TextOf("LemurGame HUD Widget/score/label"), "2");
  Touch("Collect");
  WaitForAnswer("LemurGameRewardCollectReq");
  Pass(1);
  EXPECT_FALSE(Find("LemurGame HUD Widget"));
  EXPECT_EQ(State(), UIState::Normal);
  EXPECT_EQ(Game().State.Value(), LemurGameState::Idle);
  // Both places are counted, the gems in the field and those the spawner still holds back, since
  // one left waiting would appear after the game.
  EXPECT_EQ(Field().Gems.Count() + Field().gemSpawner.gems.Count(), 0);
  EXPECT_GT(UIManager::Instance().ActionCtrl->Actions.size(), 1u);
  EXPECT_EQ(Me().FamePoint.Value(), fame + 10);
  EXPECT_EQ(Me().Ticket->GetCount(107), tickets + 1);
  // Sent without a callback. Whatever the second answer says, the player must not be shown the
  // general failure message for a reward they already have.
  NetworkHelper::SendLemurGameRewardCollect({}, nullptr);  // as when the result is shown again
  WaitForAnswer("LemurGameRewardCollectReq", 2);
  Pass(0.5);
  EXPECT_FALSE(IsWritten("That did not work."));
}

TEST_F(LemurGame, ARivalIsOvertakenWhenTheGemHasFlown) {
  GoToTheLemurs(R"({"Operators": {"LemurRoundAfter": 0, "Rivals": ["Sorrel"]}})");
  StandAt(Game().GemFieldPos());
  TouchLemur();
  Touch("LemurGameAdd");
  WaitForPhase(LemurGameState::Joinable);
  NetworkHelper::SendLemurGameStart();
  WaitUntil([] { return State() == UIState::LemurGameReady; });
  SkipTo(Game().PlayStartAt.Value());
  // Finds a row by its name, as the rows carry no id: the player's own id looks for Wren, and
  // another number such as 0 for the first active row with a different name. With one rival that
  // is Sorrel. The result -1 means no such row, which cannot be mixed up with the heights 0 and
  // -35 used below.
  auto heightOf = [](std::int64_t player) {
    auto board = Find("Lemur Game Rank Board Widget/Child");
    for (const auto* slot : board->Children()) {
      bool isWren = slot->At<engine::Label>("name")->text == "Wren";
      if (slot->IsActive() && isWren == (player == Me().ID)) return std::lround(slot->LocalPosition().y);
    }
    return -1L;
  };
  // The rival has to lead first, or the overtaking would prove nothing.
  WaitUntil([&] { return heightOf(0) == 0; });
  // The player hits a gem and so gets more points than the rival.
  Kivra::LemurGameChangeNoti news;
  // The news is pushed as if the servers had counted a hit, without a tap. Of the total of 60 the
  // player has 50, which leaves 10 for the rival and so has to swap the rows.
  engine::thrift::FromJson(news, nlohmann::ordered_json::parse(R"({"LemurGameChangeList": [{"LemurGameChangePlayerHit":
      {"TotalScore": 60, "PlayerId": )" + std::to_string(Me().ID) +
                                                               R"(, "PlayerScore": 50, "GemNo": 9}}]})"));
  servers->Notify(news);
  Pass(0.1);
  EXPECT_EQ(heightOf(0), 0) << "the gem is still on its way";
  // The top row is at height 0 and the next one 35 below it. Both are awaited together, because
  // the rows may still be moving when the first has arrived.
  WaitUntil([&] { return heightOf(Me().ID) == 0 && heightOf(0) == -35; });
  Pass(1);
  Picture("overtaken");
  EXPECT_EQ(TextOf("LemurGame MyScore Widget/gems/grid/2/qty"), "1");
  EXPECT_EQ(TextOf("LemurGame HUD Widget/score/label"), "60");
  // Leaving the town in the middle of a round has to clear its display too, not just a regular
  // end.
  SceneHelper::SwitchTown(1, nullptr);
  WaitUntil([] { return Town().TownRefID == 1 && State() == UIState::Normal; });
  EXPECT_FALSE(Find("LemurGame HUD Widget"));
}

TEST_F(LemurGame, ItsButtonsWaitForTheirTimeAndCloseWithTheirPhase) {
  GoToTheLemurs();
  // Looks the button up on every call, so it reads the present state of the action even if the
  // menu has been built anew.
  auto isOff = [](const char* button) {
    return Find(button)->GetComponent<TargetActionButton>()->action->State() == ActionState::Inactive;
  };
  TouchLemur();
  Touch("LemurGameAdd");
  WaitForPhase(LemurGameState::Joinable);
  Pass(1);
  // Sent directly, without the menu, so that the chat button is already waiting for its next turn
  // when the menu opens; its label then has to show something.
  NetworkHelper::SendLemurGameNoticeSend();
  WaitForAnswer("LemurGameNoticeSendReq");
  Pass(1);
  TouchLemur();
  WaitFor("LemurGameJoin");
  Pass(1);
  Picture("lemur-menu");
  EXPECT_EQ(TextOf("LemurGameJoin/HeadInfo"), "1/1");
  EXPECT_FALSE(isOff("LemurGameJoin"));
  EXPECT_TRUE(isOff("LemurGameChat"));
  EXPECT_FALSE(TextOf("LemurGameChat/Label").empty());
  // Written straight into the data with the menu open: the join button has to follow without being
  // touched or reopened.
  Game().JoinedCount = 0;
  EXPECT_TRUE(isOff("LemurGameJoin"));
  Game().NoticeCanSendAt = ServerNow();
  // With the joining time over, the button must vanish from the open menu, not merely turn
  // inactive.
  SkipTo(Game().JoinEndAt.Value());
  Pass(1);
  EXPECT_FALSE(Find("LemurGameJoin"));

  // The next game can be hosted only after some hours, and only if the town's owner has reached the level for it.
  Town().LemurGame->JoinStartAt = ServerNow().AddSeconds(5);
  // Two obstacles are set up, a start 5 seconds away and a level that is too low. After 7 seconds
  // the first is gone and its label empty, so the level alone keeps the button inactive.
  DataManager::Instance().Resident->Level = 1;
  TouchLemur();
  WaitFor("LemurGameAdd");
  Pass(7);
  EXPECT_EQ(TextOf("LemurGameAdd/Label"), "");
  EXPECT_TRUE(isOff("LemurGameAdd")) << "the level is still missing";
}

TEST_F(LemurGame, CallsThePlayerOutOfTheHouseGoesOnAfterASignInAndMayBringNothing) {
  // The servers start this round themselves, after a delay that leaves the player time to enter
  // the house first.
  GoToTheLemurs(R"({"Operators": {"LemurRoundAfter": 20}})");
  SceneHelper::VisitHouse(nullptr);
  WaitUntil([] { return !DataManager::Instance().IsOutdoor() && State() == UIState::Normal; });
  // Nothing is touched between the two waits: the start of the round itself has to bring the
  // player outdoors.
  WaitUntil([] { return DataManager::Instance().IsOutdoor() && State() == UIState::LemurGameReady; });
  WaitUntil([] { return State() == UIState::LemurGame; });

  SignInAgain();
  WaitForAnswer("TownLoadFinishedReq", 2);
  Pass(1);
  // Signing in may put the player in either town, so the journey is made only if it is needed. The
  // running round and its gems have to be restored in both cases.
  if (Town().TownRefID != 2) SceneHelper::SwitchTown(2, nullptr);
  WaitUntil([] { return State() == UIState::LemurGame; });
  EXPECT_GT(Field().Gems.Count(), 0);
  SceneHelper::SwitchTown(1, nullptr);
  WaitUntil([] { return Town().TownRefID == 1 && State() == UIState::Normal; });
  SceneHelper::SwitchTown(2, nullptr);
  WaitUntil([] { return State() == UIState::LemurGame; });
  EXPECT_GT(Field().Gems.Count(), 0) << "after a journey";

  SkipTo(Game().RewardStartAt.Value());
  // The player has not hit a gem in this test, so the round ends with a message in place of a
  // result to collect.
  WaitUntil([] { return IsWritten("There is no reward this time."); });
  Pass(1);
  PressBack();
  WaitUntil([] { return State() == UIState::Normal; });
}

TEST_F(LemurGame, CallsBackWhoIsOnTheWayIntoTheHouse) {
  GoToTheLemurs();
  NetworkHelper::SendLemurGameAdd();
  WaitForPhase(LemurGameState::Joinable);
  SceneHelper::VisitHouse(nullptr);
  // After 0.2 seconds the way into the house has begun but not ended, so the start of the round
  // falls into the change of scene. The player still arrives indoors first and must then be called
  // out, which means that the call may not get lost on the way.
  Pass(0.2);
  NetworkHelper::SendLemurGameStart();
  WaitUntil([] { return !DataManager::Instance().IsOutdoor(); });
  WaitUntil([] { return DataManager::Instance().IsOutdoor() && State() == UIState::LemurGameReady; });
}

TEST_F(LemurGame, IsJoinedAtANeighboursForAToken) {
  situation = "Lemurs";
  // The neighbour needs a second town with a house in it before the game can be visited there, and
  // the joining time ends 5 minutes from now.
  Arrive(R"({"Operators": {"LemurRoundAfter": 0}, "NeighbourTown": {
      "TownRefList": {"+": [{"TownRef": 2, "IsNftLand": true, "TownCfgRef": 2, "BuildRef": 1, "Lock": false}]},
      "House": {"+": [{"HouseRef": 1, "TownRef": 2, "Pos": {"X": -6, "Y": -8}, "Direction": "South"}]},
      "LemurGame": {"JoinEndAt": "now+00:05:00"}}})");
  SceneHelper::LeaveTown(Sandbox::kNeighbour, 2);  // as if the player touched the host's call in the chat
  WaitForAnswer("TownLoadFinishedReq", 2);
  WaitUntil([] { return Town().TownRefID == 2 && State() == UIState::Normal; });
  Pass(1);
  EXPECT_TRUE(ShowsTip());
  servers->Misbehave("LemurGamePlayerJoinReq", {.Result = 1});
  TouchLemur();
  Touch("LemurGameJoin");
  WaitForAnswer("LemurGamePlayerJoinReq");
  Pass(1);
  // Exactly one complaint is expected from the refusal, and taking it removes it from those
  // collected. The game must be neither joined nor locked afterwards, or the second attempt could
  // not be made.
  EXPECT_EQ(TakeComplaints().size(), 1u);
  EXPECT_FALSE(Game().IsJoined.Value() || Game().IsLocked());

  TouchLemur();
  Touch("LemurGameJoin");
  WaitUntil([] { return IsWritten("You have joined"); });
  EXPECT_TRUE(Game().IsJoined.Value());
  EXPECT_EQ(Me().UpdateToken(Kivra::Blueprint::TokenType::Lemur), 2);

  // The host never starts this game.
  Skip(300);
  // The 300 seconds skipped are the 5 minutes of the patch, so the joining time has run out, and
  // with no start the tip has to go and the lemur has to sleep.
  EXPECT_FALSE(ShowsTip());
  TouchLemur();
  WaitUntil([] { return IsWritten("The lemur is asleep."); });
}

TEST_F(LemurGame, AnotherPlayersStrokesLeaveTheGemWhole) {
  Arrive();
  Pass(6);
  StandAt({0, 0});
  // Fills a message of the given type from JSON and pushes it to the game, so one helper serves
  // spawning, striking and moving.
  auto tell = [this](auto route, const char* json) {
    engine::thrift::FromJson(route, nlohmann::ordered_json::parse(json));
    servers->Notify(route);
  };
  tell(Kivra::PositionSpawnRoute(), R"({"ActorId": 77, "SyncId": 1, "TownRef": 1, "CurPos": {"X": -3, "Y": 0},
      "PeerInfo": {"Nickname": "Pip", "Gender": "Female"}})");
  Pass(1);
  engine::Ref<CharacterBase> pip = (*AvatarManager::Instance().Avatars.Find(77))->Character.Get();
  auto gem =
      Field().SpawnGem(std::make_shared<LemurGemData>(1, 3, GridPos(2, 0), 0, ServerNow(), engine::TimeSpan(), false));
  // No gem 99 exists. This stroke has to be passed over without holding up the next one, which is
  // aimed at gem 1.
  tell(Kivra::LemurGameHitRoute(), R"({"ActorId": 77, "SyncId": 2, "GemNo": 99, "HitCount": 1})");
  tell(Kivra::LemurGameHitRoute(), R"({"ActorId": 77, "SyncId": 3, "GemNo": 1, "HitCount": 2, "HitSuccess": true})");
  // Arrives while the stroke is still to be carried out. The peer must first walk from x = -3 to
  // the gem at x = 2 and strike, and only then go back, which the last wait checks.
  tell(Kivra::PositionMoveRoute(), R"({"ActorId": 77, "SyncId": 4, "TarPos": {"X": -3, "Y": 0}})");
  WaitFor("FX_lemurA01_AE_crack01");
  Picture("peer-strikes");
  EXPECT_LT(engine::Distance(pip->currentPosition, {2, 0}), 1.5f);
  EXPECT_FALSE(gem->Object->IsBroken);
  // A stroke shown for somebody else must not be reported as the player's own.
  EXPECT_EQ(servers->CountOf("LemurGamePlayerHitReq"), 0);
  WaitUntil([&] { return pip->currentPosition.x < -2.5f; });
}

TEST_F(LemurGame, AGemGrowsBobsAndLeavesNothingBehind) {
  Arrive();
  GridPos cell = Player().CurrentGridPos();
  // Three cells away from the player, so that the occupied cell is not the one they stand on.
  cell.gridY += 3;
  auto isTaken = [cell] { return GridSystem::Instance().GetGrid(true, cell)->TestOccupant(GridOccupants::Relic); };
  // Takes the start in seconds from now; a negative value makes a gem that started in the past.
  auto moonstone = [cell](double startsIn) {
    return std::make_shared<LemurGemData>(1, 3, cell, 0, ServerNow(), engine::TimeSpan::FromSeconds(startsIn), false);
  };
  // A gem that started 9 seconds ago is already over, so it must not get into the field.
  Field().AddGem(moonstone(-9));
  EXPECT_EQ(Field().Gems.Count(), 0);

  auto data = moonstone(1);
  // The same gem is announced twice before its start one second away; the spawner may keep it just
  // once, or two would grow in one cell.
  Field().AddGem(data);
  Field().AddGem(data);
  EXPECT_EQ(Field().gemSpawner.gems.Count(), 1);
  WaitUntil([&] { return Find(data->InstanceID) && Field().Gems.Find(data->InstanceID)->Object->IsLoaded(); });
  engine::Ref<LemurGemObject> gem = Field().Gems.Find(data->InstanceID)->Object;
  // The model is held apart from the gem because it is still looked at after the gem has gone.
  engine::Ref<engine::SceneObject> model = gem->Model();
  // Growth is caught right after loading, below half size, and has to be finished half a second
  // later.
  EXPECT_LT(model->LocalScale().x, 0.5f);
  Pass(0.5);
  EXPECT_EQ(model->LocalScale().x, 1);
  EXPECT_TRUE(isTaken());

  gem->OnMySmash(true, false);
  EXPECT_TRUE(!gem->IsBroken && model->At("DRT/unbroken")->IsActive());
  // The gem bobs in its last 3 seconds. It has to have risen within the first half second, and 3.1
  // seconds cover the rest of its life with a little to spare.
  SkipTo(data->DespawnAt.AddSeconds(-3));
  WaitUntil([&] { return model->At("DRT/unbroken")->LocalPosition().y > 0.05f; }, 0.5);
  WaitUntil([&] { return !gem; }, 3.1);
  // The cell must be given back together with the gem, or nothing else could stand there.
  EXPECT_FALSE(isTaken());
  EXPECT_EQ(Field().Gems.Count(), 0);
  Pass(0.2);
  // The model outlives its gem, so the height from the bobbing has to be reset; otherwise the next
  // gem to use it would start in the air.
  EXPECT_EQ(model->At("DRT/unbroken")->LocalPosition().y, 0);

  auto bobAndGo = [&] {
    Field().AddGem(moonstone(-6.8));
    Pass(0.5);
    Field().RemoveAllGems();
    Pass(0.1);
  };
  // Run once beforehand, so that what is loaded only the first time does not count as growth when
  // the same steps are repeated and measured.
  bobAndGo();
  EXPECT_EQ(GrowthOverOpenings(bobAndGo), "");
}

}  // namespace
