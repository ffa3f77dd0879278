/*
 * Plays longer stretches of life in the village, with a guest who follows a routine of its own and
 * a player who walks, taps and uses things. The tests follow the guest by waiting for one state
 * after another, so the order of the waits is the order of its visit. The guest may vanish and
 * return, which is why Guest looks it up anew each time instead of keeping a pointer. Coordinates
 * are those of the town, not of a meadow.
 */
#include "engine/animation/Animation.h"
#include "engine/math/Random.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Scene.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/displays/Tools.h"
#include "game/characters/looks/CharacterFace.h"
#include "game/characters/looks/PartMarks.h"
#include "game/characters/looks/PartRules.h"
#include "game/characters/props/Fishingrod.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/avatar/AvatarData.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/decorations/FieldDecoController.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/effects/VFXTransparent.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/ground/GroundDeco.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/markers/HouseYard.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "schema/design/Avatar.h"
#include "schema/wire/Peer.h"
#include "tests/game/rooms/PlayedRooms.h"
#include "tests/support/game/StartedGame.h"

namespace {

using enum E_CHARACTER_STATE;
using engine::SceneObject;

class VillageLife : public PlayedRooms {
 protected:
  // The numbers belong to different managers: the bench is a facility, the dice and the seesaw are
  // field decorations.
  static constexpr std::int64_t kFirstGuest = 1000000000088880000, kBench = 2, kDice = 13, kSeesaw = 20;

