/*
 * Checks the roles that townsfolk play in the running town, such as standing, strolling,
 * following, hosting a match, working and walking a route. The tests put an agent into a named
 * state, announce something through DataManager or an event, or move the player, then let time
 * pass and look at the villager that results. An agent outlasts its villager: in the state
 * Inactive the villager is gone, but the agent can still be asked for its role and be given
 * another. One test reads the same town through script expressions.
 */
#include "engine/math/Numbers.h"
#include "game/core/SceneTransitions.h"
#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/dialog/script/DialogResource.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/paths/MoveTargets.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/IndividualRanking.h"
#include "schema/wire/Master.h"
#include "tests/game/npc/town/AmongTownsfolk.h"

using Roles = AmongTownsfolk;

TEST_F(Roles, AVillagerLooksAtThePlayerMakesRoomAndReturns) {
  Arrive();
  for (auto& npc : NPCManager::Instance().GetNPCList()) {
    // A villager on a blocked cell could not be walked up to, so the starting places are checked
    // against the outdoor grid.
    const Grid* cell = GridSystem::Instance().GetGrid(true, npc->CurrentGridPos());
    EXPECT_TRUE(cell && cell->IsWalkable()) << npc->currentPosition.x << "/" << npc->currentPosition.y;
    EXPECT_FALSE(npc->GetComponent<Talk>()->Scripts().empty());
  }
  for (std::int32_t absent : {kLinnet, kMoss, kBryony, kTobin}) EXPECT_FALSE(Villager(absent)) << absent;
  NPC& bram = *Villager(kBram);
  Vector2 spot{9, -26.5f};
  EXPECT_EQ(bram.currentPosition, spot);
  // -142 and 218 are the same direction. DeltaAngle gives the shortest turn between two angles, so
  // the check holds in whichever of the two forms the angle is kept.
  EXPECT_NEAR(engine::DeltaAngle(bram.currentAngle, -142), 0, 2);  // he looks towards the ferry

  // The order matters, because 4.5 stands here with two results: coming from farther off he does
  // not look yet, but coming from 3.5 he still does. He starts somewhere between 3.5 and 4.5 and
  // stops between 4.5 and 5.5, so a player at the border does not make him flicker between the two
  // states.
  const std::pair<float, State> glances[] = {
      {4.5f, State::IDLE}, {3.5f, State::IDLE_LOOK_AT}, {4.5f, State::IDLE_LOOK_AT}, {5.5f, State::IDLE}};
  for (auto [distance, state] : glances) {
    StandAt(spot + Vector2{0, distance});
    EXPECT_EQ(bram.GetCurrentCharacterState(), state) << distance;
  }
  // At 0.4 the player all but stands in his place, and he has to step aside until more than 1 lies
  // between them.
  StandAt(spot + Vector2{-0.4f, 0});
  EXPECT_GT(bram.DistanceToPlayer, 1);
  Picture("villager");
  // The player is now about 8.2 away, so nothing keeps him from going back to his spot.
  StandAt(spot + Vector2{-8, 2});
  EXPECT_LT(engine::Distance(bram.currentPosition, spot), 0.01f);
}

TEST_F(Roles, OneStrollsAndOneFollows) {
  Arrive();
  Vector2 start = Villager(kJuniper)->currentPosition;
  // Nothing in the test sets the stroll off; it has to begin by itself.
  WaitUntil([&] { return engine::Distance(Villager(kJuniper)->currentPosition, start) > 1; }, 200);

  Agent(kMoss).isTargetExists = true;
  NTAgentHelper::ChangeState(Agent(kMoss), "OutdoorFollow_Default");
  Pass(1);
  WalkTo({0, -24});
  Pass(3);
  EXPECT_LT(Villager(kMoss)->DistanceToPlayer, 2.5f);
  // This place is about 35 from the last one. The follower has to be near again by the time
  // StandAt returns.
  StandAt({26, -1});
  EXPECT_LT(Villager(kMoss)->DistanceToPlayer, 5);
  EXPECT_EQ(Agent(kMoss).blackboard->GetStringFromExpr("$MyAvatar.GetFollower().Name"), "Moss");
}

