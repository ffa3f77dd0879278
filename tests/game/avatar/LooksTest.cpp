/*
 * Plays through what a player can do about looks: the hairdresser, a new gender, the clothes shop,
 * the wardrobe, making and selling equipment, and the catalogues. The tests start from a described
 * player, act mainly by touching the screen, wait for the server's answers, and then compare the
 * character's model, the avatar's data and the money left. The fixture's helpers build on each
 * other: some open a screen and leave it open, others look up cards and slots in the open screen.
 * A step therefore depends on the screen that the step before it left behind. Short scenes, the
 * choice between two accounts and leftovers after repeated openings are covered as well.
 */
#include "engine/math/Random.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/interaction/states/AvatarViewStates.h"
#include "game/interaction/states/UIStateEmotion.h"
#include "game/jobs/EmotionJobs.h"
#include "game/net/requests/OutfitRequests.h"
#include "game/net/requests/TreasureBoxRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/avatar/AccountSelectWidget.h"
#include "game/ui/screens/avatar/AccountWidget.h"
#include "game/ui/screens/avatar/AvatarLookView.h"
#include "game/ui/screens/avatar/EquipmentInfoWidget.h"
#include "game/ui/screens/avatar/EquipmentSelectWidget.h"
#include "game/ui/screens/avatar/EquipmentSlots.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/BuildingObject.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/buildings/ShopController.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/props/CueBirdNest.h"
#include "schema/design/Avatar.h"
#include "schema/design/Npc.h"
#include "schema/wire/Collection.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/Furniture.h"
#include "tests/game/rooms/PlayedRooms.h"
#include "tests/support/game/Openings.h"

#include <gmock/gmock.h>

// Two kinds of numbers run through the helpers. A design number such as kBun tells what a piece
// is, while an id tells which owned piece is meant. CardOf() and Sell() take ids, the checks of
// the outfit take design numbers, and NumberOf() leads from the design to the id.
class Looks : public PlayedRooms {
 protected:
  static constexpr int kBraid = 100007, kBob = 100008, kBun = 100009, kStrawHat = 111001, kLanternHat = 111002;

  // Shows() looks at the character's model, Wears() at the avatar's data.
  static bool Shows(int piece) { return Player().equippedResources.Find(piece); }
  static bool Wears(int piece) { return Me().Appearence->IsEquipped(piece); }

  // Returns whether a button of the screen covers the top of the player's hat.
  static bool IsHatHidden() {
    // The point keeps the character's own x and z, and its height rises to the highest bounds of
    // the renderers. It is thus straight above the feet, at the top of whatever hat or hair is
    // worn, before it is projected onto the screen.
    engine::Vector3 top = Player().object->Position();
    for (auto* piece : Player().object->GetComponentsInChildren<engine::Renderer>())
      top.y = std::max(top.y, piece->WorldBounds().Max().y);
    return engine::InterfaceInput::ObjectAt(GameManager::Scene->MainCamera()->WorldToScreen(top).XY());
  }

