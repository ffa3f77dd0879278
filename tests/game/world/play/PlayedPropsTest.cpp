/*
 * Plays with a town's props as a player would and checks that walks, rides and touches turn out as
 * they should. The tests start with Arrive, place the player with StandAt, and reach props either
 * through Put, which spawns a model straight into the outdoor group, or through Toy, which asks
 * FieldDecoManager for one of the town's own. Results take time, so the tests wait for a character
 * state or a condition of the prop, or let a fixed time pass, before they check. In the last test
 * a second character is driven by messages sent through the servers object.
 */
#include "engine/animation/Animation.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/characters/states/CoPlayStates.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/avatar/AvatarData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/VectorExtensions.h"
#include "game/net/requests/PropRoute.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/decorations/FieldDecoController.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/grid/PropGrids.h"
#include "game/world/grid/meshes/PlacementGrids.h"
#include "game/world/grid/meshes/RegionGrids.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"
#include "game/world/play/TraitPropFXActorSwing.h"
#include "game/world/play/effects/TraitPropFXAnimSeqTouch.h"
#include "game/world/play/effects/TraitPropFXDice.h"
#include "game/world/play/events/TraitPropZone.h"
#include "schema/wire/Common.h"
#include "schema/wire/Peer.h"
#include "tests/support/game/PlayedTown.h"

namespace {

using engine::SceneObject;

class PlayedProps : public PlayedTown {
 protected:
  // The numbers of three of the town's decorations.
  static constexpr std::int64_t kDice = 13, kBirdBath = 17, kSeesaw = 20;

  // The lookup runs anew at each call and its result is dereferenced unchecked, so the number must
  // belong to a decoration of the town. The object exists even while its model does not, which is
  // why a test can ask it for IsLoaded.
  static FieldDecoObject& Toy(std::int64_t number) { return *FieldDecoManager::Instance().Ctrls.Find(number)->Object; }
  void Arrive(const std::string& patch = "") {
    Enter(patch);
    // Both conditions must hold in the same check, so that no test walks or taps before the
    // outdoor camera and the interface are ready.
    WaitUntil([] {
      return PlayerCamera::Find()->GetCurrentState() == E_CAMERA_STATE::Outdoor && UIManager::Instance().IsAllowZoom();
    });
    Pass(2);
  }
  static engine::Vector3 Ground(GridPos cell) {
    return MathFunctions::GetRayCastPhysicPosByGridPos(cell, LayerDef::maskForGround);
  }
  // Moves the player at once, without a walk, so that a test starts from a known cell. The camera
  // is given its target anew, and time passes before the caller goes on.
  void StandAt(GridPos cell) {
    Player().WarpTo(MathFunctions::GetLogicPosByGridPos(cell));
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    Pass(2);
  }
  static SceneObject* Put(const char* model, GridPos cell) {
    auto* prop =
        ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FieldDeco, 0, model, GameManager::Scene->OutdoorPropGroup.Get());
    prop->SetPosition(Ground(cell));
    // Only a model with PropGrids takes up cells. Without this mark the grid would not know of the
    // prop, and a walk could lead straight through it.
    if (auto* footprint = prop->GetComponent<PropGrids>()) GridSystem::Instance().SetOccupied(true, *footprint);
    return prop;
  }
  // The default argument is the line of the caller and is handed on to WaitUntil, so a wait that
  // fails points to the test and not to this helper.
  void WaitForState(E_CHARACTER_STATE state, Line line = Line::current()) {
    WaitUntil([&] { return Player().GetCurrentCharacterState() == state; }, kPatience, line);
  }
};

