/*
 * Plays through the life of the town's workshops: building, queueing, collecting, hastening,
 * reordering, moving, and buying skills and skins. A test signs in with a patch that sets up its
 * case, works the screens with a finger or sends a request itself, waits for the answer, and then
 * compares the client's data, the widgets and the number of requests. Where a case depends on the
 * servers, Misbehave() delays or replaces an answer, so it has to come before the touch that sends
 * the request. Skip() covers production times, and the short Pass() calls let the screens catch
 * up.
 */
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/widgets/Panel.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/FactoryRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/CropSeedConfirmWidget.h"
#include "game/ui/screens/factory/FactoryFunctionConfirm.h"
#include "game/ui/screens/factory/FactoryProductSlot.h"
#include "game/ui/screens/factory/FactoryWidget.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/design/Building.h"
#include "schema/design/Factory.h"
#include "schema/wire/Common.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"
#include "schema/wire/Login.h"
#include "schema/wire/Money.h"
#include "tests/game/factories/AtTheFactories.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

// The tests build on the oven's first queue: a finished bread, then 54002, which is working, then
// 54003, which waits as product 5. A Skip(400) outlasts the six minutes that 54002 still needs.
class Factories : public AtTheFactories {
 protected:
  // The skill lets the queue be edited and ends 1200 seconds after the sign-in. A test that skips
  // more than that in total loses it on the way.
  static constexpr const char* kSkilled = R"({"Player": {"AvatarLevel": {"Level": 14, "RewardLevel": 14},
      "FactorySkillList": [{"SkillRef": 1, "EndAt": "now+00:20:00"}]}})";

  // Looks the controller up at each call. It needs a town that has the oven, so it is not for
  // patches that empty the FactoryList.
  static FactoryController& Oven() { return *FactoryManager::Instance().Ctrls.Find(kOven.id); }
  void OpenOven() { Open(kOven, "Factory Widget"); }

  // Returns the items in the oven's queue.
  static std::vector<std::int32_t> Queue() {
    // This is the order in the client's data, not what the screen shows. Finished products stay at
    // the front until they are collected, so the bread counts here although it is no longer in
    // production.
    std::vector<std::int32_t> items;
    for (const auto& product : DataManager::Instance().FactoryProducts.Find(kOven.id)->Products)
      items.push_back(product->ItemRef());
    return items;
  }
  // Returns the product's number and not its item, or 0 if the slot is empty. 54003, for example,
  // is shown as 5.
  static std::int64_t ShownIn(const std::string& slot) {
    return Find(slot)->GetComponent<FactoryProductSlot>()->productID;
  }
  static int MarkersOverTheTown() { return static_cast<int>(engine::Finger::FindAll("Child/Items").size()); }

  // The recipe may be dropped on the working product: the new one still goes to the end of the
  // queue.
  void DropRecipe(std::int32_t recipe) {
    Drag(FactoryWidget::Find()->GetButton(recipe), Find("Products/Working"), 0.6);
    Pass(0.2);
  }
  // The hold starts editing only while the skill runs and something is in production. Otherwise
  // the screen stays as it was.
  void BeginEditing() {
    Hold(Find("Products/Working"), 1.3);
    // A failed ASSERT leaves only this method, and the calling test goes on.
    ASSERT_TRUE(Find("Working/Remove"));
  }
};