  void ArriveWith(const std::string& guest) {
    // Takes the usual visitors away and lets in the one named guest. The name goes into the JSON
    // as it is, so it must not contain quotes.
    Arrive(R"({"Visitor": [], "Operators": {"Visitors": 1, "Guests": [")" + guest + R"("]}})");
    WaitUntil(Guest);
  }
  static CharacterBase* Guest() {
    auto* avatar = AvatarManager::Instance().Avatars.Find(kFirstGuest);
    // Gives null both when there is no such avatar and when the avatar has no character at the
    // moment.
    return avatar ? (*avatar)->Character.Get() : nullptr;
  }
  void WaitForGuest(E_CHARACTER_STATE state, Line line = Line::current()) {
    // The guest may be gone while the wait goes on, so it is checked before its state is read.
    WaitUntil([&] { return Guest() && Guest()->GetCurrentCharacterState() == state; }, 30, line);
  }
  void WaitForPlayer(E_CHARACTER_STATE state, Line line = Line::current()) {
    WaitUntil([&] { return Player().GetCurrentCharacterState() == state; }, kPatience, line);
  }
  void StandAt(engine::Vector2 place) {
    Player().WarpTo(place);
    // The camera is set after the warp, and time passes so that view and surroundings can settle
    // before a tap or a picture.
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    Pass(1.5);
  }
  // Returns true if the player arrived, false if the walk failed.
  bool WalkTo(const engine::Vector3& goal) {
    // Stays empty until one of the two callbacks has run, which keeps "not finished" apart from
    // "failed". The callbacks refer to this local, so the function has to wait for one of them
    // before it returns.
    std::optional<bool> isThere;
    Player().MoveTo(goal, 0, [&] { isThere = true; }, [&] { isThere = false; });
    WaitUntil([&] { return isThere.has_value(); });
    return *isThere;
  }
  // Works for numbers that exist in the town, since the result of the search is used without a
  // check.
  static FieldDecoObject& Deco(std::int64_t number) { return *FieldDecoManager::Instance().Ctrls.Find(number)->Object; }
};

TEST_F(VillageLife, AGuestFromTheFerryTriesTheToysAndVanishesFromTheSeesaw) {
  ArriveWith("Pip");
  EXPECT_LT(Guest()->currentPosition.y, -35);
  StandAt({-7, -18});
  WaitForGuest(RUN);
  // The hanging part may appear later than the guest itself, so its first rotation is read when it
  // is there.
  WaitUntil([] { return GOHelper::FindChild(Guest()->RootBone.Get(), "Bobble"); });
  engine::Quaternion atFirst = GOHelper::FindChild(Guest()->RootBone.Get(), "Bobble")->LocalRotation();
  WaitForGuest(PLAY_IDLE);
  Picture("guest-drums");
  WaitForGuest(RUN);
  Pass(0.3);
  // The part must have swung by now. If it were rigid, its rotation relative to its parent would
  // be the same as at first.
  EXPECT_NE(GOHelper::FindChild(Guest()->RootBone.Get(), "Bobble")->LocalRotation(), atFirst);
  // The tail has an Animation of its own above it, which has to run the same clip as the body.
  EXPECT_TRUE(
      GOHelper::FindChild(Guest()->object, "Tail")->Parent()->GetComponent<engine::Animation>()->IsPlaying("run01"));
  Picture("guest-runs");
  StandAt({8, -18});
  // The guest sits on the seesaw and waits for a partner. The tap below sends the player there,
  // and then both play.
  WaitForGuest(COPLAY_HOLD);
  EXPECT_TRUE(Deco(kDice).Model()->At("DRT/SKEL/Cube/Top4")->IsActive());

  Tap(Deco(kSeesaw).object);
  WaitForPlayer(COPLAY_IDLE);
  WaitForGuest(COPLAY_IDLE);
  Picture("guest-on-seesaw");
  WaitUntil([] { return !Guest(); });
  auto* seesaw = Deco(kSeesaw).GetComponentInChildren<TraitPropFXActorCoPlay>();
  // The guest vanished in the middle of the game. Its place must be free again, while the player
  // still holds the other one.
  EXPECT_EQ(seesaw->actionPoint->GetOccupantCount(), 1);
  Tap(GridPos(8, -17));
  // Once the player has left too, the toy must let others join again and not stay in its last
  // state.
  WaitUntil([&] { return Player().GetCurrentCharacterState() == IDLE && seesaw->CanJoin(); });
}

TEST_F(VillageLife, AGuestOnTheBenchChangesHatsGoesIndoorsAndLandsAFish) {
  ArriveWith("Reed");
  StandAt({-12, -13});
  WaitForGuest(SIT_IDLE);
  // The hat has to change while the guest sits, so this wait stands between sitting and running
  // on.
  WaitUntil([] { return GOHelper::FindChild(Guest()->object, "ItemProxy_Wear_StrawHat"); });
  WaitForGuest(RUN);
  // First the guest must be gone and then be back. Waiting for the guest alone would succeed at
  // once and miss the visit indoors.
  WaitUntil([] { return !Guest(); });
  WaitUntil(Guest);
  StandAt({-77, -44});
  WaitForGuest(POND_FISHING_PULL);
  EXPECT_NEAR(Guest()->pondFishingrod->GetCorkPosition().z, -52, 1);
  Picture("guest-reels");
  WaitUntil([] { return IsWritten("1.5"); });
  Picture("guest-lands-a-fish");
  WaitForGuest(IDLE);
  // Once the fishing is over, the rod must no longer be in the guest's hand.
  EXPECT_FALSE(Guest()->GetEquippedTool());
}

TEST_F(VillageLife, AGuestWithABrokenClientStillGetsWhereHeGoes) {
  ArriveWith("Rascal");
  // The guest gets to this place in spite of what its client sends, and afterwards it also leaves.
  WaitUntil([] { return engine::Distance(Guest()->currentPosition, {6, 0}) < 0.1f; });
  WaitUntil([] { return !Guest(); });
}

TEST_F(VillageLife, WalksArriveAtAWallAndPastTallFurniture) {
  // Two stoves with one free cell between them.
  Arrive(R"({"Town": {"House": {"0": {"DecoItemList": {"+": [
      {"ItemNo": 5, "ItemRef": 40004, "Pos": {"X": -1, "Y": 1, "Z": 0}, "Direction": "South", "TownRef": 1},
      {"ItemNo": 6, "ItemRef": 40004, "Pos": {"X": 1, "Y": 1, "Z": 0}, "Direction": "South", "TownRef": 1}]}}}}})");
  StandAt({0, 0});
  StartedGame::LoadAll();
  for (engine::Vector3 goal : {engine::Vector3(2, 0, -8), {0, 0, -10}, {-2.9f, 0, -7}, {8, 0, -8}, {-19, 0, -19}}) {
    EXPECT_TRUE(WalkTo(goal)) << goal.x << ", " << goal.z;
    // Some goals cannot be stood on, so a walk counts as arrived when it ends near them. The bound
    // of 4.5 limits how far away that may be.
    EXPECT_LT(engine::Distance(Player().object->Position(), goal), 4.5f);
  }

  StandAt({0, -2});
  GoInto(IdentifierType::House);
  // Walks from a place beside a wall to one at the foot of the wall.
  Player().WarpTo({1.9f, 0.737f});
  EXPECT_TRUE(WalkTo({2.56339312f, 0, -1.57169175f}));
  // The walks follow each other without a warp, so each begins where the one before it ended,
  // which also tries many starting places.
  for (int walk = 0; walk < 25; ++walk) {
    engine::Vector3 goal(engine::RandomRange(-3.5f, 3.5f), 0, engine::RandomRange(-3.5f, 2.f));
    EXPECT_TRUE(WalkTo(goal)) << goal.x << ", " << goal.z << " from " << Player().currentPosition.x << ", "
                              << Player().currentPosition.y;
  }
  // The yard is found through the object with the Warp tag, which lies below it in the scene.
  auto* yard = engine::Scenes::FindWithTag("Warp")->GetComponentInParent<HouseYard>();
  ASSERT_TRUE(yard && !yard->lights.empty());
  EXPECT_LT(yard->renderers.at(0)->Material()->RenderQueue(), 2000);

  ASSERT_TRUE(WalkTo({0, 0, 0}));
  Pass(1);
  Tap(GridPos(2, -3));  // the bed
  WaitForPlayer(LIE_IDLE);
  Picture("in-bed");
}

