/*
 * Plays the life of crops from sowing through ripening to harvest, with seeds, crystals, powder, a
 * worker and the guild involved. Most tests open a plot's menu with a tap, stroke its button over
 * several plots and lift the finger, then wait for the server's answer before they look at plots
 * and silo. Answers are counted from the start of a test, so a repeated request is awaited with
 * its running number. Where the server is told to misbehave, this has to be set before the action
 * that sends the request.
 */
#include "game/core/start/GameFlow.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/signin/AuthCtxVisitTown.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/farm/CropInfoWidget.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/ui/screens/farm/StarSeedCollectWidget.h"
#include "sandbox/World.h"
#include "schema/design/Crop.h"
#include "schema/wire/Farm.h"
#include "schema/wire/Login.h"
#include "tests/game/fields/PlayedFields.h"

#include <gmock/gmock.h>

namespace {

class Plots : public PlayedFields {
 protected:
  // Taps a bare plot and returns the button of one seed. The wait lets the menu finish opening, so
  // that the button's position can be used for a drag.
  engine::SceneObject* OpenSeed(int farmNo, std::int32_t seed) {
    Tap(Soil(farmNo));
    Pass(1.5);
    return WaitFor("Crop Seed Widget")->GetComponent<CropSeedWidget>()->GetButton(seed);
  }

  // Needs a plot with a ripe crop, since it waits for the harvest button.
  engine::SceneObject* OpenSickle(int farmNo) {
    Tap(Soil(farmNo));
    Pass(1.5);
    return WaitFor("FarmHarvest");
  }
};

TEST_F(Plots, AreSownInOneStrokeRipenByThemselvesAndAreHarvested) {
  EnterAt({8.5f, 12.5f});
  engine::SceneObject* seed = OpenSeed(11, kCarrot);
  Picture("seeds");
  // Remembered before any scrolling, to compare the seed's place after the arrows and after the
  // drag.
  engine::Vector2 first = PointOf(seed);
  Touch("ArrowR");
  Pass(1);
  Picture("more-seeds");
  Touch("ArrowL");
  Pass(1);
  EXPECT_NEAR(PointOf(seed).x, first.x, 1);
  Drag(first, first + engine::Vector2(300, 0));
  Pass(1);
  EXPECT_NEAR(PointOf(seed).x, first.x, 1) << "a finger brings it back as far as the arrow does";
  Stroke(seed, {Soil(11), Soil(12), Soil(8)});
  Picture("sowing");
  Lift();
  WaitForAnswer("FarmCropAddReq");
  Pass(2);
  EXPECT_TRUE(IsFree());
  EXPECT_EQ(InSilo(kCarrot), 12);
  // Plot 8 holds 50003 and not the carrot, so the stroke passed over it without sowing.
  EXPECT_EQ(Plot(8)->Data->CropRef->ID(), 50003);

  // The crop shows look 0 right after sowing, look 1 after one skipped minute and the ripe look 2
  // after two.
  for (const char* look : {"0", "1", "2"}) {
    ASSERT_TRUE(Plot(12)->Crop);
    EXPECT_EQ(LooksOf(*Plot(12)->Crop), look);
    Skip(60);
    Pass(2);
  }

  engine::SceneObject* sickle = OpenSickle(12);
  Picture("ripe");
  // Plot 7 is not ripe and must keep its crop although the sickle passes over it.
  Stroke(sickle, {Soil(12), Soil(11), Soil(7)});
  Lift();
  WaitForAnswer("FarmCropCollectReq");
  Pass(4);
  EXPECT_TRUE(IsFree());
  // Three plots bring two carrots each: 12 and 6 make 18.
  EXPECT_EQ(InSilo(kCarrot), 18) << "one more is ripe on the way down from the menu";
  // FxTotalCount is kept apart from the real total and has to catch up with it once the harvest
  // has been shown.
  EXPECT_EQ(Me().Seed->FxTotalCount, Me().Seed->TotalCount());
  EXPECT_FALSE(Plot(11)->Crop || Plot(12)->Crop || Plot(11)->IsLocked());
  EXPECT_TRUE(Plot(7)->Crop);
}

// The strip of floats is closed, but still there.
TEST_F(Plots, KeepTheSeedsOpenForWhoHasFishedAndDropsOneBesideThem) {
  EnterAt({8.5f, 12.5f});
  auto& widgets = WidgetManager::Instance();
  // Opens and closes another widget on a plot first, because its closed remains must not disturb
  // the seed menu.
  widgets.Show("Fishing Rod Widget", Soil(12));
  Pass(1);
  widgets.Hide("Fishing Rod Widget");
  Pass(1);
  // The seed is dropped on the player and not on a plot, so nothing is sown and the menu must open
  // again.
  Stroke(OpenSeed(11, kCarrot), {Player().object});
  Lift();
  Pass(1);
  EXPECT_TRUE(widgets.Get<CropSeedWidget>("Crop Seed Widget")->IsExpanded());
}

TEST_F(Plots, TakeNoMoreSeedsThanThereAreAndThenOneForCrystals) {
  // One carrot seed for two plots: the first plot in the stroke gets it and the second stays bare.
  EnterAt({8.5f, 12.5f}, R"({"Player": {"Silo": {"SiloItemList": {"SiloItemRef=50001": {"SiloItemCount": 1}}}}})");
  Stroke(OpenSeed(11, kCarrot), {Soil(11), Soil(12)});
  Lift();
  WaitForAnswer("FarmCropAddReq");
  EXPECT_TRUE(Plot(11)->Data->HasCrop());
  EXPECT_FALSE(Plot(12)->Data->HasCrop());

  // Read after the free sowing, so that the difference below is the price of the missing seed
  // alone.
  std::int32_t crystals = Me().Money->Crystal();
  Pass(1);
  Stroke(OpenSeed(12, kCarrot), {Soil(12)});
  Lift();
  Pass(1);
  Picture("no-seed");
  // The first touch brings up a question and the second agrees to it.
  for (int asked = 0; asked < 2; ++asked) Touch("CrystalPayment Widget/Crystal");
  WaitForAnswer("FarmCropAddNowReq");
  WaitUntil(IsFree);
  EXPECT_TRUE(Plot(12)->Data->HasCrop());
  EXPECT_EQ(Me().Money->Crystal(), crystals - 1);
}

TEST_F(Plots, LeadWhoHasNeitherSeedsNorCrystalsToTheShop) {
  EnterAt({8.5f, 12.5f}, R"({"Player": {"Silo": {"SiloItemList": {"SiloItemRef=50001": {"SiloItemCount": 1}}},
      "AvatarMoney": {"Crystal": 0, "FreeCrystal": 0}}})");
  Stroke(OpenSeed(11, kCarrot), {Soil(11)});
  Lift();
  WaitForAnswer("FarmCropAddReq");
  Pass(1);
  Stroke(OpenSeed(12, kCarrot), {Soil(12)});
  Lift();
  Pass(1);
  Touch("CrystalPayment Widget/Crystal");
  // The request goes out even without crystals, and the shop opens after its answer.
  WaitForAnswer("FarmCropAddNowReq");
  Pass(3);
  EXPECT_TRUE(Find("NewAllShop Widget"));
}