TEST_F(PlayedProps, ThePlayerWalksRoundTheHouseAndRoundWhatIsPutInTheWay) {
  Arrive();
  GridPos house = BuildingManager::Instance().FindHouse()->Placement.GridPos;
  // If the house's cell could be walked on, the walks below would prove nothing. The first one
  // goes from 5 cells on one side to 5 on the other, with the house in between.
  ASSERT_FALSE(GridSystem::Instance().IsWalkable(true, house.gridX, house.gridY));
  StandAt({house.gridX, house.gridY + 5});
  GridPos behind(house.gridX, house.gridY - 5);
  Player().MoveTo(Ground(behind));
  WaitUntil([&] { return Player().CurrentGridPos() == behind; });

  // The goals are offsets from the house. Going from (-4, 0) to (4, 0) stays in the house's own
  // row, so the straight way is blocked again.
  for (GridPos beside : {GridPos(-4, 0), GridPos(4, 0), GridPos(-3, 4)}) {
    GridPos goal(house.gridX + beside.gridX, house.gridY + beside.gridY);
    Player().MoveTo(Ground(goal));
    WaitUntil([&] { return Player().CurrentGridPos() == goal; });
  }

  StandAt({-3, 0});
  Put("Facility_Fountain", {0, 0});
  Tap(GridPos(3, 0));
  float widest = 0;
  WaitUntil([&] {
    // The straight way from (-3, 0) to (3, 0) keeps y at 0, so the largest distance from that row,
    // to either side, measures the detour round the fountain at (0, 0). It is sampled at each
    // check of the wait.
    widest = std::max(widest, std::abs(Player().currentPosition.y));
    return Player().CurrentGridPos() == GridPos(3, 0);
  });
  EXPECT_GT(widest, 1.25f);

  GameManager::Scene->TownCamera->At("Overlay Camera")->SetActive(true);
  // Both textures are open while the grids are shown and are closed again only after the picture
  // is taken.
  GridSystem::Instance().OpenOccupantTexture();
  GridSystem::Instance().OpenElementTexture();
  auto show = [](const char* mark) {
    return ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, mark, GameManager::Scene->FXGroup.Get());
  };
  show("FX_RegionGrid")->GetComponent<RegionGrid>()->gridAttribute = GridAttributes::Estate;
  show("FX_PlacementGrid")->GetComponent<PlacementGrid>()->SetArea({4, 5, 2, 3}, 0, true, true);
  // This area lies around cell (0, 0), where the fountain stands. Its third argument differs from
  // the one above, so the picture holds both forms.
  show("FX_PlacementGrid")->GetComponent<PlacementGrid>()->SetArea({-1, 1, -1, 1}, 0, false, true);
  Pass(0.5);
  Picture("cells-edit-grids");
  GridSystem::Instance().CloseOccupantTexture();
  GridSystem::Instance().CloseElementTexture();
}

TEST_F(PlayedProps, ToysAnswerWhoComesToThem) {
  Arrive();
  StandAt({0, 0});
  // The box stands one row beside the way from (0, 0) to the dance floor at (5, 0), so the player
  // sets it off in passing.
  auto* jack = Put("Deco_JackInTheBox", {2, 1})->GetComponent<TraitPropFXAnimSeqTouch>();
  Put("Deco_DanceFloor", {5, 0});
  auto* dice = Put("Deco_Dice", {2, -2})->GetComponent<TraitPropFXDice>();
  auto* seesaw = Put("Deco_Seesaw", {-3, 2})->GetComponent<TraitPropFXActorCoPlay>();
  auto* swing = Put("Facility_Swing", {-3, -1})->GetComponent<TraitPropFXActorSwing>();
  Pass(0.5);

  dice->Play(4);
  Player().MoveTo(Ground({5, 0}));
  WaitUntil([&] { return jack->IsPlaying(); });
  WaitForState(E_CHARACTER_STATE::PLAY_ANIM);
  // By now the player has walked to the dance floor, which gave the roll time to end. Checking
  // Top1 as well shows that the other number is not left on.
  EXPECT_TRUE(dice->object->Find("DRT/SKEL/Cube/Top4")->IsActive());
  EXPECT_FALSE(dice->object->Find("DRT/SKEL/Cube/Top1")->IsActive());
  Pass(0.5);
  Picture("cells-toys");
  WaitForState(E_CHARACTER_STATE::IDLE);

  StandAt({-1, 2});
  // The place has to be taken before the state is changed, and the start point is the one chosen
  // for somebody standing at (-1, 2).
  ASSERT_TRUE(Player().OccupyProp(seesaw->actionPoint.Get(), seesaw->actionPoint->GetStartPoint(Ground({-1, 2}))));
  Player().ChangeState(std::make_shared<CharacterStateCoPlayReady>(seesaw));
  WaitUntil([&] { return seesaw->anim->IsPlaying("rock"); });
  WaitForState(E_CHARACTER_STATE::COPLAY_IDLE);
  // An impatient second tap must not drop the walk that waits for the seesaw to stop.
  bool hasArrived = false;
  Player().MoveTo(Ground({-1, 0}), 0, [&] { hasArrived = true; }, Core::Action<>());
  // The empty action plays the second tap. If it replaced the waiting walk, hasArrived would stay
  // false and the wait below would run out.
  Player().ReleasePropAndDoAction({}, nullptr, ReleasePropOptions::None);
  WaitUntil([&] { return seesaw->CanJoin() && hasArrived; });

  StandAt({-3, 0});
  SceneObject* front = swing->actionPoint->GetStartPoint(Ground({-3, 0}));
  ASSERT_TRUE(Player().OccupyProp(swing->actionPoint.Get(), front));
  // The state gets the same start point that was used to take the seat.
  Player().ChangeState(std::make_shared<CharacterStateSitStart>(swing->actionPoint.Get(), front));
  WaitUntil([&] { return swing->IsSwingMove(); });
  Pass(1.2);
  Picture("cells-swing");
  // Nothing releases the seat explicitly here, so the walk itself has to end the ride and bring
  // the swing to rest.
  Player().MoveTo(Ground({0, 0}));
  WaitUntil([] { return Player().CurrentGridPos() == GridPos(0, 0); });
  EXPECT_FALSE(swing->IsSwingMove());
}

