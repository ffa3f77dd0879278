/*
 * Plays the lessons that come after the first day, each test on a short stretch of its own.
 * EnterAfter names the lesson that counts as the last one finished and patches the player's level,
 * money and goods; Follow then plays one named lesson, and FollowAll plays on for as long as
 * lessons are given. The outcome is checked on two sides, in the game's own data and in the number
 * of requests that reached the test's servers. All tests but one end with ExpectFree, because a
 * lesson must not leave the player held.
 */
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/LessonBoat.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/animals/CreatureManager.h"
#include "game/world/decorations/SiteController.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/ground/Ground.h"
#include "game/world/ground/GroundDeco.h"
#include "game/world/ground/TrainStation.h"
#include "schema/wire/Facility.h"
#include "tests/game/day/Pupil.h"

#include <gmock/gmock.h>

namespace {

class LaterDays : public Pupil {
 protected:
  // Set in the constructor, so that it is in place before a test body signs in.
  LaterDays() { situation = "Newcomer"; }
};

// A fragment without outer braces, to be joined with other fields of the player. It goes into
// fmt::format as an argument, so its braces stay single, while those in the format string itself
// have to be doubled.
constexpr const char* kPlank = R"("Barn": {"BarnItemList": [{"BarnItemRef": 55002, "BarnItemCount": 1}]})";

TEST_F(LaterDays, BringACartAndAWardrobe) {
  EnterAfter(OrderBoard, fmt::format(R"("AvatarLevel": {{"Level": 4, "Exp": 150, "RewardLevel": 4}},
                                        "AvatarMoney": {{"Coin": 60}}, {})",
                                     kPlank));
  Follow(FieldDeco);
  EXPECT_EQ(DataManager::Instance().GetFacilityCount(50012, Kivra::FacilityState::Normal, 1), 1);
  Follow(House);
  EXPECT_EQ(servers->CountOf("DecoItemAddReq"), 1);
  // The lesson on the house must end with the player outdoors again.
  EXPECT_TRUE(DataManager::Instance().IsOutdoor());
  ExpectFree();
}

TEST_F(LaterDays, BringShellfish) {
  EnterAfter(House, R"("AvatarLevel": {"Level": 5, "RewardLevel": 5})");
  Follow(WildObject);
  // Asks only for some gain, not for an exact number of shellfish.
  EXPECT_GT(Me().GetStuffCount(56011), 0);
  FollowAll();
  ExpectFree();
}

TEST_F(LaterDays, BringAFish) {
  EnterAfter(GatherMilk, R"("AvatarLevel": {"Level": 7, "RewardLevel": 7})");
  Follow(Fishing);
  EXPECT_EQ(servers->CountOf("FishingReq"), 1);
  EXPECT_EQ(servers->CountOf("FishFilletReq"), 1);
  // The one fish that was caught has been filleted, so nothing may be left in the keepnet.
  EXPECT_TRUE(Me().Keepnet.empty());
  ExpectFree();
}

TEST_F(LaterDays, BringADragon) {
  EnterAfter(Fishing, R"("AvatarLevel": {"Level": 9, "RewardLevel": 9})");
  // Keeps the player's own boat from before the lesson, to compare it with what Boats holds
  // afterwards. The boat does not have to be there at once, hence the wait.
  WaitUntil([] { return LessonBoat::Own().Find(1) != nullptr; });
  auto own = *LessonBoat::Own().Find(1);
  Follow(Boat);
  EXPECT_EQ(*DataManager::Instance().Boats.Find(1), own);
  // What is loaded during the lesson must not be sent to the servers as a real delivery.
  EXPECT_EQ(servers->CountOf("BoatBoxSupplyReq"), 0);
  EXPECT_EQ(Me().GetStuffCount(9411), 3);
  ExpectFree();
}

TEST_F(LaterDays, BringAnEveningAtThePond) {
  EnterAfter(Boat, R"("AvatarLevel": {"Level": 10, "RewardLevel": 10})");
  Follow(PondFishing);
  EXPECT_EQ(servers->CountOf("PondFishingPlayBeginReq"), 0) << "the guide's fish is nobody else's";
  FollowAll();
  ExpectFree();
}