  void WaitUntilFree() {
    // The state alone is not enough for the callers, which touch the next thing at once, so some
    // more time passes after it has become Normal.
    WaitUntil([] { return State() == UIState::Normal; });
    Pass(1);
  }
  // Needs a player who is in the beauty shop already and ends with the widget open. It waits for
  // that widget, so it cannot serve where the widget is expected to stay away.
  void SitDownAtTheHairdresser() {
    Tap(Find("Seat"));
    Touch("Makeover");
    WaitFor("Beauty Shop Widget");
    Pass(1.5);
  }
  // Goes past the first question of the reset, so that the caller can touch Male or Female next.
  void AskForANewLook() {
    AccountWidget::Open(AccountWidget::AccountWidgetState::Reset);
    Pass(0.6);
    Touch("Submit");
    Pass(1.5);
  }
  void ChooseAHat() {
    // The callback fills in what the widget needs to know. If no worn piece covers the head,
    // CurEquip is left as the widget had it.
    WidgetManager::Instance().Show<EquipmentSelectWidget>(EquipmentSelectWidget::kID, [](EquipmentSelectWidget* hats) {
      hats->SelectSocket = EquipmentSocket::HeadAcc;
      hats->TargetOwner = Kivra::EquipOwner::Player;
      for (auto& worn : Me().Equipment->GetMyEquipments()) {
        if (worn->IsContains(EquipmentSocket::HeadAcc)) hats->CurEquip = worn;
      }
    });
    Pass(1);
  }
  // Compares the index of the data that a cell shows, not the cell's place among the children. The
  // result is null when no cell shows that index at the moment.
  static engine::SceneObject* CellOf(const std::string& screen, int index) {
    for (auto* cell : Find(screen)->GetComponentsInChildren<EquipmentItemSlot>()) {
      if (cell->CellDataIndex == index) return cell->object->At("Child");
    }
    return nullptr;
  }
  // Returns the card of this piece in the screen's list.
  static engine::SceneObject* CardOf(const std::string& screen, std::int64_t id) {
    // The list is reached through the first slot found in the screen, so at least one slot must be
    // there already. The cast below also needs a list that holds nothing but equipment cards.
    auto* list = Find(screen)->GetComponentInChildren<EquipmentItemSlot>()->GetComponentInParent<UIReuseGrid>();
    for (const auto& card : list->Items()) {
      if (static_cast<EquipmentCellData&>(*card).EquipmentData->ID() == id) return CellOf(screen, card->Index);
    }
    return nullptr;
  }
  // With several pieces of one design this gives the id of the first. 0 means that the player owns
  // none.
  static std::int64_t NumberOf(int design) {
    for (const auto& piece : Me().Equipment->GetEquipments(EquipmentSocket::All)) {
      if (piece->Data->Ref() == design) return piece->ID();
    }
    return 0;
  }
  // Opens the profile, which shows what the player wears.
  void LookAtOneself() {
    Touch("Profile/ForeFrame");
    WaitFor("MySocialInfoWidget/Name");
    Pass(1);
  }
  // Needs the open profile. The result is a design number, or 0 both for an empty slot and for a
  // socket that the profile does not show.
  static int WornOn(EquipmentSocket socket) {
    for (auto* worn : Find("MySocialInfoWidget")->GetComponentsInChildren<EquipmentSlot>()) {
      if (worn->SlotSocket == socket && worn->equipmentData) return worn->equipmentData->Data->Ref();
    }
    return 0;
  }
  // The player must own the piece, as it is looked up without a check. The method starts from the
  // town's normal state and returns to it, so calls can follow one another.
  void ChangeInto(int design) {
    LookAtOneself();
    EquipmentSocket socket = Me().Equipment->FindEquipment(NumberOf(design))->Socket;
    for (auto* worn : Find("MySocialInfoWidget")->GetComponentsInChildren<EquipmentSlot>()) {
      // A piece can cover several sockets, so a slot that shares one of them is enough. The loop
      // stops at the first match because the tap opens another screen.
      if (!Overlaps(worn->SlotSocket, socket)) continue;
      Tap(worn);
      break;
    }
    WaitFor("EquipmentSelectWidget");
    Pass(1);
    Picture("wardrobe");
    Tap(CardOf("EquipmentSelectWidget", NumberOf(design)));
    Pass(2);
    Picture("changed");
    Touch("MySocialInfoWidget/Close");
    WaitUntilFree();
  }
  // Needs the open storage. It stops right after the touch, since some sales go straight to the
  // server and others ask the player first.
  void Sell(std::int64_t id) {
    Touch("Storage Widget/Tabs/2");
    Pass(0.6);
    Tap(CardOf("Storage Widget", id));
    Pass(0.5);
    Picture("sell");
    Touch("Sell");
  }
  // Shows the list of sets in the same way as a tab of the achievement screen.
  engine::SceneObject* ShowSets(const std::string& view) {
    // The list is created directly and the widget manager only lends the place for it, so the
    // caller has to destroy the list when it is in the way.
    auto* place = WidgetManager::Instance().GetAnchor(LayerDef::gui, PanelType::Front, WidgetAnchor::Center);
    auto* list =
        engine::SceneObject::Instantiate(engine::Resources::Load<engine::Template>("UI/" + view)->Root(), place);
    GOHelper::SetLayerRecursively(list, LayerDef::gui);
    Pass(0.5);
    return list;
  }
};