TEST_F(Plots, StayAsTheyWereAfterARefusalOrAnError) {
  EnterAt({14.5f, 9});
  int harvests = 0;
  // Covers both ways to fail: a regular answer with a refusing result, and an error in place of
  // the answer.
  for (const sandbox::Mischief& answer : {sandbox::Mischief{.Result = static_cast<int>(Kivra::FarmResult::BadGrowAt)},
                                          sandbox::Mischief{.Instead = std::make_shared<Kivra::ErrorAck>()}}) {
    servers->Misbehave("FarmCropCollectReq", answer);
    Stroke(OpenSickle(6), {Soil(6)});
    Lift();
    // The counter rises with each round, as the first round's answer would otherwise satisfy the
    // second wait.
    WaitForAnswer("FarmCropCollectReq", ++harvests);
    Pass(4);
    // The crop has to be back and the plot unlocked, or it could not be harvested again in the
    // next round.
    EXPECT_TRUE(IsFree() && Plot(6)->Crop && !Plot(6)->IsLocked());
    EXPECT_EQ(Me().Seed->FxTotalCount, Me().Seed->TotalCount());
    EXPECT_FALSE(TakeComplaints().empty());
    // Only the error brings up a message box, which would cover the plots if it stayed.
    if (answer.Instead) Touch("System Message Widget/Yes");
  }
}