TEST_F(Factories, AFingerQueuesARecipeWaitsAndSweepsUpTheProducts) {
  Begin();
  LookAt(kOven);
  EXPECT_TRUE(Oven().Object->IsPlaying(FactoryObject::animType::produce));
  EXPECT_GT(MarkersOverTheTown(), 0);
  Picture("factory-in-town");
  OpenOven();
  EXPECT_EQ(MarkersOverTheTown(), 0);
  Picture("factory-screen");

  finger.Press(PointOf(FactoryWidget::Find()->GetButton(54002)));
  Pass(0.5);
  EXPECT_TRUE(IsWritten("11/2"));
  Picture("factory-tooltip");
  finger.Move(PointOf(Find("Queue/1")), 0.3);
  finger.Move(PointOf(Find("Queue/2")) + engine::Vector2(120, 80), 0.5);
  EXPECT_TRUE(IsWritten("11/2")) << "the tooltip goes along";
  Picture("factory-dragging");
  // A recipe that is carried over the queue but let go on its own button must send nothing.
  finger.Move(PointOf(FactoryWidget::Find()->GetButton(54002)), 0.5);
  finger.Release();
  Pass(0.5);
  EXPECT_EQ(servers->CountOf("FactoryProductAddReq"), 0) << "it was put back";
  // On this screen, 150 pixels are about a tenth of the height, but on one of 720 they are over a
  // fifth. A drop distance measured in bare pixels would take the bread here.
  engine::Screen::SetSize(2560, 1440);
  Pass(0.2);
  engine::Vector2 bread = PointOf(FactoryWidget::Find()->GetButton(kBread));
  Drag(bread, bread - engine::Vector2(0, 150));
  Pass(0.5);
  EXPECT_EQ(servers->CountOf("FactoryProductAddReq"), 0) << "it is still far above the queue";
  engine::Screen::SetSize(1280, 720);
  Pass(0.2);
  finger.Press(PointOf(FactoryWidget::Find()->GetButton(kBread)));
  finger.Move(PointOf(Find("Queue/1")), 0.3);
  engine::Input::CancelTouches();  // as when another window takes the focus
  finger.Release();
  Pass(0.5);
  EXPECT_EQ(servers->CountOf("FactoryProductAddReq"), 0) << "the finger has not dropped it";

  // 54002 is working and 54003 lies in Queue/1, so this bread takes Queue/2, the last place. The
  // next one has to be refused.
  DropRecipe(kBread);
  WaitForAnswer("FactoryProductAddReq");
  EXPECT_EQ(InSilo(kWheat), 8);
  EXPECT_NE(ShownIn("Queue/2"), 0);
  DropRecipe(kBread);
  EXPECT_TRUE(IsWritten("Every place in the queue is taken."));

  // An hour is enough for the rest of the queue, so four finished products lie ready.
  Skip(3600);
  Pass(4);
  EXPECT_EQ(ShownIn("Products/Working"), 0);
  EXPECT_TRUE(Oven().Object->IsPlaying(FactoryObject::animType::idle01));
  Picture("factory-finished");
  // One sweep over four products must make one request. Two of them are bread, which raises the
  // barn's four to six.
  Drag(PointOf(Find("Finished/0")), PointOf(Find("Finished/3")), 0.6);
  WaitForAnswer("FactoryProductCollectReq");
  Pass(3);
  EXPECT_EQ(servers->CountOf("FactoryProductCollectReq"), 1);
  EXPECT_THAT(Queue(), ElementsAre());
  EXPECT_EQ(InBarn(kBread), 6);
  // FxTotalCount is kept apart from the real total. Once the products have arrived, both have to
  // agree again, or the count on show would stay wrong.
  EXPECT_EQ(Me().Stuff->FxTotalCount, Me().Stuff->TotalCount());
  Picture("factory-empty");
}

TEST_F(Factories, OneThatIsSeenOverTheRoofOfAPavilionIsTouched) {
  // The oven is moved next to an added decoration, so that the two overlap as the camera sees
  // them.
  Begin(R"({"Town": {"FactoryList": {"FactoryNo=2": {"Pos": {"X": -28, "Y": -15}}}, "FieldDecoList": {"+": [
      {"FieldDecoNo": 99, "ArtifactRef": 41007, "TownRef": 1, "Pos": {"X": -33, "Y": -11}, "Direction": "South"}]}}})");
  LookAt(kOven);
  Picture("factory-behind-pavilion");
  // The touch goes to a point on the screen, one unit above the oven's position, so the game
  // itself has to find out which of the two was meant.
  Tap(GameManager::Scene->MainCamera()->WorldToScreen(Find(kOven)->Position() + engine::Vector3(0, 1, 0)).XY());
  WaitFor("Factory Widget");
}

