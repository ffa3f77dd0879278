/*
 * Lets the sandbox servers refuse the player's work on plots, trees, pets and water, and checks
 * that the client takes back what it had shown in advance. Each test sets up a town, switches on
 * RefuseEverything, does the work by touch or by entering its state, and calls ExpectFreeAfter
 * with the name of the refused request. After that it checks that crops, trees, helpers or goods
 * are as they were. Where a test needs the servers to agree again, it sets a default Mood first.
 */
#include "game/characters/pets/ElfPetController.h"
#include "game/characters/pets/FieldPetController.h"
#include "game/characters/pets/PetHouseManager.h"
#include "game/characters/pets/PetManager.h"
#include "game/core/start/GameFlow.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/PetHouseData.h"
#include "game/interaction/work/UIStatePetFeed.h"
#include "game/interaction/work/UIStatePetItemCollect.h"
#include "game/jobs/PetJobs.h"
#include "game/net/signin/AuthCtxVisitTown.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/world/grid/GridSystem.h"
#include "schema/design/Pet.h"
#include "tests/game/fields/PlayedFields.h"
#include "tests/game/interaction/RefuseEverything.h"

namespace {

// After any refusal of the servers, the player can walk again with empty hands, and nothing stays locked.
class RefusedWork : public PlayedFields {
 protected:
  engine::SceneObject* OpenMenu(engine::SceneObject* thing, const std::string& name) {
    Tap(thing);
    Pass(1.5);
    return WaitFor(name);
  }

  void TapInTown(engine::Vector3 place) { Tap(GameManager::Scene->MainCamera()->WorldToScreen(place).XY()); }

  // Waits for the answer, then for the player to be free and without a tool, before it looks at
  // locks. The counter in times is the total of answers so far, so a second refusal of the same
  // request needs 2. The default for line makes a failed wait point to the caller.
  void ExpectFreeAfter(std::string_view request, int times = 1, Line line = Line::current()) {
    SCOPED_TRACE(request);
    WaitForAnswer(request, times, line);
    WaitUntil([] { return IsFree() && !Player().GetEquippedTool(); }, kPatience, line);
    Pass(2);
    // Some refusals bring up a message and some do not. An open one would keep the player from
    // walking and fail the next check.
    if (Find("Message Widget")) PressBack();
    Pass(1);
    EXPECT_TRUE(UIManager::Instance().IsAllowAvatarMove());
    for (const auto& [no, plot] : FarmManager::Instance().Ctrls) EXPECT_FALSE(plot->IsLocked()) << no;
    for (const auto& [no, tree] : TreeManager::Instance().Ctrls) EXPECT_FALSE(tree->IsLocked()) << no;
    // The number of seeds on display is changed ahead of the servers, so after a refusal it must
    // be back at the real total.
    EXPECT_EQ(Me().Seed->FxTotalCount, Me().Seed->TotalCount());
    TakeComplaints();
  }
};

TEST_F(RefusedWork, OnPlotsAndTreesChangesNothing) {
  EnterAt({8.5f, 12.5f}, R"({"Town": {"TreeList": {"TreeNo=5": {"State": "Dead", "RemainCount": 0}}}})");
  servers->Misbehave(RefuseEverything);
  Stroke(OpenMenu(Soil(11), "Crop Seed Widget")->GetComponent<CropSeedWidget>()->GetButton(kCarrot),
         {Soil(11), Soil(12)});
  Lift();
  ExpectFreeAfter("FarmCropAddReq");
  // Both crops were planted by one stroke before the answer came, so the refusal has to take both
  // away again.
  EXPECT_FALSE(Plot(11)->Crop || Plot(12)->Crop);

  StandAt({14.5f, 13});
  Stroke(OpenMenu(Trunk(1), "TreeHarvest"), {Trunk(1)});
  Lift();
  ExpectFreeAfter("TreeFruitCollectReq");
  EXPECT_EQ(LooksOf(*Tree(1)->Object), "0");

  StandAt({14.5f, 22});
  Stroke(OpenMenu(Trunk(5), "TreeCut"), {Trunk(5)});
  Lift();
  ExpectFreeAfter("TreeRemoveReq");
  EXPECT_TRUE(Tree(5));

  Tap(OpenMenu(Trunk(4), "TreePlant"));
  ExpectFreeAfter("TreeReviveReq");
  EXPECT_TRUE(Tree(4) && Tree(4)->Data->IsWilted()) << "it was felled before the servers were asked";

  // Signing in again only works with servers that answer. The comparison then shows that the
  // client's state matches theirs.
  servers->Misbehave(sandbox::Mood());
  ExpectSameAfterSignIn();
}

TEST_F(RefusedWork, AtANeighboursCanBeDoneAgain) {
  EnterAt({0, 8}, R"({"NeighbourTown": {"FieldPet": {"Capacity": 1, "FieldPetList": [
      {"FieldPetNo": 1, "PetRef": 201, "TownRef": 1, "Pos": {"X": 0, "Y": 2}, "Direction": "South"}]}}})");
  GameFlow::VisitAnotherTown(std::make_shared<AuthCtxVisitTown>(Sandbox::kNeighbour, 1, false, 0));
  // The first answer belonged to the player's own town, so the visit is complete with the second.
  WaitForAnswer("TownLoadFinishedReq", 2);
  StandAt({5.5f, 7.5f});
  servers->Misbehave(RefuseEverything);
  Tap(Soil(1));
  ExpectFreeAfter("FarmCropWaterReq");
  EXPECT_TRUE(Plot(1)->Crop->helpCueVisible);

  StandAt({0, 7.5f});
  Tap(Trunk(1));
  ExpectFreeAfter("TreeFruitWaterReq");
  EXPECT_EQ(Tree(1)->Data->HelperID, 0);

  // Gives the kitten a model and a house, and lets it appear again.
  FieldPetData& data = **DataManager::Instance().FieldPets.Find(1);
  data.PetRef->SetName("Pet_Kitten");
  data.PetRef->SetBoneName("Kitten");
  data.PetHouseData = std::make_shared<PetHouseData>(1, 2);
  data.SetPosData(data.GrPos, data.Dir);
  // The kitten and its house are removed first so that ApplyFieldPet builds them anew from the
  // changed data. The controller is looked up afterwards, because one found earlier would belong
  // to the removed kitten.
  PetManager::Instance().DespawnFieldPet(1);
  PetHouseManager::Instance().Despawn(1);
  Jobs::ApplyFieldPet();
  auto kitten = PetManager::Instance().FieldPets.Find(1);
  // The first care is refused and leaves HelperId at 0. The Mood set at the end of the round lets
  // the second succeed, which shows that the refusal did not lock the kitten for good.
  for (int asked : {1, 2}) {
    StandAt({3, 4});
    TapInTown(kitten->GetSceneObject()->Position() + engine::Vector3::Up() * 0.3f);
    ExpectFreeAfter("FieldPetCareReq", asked);
    EXPECT_FALSE(kitten->IsLocked());
    EXPECT_EQ(data.HelperId, asked == 1 ? 0 : Me().ID);
    servers->Misbehave(sandbox::Mood());
  }
}