// An elf of such a high level brings luck with every harvest.
TEST_F(Plots, BringMoreThanWasReapedWithLuck) {
  EnterAt({14.5f, 9}, R"({"Player": {"ElfList": [
      {"Id": 1, "Level": 400, "Skills": [2002], "FollowLead": true, "ActionModel": "Elf_Ember"}]}})");
  std::int64_t before = Me().Seed->TotalCount();
  Stroke(OpenSickle(6), {Soil(6), Soil(5)});
  Lift();
  WaitForAnswer("FarmCropCollectReq");
  Pass(4);
  // Three plots bring three each, 9 in all, where the first test's three plots bring two each.
  EXPECT_EQ(Me().Seed->TotalCount(), before + 9) << "three of one plot more, as in the first test";
  EXPECT_EQ(Me().Seed->FxTotalCount, before + 9);
}

TEST_F(Plots, AreHarvestedOnlyUntilTheSiloIsFull) {
  EnterAt({14.5f, 9}, R"({"Player": {"Silo": {"SiloCapacity": 54}}})");
  Stroke(OpenSickle(6), {Soil(6), Soil(5)});
  Lift();
  WaitForAnswer("FarmCropCollectReq");
  // The silo has one place left of 54, too little for another plot, so plot 5 keeps its crop.
  EXPECT_EQ(Me().Seed->TotalCount(), 53);
  EXPECT_TRUE(Plot(5)->Crop && !Plot(5)->IsLocked());
  WaitFor("Storage Full Widget");
  Pass(1);
  Picture("silo-full");
}

TEST_F(Plots, AreHarvestedWithoutTheOneThatAWorkerHasReapedMeanwhile) {
  EnterAt({14.5f, 9},
          R"({"Player": {"MultiCollectList": [{"MultiCollectType": "FarmCrop", "EndAt": "now+01:00:00"}]}})");
  // Harvests through the worker's request without touching the screen, and returns when the
  // client's own data shows the plot bare.
  auto reap = [this](int no) {
    NetworkHelper::SendFarmCropCollectMulti({no});
    WaitUntil([no] { return !Plot(no)->Data->HasCrop(); });
  };
  Stroke(OpenSickle(6), {Soil(6), Soil(5)});
  // Plot 6 is already part of the stroke when it is emptied. The player's request goes out at the
  // release and must still bring in plot 5.
  reap(6);
  Lift();
  WaitForAnswer("FarmCropCollectReq");
  Pass(4);
  EXPECT_FALSE(Plot(5)->Crop || Plot(6)->IsLocked());
  EXPECT_EQ(Me().Seed->FxTotalCount, Me().Seed->TotalCount());

  Skip(60);
  Touch("Collect/FarmCrop");
  Pass(1);
  // The same race with the collecting screen: plot 3 is emptied while the screen is open, and plot
  // 4 must still be collected.
  reap(3);
  Touch("GaugePanel/Button");
  WaitUntil([] { return IsFree() && !Plot(4)->Data->HasCrop(); });
}

TEST_F(Plots, RipenAtOnceForCrystals) {
  EnterAt({11.5f, 12.5f});
  Tap(Soil(10));
  Pass(1.5);
  Picture("growing");
  EXPECT_THAT(TextOf("Card/Name"), testing::HasSubstr("Pumpkin"));
  EXPECT_FALSE(Find("LuckyProbView"));
  // The first touch asks for confirmation, and the second spends the crystals.
  for (int asked = 0; asked < 2; ++asked) Touch("Card/Crystal");
  WaitForAnswer("FarmCropFinishNowReq");
  Pass(2);
  EXPECT_EQ(LooksOf(*Plot(10)->Crop), "2");
  EXPECT_FALSE(Find("Card/Name") || Plot(10)->IsLocked());
}

TEST_F(Plots, AskForEachAnewBeforeCrystalsAreSpent) {
  EnterAt({8.5f, 12.5f}, R"({"Town": {"FarmList": {"FarmNo=11": {"CropRef": 50100, "GrowAt": "now+00:30:00"},
                                                   "FarmNo=12": {"CropRef": 50001, "GrowAt": "now+00:30:00"}}}})");
  Tap(Soil(11));
  Pass(1.5);
  Touch("Card/Crystal");
  WaitForAnswer("FarmCropFinishNowReq");
  Pass(2);
  // The finished plot 11 must not count as consent for the others: each of them asks again after
  // its first touch.
  for (int no : {10, 12}) {
    Tap(Soil(no));
    Pass(1.5);
    EXPECT_TRUE(Find("Card/Crystal"));
    EXPECT_FALSE(Find("CrystalUseConfirm Widget"));
    Touch("Card/Crystal");
    Pass(0.5);
    EXPECT_TRUE(Find("CrystalUseConfirm Widget"));
  }
  // The single request is that of plot 11. The open questions have sent nothing.
  EXPECT_EQ(servers->CountOf("FarmCropFinishNowReq"), 1);
}