TEST_F(Factories, TheSignOverOneIsTouchedAsTheFactory) {
  Begin();
  LookAt(kOven);
  // The sign is a widget, so its place on the screen comes from the widgets' camera and not from
  // the one that films the town.
  Tap(WidgetManager::Instance().GetCamera()->WorldToScreen(Find("FactoryComplete Widget/BG")->Position()).XY());
  WaitFor("Factory Widget");
}

TEST_F(Factories, AScreenWhoseSetUpFailsIsTakenAway) {
  Begin();
  // The screen is opened without a touch on a workshop, so it has none to show and its set-up
  // fails. That must leave one complaint and the normal state, not a half-built screen that blocks
  // the town.
  UIManager::Instance().ChangeToGUIView("Factory Widget", GUIViewOption::Default);
  Pass(0.5);
  EXPECT_FALSE(Find("Factory Widget"));
  EXPECT_EQ(UIManager::Instance().GetCurrentState(), UIState::Normal);
  EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST_F(Factories, CrystalsAndTicketsBuyMaterialsRoomAndTime) {
  Begin(R"({"Player": {"AvatarMoney": {"Crystal": 500, "FreeCrystal": 500}, "Silo": {"SiloItemList": []}}})");
  OpenOven();
  // The answer comes after the screen has been closed and opened again: the passes up to the check
  // add up to 10.5, more than the delay of 8. The reopened screen must show the new place by
  // itself.
  servers->Misbehave("FactoryCapacityUpgradeReq", {.Delay = 8});
  Spend("Queue/3/Crystal");
  Pass(0.5);
  PressBack();
  Pass(1);
  OpenOven();
  Pass(5);
  // The place cost 12 of the 500 crystals, and the one after it is already offered for 15.
  EXPECT_EQ(Me().Money->Crystal(), 488);
  EXPECT_EQ(TextOf("Queue/4/Crystal/Count"), "15");

  // The patch has emptied the silo, so the missing ingredients are offered for crystals before the
  // request is sent.
  DropRecipe(kBread);
  Spend("CrystalPayment Widget/Crystal");
  WaitForAnswer("FactoryProductAddReq");
  EXPECT_THAT(Queue(), ElementsAre(kBread, 54002, 54003, kBread));

  // Three kinds of haste follow, each for the product that is working: crystals finish 54002, a
  // ticket finishes 54003, and the time skip finishes the added bread. With the first bread, that
  // makes four, so Finished/3 is filled.
  Spend("Bottom/Crystal");
  WaitForAnswer("FactoryProductFinishNowReq");
  EXPECT_EQ(ShownIn("Products/Working"), 5);
  Touch("Time/QuickButton");
  WaitForAnswer("FactoryProductFinishNowByTicketReq");
  EXPECT_EQ(TextOf("Tickets/Count"), "5");
  Touch("Tickets");
  WaitFor("NewAllShop Widget");
  Pass(1);
  Touch("NewAllShop Widget/Close");
  WaitFor("Factory Widget");
  Pass(1);
  Touch("Time/Button");
  WaitForAnswer("FactoryProductTimeSkipReq");
  Picture("factory-hastened");
  Pass(1.5);
  EXPECT_TRUE(Find("Finished/3"));
}

TEST_F(Factories, FewerTicketsAreNeededAsTimePassesAlsoForABeginner) {
  // The working product gets 31 minutes, which take two tickets. After Skip(120) fewer than 29 are
  // left, and one is enough.
  Begin(R"({"Player": {"AvatarLevel": {"Level": 3, "RewardLevel": 3}},
            "Town": {"FactoryList": {"FactoryNo=2": {"ProductList": {"1": {"FinishAt": "now+00:31:00"}}}}}})");
  OpenOven();
  EXPECT_TRUE(Find("Crystal/Free"));
  EXPECT_EQ(TextOf("QuickButton/Count"), "2");
  Skip(120);
  Pass(0.5);
  EXPECT_EQ(TextOf("QuickButton/Count"), "1");
  // Haste is free for a beginner, so the game does not ask before it.
  Touch("Bottom/Crystal");
  WaitForAnswer("FactoryProductFinishNowReq");
}