TEST_F(Looks, TheHairdresserIsPaidForWhatChangesAndKeepsNothingThatIsTooDear) {
  // The player's face is not on sale here, and must stay as it is. The hat hides all hair.
  constexpr int kRainHat = 111005;
  // The 35 hearts pay for the first visit, which costs 30. The 5 that remain leave the second
  // visit to end with a message about too little money.
  Arrive(R"({"Player": {"AvatarMoney": {"Heart": 35},
                        "ClothBagList": {"ClothBagType=HeadAcc": {"ItemList": [{"EquipmentRef": 111005}]}},
                        "Outfit": {"FaceRef": 100011, "HeadAccRef": 111005,
                                   "EquipRefList": [100007, 100011, 110002, 111005]}}})");
  GoInto(IdentifierType::BeautyShop);
  SitDownAtTheHairdresser();
  EXPECT_EQ(TextOf("Price/Heart"), "0");
  Touch("0/Item/01/BG");
  EXPECT_EQ(TextOf("Price/Heart"), "0");  // the player owns this hair already
  EXPECT_FALSE(Shows(kRainHat));
  Touch("0/Item/02/BG");
  Touch("0/Color/00");
  Touch("Bright/01");
  EXPECT_EQ(TextOf("Price/Heart"), "30");
  EXPECT_EQ(TextOf("Price/Crystal"), "5");
  float angle = Player().targetAngle;
  // The finger moves 290 - 200 = 90 to the right and the character turns by about 30 degrees,
  // which is one degree for each 3 units.
  Drag(engine::Vector2(200, 300), engine::Vector2(290, 300));
  EXPECT_NEAR(Player().targetAngle, angle - 30, 5);
  Pass(1);
  EXPECT_FALSE(IsHatHidden());
  Picture("hairdresser");
  // The late answer leaves time to stand up and ask for another makeover while the purchase is
  // still under way.
  servers->Misbehave("OutfitBeautyReplaceReq", {.Delay = 6});
  Touch("Submit");
  Touch("Submit");  // spending crystals has to be confirmed by a second touch
  WaitUntil([] { return Player().GetCurrentCharacterState() == E_CHARACTER_STATE::IDLE; });
  // These are the first steps of SitDownAtTheHairdresser() without its wait, because here the
  // widget must not open.
  Tap(Find("Seat"));
  Touch("Makeover");
  Pass(6);
  EXPECT_FALSE(Find("Beauty Shop Widget")) << "it would sell the old look back";
  WaitUntilFree();
  EXPECT_TRUE(Wears(kBun) && Shows(kBun) && Wears(100011));
  EXPECT_FALSE(Wears(kRainHat) || Shows(kRainHat));
  EXPECT_EQ(Me().Money->Heart(), 5);
  EXPECT_THAT(Me().OutfitBeautyBoughtList, testing::Contains(kBun));
  WaitUntil([] { return Player().GetCurrentCharacterState() == E_CHARACTER_STATE::IDLE; });  // the player has stood up
  EXPECT_FALSE(Player().IsOccupyingProp());
  Picture("haircut");

  // Puts the hat back on, so that the refused purchase and the broken-off visit below both have
  // something to restore.
  NetworkHelper::SendOutfitAdd(kRainHat);
  WaitForAnswer("OutfitAddReq");
  SitDownAtTheHairdresser();
  Touch("0/Item/01/BG");
  Touch("1/Top");
  Touch("1/Item/01/BG");
  Picture("hairdresser-faces");
  EXPECT_TRUE(Shows(kBob) && Shows(3));
  Touch("Submit");
  // The 2 asks for the second answer of this kind. The first one was the delayed answer above, and
  // waiting for it again would end at once.
  WaitForAnswer("OutfitBeautyReplaceReq", 2);
  WaitUntil([] { return IsWritten("more hearts or crystals"); });
  WaitUntilFree();
  EXPECT_TRUE(Shows(kRainHat) && Shows(100011));

  // Clothes that were only tried on are taken off, however the visit ends.
  SitDownAtTheHairdresser();
  Touch("0/Item/00/BG");
  UIManager::Instance().ChangeToBasicState();
  Pass(1);
  EXPECT_TRUE(Shows(kRainHat));
  ExpectSameAfterSignIn();
  EXPECT_TRUE(Wears(kBun));
}