TEST_F(Plots, GiveTheirStarAfterPowderAndAShow) {
  EnterAt({8.5f, 12.5f}, R"({"Player": {"TicketList": {"+": [{"TicketRef": 7000, "Count": 3}]},
                                        "AvatarLuckySystemPowderCount": 85},
      "Town": {"FarmList": {"FarmNo=11": {"CropRef": 50100, "GrowAt": "now+00:30:00"},
                            "FarmNo=12": {"CropRef": 50100, "GrowAt": "now+00:30:00"}}}})");
  Tap(Soil(11));
  WaitForAnswer("GetStarProductProbabilityReq");
  Pass(1.5);
  // The label gives the present chance and what the next portion adds: 3% and 2% lead to the 5%
  // expected after the powder.
  EXPECT_EQ(TextOf("SilverLabel"), "Chance 3%[98FD09]  +2%");
  EXPECT_EQ(TextOf("NextLabel"), "1");
  Touch("LuckyPowderUse");
  WaitForAnswer("UseLuckyPowderReq");
  Picture("powder");
  EXPECT_EQ(TextOf("SilverLabel"), "Chance 5%[98FD09]  +3%") << "a portion more, and the next level with it";
  EXPECT_EQ(TextOf("NextLabel"), "[98FD09]2");
  // Choosing powder 7002 takes the bonus off the label, and going back to 7000 restores it.
  for (auto [powder, chance] : {std::pair{"7002", "Chance 5%"}, {"7000", "Chance 5%[98FD09]  +3%"}}) {
    Touch("LuckyPowderInfo/Choose");
    Pass(0.2);
    Picture("powder-choice");
    Touch(powder);
    EXPECT_EQ(TextOf("SilverLabel"), chance);
  }

  // One of the three portions went with the touch above. The stroke gives one to each plot, which
  // leaves none and brings plot 11 to two.
  Stroke(Find("LuckyBtn"), {Soil(11), Soil(12)});
  Lift();
  WaitForAnswer("UseLuckyPowderReq", 2);
  EXPECT_EQ(Me().Ticket->GetCount(7000), 0);
  EXPECT_EQ(Plot(11)->Data->LuckyPowderCount, 2);

  Tap(Soil(11));
  Pass(1.5);
  EXPECT_TRUE(Find("Card/Name"));
  // After an error the client asks the servers again until they have chosen the stars.
  servers->Misbehave("StarProductPreCaculateReq", {.Instead = std::make_shared<Kivra::ErrorAck>()});
  // These crops need 30 minutes, so 1800 seconds make them ripe, and the open card has to close by
  // itself.
  Skip(1800);
  WaitForAnswer("StarProductPreCaculateReq", 2);
  EXPECT_FALSE(Find("Card/Name")) << "there is nothing left to hasten";
  Touch("System Message Widget/Yes");
  Pass(1);
  TakeComplaints();
  // The answer is held back to leave time for a look at the plots. The scale has to be checked
  // before the third answer arrives.
  servers->Misbehave("StarProductPreCaculateReq", {.Delay = 2});
  Skip(60);
  for (int no : {11, 12}) {
    EXPECT_EQ(GOHelper::FindChild(Plot(no)->Crop->Model(), "1")->LocalScale().y, 1)
        << "it shrinks while the star is chosen";
  }
  WaitForAnswer("StarProductPreCaculateReq", 3);
  Pass(3);
  EXPECT_EQ(LooksOf(*Plot(11)->Crop), "2");
  Stroke(OpenSickle(11), {Soil(11), Soil(12)});
  Lift();
  WaitFor("StarSeedCollectWidget/Anim");
  PressBack();  // skips to the result of the harvest
  Pass(0.8);
  Picture("star-show");
  WaitFor("Settlement");
  Pass(0.3);
  Picture("stars");
  // Adds up the three kinds of star, because the test does not fix which of them the servers
  // choose.
  auto countStars = [] {
    return Me().GetStuffCount(kCopperStar) + Me().GetStuffCount(kSilverStar) + Me().GetStuffCount(kGoldStar);
  };
  // The stars are not yet credited while the result is on the screen.
  EXPECT_EQ(countStars(), 0);
  // The player gets the harvest even if the screen is destroyed.
  WidgetManager::Instance().Destroy("StarSeedCollectWidget");
  Pass(4);
  // One star from each of the two plots.
  EXPECT_EQ(countStars(), 2);
  Pass(5);
  EXPECT_EQ(Me().Seed->FxTotalCount, Me().Seed->TotalCount()) << "the seeds are counted as well";
  EXPECT_FALSE(Find("Timeline"));

  // Shown by itself with one star. Once the result is up, the back button closes the screen.
  WidgetManager::Instance().Show<StarSeedCollectWidget>([](auto* show) { show->SetData({{kCopperStar, 1}}, {}, {}); });
  WaitFor("Settlement");
  PressBack();
  Pass(1);
  EXPECT_FALSE(Find("StarSeedCollectWidget"));
}