TEST_F(Factories, WhoOutgrowsFreeHasteWhileTheOvenIsOpenIsAskedBeforePaying) {
  Begin(R"({"Player": {"AvatarLevel": {"Level": 3, "RewardLevel": 3}}})");
  OpenOven();
  EXPECT_TRUE(Find("Crystal/Free"));
  // A late answer can raise the level while the screen is open. The new level is celebrated only after the screen is
  // closed.
  Me().Level = 4;
  // The open screen has to notice the new level by itself. Haste is free at level 3 but not at
  // level 4, so a stale button would spend crystals without asking.
  Pass(0.5);
  EXPECT_FALSE(Find("Crystal/Free"));
  Touch("Bottom/Crystal");
  WaitFor("CrystalUseConfirm Widget");
}

TEST_F(Factories, WhoeverHasGoneOnIsOnlyToldThatCrystalsAreMissing) {
  Begin(R"({"Player": {"AvatarMoney": {"Crystal": 0, "FreeCrystal": 0}}})");
  OpenOven();
  // The delay leaves time to close the oven and start placing decorations before the answer is
  // there. The message may then appear, but it must not pull the player out of that state.
  servers->Misbehave("FactoryProductFinishNowReq", {.Delay = 3});
  Touch("Bottom/Crystal");
  Touch("Factory Widget/Close");
  Touch("FieldDeco");
  WaitUntil([] { return IsWritten("You need more crystals"); });
  EXPECT_EQ(UIManager::Instance().GetCurrentState(), UIState::PlaceOutdoorReady);
}

TEST_F(Factories, WhatIsSweptUpIsNeitherLostNorCountedTwice) {
  Begin();
  OpenOven();
  // The servers refuse the product after the client has already let it fly to the barn. The shown
  // count must return to the real one.
  servers->Misbehave("FactoryProductCollectReq", {.Result = static_cast<int>(Kivra::FactoryResult::NotFinishProduct)});
  Tap(Find("Finished/0"));
  WaitForAnswer("FactoryProductCollectReq");
  Pass(3);
  TakeComplaints();
  EXPECT_EQ(Me().Stuff->FxTotalCount, Me().Stuff->TotalCount());

  // The next product is finished, and the screen is closed, while the finger is still down.
  OpenOven();
  // The sweep starts on the bread and is still going on when 54002 is finished by the skip.
  finger.Press(PointOf(Find("Finished/0")));
  Pass(0.1);
  finger.Move(PointOf(Find("Queue/2")), 0.05);
  Skip(400);
  EXPECT_FALSE(Find("Finished/1"));
  // Closing the screen sends the sweep without waiting for the finger. It holds only the bread
  // that was touched: the barn goes from 4 to 5, and 54002 stays in the queue although it is
  // finished.
  PressBack();
  WaitForAnswer("FactoryProductCollectReq", 2);
  finger.Release();
  Pass(3);
  EXPECT_THAT(Queue(), ElementsAre(54002, 54003));
  EXPECT_EQ(InBarn(kBread), 5);

  Skip(3600);
  OpenOven();
  // Here the answer is of another type than the one that belongs to the request, so there is no
  // result to read. The counts must agree even then.
  servers->Misbehave("FactoryProductCollectReq", {.Instead = std::make_shared<Kivra::ErrorAck>()});
  Tap(Find("Finished/0"));
  WaitForAnswer("FactoryProductCollectReq", 3);
  Pass(3);
  EXPECT_FALSE(TakeComplaints().empty());
  EXPECT_EQ(Me().Stuff->FxTotalCount, Me().Stuff->TotalCount());
}

TEST_F(Factories, AFullBarnIsAlsoToldIfOnlyTheServersKnowOfIt) {
  Begin();
  OpenOven();
  // The client believes that there is room and sends the request. Only the refusal tells it that
  // the barn is full.
  servers->Misbehave("FactoryProductCollectReq",
                     {.Result = static_cast<int>(Kivra::FactoryResult::OverflowStuff), .Delay = 1});
  engine::Vector2 product = PointOf(Find("Finished/0"));
  finger.Tap(product);
  Pass(0.3);
  finger.Press(product);  // still lies there when the product comes back
  WaitFor("Storage Full Widget");
  finger.Release();
  Pass(3);
  // The product returns under a finger that is already down. That must not count as a new sweep,
  // or refusals and requests would follow each other.
  EXPECT_EQ(servers->CountOf("FactoryProductCollectReq"), 1);
}

