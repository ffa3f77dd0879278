/*
 * Checks the props that stand in fixed places in the town: how they look at a given level, how
 * they react to changed data and what a touch on them opens. Most tests enter the town with
 * Arrive, change the player's or town's data or tap a prop, and then let time pass until the prop
 * or a widget has followed. The sign's letter size is computed without a town. The film test at
 * the end plays a movie with extra steps and checks that control returns to the player.
 */
#include "engine/animation/Animation.h"
#include "engine/render/text/TextMesh.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/tutorial/movies/MovieController.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/animals/CreatureManager.h"
#include "game/world/ground/Ground.h"
#include "game/world/props/AchievementProps.h"
#include "game/world/props/ArtifactMixer.h"
#include "game/world/props/CueBirdNest.h"
#include "game/world/props/DeliveryPot.h"
#include "game/world/props/FameStatue.h"
#include "game/world/props/GuildProps.h"
#include "game/world/props/LockedProps.h"
#include "game/world/props/RoadShop.h"
#include "game/world/props/TownNameSign.h"
#include "schema/wire/Achievement.h"
#include "schema/wire/RoadShop.h"
#include "tests/game/orders/PropsInTown.h"

namespace {

class FixedProps : public PropsInTown {
 protected:
  // Sets the level in both places that hold it and switches each fixed prop off and on, so that it
  // sets itself up anew. No reward or level widget is involved, and the level can also go down, as
  // from 15 back to 8 in the test of the locks.
  void BecomeLevel(int level) {
    Me().Level = DataManager::Instance().Resident->Level = level;
    for (FixedProp* prop : Land().object->GetComponentsInChildren<FixedProp>()) {
      prop->SetEnabled(false);
      prop->SetEnabled(true);
    }
    Pass(0.2);
  }
};

// Up to seven characters on one line get 0.2, and eight get 0.1. Characters count, not bytes, as
// the Japanese name of five shows. A second line also means 0.1, and a third line, or a line of 16
// beside another, means 0.09. A long name on a single line stays at 0.1.
TEST(TownNameSign, WritesLongerNamesSmaller) {
  struct {
    const char* name;
    float size;
  } cases[] = {{"Seventh", 0.2f},
               {"Eightish", 0.1f},
               {"ランタンの湖の町", 0.1f},
               {"ランタン湖", 0.2f},
               {"A\nB", 0.1f},
               {"Sixteen letters!\nB", 0.09f},
               {"A\nB\nC", 0.09f},
               {"A name without any break", 0.1f}};
  for (auto& c : cases) EXPECT_EQ(TownNameSign::CharacterSize(c.name), c.size) << c.name;
}

TEST_F(FixedProps, LocksGoByTheLevel) {
  Arrive();
  // The pot is mended at 9, the guild house at 12 and the master house opens at 15. The puzzle
  // board is the odd one: of these levels it has a padlock only at 12, being without one both
  // before and after.
  struct {
    int level;
    bool potIsBroken, guildIsBroken, puzzleIsLocked, masterIsLocked;
  } cases[] = {{8, true, true, false, true},
               {9, false, true, false, true},
               {12, false, false, true, true},
               {15, false, false, false, false}};
  for (auto& c : cases) {
    // Names the level in a failure message, since the same checks run for each row.
    SCOPED_TRACE(c.level);
    BecomeLevel(c.level);
    EXPECT_EQ(Land().deliveryPot->broken->IsActive(), c.potIsBroken);
    EXPECT_EQ(bool(Land().deliveryPot->levLock), c.potIsBroken);
    EXPECT_EQ(Land().guildHouse->broken->IsActive(), c.guildIsBroken);
    EXPECT_EQ(bool(Land().puzzleBoard->levLock), c.puzzleIsLocked);
    EXPECT_EQ(bool(Prop<MasterHouse>().levLock), c.masterIsLocked);
  }

  BecomeLevel(8);
  GoTo(Land().deliveryPot->object);
  Tap(Land().deliveryPot->levLock);
  WaitFor("LevelLock Widget");
  // Gives the pot's own widget time to appear, so that its absence means something. The tap must
  // reach the padlock only and must not set the player walking.
  Pass(0.6);
  EXPECT_FALSE(Find("DragonBoat Widget"));
  EXPECT_EQ(AvatarManager::Instance().GetPlayerCharacter()->GetCurrentCharacterState(), E_CHARACTER_STATE::IDLE);
  Picture("locked-pot");
}

TEST_F(FixedProps, ShowTheTownAndWhatWaitsInIt) {
  // The player has no collections, because a full one would also put a tip over the statue.
  Arrive(R"({"Player": {"ClothRecord": {"ClothList": []}, "FurnitureRecord": {"FurnitureList": []}}})");
  // Only the data is changed here; the sign has to pick it up by itself during the short pause.
  Town().Name = "";
  Pass(0.1);
  EXPECT_EQ(Prop<TownNameSign>().object->At<engine::TextMesh>("TownName")->text, "Town of Wren");
  EXPECT_TRUE(Land().fameStatue->activeStatue);
  GoTo(Land().fameStatue->object);
  Picture("statues");

  // Touching a tip moves the camera to its prop.
  Touch("02_BoatOrder");
  Pass(2);
  engine::Vector3 looksAt = GameManager::Scene->CameraController->GetLookAtPos();
  EXPECT_NEAR(looksAt.x, Land().deliveryPot->object->Position().x, 0.1);

  EXPECT_TRUE(Find("18_AchievementStatue"));
  EXPECT_TRUE(Find("ChallengeTipsWidget"));
  for (auto& achievement : Me().Achievements) achievement->SetState(Kivra::AchievementState::Complete);
  // The time stamp moves after the states have changed, so that whatever follows it finds the new
  // states. In the other order, tips could be worked out from the old ones.
  Me().AchievementUpdatedAt = Me().AchievementUpdatedAt.Value().AddSeconds(1);
  Pass(0.3);
  EXPECT_FALSE(Find("18_AchievementStatue"));
  EXPECT_FALSE(Find("ChallengeTipsWidget"));

  auto mixer = ArtifactMixer::FindData();
  auto* stirring = Land().artifactMixer->object->At<engine::Animation>("DRT/SKEL");
  // Setting false first makes the next line a real change even if the mixer was already
  // processing.
  mixer->IsProcessing = false;
  mixer->IsProcessing = true;
  WaitUntil([&] { return stirring->IsPlaying("produce"); });
  mixer->IsProcessing = false;
  // Processing has ended and the reward is ready, so the animation must return to idle and the
  // finished mark must appear.
  mixer->CanReward = true;
  WaitUntil([&] { return stirring->IsPlaying("idle01"); });
  EXPECT_TRUE(Find("ArtifactMixer Complete"));
}

TEST_F(FixedProps, ABirdStaysWhileThereIsNewsAndThenFliesOff) {
  Arrive();
  RoadShop& shop = *Land().roadShop;
  auto* nest = shop.GetComponent<CueBirdNest>();
  nest->AppearBird(shop.object->At("NestPoint"));
  // The bird has just been added, so it is the last child of the nest point. The reference is kept
  // because the nest soon gives the bird up.
  engine::Ref<engine::SceneObject> bird = shop.object->At("NestPoint")->Children().back();
  GoTo(shop.object);
  Pass(6);
  shop.CheckActionMark();
  // The bird must outlast both the wait and a repeated check as long as there is news at the shop.
  EXPECT_TRUE(nest->HasBird());

  for (auto& item : Town().RoadShop->RoadShopItemList()) item->SetSellingState(Kivra::RoadShopItemState::Selling);
  Town().RoadShopUpdatedAt = Town().RoadShopUpdatedAt.Value().AddSeconds(1);
  // Asked without any pause, so the nest must have let go of the bird already, while the bird
  // itself is still there and on its way.
  EXPECT_FALSE(nest->HasBird());
  EXPECT_TRUE(bird && bird->IsActive());
  // Either end will do: the bird has been destroyed or it no longer belongs to the shop.
  WaitUntil([&] { return !bird || !bird->IsChildOf(shop.object); });
}

TEST_F(FixedProps, TheGuildBoardOffersAMemberTheWayToTheGuildsLand) {
  // The situation is chosen before Arrive, so that the town starts with it.
  situation = "Village";
  Arrive(R"({"Operators": {"Visitors": 0}})");
  GoTo(Land().guildBoard->object);
  Tap(Land().guildBoard);
  WaitFor("Target Action Widget");
  Pass(1);
  Picture("guild-board");
}

TEST_F(FixedProps, AreTouchedAtTheFarEndOfTheWidestView) {
  situation = "Village";
  Arrive(R"({"Operators": {"Visitors": 0}})");
  GameManager::Scene->CameraController->SetZoomRate(2);
  GameManager::Scene->CameraController->SetLookAtTarget(engine::Vector3(-10, 0, -5));
  // Applies the zoom and the target at once instead of letting the camera glide there. There is no
  // GoTo in this test, so the statue has to be hit from this distant view.
  GameManager::Scene->CameraController->FlushCamera();
  Pass(1);
  Picture("far-statue");
  Tap(Land().fameStatue);
  WaitFor("Ranking Widget");
}

using Movies = PropsInTown;

// The alias used as fixture gives this test a suite name of its own without another class.
TEST_F(Movies, KeepThePlayerOutUntilTheirLastStep) {
  Arrive();
  auto* movie = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::GameData, -1, "Movie/T_Animal", nullptr)
                    ->GetComponent<MovieController>();
  // The film must go on after steps that lack a parameter, cannot be read or have nothing to do.
  using enum E_MOVIE_ACTION;
  // These steps are added behind those the prefab brings along. Among them are a character number
  // 77777, a zoom without a value and a wait of 1,5, written with a comma. Only one complaint is
  // expected for the whole film.
  for (MovieSetting step : {MovieSetting{Npc_Anim, 77777, {}, "idle"},
                            {Camera_Zoom},
                            {Wait_ForSecond, 0, {}, "1,5"},
                            {Move_Outdoor},
                            {ShopOpen, 0, {}, "77777"},
                            {Camera_ZoomSpeed, 0, {}, "3"}})
    movie->movies.push_back(step);
  bool isOver = false;
  // The callback is attached before the film starts, and it writes to a local variable, so the
  // test must not end before the film does.
  movie->onFinish = GOAction<>::New()->OnAlways([&] { isOver = true; });
  movie->playNow = true;
  Pass(1);
  EXPECT_TRUE(UIManager::Instance().IsCinematicMode());
  Picture("movie");

  WaitUntil([&] { return isOver; });
  EXPECT_EQ(TakeComplaints().size(), 1u);
  EXPECT_NEAR(NTAgentHelper::GetAgent(1053)->character->object->Position().z, 43, 0.6);
  EXPECT_FALSE(UIManager::Instance().IsCinematicMode());
  // The last step asks for a zoom speed of 3, yet the camera must be back at 1 once the film is
  // over.
  EXPECT_EQ(GameManager::Scene->CameraController->zoomMoveSpeed, 1);
  WaitUntil([] { return !Find("FX_Place"); });
}

}  // namespace
