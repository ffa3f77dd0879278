/*
 * Takes facilities, workshops and wild land from scaffold to finished state by touches, and checks
 * what the player sees, pays and keeps. A patch to the data can set up the town; then a tap opens
 * the widget, a touch sends the request, and controllers, grid and money are read after the
 * answer. Two plain tests at the end check scaffold names and shortened numbers without a town.
 */
#include "engine/render/text/TextMesh.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/town/SiteData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/ui/screens/placing/TooltipPointLack.h"
#include "game/world/decorations/NamePlateController.h"
#include "game/world/decorations/NamePlateManager.h"
#include "game/world/decorations/SiteController.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "schema/wire/Common.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Factory.h"
#include "tests/game/placing/EditedTown.h"

namespace {

using BuildingUp = EditedTown;

TEST_F(BuildingUp, AFacilityIsBoughtHurriedFinishedAndStored) {
  constexpr std::int32_t kSwing = 33001;
  constexpr InstanceID kNew{IdentifierType::Facility, 4};
  EnterOnLawn(R"({"Barn": {"BarnItemList": []}})");
  OpenCatalogue(PropSelectWidget::TabFacility);
  Picture("facility-tab");
  DragCard(kSwing, {11, 7});
  Touch("00_Place");
  WaitForAnswer("FacilityAddReq");
  PressBack();
  Pass(2);
  auto swing = FacilityManager::Instance().Ctrls.Find(kNew.No());
  ASSERT_TRUE(swing);
  // The one controller goes through three models here: building, built but lacking materials, and
  // finished, so it is looked up only once.
  EXPECT_EQ(swing->Object->modelName, "UnderConstruction_3b3_Doing_Pre");

  Tap(kNew);
  Pass(0.6);
  Picture("under-construction");
  Touch("FinishNow");
  Pass(0.5);
  Touch("FinishNow");  // the second touch spends the crystals
  WaitForAnswer("FacilityTimeSkipReq");
  Pass(2);
  EXPECT_EQ(swing->Object->modelName, "UnderConstruction_3b3");

  Tap(kNew);
  Pass(1);
  Picture("facility-needs");
  servers->Misbehave("FacilityCompleteReq", {.Delay = 3});
  Touch("CrystalBtn");
  Pass(0.5);
  Touch("CrystalBtn");
  WaitForAnswer("FacilityCompleteReq");
  Pass(1);
  Tap(kNew);
  Pass(4);
  EXPECT_FALSE(Find("CrystalBtn")) << "it would sell the same materials once more";
  EXPECT_EQ(swing->Object->modelName, "Facility_Swing");
  EXPECT_FALSE(swing->Data->IsLocked());
  Picture("facility-finished");

  Hold(kNew);
  Touch("Store");
  WaitForAnswer("FacilityInvenAddReq");
  // The swing leaves the lawn for the player's stock: the count goes to 1 here and back to 0 when
  // it is placed again on the same cell.
  EXPECT_EQ(Me().Facility->GetCount2(kSwing), 1);
  EXPECT_FALSE(Has({11, 7}, GridOccupants::Prop));

  Pass(1);
  OpenCatalogue(PropSelectWidget::TabFacilityBag);
  DragCard(kSwing, {11, 7});
  Touch("00_Place");
  WaitForAnswer("FacilityInvenRemoveReq");
  EXPECT_EQ(Me().Facility->GetCount2(kSwing), 0);
  EXPECT_TRUE(Has({11, 7}, GridOccupants::Prop));
}

TEST_F(BuildingUp, AFacilitysScaffoldIsDoneWhenItsTimeIs) {
  // Five minutes are exactly the 300 seconds skipped below. Afterwards the facility is still a
  // scaffold, but its model's name has lost the ending _Doing_Pre.
  EnterAt({-16, -12}, R"({"Town": {"FacilityList": {"FacilityNo=3": {"BuildAt": "now+00:05:00"}}}})");
  auto facility = FacilityManager::Instance().Ctrls.Find(3);
  EXPECT_TRUE(facility->Object->modelName.ends_with("_Doing_Pre"));
  Skip(300);
  EXPECT_TRUE(facility->Object->isScaffolding && !facility->Object->modelName.ends_with("_Doing_Pre"));
}

TEST_F(BuildingUp, AFactoryIsFinishedAtOnceForCrystals) {
  constexpr InstanceID kMill{IdentifierType::Factory, 1};
  EnterAt({0, 7}, R"({"Town": {"FactoryList": {"FactoryNo=1": {"State": "WaitForBuild", "BuildAt": "now+00:30:00",
                                                     "ProductList": []}}}})");
  Tap(kMill);
  Pass(0.6);
  Picture("factory-under-construction");
  int crystals = Me().Money->Crystal();
  Touch("FinishNow");
  Pass(0.5);
  Touch("FinishNow");
  WaitForAnswer("FactoryCompleteNowReq");
  Pass(3);
  EXPECT_LT(Me().Money->Crystal(), crystals);
  EXPECT_FALSE(Find("UnderConstruction Widget"));
  EXPECT_FALSE(GetOrNull(Data().Factories, 1)->IsLocked());
  EXPECT_EQ(Data().GetFactoryCount(1011, Kivra::FactoryState::Normal, 0), 1);
}