TEST_F(Factories, TheQueueIsReorderedAndShortened) {
  Begin(kSkilled);
  OpenOven();
  BeginEditing();
  Picture("factory-editing");
  // Queue/2 is empty, so the product goes behind 54003, which moves up and is shown as working.
  Drag(Find("Products/Working"), Find("Queue/2"), 0.6);
  EXPECT_EQ(ShownIn("Products/Working"), 5);
  // A tap beside the queue ends the editing, and only then is the new order sent. The finished
  // bread keeps its place at the front.
  finger.Tap(PointOf(Find("Queue/2")) + engine::Vector2(400, 0));
  WaitForAnswer("FactoryProductReorderReq");
  EXPECT_THAT(Queue(), ElementsAre(kBread, 54003, 54002));

  // Closing the screen keeps the order of the products that is seen, even with a product in hand.
  BeginEditing();
  finger.Press(PointOf(Find("Products/Working")));
  finger.Move(PointOf(Find("Queue/2")), 0.6);
  PressBack();
  finger.Release();
  WaitForAnswer("FactoryProductReorderReq", 2);
  EXPECT_THAT(Queue(), ElementsAre(kBread, 54002, 54003));
  WaitUntil([] { return !Find("Factory Widget"); });

  OpenOven();
  BeginEditing();
  // The box in the question spares the player the next one: the second removal below is sent
  // without asking.
  Touch("Queue/1/Remove");
  Touch("Msg/Box");
  Picture("factory-remove");
  Touch("Msg/OK");
  WaitForAnswer("FactoryProductRemoveReq");
  EXPECT_THAT(Queue(), ElementsAre(kBread, 54002));
  Touch("Working/Remove");
  WaitForAnswer("FactoryProductRemoveReq", 2);
  EXPECT_FALSE(Find("Products/Collider")) << "nothing is left to edit";
  Hold(Find("Products/Working"), 1.3);
  EXPECT_FALSE(Find("Products/Collider"));
}

TEST_F(Factories, EditingEndsUnsentWhenAProductOrTheSkillIsOver) {
  Begin(kSkilled);
  OpenOven();
  BeginEditing();
  finger.Press(PointOf(Find("Products/Working")));
  finger.Move(PointOf(Find("Queue/2")), 0.5);
  // 54002 is finished while the finger holds it, so the order being edited no longer exists. The
  // game has to drop the product, end the editing and send nothing.
  Skip(400);
  Pass(0.3);
  EXPECT_TRUE(IsWritten("A product was finished meanwhile"));
  EXPECT_FALSE(Find("Products/Collider"));
  EXPECT_FALSE(UIManager::Instance().IsItemDragging());
  finger.Release();
  EXPECT_EQ(ShownIn("Products/Working"), 5);

  BeginEditing();
  // With the 400 seconds from before, 1300 have passed, and the skill lasted 1200.
  Skip(900);
  Pass(1.1);
  EXPECT_TRUE(IsWritten("The skill has run out"));
  Hold(Find("Products/Working"), 1.3);
  EXPECT_FALSE(Find("Products/Collider"));
  EXPECT_EQ(servers->CountOf("FactoryProductReorderReq"), 0);
}