TEST_F(LaterDays, BringNewLand) {
  EnterAfter(Fishing, R"("AvatarLevel": {"Level": 8, "RewardLevel": 8}, "FieldPoint": 40,
      "Barn": {"BarnItemList": [{"BarnItemRef": 55001, "BarnItemCount": 4}, {"BarnItemRef": 55002, "BarnItemCount": 4},
                                {"BarnItemRef": 55003, "BarnItemCount": 2}]})");
  Follow(SiteOpen);
  EXPECT_EQ(servers->CountOf("SiteOpenReq"), 1);
  ExpectFree();
}

// A player without the tools for new land gets the other lessons first.
TEST_F(LaterDays, LetNewLandWaitForItsTools) {
  // Starts like BringNewLand but without the goods in the barn, and at level 9, at which
  // BringADragon plays the lesson on the boat. Boat must get done while SiteOpen stays open, so a
  // lesson that cannot be given yet does not hold up the others.
  EnterAfter(Fishing, R"("AvatarLevel": {"Level": 9, "RewardLevel": 9}, "FieldPoint": 40)");
  FollowAll();
  EXPECT_TRUE(IsOver(Boat));
  EXPECT_FALSE(IsOver(SiteOpen));
  ExpectFree();
}

TEST_F(LaterDays, BringAGuestWithFourLegs) {
  EnterAfter(PondFishing, R"("AvatarLevel": {"Level": 10, "RewardLevel": 10})");
  Follow(Animal);
  EXPECT_EQ(servers->CountOf("AnimalCollectReq"), 1);
  FollowAll();
  ExpectFree();
}

TEST_F(LaterDays, BringTheCapeBehindTheRailroad) {
  EnterAfter(Animal, R"("AvatarLevel": {"Level": 12, "RewardLevel": 12})");
  engine::SceneObject* trees = GameManager::Scene->GetGroundDeco()->uptownTrees.Get();
  // The trees must be seen standing first. Otherwise the check at the end, that they are gone,
  // would also pass if they had never been there.
  WaitUntil([&] { return trees->IsActive(); });
  auto lemurs = [] { return CreatureManager::Instance().Ctrls.Count(); };
  // Counted before the lesson adds its own lemurs, because other creatures may already be in the
  // town. The lesson is then cut off as soon as there is one more than this number, and unloading
  // has to bring the count back to it.
  auto others = lemurs();
  FollowUntil([&] { return lemurs() > others; });
  CutsceneManager::Instance().UnloadTown(false);
  EXPECT_EQ(lemurs(), others) << "of a lesson that was cut off";
  // Gives the lesson a second time after the cut, and now it has to run to its end.
  CutsceneManager::Instance().StartNextTutorial();
  Follow(RailroadCrossing);
  EXPECT_FALSE(trees->IsActive());
  EXPECT_TRUE(GameManager::Scene->GetGround()->trainStation->isOpened);
  FollowAll();
  ExpectFree();
}

// The first elf in the list already follows somebody.
TEST_F(LaterDays, BringElves) {
  EnterAfter(Puzzle, R"("AvatarLevel": {"Level": 15, "RewardLevel": 15}, "ElfList": [
      {"Id": 4, "Name": "Ripple", "Level": 1, "Rarity": 3, "ActionModel": "Elf_Ember", "MasterId": 1, "NextSeekAt": "now",
       "NextFeedPutAt": "now"},
      {"Id": 5, "Name": "Ember", "Level": 1, "Rarity": 1, "ActionModel": "Elf_Ember", "NextSeekAt": "now",
       "NextFeedPutAt": "now"}])");
  // The menu closes just before the player touches it.
  FollowUntil([] { return MainHUDWidget::Find() && MainHUDWidget::Find()->GetSubMenu()->IsToggleOn(); });
  // This is what closes the menu. The lesson must still reach its end from here.
  MainHUDWidget::SetDirtyView();
  Follow(PetReal);
  Follow(Elf);
  auto companion = Me().GetElfPetByFollowTarget(ElfPetFollowTarget::Player, 0);
  ASSERT_TRUE(companion);
  // Elf 4 already has a MasterId, so the lesson has to choose elf 5, although it comes second in
  // the list.
  EXPECT_EQ(companion->ElfID(), 5);
  FollowAll();
  ExpectFree();
}