TEST_F(Looks, ANewHaircutIsSeenInTheProfileAtHomeAndElsewhere) {
  Arrive();
  // Showing the profile once before the haircut gives it a chance to keep the old look, which the
  // checks below would then find.
  LookAtOneself();
  Touch("MySocialInfoWidget/Close");
  WaitUntilFree();
  // Sends the request directly, so the hairdresser's screen has no part in updating what is shown
  // later.
  NetworkHelper::SendOutfitBeautyReplace(4, 2, kBun, 3);
  WaitForAnswer("OutfitBeautyReplaceReq");
  SceneHelper::LeaveTown(Sandbox::kNeighbour, 1);
  WaitUntil([] { return !DataManager::Instance().IsInMyTown() && State() == UIState::Normal; });
  // The first round takes place in the neighbour's town, which the player has just entered.
  // Signing in again leads to the round at home.
  for (bool isAtHome : {false, true}) {
    if (isAtHome) SignInAgain();
    UIManager::Instance().ShowAvatarInfo(Me().ID);
    WaitFor("MySocialInfoWidget/Name");
    Pass(1);
    Picture(isAtHome ? "new-haircut-at-home" : "new-haircut-elsewhere");
    // The slot and the figure beside it are checked separately, because the figure has an
    // appearance object of its own.
    EXPECT_EQ(WornOn(EquipmentSocket::Hair), kBun);
    EXPECT_TRUE(
        Find("MySocialInfoWidget")->GetComponentInChildren<AvatarLookView>()->avatarAppearence->IsEquipped(kBun));
  }
}

TEST_F(Looks, ANewGenderIsFreeOnlyOnce) {
  using Kivra::Blueprint::Gender;
  // The first change leaves all 40 crystals. The next one costs 30, and the 10 that remain do not
  // pay for a third.
  Arrive(R"({"Player": {"AvatarMoney": {"Crystal": 40, "FreeCrystal": 40, "PayCrystal": 0}}})");
  AskForANewLook();
  Touch("Male");
  Touch("Change");
  Pass(0.6);
  Picture("change-confirm");
  Touch("Account Widget/Close");
  Pass(0.6);
  // Closing the question returns to the choice and puts the present look back on the model. Asking
  // again must show the new look once more.
  EXPECT_TRUE(Shows(kBraid));
  Touch("Change");
  Pass(0.6);
  EXPECT_FALSE(Shows(kBraid)) << "is not what is asked about";
  Touch("Account Widget/Close");
  Pass(0.6);
  Touch("Item/00/BG");
  Touch("Item/01/BG");
  Pass(1);
  Picture("change");
  Touch("Change");
  Touch("Submit");
  WaitForAnswer("OutfitOriginReplaceReq");
  WaitUntilFree();
  EXPECT_EQ(Player().Gender, Gender::Male);
  EXPECT_TRUE(Wears(100027) && Shows(100027));
  EXPECT_EQ(Me().Money->Crystal(), 40);

  // Both rounds expect the same result. The first pays 40 - 30 = 10 and makes the player female;
  // the second is refused, so the 10 crystals, the gender and the hair stay. Paid changes use
  // another request than the free one, and its answers are counted from 1.
  for (int paid = 1; paid <= 2; paid++) {
    AskForANewLook();
    Touch(paid == 1 ? "Female" : "Male");
    Touch("Item/01/BG");
    Touch("Change");
    Touch("Submit");
    WaitForAnswer("OutfitOriginReplaceReq2", paid);
    WaitUntilFree();
    EXPECT_EQ(Me().Money->Crystal(), 10);
    EXPECT_EQ(Player().Gender, Gender::Female);
    EXPECT_TRUE(Shows(kBob));
  }
}