TEST_F(Factories, ASkillAndASkinAreBought) {
  // Skin 10121 is worn at first, so the model's name at the end proves that 10122 was put on. In a
  // town with its own skins, a new bakery already stands as Factory_BakerySnow.
  Begin(R"({"Player": {"AvatarLevel": {"Level": 14, "RewardLevel": 14}, "AvatarMoney": {"Coin": 9000, "Crystal": 900,
            "FreeCrystal": 900}}, "Town": {"FactorySkinList": [{"SkinRef": 10121, "Apply": true}]}})");
  OpenOven();
  Touch("Skill/ProductReorder");
  Picture("factory-skill-tooltip");
  Touch("Tooltip/ShortCut");
  WaitFor("Buy/Mat");
  Pass(1);
  Picture("function-skill");
  Touch("00/Buy/Button");
  Spend("CrystalPayment Widget/Crystal");
  WaitForAnswer("FactorySkillAddReq");
  EXPECT_TRUE(Oven().Data->GetActiveSkill(1));
  Pass(1);
  EXPECT_TRUE(Find("00/Renewal"));
  Picture("function-skill-running");

  Touch("Tabs/1");
  EXPECT_TRUE(Find("RView/Applied"));
  Touch("RView/1/00/Child");
  Pass(0.5);
  Picture("function-skin");
  // The question is shown directly, for skin 10122, instead of by its button. Buying does not put
  // the skin on, so Apply follows as a request of its own.
  WidgetManager::Instance().Show<FactoryFunctionConfirm>(FactoryFunctionConfirm::kID, [](auto* question) {
    question->SetConfirmInfo(FACTORY_FUNCTION_TYPE::Skin, 10122, false);
  });
  Pass(1);
  Picture("function-confirm");
  Spend("Factory Function Confirm/Crystal");
  WaitForAnswer("FactorySkinBuyReq");
  Touch("RView/Apply");
  WaitForAnswer("FactorySkinApplyReq");
  EXPECT_EQ(Oven().Object->modelName, "Factory_BakerySnow");
  EXPECT_EQ(Me().Money->Coin(), 6500);
}

TEST_F(Factories, ANewOneRisesWaitsAndIsOpenedByATouch) {
  Begin(R"({"Player": {"AvatarMoney": {"Coin": 9000}}, "Town": {"FactoryList": []}})");
  auto place = std::make_shared<Kivra::GrPos>();
  place->SetX(-10);
  place->SetY(6);
  auto price = std::make_shared<Kivra::AvatarMoneyPay>();
  price->SetCoin(100);
  NetworkHelper::SendFactoryAdd(1012, place, Kivra::Blueprint::Direction::South, nullptr, price);
  WaitForAnswer("FactoryAddReq");
  auto factory = FactoryManager::Instance().FindByRefID(1012);
  ASSERT_TRUE(factory);
  EXPECT_TRUE(factory->Scaffold);
  // The answer brings the controller first, and its object can follow later. Reading the model's
  // name before that would use a null object.
  WaitUntil([&] { return factory->Object.Get() != nullptr; });
  EXPECT_EQ(factory->Object->modelName, "UnderConstruction_4b4");
  LookAt(factory->ID());
  Picture("factory-site");
  Skip(700);
  LookAt(factory->ID());
  EXPECT_EQ(factory->Object->modelName, "UnderConstruction_4b4_Done");

  // The building time is over for the client, but the servers disagree. Rebuild() must then choose
  // the finished scaffold again and not the bakery.
  servers->Misbehave("FactoryCompleteReq", {.Result = static_cast<int>(Kivra::FactoryResult::BadBuildTime)});
  Tap(factory->ID());
  WaitForAnswer("FactoryCompleteReq");
  TakeComplaints();
  factory->Rebuild();
  EXPECT_EQ(factory->Object->modelName, "UnderConstruction_4b4_Done") << "the server has not agreed";
  LookAt(factory->ID());
  Tap(factory->ID());
  WaitForAnswer("FactoryCompleteReq", 2);
  Pass(0.5);
  Picture("factory-unveiled");
  Pass(2);
  EXPECT_EQ(factory->Object->modelName, "Factory_BakerySnow");
  // The unveiling changes the model's scale, which has to end at exactly one.
  EXPECT_EQ(factory->Object->Model()->LocalScale(), engine::Vector3::One());

  NetworkHelper::SendFactoryRemove(factory->ID().id, 1012);
  WaitForAnswer("FactoryRemoveReq");
  EXPECT_FALSE(FactoryManager::Instance().FindByRefID(1012));
}