TEST_F(Roles, WhoCameForAnEventQuestGoesWithIt) {
  Arrive();
  // The second round starts from the Inactive state in which the first one ended, and so shows
  // that a visitor can be called again.
  for (int time = 0; time < 2; time++) {
    NTAgentHelper::ChangeState(Agent(kLinnet), "OutdoorFixed_EventQuest");
    Pass(1);
    ASSERT_TRUE(Villager(kLinnet)) << time;
    NTAgentHelper::ChangeState(Agent(kLinnet), "OutdoorFixed_RunAndDisappear");
    Pass(0.2);
    // The villager runs off before it disappears, so it is still there after 0.2.
    EXPECT_TRUE(Villager(kLinnet));
    WaitUntil([] { return !Villager(kLinnet); });
    EXPECT_EQ(RoleOf(kLinnet), "Inactive");
  }
}

TEST_F(Roles, TheHostOfARunningMatchAsksWhatCanBeDelivered) {
  situation = "Village";
  Arrive(R"({"Operators": {"Visitors": 0}})");
  WaitUntil([] { return Villager(kBryony) != nullptr; });
  StandAt(Villager(kBryony)->standPos + Vector2{4.6f, 0});
  Tap(Villager(kBryony));
  WaitFor("Dialog Widget/Frame");
  Pass(3);
  Touch("Dialog Widget/Frame");
  WaitFor("DeliverWidget");
}

TEST_F(Roles, TheHostOfAMatchComesOnceHoweverOftenItIsAnnounced) {
  Arrive();
  for (int time = 0; time < 3; time++) {
    // Each round puts a new match with a new id in place of the last. All three began an hour ago,
    // so the host is wanted from the first one on.
    auto match = std::make_shared<Kivra::IndividualRanking>();
    match->SetId(time);
    match->SetStartTime(ServerNow().AddHours(-1));
    match->SetEndTime(ServerNow().AddHours(1));
    DataManager::Instance().CurrentIndividualRanking = match;
    Pass(0.5);
  }
  EXPECT_TRUE(Villager(kBryony));
  // Two states lie on the stack after three announcements. Had each announcement pushed one, the
  // stack would be deeper.
  EXPECT_EQ(Agent(kBryony).execStack.size(), 2);
  // DataManager is a singleton, so the match would otherwise stay in it after the test.
  DataManager::Instance().CurrentIndividualRanking = nullptr;
}

TEST_F(Roles, TheHostOfAMatchIsThereWhileItRuns) {
  Arrive();
  for (int time = 0; time < 2; time++) {
    auto match = std::make_shared<Kivra::IndividualRanking>();
    match->SetId(time);
    // The time is read again in each round, because the two jumps below move the clock on by 20
    // minutes. The first 600 seconds reach the start of the match, the next 600 its end.
    match->SetStartTime(ServerNow().AddMinutes(10));
    match->SetEndTime(ServerNow().AddMinutes(20));
    DataManager::Instance().CurrentIndividualRanking = match;
    Pass(1);
    EXPECT_FALSE(Villager(kBryony)) << time;
    Skip(600);
    WaitUntil([] { return Villager(kBryony) != nullptr; });
    Skip(600);
    WaitUntil([] { return !Villager(kBryony); });
  }
  DataManager::Instance().CurrentIndividualRanking = nullptr;
}