TEST_F(Looks, ClothesAreTriedOnAndBought) {
  constexpr int kApron = 110003, kJacket = 110002;
  // The jacket on sale is the one the player already wears. The 50 hearts cover one apron at 40,
  // which leaves the 10 that are checked below.
  Arrive(R"({"Player": {"AvatarMoney": {"Heart": 50}},
      "Town": {"ShopList": {"ShopNo=1": {"ItemList": {"SlotNo=2": {"ItemRef": 110002}}}}}})");
  auto hasBird = [] {
    return BuildingManager::Instance().FindEquipmentShop()->Object->GetComponent<CueBirdNest>()->HasBird();
  };
  EXPECT_TRUE(hasBird());
  GoInto(IdentifierType::Shop, 0);
  Tap(InstanceID{IdentifierType::Display, kJacket});
  Touch("Friend");  // on the way to the jacket
  // Gives the try-on screen time to appear, which it must not do once the player has turned to
  // something else on the way.
  Pass(3);
  EXPECT_FALSE(Find("TryOn Widget"));
  Touch("Friend Widget/Close");
  WaitUntilFree();
  Tap(InstanceID{IdentifierType::Display, kJacket});
  WaitFor("TryOn Widget");
  Pass(2);
  Picture("try-on-worn");
  EXPECT_EQ(TextOf("Have/Label"), "1 in store");
  Touch("TryOn Widget/Close");
  WaitUntilFree();
  // The first round closes the screen and must bring the jacket back. The second buys, so the
  // apron that was tried on stays on.
  for (bool buys : {false, true}) {
    Tap(InstanceID{IdentifierType::Display, kApron});
    WaitFor("TryOn Widget");
    Pass(2);
    EXPECT_TRUE(Shows(kApron));
    EXPECT_FALSE(IsHatHidden());
    Picture("try-on");
    Touch(buys ? "Buy" : "TryOn Widget/Close");
    WaitUntilFree();
    int worn = buys ? kApron : kJacket;
    EXPECT_TRUE(Shows(worn) && Wears(worn)) << buys;
  }
  EXPECT_EQ(Me().Money->Heart(), 10);
  EXPECT_EQ(Me().GetEquipmentCountInClothBag(kApron), 1);
  EXPECT_TRUE(Me().CheckExistClothItem(kApron));

  GoOut();
  EXPECT_FALSE(hasBird());
  // The apron is worn at this point, so each step is a real change. Ending with the jacket leaves
  // the apron unworn before it is sold.
  for (int design : {kJacket, kApron, kJacket}) {
    ChangeInto(design);
    EXPECT_TRUE(Shows(design) && Wears(design)) << design;
  }
  // A piece that was sold must not count as owned, or the shop would not let the player try it on.
  UIManager::Instance().ChangeToGUIView("Storage Widget", GUIViewOption::Default);
  Sell(NumberOf(kApron));
  WaitForAnswer("EquipSellReq");
  Pass(2);
  EXPECT_EQ(Me().GetEquipmentCountInClothBag(kApron), 0);
  ExpectSameAfterSignIn();
}

TEST_F(Looks, EquipmentIsMadeWornAndSold) {
  // Making the piece takes 1000 coins and 20 chips, so 1500 becomes 500 and 22 becomes 2. The sale
  // at the end adds 10, which gives 510.
  Arrive(
      R"({"Player": {"AvatarMoney": {"Coin": 1500}, "EquipFragmentInfo": {"ItemList": [{"Ref": 1, "Count": 22}]}}})");
  WidgetManager::Instance().Show<EquipmentInfoWidget>("Equipment/EquipmentInfoWidget", [](EquipmentInfoWidget* info) {
    info->target = Find("Main HUD Widget");
    info->equipmentRefId = 110002;
  });
  Pass(0.5);
  EXPECT_TRUE(IsWritten("Ferry jacket and boots"));
  EXPECT_EQ(Find("EquipmentInfoWidget/Sockets")->ChildCount(), 3);
  // Nothing is touched in the meantime, so this checks that the info closes by itself.
  Pass(1.5);
  EXPECT_FALSE(Find("EquipmentInfoWidget"));

  ChooseAHat();
  Picture("hats");
  // While the server answers with this result, the tap must leave the straw hat on. Tapping the
  // same cell again then puts on the lantern hat.
  servers->Misbehave("EquipUpdateAllReq", {.Result = 2});
  Tap(CellOf("EquipmentSelectWidget", 0));
  Pass(2);
  EXPECT_TRUE(Wears(kStrawHat) && Shows(kStrawHat));
  Tap(CellOf("EquipmentSelectWidget", 0));
  Pass(2);
  EXPECT_TRUE(Wears(kLanternHat) && Shows(kLanternHat));
  EXPECT_EQ(Me().Equipment->FindEquipment(4)->Data->Owner(), Kivra::EquipOwner::None);
  LookAtOneself();
  EXPECT_EQ(WornOn(EquipmentSocket::HeadAcc), kLanternHat);
  // The wardrobe opens above the profile, which stays open. The slot read afterwards therefore
  // shows whether the profile follows a change made elsewhere.
  ChooseAHat();
  Touch("Unequip");
  Pass(2);
  EXPECT_FALSE(Wears(kLanternHat) || Shows(kLanternHat));
  EXPECT_EQ(WornOn(EquipmentSocket::HeadAcc), 0);
  Picture("bareheaded");
  Touch("MySocialInfoWidget/Close");
  WaitUntilFree();

  UIManager::Instance().ChangeToGUIView("Storage Widget", GUIViewOption::Default);
  Touch("Storage Widget/Tabs/3");
  Pass(0.6);
  Tap(CellOf("Storage Widget", 0));
  Pass(0.5);
  Picture("chips");
  Touch("Compose");
  WaitForAnswer("EquipFragmentSynthesisReq");
  Pass(2);
  EXPECT_FALSE(Find("EquipmentChipInfoWidget"));
  EXPECT_EQ(Me().Money->Coin(), 500);
  EXPECT_EQ(Me().Equipment->FindEquipmentChip(1)->Data->Count(), 2);

  // The game asks before it sells a rare piece. The player may answer after the tooltip has gone.
  Sell(8);
  Pass(3);
  Touch("B2/Yes");
  WaitForAnswer("EquipSellReq");
  Pass(1);
  EXPECT_EQ(Me().Money->Coin(), 510);
  ExpectSameAfterSignIn();
  EXPECT_FALSE(Me().Equipment->FindEquipment(8));
  EXPECT_FALSE(Wears(kStrawHat) || Wears(kLanternHat));
}