TEST_F(BuildingUp, ABeginnersWorkshopAndTheFirstFacilityAreFinishedForNothing) {
  EnterAt({0, 7}, R"({"Player": {"AvatarLevel": {"Level": 3, "Exp": 0, "RewardLevel": 3}}, "Town": {
      "FactoryList": {"FactoryNo=1": {"State": "WaitForBuild", "BuildAt": "now+00:30:00", "ProductList": []}},
      "RanchList": {"RanchNo=1": {"State": "WaitForBuild", "BuildAt": "now+00:30:00"}},
      "FacilityList": [{"FacilityNo": 3, "FacilityRef": 33005, "TownRef": 1, "Pos": {"X": -18, "Y": -16},
                        "Direction": "South", "State": "WaitForBuild", "BuildAt": "now+00:30:00"}]}})");
  // before is the cell to stand at so that the site is in view. At level 3 the factory and the
  // facility are free, while the ranch with the same thirty minutes left costs crystals.
  constexpr struct {
    InstanceID site;
    GridPos before;
    bool isFree;
  } cases[] = {{{IdentifierType::Factory, 1}, {0, 7}, true},
               {{IdentifierType::Ranch, 1}, {0, 20}, false},
               {{IdentifierType::Facility, 3}, {-16, -12}, true}};
  for (const auto& c : cases) {
    GoTo(c.before);
    Tap(c.site);
    WaitFor("UnderConstruction Widget");
    Pass(0.6);
    EXPECT_EQ(Find("FinishNow/Free") != nullptr, c.isFree);
    int crystals = Me().Money->Crystal();
    Touch("FinishNow");
    Pass(0.5);
    // A free site is finished by the first touch and its button goes away. One that costs crystals
    // still shows the button and needs a second touch.
    if (Find("FinishNow")) Touch("FinishNow");
    Pass(3);
    EXPECT_EQ(Me().Money->Crystal() == crystals, c.isFree);
  }
}

TEST_F(BuildingUp, WhoOutgrowsAFreeWorkshopBesideItIsAskedBeforePaying) {
  EnterAt({0, 7}, R"({"Player": {"AvatarLevel": {"Level": 3, "Exp": 0, "RewardLevel": 3}}, "Town": {
      "FactoryList": {"FactoryNo=1": {"State": "WaitForBuild", "BuildAt": "now+00:30:00", "ProductList": []}}}})");
  Tap(InstanceID{IdentifierType::Factory, 1});
  WaitFor("FinishNow/Free");
  // The level rises while the widget is open, so the widget has to notice it. The next touch must
  // then lead to a question and not straight to a payment.
  Me().Level = 4;
  Pass(1);
  EXPECT_FALSE(Find("FinishNow/Free"));
  Touch("FinishNow");
  WaitFor("CrystalUseConfirm Widget");
}

TEST_F(BuildingUp, WildLandIsOpenedAndSinksAway) {
  constexpr InstanceID kReeds{IdentifierType::Site, 1};
  Enter(R"({"Town": {"SiteDic": {"1": {"FieldSlotRefs": []}}}, "Player": {"Barn": {"BarnItemList": []}}})");
  WaitForAnswer("TownLoadFinishedReq");
  GridPos cell = SiteManager::Instance().Ctrls.Find(kReeds)->Data->GridPos;
  GoTo({cell.gridX, cell.gridY + 6});
  EXPECT_TRUE(Has(cell, GridOccupants::Site));

  Tap(kReeds);
  Pass(1);
  Picture("site-needs");
  // The price is read from the button itself. With 90 crystals and a price of 20, say, 70 must be
  // left after the answer.
  int crystalsLeft = Me().Money->Crystal() - std::stoi(TextOf("CrystalBtn/Qtys"));
  servers->Misbehave("SiteOpenReq", {.Delay = 3});
  Touch("CrystalBtn");
  Pass(0.5);
  Touch("CrystalBtn");
  WaitForAnswer("SiteOpenReq");
  EXPECT_EQ(Me().Money->Crystal(), crystalsLeft);
  Pass(1);
  Tap(kReeds);
  Pass(4);
  EXPECT_FALSE(Find("CrystalBtn"));
  Pass(4);
  Picture("site-opening");
  // About nine seconds after the answer the reeds still hold their cell, and six seconds later
  // both the cell and the controller are gone. Land that is still sinking stays taken.
  EXPECT_TRUE(Has(cell, GridOccupants::Site));
  Pass(6);
  EXPECT_FALSE(Has(cell, GridOccupants::Site));
  EXPECT_FALSE(SiteManager::Instance().Ctrls.Find(kReeds));

  // A fresh load shows that the server has kept the site open; otherwise the reeds would be there
  // again.
  SignInAgain();
  EXPECT_FALSE(SiteManager::Instance().Ctrls.Find(kReeds));
}