TEST_F(PlayedProps, ADanceFloorThatWasHiddenInMidCountInvitesAgain) {
  Arrive();
  StandAt({0, 0});
  auto* zone = Put("Deco_DanceFloor", {5, 0})->At("Zone")->AddComponent<TraitPropZone>();
  zone->Enter();
  Pass(1);
  // The zone hangs below this group, so it is switched off one second into its count and on again
  // with no time in between. A count left half done would keep the dance from starting.
  GameManager::Scene->OutdoorPropGroup->SetActive(false);
  GameManager::Scene->OutdoorPropGroup->SetActive(true);
  Player().MoveTo(Ground({5, 0}));
  WaitForState(E_CHARACTER_STATE::PLAY_ANIM);
}

TEST_F(PlayedProps, AFarToyGetsItsModelWhenTheViewComesNearAndItsBirdComesAndGoes) {
  // The patch moves the bath far from where the player arrives, so its model is not loaded yet.
  // Cell (-18, 26), two cells from it, brings it into view.
  Arrive(R"({"Town": {"FieldDecoList": {"FieldDecoNo=17": {"Pos": {"X": -20, "Y": 26}}}}})");
  ASSERT_FALSE(Toy(kBirdBath).IsLoaded());
  StandAt({-18, 26});
  WaitUntil([] { return Toy(kBirdBath).IsLoaded(); });

  // Serves both as the condition of a wait and as the way to get the bird: null means that no
  // animal is within distance 1 of the bath.
  auto birdAtTheBath = []() -> SceneObject* {
    for (SceneObject* animal : GameManager::Scene->AnimalGroup->Children()) {
      if (Distance(animal->Position(), Toy(kBirdBath).object->Position()) < 1) return animal;
    }
    return nullptr;
  };
  WaitUntil(birdAtTheBath);
  // The Ref turns false once the bird is destroyed, which a plain pointer would not tell. The
  // checks below rely on that.
  engine::Ref<SceneObject> bird = birdAtTheBath();
  Pass(14);
  ASSERT_TRUE(bird);
  Picture("bird-bath");
  WaitUntil([&] { return !bird; });

  WaitUntil(birdAtTheBath);
  bird = birdAtTheBath();
  SceneHelper::VisitHouse(nullptr);
  // The state is still Normal until the transition begins, so waiting for Normal alone could
  // succeed before the player has left.
  WaitUntil([] { return UIManager::Instance().GetCurrentState() == UIState::Transition; });
  WaitUntil([] { return UIManager::Instance().GetCurrentState() == UIState::Normal; });
  EXPECT_FALSE(bird && bird->IsActive()) << "It sits in the room";
  SceneHelper::LeaveHouse(nullptr);
  WaitUntil([] { return UIManager::Instance().GetCurrentState() == UIState::Transition; });
  WaitUntil([] { return UIManager::Instance().GetCurrentState() == UIState::Normal; });
  // The bird must be the same one as before the visit, only hidden meanwhile. Afterwards it has to
  // leave and another has to come, so the cycle goes on.
  EXPECT_TRUE(bird && bird->IsActive());
  WaitUntil([&] { return !bird; });
  WaitUntil(birdAtTheBath);
}