TEST_F(Roles, AWorkerGoesWhereItsNoticesSendIt) {
  Arrive();
  using Notice = MasterWorkActionChangeArgs;
  NTAgentHelper::ChangeState(Agent(kBram), "NTAgentStateMasterWorkActive");
  Pass(1);
  NPC& worker = *Villager(kBram);
  auto things = Find("Object Root")->GetComponentsInChildren<Identity>();
  // The projection compares the type of each object's id with the wanted one. The result is an
  // iterator, which is checked against the end before it is used.
  auto house = std::ranges::find(things, IdentifierType::MasterWorkHouse, [](auto* one) { return one->ID().Type(); });
  ASSERT_NE(house, things.end());
  EXPECT_EQ(worker.currentPosition, MathFunctions::GetLogicPosByPhysicPos((*house)->object->Position()));
  // Sends one notice and returns how far the worker then stands from the work that it names. The
  // notice goes to whom, while the distance is measured for Bram, so a notice meant for somebody
  // else can be tried too.
  auto send = [&](Notice::ActionType action, Kivra::WorkKind kind, std::int32_t whom = kBram) {
    Notice notice(0, action, kind, 1);
    notice.instanceID = {IdentifierType::Npc, whom, 0};
    WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::MASTER_WORK_ACTION_CHANGE, {notice});
    Pass(0.3);
    return engine::Distance(worker.currentPosition, MasterData::FindCtrl(kind, 1)->Placement.GetLogicPos());
  };
  // This notice is for Fenwick. Bram must not react and stays more than 10 away from the farm.
  EXPECT_GT(send(Notice::ActionType::SetPos, Kivra::WorkKind::Farm, kFenwick), 10);
  // At the tree he stops 1.5 short of its place; at the farm, further down, he stands on the place
  // itself.
  EXPECT_NEAR(send(Notice::ActionType::SetPos, Kivra::WorkKind::Tree), 1.5, 0.01);
  send(Notice::ActionType::Make, Kivra::WorkKind::Tree);
  EXPECT_EQ(worker.GetCurrentCharacterState(), State::SHAKE_TREE);
  EXPECT_NEAR(send(Notice::ActionType::WaitCollect, Kivra::WorkKind::Farm), 0, 0.01);
  EXPECT_TRUE(Find("MasterWaitCollectWidget"));

  // Leaving the role has to take away the sign along with the villager.
  NTAgentHelper::ChangeState(Agent(kBram), "Inactive");
  Pass(0.3);
  EXPECT_FALSE(Villager(kBram));
  EXPECT_FALSE(Find("MasterWaitCollectWidget"));
}

TEST_F(Roles, AWorkersSignGoesWithTheTown) {
  Arrive();
  NTAgentHelper::ChangeState(Agent(kBram), "NTAgentStateMasterWorkActive");
  Pass(1);
  MasterWorkActionChangeArgs notice(0, MasterWorkActionChangeArgs::ActionType::WaitCollect, Kivra::WorkKind::Farm, 1);
  notice.instanceID = Agent(kBram).agentID;
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::MASTER_WORK_ACTION_CHANGE, {notice});
  Pass(0.3);
  EXPECT_TRUE(Find("MasterWaitCollectWidget"));
  // The town is left while the worker still waits, without a change of role that could clear the
  // sign. It is looked for only when the next town has loaded.
  SceneHelper::LeaveTown(-1, 0);
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_FALSE(Find("MasterWaitCollectWidget"));
}

namespace {

// A routine without an end of its own. It counts each time it is resumed, so the first frame adds
// nothing, and a count that stands still means that it was stopped. Its own copy of the pointer
// keeps the counter alive as long as the routine exists.
engine::Routine CountFrames(std::shared_ptr<int> frames) {
  for (;; ++*frames) co_yield nullptr;
}

}  // namespace

TEST_F(Roles, SequencesEndWithTheirStateAndAFilmOnlyInterruptsARole) {
  Arrive();
  AgentManager& agents = AgentManager::Instance();
  auto frames = std::make_shared<int>(0);
  NTAgentHelper::StartSequence(Agent(kBram), CountFrames(frames));
  Pass(0.5);
  agents.PushState(Agent(kBram), "Inactive");
  // Reads the count and sets it back to 0 in one step, so the check after the next pause sees only
  // frames counted since then.
  EXPECT_GT(std::exchange(*frames, 0), 0);
  Pass(0.5);
  EXPECT_EQ(*frames, 0);
  // One state was pushed but two are popped. The role he had before must survive the surplus one.
  for (int time = 0; time < 2; time++) agents.PopState(Agent(kBram).agentID);
  EXPECT_EQ(RoleOf(kBram), "OutdoorFixed_Default");

  // He can't take up this role here, so he keeps the one he has and two complaints are left
  // behind.
  NTAgentHelper::ChangeState(Agent(kBram), "CraftShopKeeper_Default");
  EXPECT_EQ(TakeComplaints().size(), 2);
  EXPECT_EQ(RoleOf(kBram), "OutdoorFixed_Default");

  NTAgentHelper::Despawn(Agent(kBram));
  // The villager is already gone, so the sequence must not be kept in the current state.
  NTAgentHelper::StartSequence(Agent(kBram), CountFrames(frames));
  Pass(0.5);
  EXPECT_FALSE(Villager(kBram));
  EXPECT_TRUE(Agent(kBram).currentExec->currentSeqContexts.empty());
}