TEST_F(Plots, AreCollectedAtOnceAsFarAsThereIsRoom) {
  EnterAt({14.5f, 9},
          R"({"Player": {"Silo": {"SiloCapacity": 58}, "TicketList": {"+": [{"TicketRef": 108, "Count": 2}]},
      "MultiCollectList": []}})");
  // With an empty MultiCollectList the collecting has to be bought first, here with one of the two
  // tickets.
  Touch("Collect/FarmCrop");
  // After an error in place of the answer, the screen can be touched again.
  servers->Misbehave("MultiCollectBuyReq", {.Instead = std::make_shared<Kivra::ErrorAck>()});
  Touch("ButtonUseTicket");
  WaitForAnswer("MultiCollectBuyReq");
  TakeComplaints();
  Touch("ButtonUseTicket");
  WaitForAnswer("MultiCollectBuyReq", 2);
  Picture("collect-all");
  // Six items are chosen for seven free places. The first row holds four of them, so 2 remain when
  // it is deselected.
  EXPECT_EQ(TextOf("Storage/Text"), "6/7");
  // A touch on a row deselects all of its crops, and the next touch selects them again.
  Touch("Rows/Image");
  EXPECT_EQ(TextOf("Storage/Text"), "2/7");
  Touch("Rows/Image");
  Touch("GaugePanel/Button");
  WaitForAnswer("FarmCropCollectMultiReq");
  WaitUntil(IsFree);
  EXPECT_EQ(InSilo(kCarrot), 18);
  EXPECT_EQ(InSilo(kWheat), 13);

  // Now no crop is ripe, but there are bare plots.
  for (auto& [no, plot] : DataManager::Instance().Farms) {
    // Empties the ripe plots directly in the client's data, without a request.
    if (plot->CanHarvest()) plot->CropRef = nullptr;
  }
  // Makes plenty of room, so that a full silo cannot be the reason for the notice below.
  Me().Seed->SetCapacity(1000);
  Pass(1);
  Touch("Collect/FarmCrop");
  EXPECT_TRUE(IsWritten("Nothing is ready yet."));
  EXPECT_TRUE(IsFree());
}

TEST_F(Plots, OfTheGuildAreHarvestedForItsSilo) {
  situation = "Village";
  EnterAt({5.5f, 9}, R"({"Operators": {"Visitors": 0},
      "GuildTown": {"FarmList": {"FarmNo=4": {"CropRef": 50001, "GrowAt": "now+00:30:00"}}}})");
  // The guild has the number 7, as in the neighbour's request in the next test.
  GameFlow::VisitAnotherTown(std::make_shared<AuthCtxVisitTown>(7, -1, false, 7));
  WaitForAnswer("TownLoadFinishedReq", 2);
  // EnterAt placed the player in the home town, so this has to be done again in the guild's town.
  StandAt({5.5f, 9});
  Stroke(OpenSickle(1), {Soil(1)});
  Lift();
  WaitForAnswer("AssociationFarmCropCollectReq");
  Pass(4);
  EXPECT_TRUE(IsFree());
  EXPECT_FALSE(Plot(1)->Crop);
  EXPECT_EQ(InSilo(kCarrot), 14);
  EXPECT_EQ(Me().Seed->FxTotalCount, Me().Seed->TotalCount());

  Tap(Soil(2));
  Pass(1);
  // Plot 4 is tapped soon after plot 2. Each watering has its own request, hence the wait for the
  // second answer.
  Tap(Soil(4));
  WaitForAnswer("AssociationFarmCropWaterReq", 2);
  WaitUntil(IsFree);
  EXPECT_EQ(Plot(2)->Data->HelperId, Me().ID);
  EXPECT_EQ(Plot(4)->Data->HelperId, Me().ID);
}