TEST_F(Factories, OneThatIsMovedWorksOn) {
  Begin();
  LookAt(kOven);
  auto place = std::make_shared<Kivra::GrPos>();
  place->SetX(-10);
  place->SetY(6);
  NetworkHelper::SendFactoryMove(kOven.id, place, Kivra::Blueprint::Direction::East, nullptr);
  WaitForAnswer("FactoryMoveReq");
  Pass(2);
  EXPECT_EQ(Oven().Placement.OriginDir, Kivra::Blueprint::Direction::East);
  EXPECT_TRUE(Oven().Object->IsPlaying(FactoryObject::animType::produce));
  Skip(3600);
  Pass(3);
  EXPECT_TRUE(Oven().Object->IsPlaying(FactoryObject::animType::idle01)) << "its timers have moved with it";
}

// The test hides the oven and shows it again, as happens when the player goes through a door.
TEST_F(Factories, OneThatWasOutOfSightCatchesUp) {
  Begin();
  LookAt(kOven);
  // Sets the state that follows the touch on a finished scaffold, so that the oven starts to grow
  // out of it without a request.
  Oven().Data->BuildState = FactoryBuildState::COMPLETECLICKED;
  Oven().ChangeFactoryObject();
  WaitUntil([] { return Oven().Object->IsLoaded(); });
  Pass(0.3);
  // The oven must be hidden in the middle of its growth. If the scaffold were gone already, its
  // absence at the end would prove nothing.
  ASSERT_TRUE(Oven().GetSceneObject()->Find("UnderConstruction_4b4_Done")) << "it is growing out of its scaffold";

  Oven().GetSceneObject()->SetActive(false);
  Skip(3600);
  // The products are brought up to date while the oven is hidden. Once it is shown, it must
  // neither keep the scaffold nor go on producing.
  Oven().ResetProductState();
  Oven().GetSceneObject()->SetActive(true);
  Pass(3);
  EXPECT_FALSE(Oven().GetSceneObject()->Find("UnderConstruction_4b4_Done"));
  EXPECT_TRUE(Oven().Object->IsPlaying(FactoryObject::animType::idle01));
}

TEST_F(Factories, TheLastSeedsAreAskedAboutAndWhatIsHeldBackDoesNotRun) {
  Begin(R"({"Player": {"Silo": {"SiloItemList": [{"SiloItemRef": 20101, "SiloItemCount": 3}]}},
            "Town": {"FarmList": [], "FactoryList": {"FactoryNo=2": {"ProductList": [
              {"ProductNo": 3, "ItemRef": 20120, "FinishAt": "now-00:10:00", "State": "Hold"}]}}}})");
  OpenOven();
  // The state Hold counts for more than FinishAt: the product should have ended ten minutes ago,
  // yet it is shown as working, is not collected and cannot be hastened.
  EXPECT_EQ(ShownIn("Products/Working"), 3);
  EXPECT_FALSE(Find("Bottom/Crystal"));
  EXPECT_FALSE(Find("Finished/0"));
  // The bread takes all three wheat, and without fields none can grow back. So the game asks first
  // and sends nothing until the answer.
  DropRecipe(kBread);
  Pass(1);
  EXPECT_EQ(servers->CountOf("FactoryProductAddReq"), 0);
  auto questions = Find("UI Root")->GetComponentsInChildren<CropSeedConfirmWidget>();
  ASSERT_EQ(questions.size(), 1u);
  EXPECT_THAT(questions[0]->items, ElementsAre(kWheat));
  questions[0]->okHandler->Do();
  WaitForAnswer("FactoryProductAddReq");
  EXPECT_EQ(InSilo(kWheat), 0);
}

TEST_F(Factories, ManyRecipesArePaged) {
  Begin();
  // Lets the oven make every product.
  for (const auto& [id, recipe] : Designs().FactoryRecipe->Records()) recipe->SetFactory(1012);
  OpenOven();
  auto* strip = Find("Recipes/View")->GetComponent<engine::Panel>();
  Picture("factory-first-page");
  Touch("Arrow/R");
  Pass(0.6);
  EXPECT_EQ(strip->ClipOffset().x, 1030) << "a page: there are fourteen of level 10 or less, and the next one";
  Picture("factory-last-page");
  Touch("Arrow/L");
  Pass(0.6);
  EXPECT_EQ(strip->ClipOffset().x, 0);
}

}  // namespace