TEST_F(Roles, ARouteIsWalkedAndABrokenOneIsLeftOut) {
  Arrive();
  // Three routes of one group. The first has a coordinate that is not a number and the second has
  // no points, which accounts for the two complaints. The third is good although it has no ID, and
  // it is the one walked, as the end at 5/-24 shows.
  NPCManager::Instance().ReadWaypoints(R"(<Routes>
      <Route Group="round" ID="1"><Point X="1" Y="one" Z="0"/></Route>
      <Route Group="round" ID="2"/>
      <Route Group="round"><Point X="8" Y="-25" Z="0"/><Point X="5" Y="-24" Z="0"/></Route>
    </Routes>)",
                                       "Test.xml");
  EXPECT_EQ(TakeComplaints().size(), 2);
  NTAgentHelper::MoveAlong(Agent(kBram), CharacterBase::WaypointPlayMode::Once, true,
                           std::make_shared<Reactive::TargetWaypoint>("round", 0));
  engine::RoutineHandle walk = NTAgentHelper::WaitUntilArrive(Agent(kBram), true);
  WaitUntil([&] { return !walk.IsRunning(); });
  EXPECT_LT(engine::Distance(Villager(kBram)->currentPosition, {5, -24}), 0.5f);
}

TEST_F(Roles, ScriptsCanAskAboutTheTown) {
  Arrive();
  // A text may hold several expressions: each is replaced by its value and the spaces between them
  // stay. Truth values read True or False, and a missing object reads Null.
  const std::pair<const char*, const char*> cases[] = {
      {"$World.IsMyTown $World.IsOutdoor $World.GetInterior() $Town.TownRelation", "True True Null MyTown"},
      {"$MyAvatar.Level $Player.Level $Player.RefID $Player.Name $Player.GetType()", "10 10 0 Wren Character"},
      {"$MyAvatar.HasActionPermission(Bridge) $MyAvatar.HasActionPermission(IndividualRanking)", "True False"},
      {"$MyAvatar.HasStuffItem(20101, 1) $MyAvatar.HasStuffItem(20101, 9999) $MyAvatar.GetFollower()",
       "True False False"},
      {"$Agent.Data.Name $Agent.InstanceID.Type $Agent.Character.CurrentPos.X $State.ID",
       "Bram Npc 9 OutdoorFixed_Default"},
      {"$Agent.Character.Level $Agent.Character.GetAgentState().ID $NpcRef.ID", "0 OutdoorFixed_Default 1000"},
      {"$BuildingRef.New(302).ID $Agent.SelectIndoorSequence(3, 1) $Agent.SelectIndoorSequence(7, 7)", "302 3 7"},
      {"$World.FindAdjacentWaterPosition($Agent.Character)", "Null"},
      {"$Logic.IsNotNull($World.FindAdjacentMovablePosition($Agent.Character, $Agent.Character.GameObject))", "True"},
  };
  for (auto [expression, text] : cases) EXPECT_EQ(Agent(kBram).blackboard->GetStringFromExpr(expression), text);
  // Asks the blackboard that belongs to the talk, not the agent's as in the cases above.
  EXPECT_EQ(Villager(kBram)->GetComponent<Talk>()->Blackboard->GetStringFromExpr(
                "$NpcMgr.Exists(1000) $NpcMgr.Exists(2010) $NpcRef.New(4).BuildingID"),
            "True False 301");

  Me().HomeTownID++;  // the town now belongs to another player
  const char* relations[] = {"OtherTown", "FriendTown", "OtherTown", "FriendTown"};
  // Runs through the four combinations of the two lowest bits. Only the lowest one counts: 1 and 3
  // give FriendTown, 0 and 2 give OtherTown.
  for (int bits = 0; bits < 4; bits++) {
    Town().AvatarRelation = Kivra::AvatarRelation(bits);
    EXPECT_EQ(Agent(kBram).blackboard->GetStringFromExpr("$Town.TownRelation"), relations[bits]) << bits;
  }
  Me().HomeTownID--;

  DialogStorage::Instance().Reset();
  DialogStorage::Instance().LoadAll();  // this also loads the scripts of the rooms, none of which may have a fault
  EXPECT_TRUE(DialogStorage::Instance().Contains("Mirabel"));
}