TEST_F(Plots, OfTheGuildAreHarvestedByTwoAtOnce) {
  situation = "Village";
  EnterAt({5.5f, 9}, R"({"Operators": {"Visitors": 0}, "GuildTown": {"FarmList": {"FarmNo=2": {"GrowAt": "now"}}}})");
  GameFlow::VisitAnotherTown(std::make_shared<AuthCtxVisitTown>(7, -1, false, 7));
  WaitForAnswer("TownLoadFinishedReq", 2);
  StandAt({5.5f, 9});
  constexpr int kCollectError = 41;
  servers->Misbehave("AssociationFarmCropCollectReq", {.Result = kCollectError});
  Stroke(OpenSickle(1), {Soil(1)});
  Lift();
  WaitForAnswer("AssociationFarmCropCollectReq");
  WaitUntil(IsFree);
  EXPECT_TRUE(IsWritten("You cannot harvest that now."));

  // A neighbour harvests plot 2 while the player still moves the sickle. The player's own harvest goes on.
  Stroke(OpenSickle(1), {Soil(1)});
  // Sent while the finger is still down, so that the two harvests overlap.
  EXPECT_EQ(servers->AskAsNeighbour("AssociationFarmCropCollectReq", R"({"AssociationId": 7, "FarmNoList": [2]})",
                                    sandbox::World::GuildTown(7)),
            "Success");
  // The release has to wait until this client knows that plot 2 is bare, or the case would not be
  // tested.
  WaitUntil([] { return !Plot(2)->Data->HasCrop(); });
  Lift();
  // The first answer was the refusal above, so the player's own harvest is the second.
  WaitForAnswer("AssociationFarmCropCollectReq", 2);
  Pass(1);
  EXPECT_FALSE(Plot(1)->Data->HasCrop());
}

TEST_F(Plots, TellThatASeedCanBeSownOfWhichThereIsNone) {
  constexpr std::int32_t kCorn = 50003;
  // The silo holds three carrots and no corn, so the hint is expected for corn alone.
  EnterAt({9, 12}, R"({"Player": {"Silo": {"SiloItemList": [{"SiloItemRef": 50001, "SiloItemCount": 3}]}}})");
  for (auto [seed, isTold] : {std::pair(kCarrot, false), {kCorn, true}}) {
    // The seed is pressed but not dragged, and the hint is read before the release.
    finger.Press(PointOf(OpenSeed(11, seed)));
    Pass(0.5);
    Picture("seed-" + std::to_string(seed));
    EXPECT_EQ(IsWritten("Drag it all the same"), isTold) << seed;
    finger.Release();
    Pass(0.5);
    PressBack();
    Pass(0.5);
  }
}

TEST_F(Plots, AskBeforeTheLastSeedsAreUsedUp) {
  EnterAt({5.5f, 9});
  std::string answers;
  // Every call adds a letter, so an answer given twice or by the wrong button would change the
  // final text.
  auto note = [&](char answer) { return GOAction<>::New()->OnAlways([&answers, answer] { answers += answer; }); };
  for (std::string button : {"Cancel", "Okay"}) {
    WidgetManager::Instance().CropSeedConfirm({kCarrot, kWheat}, note('y'), note('n'), 0);
    Pass(1);
    Picture("last-seeds");
    // Two kinds of seed fill the entries 0 and 1.
    EXPECT_TRUE(Find("Item/Grid/1") && !Find("Item/Grid/2"));
    Touch("Crop Seed Confirm Widget/" + button);
    Pass(1);
  }
  // The first round cancels and the second agrees.
  EXPECT_EQ(answers, "ny");
}

TEST_F(Plots, TellHowFarPowderRaisesAChance) {
  Enter();
  // Chances are in hundredths of a percent. From 1500 a buff of 300 would reach 1800, but the
  // ceiling of 1700 leaves +2%. At or above the ceiling the rise is 0 and not negative. A real
  // rise is coloured; no rise and a loss are not.
  const struct {
    std::int64_t now, buff, ceiling;
    const char* text;
  } cases[] = {{1500, 300, 1700, "Chance 15%[98FD09]  +2%"},
               {1700, 300, 1700, "Chance 17%  +0%"},
               {1800, 300, 1700, "Chance 18%  +0%"},
               {1250, 30, 5000, "Chance 12.5%[98FD09]  +0.3%"},
               {9650, -250, 10'000, "Chance 96.5%  -2.5%"}};
  for (auto& c : cases) EXPECT_EQ(CropInfoWidget::GetProbability(c.now, c.buff, c.ceiling), c.text);
}

}  // namespace