TEST_F(VillageLife, ThePlayerRaisesDustSitsDownWavesAndFadesWhatHidesHer) {
  // Changes the town for this test: the arch goes to (-8, 0) and a tree to (-8, -12). Both have
  // the number 90, which is no conflict because decorations and trees are counted apart.
  Arrive(R"({"Town": {"Aquarium": null, "BeautyShop": {"Pos": {"X": -22, "Y": -8}}, "FieldDecoList": {"+": [
      {"FieldDecoNo": 90, "ArtifactRef": 41006, "TownRef": 1, "Pos": {"X": -8, "Y": 0}, "Direction": "East"}]},
      "TreeList": {"+": [{"TreeNo": 90, "TreeRef": 20001, "TownRef": 1, "Pos": {"X": -8, "Y": -12}, "State": "Growing",
                          "FruitAt": "now+01:00:00", "RemainCount": 6}]}}})");
  // Looks for a walking effect that is emitting right now. An effect that still exists but has
  // stopped does not count, so the same check serves for running and for standing.
  auto raisesDust = [] {
    return std::ranges::any_of(Player().object->At("_FX")->Children(), [](SceneObject* effect) {
      return effect->Name().starts_with("FX_CharacterWalk") &&
             effect->GetComponentInChildren<engine::ParticleSystem>(true)->IsEmitting();
    });
  };
  StandAt({-4, 0});
  Tap(GridPos(3, 0));
  WaitForPlayer(RUN);
  Pass(0.2);
  EXPECT_TRUE(raisesDust());
  ASSERT_TRUE(WalkTo({-8, 0, 0}));
  Pass(1);
  EXPECT_FALSE(raisesDust());
  // The player now stands in the arch's own cell, so the arch has to become partly transparent.
  EXPECT_LT(Deco(90).GetComponentInChildren<VFXTransparent>()->alpha, 1);
  Picture("under-the-arch");

  // The goal lies far outside the town, and the player is told so by a message.
  Player().MoveTo({2000, 0, 0});
  WaitUntil([] { return IsWritten("I can't get there."); });

  auto* face = Player().GetComponent<CharacterFace>();
  Player().ExpressEmotion(E_EMOTION_STATE::GREETING, Kivra::Blueprint::FacialExpressions::Smile);
  Pass(0.3);
  EXPECT_TRUE(Player().FindClip("greeting01")->enabled);
  EXPECT_EQ(face->GetCurrentFacialExpr(), "Smile");
  // Both the face and the gesture must return to normal by themselves, with no further call.
  WaitUntil(
      [&] { return face->GetCurrentFacialExpr() == "Idle" && Player().GetEmotionState() == E_EMOTION_STATE::DEFAULT; });

  StandAt({-12, -13});
  Tap(FacilityManager::Instance().Ctrls.Find(kBench)->Object);
  WaitForPlayer(SIT_IDLE);
  Tap(GridPos(-13, -13));
  // Waiting for this state first shows that the player gets up properly and does not jump from
  // sitting to standing.
  WaitForPlayer(SIT_END);
  WaitForPlayer(IDLE);

  // A player who leaves the game on a bench stands in front of it next time, not inside it.
  Tap(FacilityManager::Instance().Ctrls.Find(kBench)->Object);
  // The tree is tapped while the player is still on the way to the bench. That opens a menu but
  // must not stop the walk.
  Tap(InstanceID(IdentifierType::Tree, 90));
  WaitForPlayer(SIT_IDLE);
  EXPECT_TRUE(UIManager::Instance().GetSelectedTarget()) << "the menu that was opened on the way stays open";
  // Kept as a value, because the player is looked up again after the new sign-in.
  engine::Vector2 seat = Player().currentPosition;
  SignInAgain();
  EXPECT_NEAR(engine::Distance(Player().currentPosition, seat), 1, 0.1);
}