TEST_F(LaterDays, BringHiredHands) {
  EnterAfter(Elf, R"("AvatarLevel": {"Level": 15, "RewardLevel": 15}, "AvatarMasterList": [
      {"MasterId": 1, "Name": "Hollis", "masterType": "MasterFree", "Rarity": 1, "Element": "Wood", "Level": 2,
       "Vit": 30, "LastRefreshVitAt": "now", "MountingsList": [100026, 2, 110001, 111001], "SkillList": [2001],
       "Attr_1": 9, "Attr_2": 7, "Attr_3": 8, "Attr_4": 10, "Attr_5": 6, "Attr_6": 5}])");
  // The menu is marked as open but hidden, as other lessons leave it.
  MainHUDWidget::Find()->GetSubMenu()->Toggle();
  MainHUDWidget::Find()->GetSubMenu()->Hide();
  Follow(Master);
  // Ends the test here if the list has another size, since the next lines read its first entry.
  ASSERT_EQ(Me().MasterData->List.size(), 1u);
  EXPECT_TRUE(Me().MasterData->List[0]->InWorkHouse());
  EXPECT_TRUE(Me().MasterData->List[0]->IsWorking());
  FollowAll();
  ExpectFree();
}

// The player has no plain stardust, only the second kind.
TEST_F(LaterDays, BringAStar) {
  EnterAfter(GardenPartyInfo, R"("AvatarLevel": {"Level": 12, "RewardLevel": 12},
      "AvatarMoney": {"Coin": 100, "Crystal": 200, "FreeCrystal": 200},
      "TicketList": [{"TicketRef": 7001, "Count": 3, "CreatedAt": "now"}],
      "Silo": {"SiloItemList": [{"SiloItemRef": 50100, "SiloItemCount": 1}]})");
  FollowAll();
  // One request to sow and one to harvest: the single seed 50100 in the silo was used, and the
  // star was brought in within the lesson.
  EXPECT_EQ(servers->CountOf("FarmCropAddReq"), 1);
  EXPECT_EQ(servers->CountOf("FarmCropCollectReq"), 1);
  ExpectFree();
}

// The player has only the third kind of stardust. The lesson accepts any.
TEST_F(LaterDays, BringAStarWithBlueDust) {
  EnterAfter(GardenPartyInfo, R"("AvatarLevel": {"Level": 12, "RewardLevel": 12},
      "TicketList": [{"TicketRef": 7002, "Count": 1, "CreatedAt": "now"}],
      "Silo": {"SiloItemList": [{"SiloItemRef": 50100, "SiloItemCount": 1}]})");
  FollowAll();
  EXPECT_EQ(servers->CountOf("UseLuckyPowderReq"), 1);
  EXPECT_EQ(servers->CountOf("FarmCropCollectReq"), 1);
}

// This star seed was sown before, with another kind of stardust. The lesson ripens it at no cost.
TEST_F(LaterDays, RipenAStarThatWasSownBefore) {
  // With no crystals at all the player could not pay to ripen the seed, which still needs four
  // hours. A harvest therefore shows that the lesson did it for free.
  EnterAfter(GardenPartyInfo, R"("AvatarLevel": {"Level": 12, "RewardLevel": 12},
      "AvatarMoney": {"Coin": 100, "Crystal": 0, "FreeCrystal": 0},
      "TicketList": [{"TicketRef": 7000, "Count": 3, "CreatedAt": "now"}])",
             R"("FarmList": {"FarmNo=1": {"CropRef": 50100, "GrowAt": "now+04:00:00", "SpecialLuckyPowderCount": 1}})");
  WaitFor("Dialog Widget");
  EXPECT_LT(Distance(Player().currentPosition, NPCManager::Instance().GetNPC(2001)->currentPosition), 3)
      << "nobody would be seen talking";
  FollowAll();
  EXPECT_EQ(servers->CountOf("FarmCropCollectReq"), 1);
  std::int64_t stars = 0;
  // The test does not settle which metal the star turns into, so it adds up all that it accepts.
  // Exactly one piece in total must have arrived.
  for (int metal : {50200, 50201, 50203, 50204, 50205, 50206, 50207}) stars += Me().GetStuffCount(metal);
  EXPECT_EQ(stars, 1) << "what has come of it was shown";
  ExpectFree();
}

}  // namespace