TEST_F(PlayedProps, APeerSharesTheSeesawAndRollsTheDice) {
  constexpr std::int64_t kPeer = 77;
  using NetworkHelper::P2P::MakePropRoute;
  Arrive(R"({"Operators": {"Visitors": 0}})");
  StandAt({8, -18});
  Kivra::PositionSpawnRoute spawn;
  spawn.SetActorId(kPeer);
  spawn.SetTownRef(1);
  spawn.SetPeerInfo(std::make_shared<Kivra::PeerInfo>());
  spawn.SetCurPos(VectorExtensions::ToProtocolVector2({3, -20}));
  servers->Notify(spawn);
  // Both are needed below: the first friend is taken from the list, and the seesaw's component is
  // looked up inside its loaded model.
  WaitUntil([] { return AvatarManager::Instance().HasActiveFriends() && Toy(kSeesaw).IsLoaded(); });
  engine::Ref<CharacterBase> peer = AvatarManager::Instance().OnlineFriends[0]->Character;
  auto* seesaw = Toy(kSeesaw).GetComponentInChildren<TraitPropFXActorCoPlay>();

  for (int tap = 0; tap < 2; ++tap) Tap(Toy(kSeesaw).object);  // an impatient player taps twice
  WaitForState(E_CHARACTER_STATE::COPLAY_HOLD);
  servers->Notify(*MakePropRoute<Kivra::FieldDecoPlayRoute>(kPeer, 1, kSeesaw));
  // The player gets off while the peer is still on the way, and comes back.
  WaitUntil([&] { return peer->IsOccupyingProp(); });
  Tap(GridPos(9, -19));
  WaitForState(E_CHARACTER_STATE::IDLE);
  Tap(Toy(kSeesaw).object);
  WaitForState(E_CHARACTER_STATE::COPLAY_IDLE);
  WaitUntil([&] { return peer->GetCurrentCharacterState() == E_CHARACTER_STATE::COPLAY_IDLE; });
  EXPECT_TRUE(seesaw->anim->IsPlaying("rock"));
  Picture("seesaw-for-two");

  // Another visitor has arrived, so the peer's client sends again who the peer is and what they are doing.
  auto playing = std::make_shared<Kivra::SpawnAction>();
  playing->SetFieldDecoPlay(MakePropRoute<Kivra::FieldDecoPlayRoute>(kPeer, 1, kSeesaw));
  spawn.SetAction(playing);
  // The message repeats the actor id of a peer who is already seated, so it must neither restart
  // their ride nor take them off the seesaw.
  servers->Notify(spawn);
  Pass(2);
  EXPECT_EQ(peer->GetCurrentCharacterState(), E_CHARACTER_STATE::COPLAY_IDLE) << "and rocks on";

  Kivra::UnplayRoute leave;
  leave.SetActorId(kPeer);
  leave.SetSyncId(2);
  servers->Notify(leave);
  WaitForState(E_CHARACTER_STATE::IDLE);
  WaitUntil([&] { return seesaw->actionPoint->GetOccupantCount() == 0 && seesaw->CanJoin(); });

  StandAt({-17, -17});
  WaitUntil([] { return Toy(kDice).IsLoaded(); });
  Pass(0.5);
  for (int number : {5, 3}) {
    auto roll = MakePropRoute<Kivra::FieldDecoDiceRoute>(kPeer, 0, kDice);
    roll->SetNumber(number);
    servers->Notify(*roll);
    // Long enough for the roll to end, so the second number does not meet a dice that is still
    // rolling. A 5 must switch on Top5, then a 3 Top3.
    Pass(4);
    EXPECT_TRUE(Toy(kDice).Model()->At("DRT/SKEL/Cube/Top" + std::to_string(number))->IsActive()) << number;
  }
}

}  // namespace