TEST_F(VillageLife, AHatHidesTheHairInEveryTownAndToolsDoTheirWork) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 13, "Exp": 0, "RewardLevel": 13},
      "Outfit": {"HairRef": 100009, "HeadAccRef": 111001, "EquipRefList": [100009, 111001]}}})");
  auto showsCrest = [] {
    // A missing crest and one with a disabled renderer both count as hidden.
    auto* crest = Player().GetComponentInChildren<CharacterLinkedHairType>();
    return crest && crest->GetComponent<engine::Renderer>()->IsEnabled();
  };
  auto isUptownOpen = [] { return GridSystem::Instance().IsWalkable(true, -26, -32); };
  StandAt({-27, -21});
  EXPECT_FALSE(showsCrest());
  EXPECT_TRUE(WalkTo({-26, 0, -32}));
  EXPECT_EQ(Player().CurrentGridPos(), GridPos(-26, -32));
  Picture("uptown-open");

  // The first answer of this name came when the player's own town was loaded, so the wait below
  // asks for the second.
  SceneHelper::LeaveTown(Sandbox::kNeighbour, 1);
  WaitForAnswer("TownLoadFinishedReq", 2);
  StandAt({-27, -23});
  EXPECT_FALSE(isUptownOpen());
  EXPECT_TRUE(Find("UptownTrees"));
  Picture("uptown-closed");
  EXPECT_FALSE(showsCrest());
  // The hat is already worn, so the same call takes it off, and the crest must come back.
  Player().ChangeEquipment(PartRules::FindEquipment(111001), false, false);
  Pass(0.5);
  EXPECT_TRUE(showsCrest());

  CharacterHelper::EquipTool(&Player(), PartRules::FindEquipment(22005), false);
  WaitUntil([] { return Player().GetComponentInChildren<Spray>(); });
  Pass(0.1);
  auto* mist = Player().GetComponentInChildren<Spray>()->GetComponentInChildren<engine::ParticleSystem>();
  // The steps build on each other: the end of the mist at OnReturn proves something because
  // OnReady has started it just before. The effect is checked right after the message, with no
  // time passing.
  for (auto [event, sprays] : {std::pair("", false), {"OnReady", true}, {"OnReturn", false}}) {
    Player().RootBone->SendMessage(event);
    EXPECT_EQ(mist->IsEmitting(), sprays) << event;
  }
}

}  // namespace