TEST_F(RefusedWork, LeavesAnElfAtThePlayersSide) {
  constexpr std::int32_t kHoney = 60001, kEgg = 52001;
  // Both times lie a minute in the past, so the elf can be fed and its find collected right away.
  EnterAt({2, 0}, R"({"Player": {
      "ElfList": [{"Id": 5, "Name": "Ember", "Level": 1, "Exp": 45, "ActionModel": "Elf_Ember", "FollowLead": true,
                   "NextSeekAt": "now-00:01:00", "NextFeedPutAt": "now-00:01:00"}],
      "Barn": {"BarnItemList": {"+": [{"BarnItemRef": 60001, "BarnItemCount": 2}]}}}})");
  servers->Misbehave(RefuseEverything);
  auto elf = PetManager::Instance().ElfPets.Find(5);
  auto feeding = std::make_shared<UIStatePetFeed>(elf->GetSceneObject(), kHoney);
  UIManager::Instance().ChangeState(feeding);
  feeding->AddToMultiTargetSelection(elf->GetSceneObject(), false);
  feeding->TryAllTargets();
  ExpectFreeAfter("ElfFeedPutReq");
  EXPECT_FALSE(elf->IsLocked());
  // The two jars from the patch must both still be there.
  EXPECT_EQ(Me().Stuff->FindItemByRefID(kHoney), 2);

  UIManager::Instance().ChangeState(std::make_shared<UIStatePetItemCollect>(kEgg, elf->ID()));
  ExpectFreeAfter("ElfSelectItemCollectReq");
  EXPECT_TRUE(!elf->IsLocked() && elf->IsPossibleAction() && elf->GetSceneObject()->IsActive());
}

TEST_F(RefusedWork, AtTheWaterTakesTheRodAway) {
  Enter(R"({"Player": {"AvatarLevel": {"Level": 8}, "FishKeepnet": null,
                       "Barn": {"BarnItemList": {"+": [{"BarnItemRef": 57001, "BarnItemCount": 2}]}}},
            "Town": {"PondFishingContest": {"WillCloseAt": "now+00:10:00"}}})");
  WaitForAnswer("TownLoadFinishedReq");
  // The search goes west from x 0 until it meets the river. If that is at x -20, the water to tap
  // is at -22 and the player stands at -17, on land.
  GridPos bank(0, -16);
  while (!GridSystem::Instance().GetGrid(true, bank)->TestGridAttribute(GridAttributes::MatRiver)) bank.gridX--;
  engine::Vector3 water(static_cast<float>(bank.gridX - 2), -0.5f, -16);
  StandAt({water.x + 5, water.z});
  servers->Misbehave(RefuseEverything);
  TapInTown(water);
  engine::SceneObject* cork = WaitFor("57001");
  Pass(2);
  // The bait is dropped on the target effect that the water shows, which is what sends FishingReq.
  Drag(cork, GameManager::Scene->MainCamera()->WorldToScreen(WaitFor("FX_TargetFishingA01")->Position()).XY(), 0.6);
  ExpectFreeAfter("FishingReq");
  EXPECT_FALSE(Find("FX_FishingSpot"));
  // The bait that was cast must be back in the barn.
  EXPECT_EQ(Me().Stuff->FindItemByRefID(57001), 2);

  Me().Level = 10;
  StandAt({-80, -46});
  TapInTown({-80, -0.5f, -51});
  ExpectFreeAfter("PondFishingPlayBeginReq");
}

}  // namespace