TEST_F(Looks, TheCataloguesCountWhatIsOwnedAndASetIsClaimedOnce) {
  Arrive(R"({"Player": {"FurnitureRecord": {"FurnitureList": [40001, 40002, 40003, 40004]}}})");
  for (std::string type : {"Equipment", "Furniture"}) {
    UIManager::Instance().ChangeToGUIView("CategoryWidget", GUIViewOption::Default);
    Pass(1);
    Picture("collections");
    Touch("CategoryWidget/" + type);
    Pass(1);
    Picture("catalogue-" + type);
    if (type == "Equipment") {
      // Two of six pieces are 33.3 percent, shown without the fraction.
      EXPECT_EQ(TextOf("Row 268/Count"), "2/6");
      EXPECT_EQ(TextOf("Row 268/Percent"), "33%");
      Touch("Row 16");
      EXPECT_EQ(TextOf("Current/Count"), "2/4");
      Pass(0.3);
      Picture("catalogue-hats");
    }
    Touch("All Category Widget/Close");
    WaitUntilFree();
  }

  int crystals = Me().Money->Crystal();
  engine::SceneObject* outfits = ShowSets("EquipmentCategoryView");
  Picture("sets");
  // Reads the place anew at each call, so two readings some time apart tell whether the text
  // moves.
  auto placeOfText = [&] { return outfits->At("Desc/Mask/Label")->LocalPosition().x; };
  float before = placeOfText();
  Pass(0.2);
  EXPECT_NE(placeOfText(), before) << "it is longer than the view, and runs by";
  Touch("Reward/On");
  WaitFor("Reward/Complete");
  // With the button gone, the same reward cannot be claimed by a second touch.
  EXPECT_FALSE(Find("Reward/On"));
  EXPECT_THAT(Me().ClothCollection->RewardedList(), testing::ElementsAre(2));

  auto lookAtMannequins = [&] {
    Tap(outfits->At("Slots/View/Rows")->FirstChild()->At("Preview"));
    Pass(1);
    auto* view = Find("Equipment Preview Widget")->GetComponentInChildren<EquipmentLookView>();
    // Holding the left arrow runs on to the mannequin named 3, and a single tap on the right one
    // goes back to 2.
    Hold(Find("ArrowL"), 2);
    EXPECT_EQ(view->target->Name(), "3");
    Tap(Find("ArrowR"));
    Pass(0.6);
    EXPECT_EQ(view->target->Name(), "2");
    Drag(view, PointOf(view) + engine::Vector2(40, 0));
    EXPECT_LT(view->target->LocalAngles().y, 170);
    Picture("mannequins");
    PressBack();
    Pass(1);
  };
  lookAtMannequins();
  EXPECT_FALSE(Find("Models"));
  // The first list would otherwise stay beside the second, and both have parts of the same names,
  // such as Reward.
  outfits->Destroy();

  ShowSets("FurnitureCategoryView");
  Touch("Reward/On");
  WaitFor("Reward/Complete");
  Picture("sets-furniture");
  // The sum covers both claims, one from the outfits and one from the furniture, so a reward that
  // was paid twice or left out would show.
  EXPECT_EQ(Me().Money->Crystal(), crystals + 3 + 5);
}