TEST_F(BuildingUp, WildLandTellsThatProsperityIsMissing) {
  constexpr InstanceID kOldPier{IdentifierType::Site, 1009};
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  GridPos cell = SiteManager::Instance().Ctrls.Find(kOldPier)->Data->GridPos;
  GoTo({cell.gridX + 6, cell.gridY});  // from here the balloon does not cover the sign
  SiteManager::Instance().Ctrls.Find(kOldPier)->EnsureModelLoaded();
  Pass(0.5);
  Me().Prosperity = 29;
  Tap(kOldPier);
  WaitUntil([] { return IsWritten("Prosperity 30"); });
  Pass(0.4);
  Picture("site-locked");
}

TEST_F(BuildingUp, APlateIsWrittenOnAndLongWordsAreSmaller) {
  EnterAt({3, 4});
  auto plate = NamePlateManager::Instance().Ctrls.Find(1);
  plate->EnsureModelLoaded();
  Pass(0.5);
  auto* letters = plate->Object->GetComponentInChildren<engine::TextMesh>();
  // Writes the text through the widget and returns the letter size. The answers are counted from
  // the start of the test, so times is 1 for the first call and 2 for the second.
  auto write = [&](std::string_view text, int times) {
    Tap(plate->ID());
    Touch("NamePlate Widget/Input");
    Type(text);
    Pass(0.5);
    Picture("plate");
    Touch("NamePlate Widget/OK");
    WaitForAnswer("NamePlateTextChangeReq", times);
    Pass(1);
    EXPECT_EQ(letters->text, text);
    return letters->size;
  };
  // Ten letters but twelve bytes in UTF-8, as ü and ö take two each. Counted by bytes it would
  // already be longer than the eleven of the next text, and the comparison could fail.
  float ten = write("Grüne Höhe", 1);
  EXPECT_LT(write("Eleven wide", 2), ten);

  // Markup within a word does not hide it from the filter of bad words.
  Tap(plate->ID());
  Touch("NamePlate Widget/Input");
  Type("lo[b]ser");
  Touch("NamePlate Widget/OK");
  Pass(0.5);
  // The count is still 2, so the refused text was not sent, and the widget stays open for another
  // try.
  EXPECT_EQ(servers->CountOf("NamePlateTextChangeReq"), 2);
  EXPECT_TRUE(Find("NamePlate Widget"));
}

// A 3 by 5 plot has a scaffold of its own, while 1 by 4 has none and takes the one for 1 by 1.
TEST(Scaffolds, ThereIsOneForEachSquareAndForSomeOtherSizes) {
  struct {
    std::int16_t width, height;
    const char* name;
  } cases[] = {{3, 5, "UnderConstruction_3b5"}, {1, 4, "UnderConstruction_1b1"}, {7, 7, "UnderConstruction_7b7"}};
  for (auto [width, height, name] : cases) {
    Kivra::GrSize size;
    size.SetWidth(width);
    size.SetHeight(height);
    EXPECT_EQ(FacilityController::ResouceNameCheck(size), name);
  }
}

// 999,999 divided by 1,000 is 999.999, which rounding would show as 1000.00k; cutting after two
// digits gives 999.99k.
TEST(Prosperity, IsCutShortAndNeverRoundedUp) {
  std::pair<int, const char*> cases[] = {{950, "950"}, {1000, "1.00k"}, {999'999, "999.99k"}, {1'234'567, "1.23m"}};
  for (auto [points, text] : cases) EXPECT_EQ(TooltipFieldPointLack::ConvertToKOrM(points), text);
}

}  // namespace