TEST_F(Looks, ShortScenesGiveThePlayerBack) {
  Arrive();
  auto emotion = Designs().Emotion->Item(1017);
  UIManager::Instance().ChangeState(std::make_shared<UIStateEmotion>(
      Jobs::SyncEmotion(Me().ID, emotion, Player().currentAngle, nullptr, Player().currentPosition, false)));
  WaitUntil([] { return Player().GetCurrentCharacterState() == E_CHARACTER_STATE::IDLE_FOR_EMOTION; });
  EXPECT_EQ(State(), UIState::Emotion);
  WaitUntilFree();
  UIManager::Instance().DeselectObject();
  constexpr engine::Vector2 kAtSea{-300, 0};  // out at sea, which cannot be reached on foot
  // The character cannot get to this place, so the wait below checks that the state gives up
  // instead of holding the player forever.
  UIManager::Instance().ChangeState(
      std::make_shared<UIStateEmotion>(Jobs::SyncEmotion(Me().ID, emotion, 0, nullptr, kAtSea, false)));
  WaitUntilFree();
  UIManager::Instance().DeselectObject();

  BuildingManager::Instance().FindHouse()->UpgradeFx();
  Pass(1.5);
  EXPECT_EQ(State(), UIState::Cinematic);
  Picture("upgrade");
  WaitUntilFree();
  EXPECT_FALSE(Find("Deco"));

  // The player gets the box's contents once, also when its opening is interrupted.
  auto wealth = [] {
    // Adds up different kinds of things, because the box may give any of them. The sum means
    // nothing by itself and serves only to compare before and after.
    return Me().Money->Coin() + Me().Money->Heart() + Me().GetStuffCount(55001) + Me().Ticket->GetCount(3002);
  };
  for (bool isCutShort : {false, true}) {
    std::int64_t before = wealth();
    NetworkHelper::SendTreasureBoxOpen(1);
    NetworkHelper::SendTreasureBoxCollect(1, {});
    WaitFor("StartPos");
    Pass(1);
    Picture("treasure");
    // Both requests have been sent by now, yet the gain must not show while the scene is still
    // playing.
    EXPECT_EQ(wealth(), before);
    if (isCutShort) UIManager::Instance().ChangeToBasicState();
    WaitUntilFree();
    EXPECT_GT(wealth(), before);
  }
  EXPECT_FALSE(Find("StartPos"));
}

TEST_F(Looks, AnotherAccountIsTakenOnlyWithTheWord) {
  Arrive();
  std::string chosen;
  AccountInfo other;
  other.Nickname = "Marlow";
  WidgetManager::Instance().Show<AccountSelectWidget>("Account Select Widget", [&](AccountSelectWidget* choice) {
    // The callbacks append to the text instead of setting it, so a second call or a call of the
    // wrong one would show in the final comparison.
    choice->SetAccountData(other, false, [&] { chosen += "device"; }, [&] { chosen += "other"; });
  });
  Pass(0.6);
  EXPECT_EQ(TextOf("External/LoginTime"), "-");
  Touch("External");
  // The first word is wrong, and the check at the start of the second round proves that it chose
  // nothing. The second word is accepted despite the spaces around it.
  for (const char* word : {"lamp", " lantern "}) {
    EXPECT_EQ(chosen, "");
    Find("Code")->GetComponent<engine::InputField>()->text = word;
    Pass(0.6);
    Picture("account-choice");
    Touch("Buttons/OK");
  }
  EXPECT_EQ(chosen, "other");
}

TEST_F(Looks, LeaveNothingBehind) {
  Arrive();
  // A round has to end where it began, with its screens closed, or the next one would start from
  // another state and the growth would say nothing.
  auto round = [&] {
    engine::SeedRandom(1);  // the same character parts in each round, because new ones would stay in the pools
    UIManager::Instance().ChangeState(std::make_shared<UIStateChangeAvatar>());
    Pass(0.6);
    PressBack();
    Pass(0.7);
    UIManager::Instance().ChangeToGUIView("CategoryWidget", GUIViewOption::Default);
    Touch("CategoryWidget/Equipment");
    Touch("Row 268");
    Touch("All Category Widget/Close");
    Pass(1);
  };
  EXPECT_EQ(GrowthOverOpenings(round), "");
  // The rounds went into the change of the avatar and back out of it, so the player must still
  // have the old hair.
  EXPECT_TRUE(Shows(kBraid));
}
