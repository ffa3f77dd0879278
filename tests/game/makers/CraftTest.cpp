/*
 * Plays the recipe screen and the crafting bench by touch, and checks what they show, which
 * requests are sent and what the player owns afterwards. The steps of the first test build on each
 * other: a plan bought on one screen is what makes the item craftable on the other. Further tests
 * cover clothes, a purchase without enough coins, and objects left behind by opened screens.
 * Balances are written as start minus price, so they depend on the amounts the player begins with.
 */
#include "game/data/player/StorageFurnitureData.h"
#include "game/ui/screens/craft/CraftDesignWidget.h"
#include "game/ui/screens/craft/CraftShopWidget.h"
#include "game/ui/screens/mixer/ArtifactMixerScreen.h"
#include "game/ui/screens/specialty/SpecialtyWidget.h"
#include "game/world/props/ArtifactMixer.h"
#include "tests/game/makers/AtTheMakers.h"

namespace {

class Crafting : public AtTheMakers {
 protected:
  static constexpr const char *kBench = "Craft Shop Widget", *kRecipes = "Craft Design Widget";

  void Show(const char* screen) {
    // Switches the view directly, so no bench has to be found and tapped; the pause lets the
    // screen settle before it is touched.
    UIManager::Instance().ChangeToGUIView(screen, GUIViewOption::Default);
    Pass(1);
  }
};

TEST_F(Crafting, ARecipeIsBoughtAndCrafted) {
  constexpr std::int32_t kClockPlan = 42002, kClock = 40202, kChair = 40003;
  EnterAt({3, -6});
  Show(kRecipes);
  Picture("recipes-clothes");
  Touch("Tabs/2");
  Touch("DropDown/Grid/0");
  Picture("recipes-categories");
  Touch("DropDown/Grid/2");
  EXPECT_EQ(TextOf("LView/Name"), "Rose arch");
  PressBack();
  Pass(1);

  // The bench's shortcut for a missing recipe opens the recipes' screen at this recipe.
  Show(kBench);
  Touch("Tabs/1");
  Tap(Cell(kBench, 1));
  // The bracketed code colours the 0, as none of the one needed plan is owned yet.
  EXPECT_EQ(TextOf("Recipe/Count"), "[FC321D]0[-]/1");
  Touch("LView/Recipe");
  Pass(0.5);
  Picture("bench-link");
  Touch("Tooltip/ShortCut");
  Pass(1);
  EXPECT_EQ(TextOf("LView/Name"), "Cuckoo clock");
  Touch("BtnPanel/Button");
  WaitForAnswer("CraftShopDesignBuyReq");
  // The plan is paid for with 10 of the 36 hearts.
  EXPECT_EQ(Me().Money->Heart(), 36 - 10);
  EXPECT_EQ(TextOf("LView/Name"), "Cuckoo clock");
  Picture("recipes-bought");

  Tap(Cell(kRecipes, 0));
  Touch("BtnPanel/Button");
  Pass(0.5);
  // The one request counted here is the clock plan's from above; the count reaches 2 only after
  // the next touch.
  EXPECT_EQ(servers->CountOf("CraftShopDesignBuyReq"), 1) << "crystals take a second touch";
  Touch("BtnPanel/Button");
  WaitForAnswer("CraftShopDesignBuyReq", 2);
  PressBack();
  Pass(1);

  Show(kBench);
  Touch("Tabs/1");
  Pass(0.5);
  Picture("bench-ready");
  // The finger must stay down while the text is checked, because the tooltip belongs to the held
  // press.
  finger.Press(PointOf(Find("LView/Mat_2")));
  Pass(0.5);
  EXPECT_TRUE(IsWritten("Birch chair"));
  finger.Release();
  Touch("LView/Button");
  WaitForAnswer("CraftShopItemBuyReq");
  EXPECT_EQ(State(), UIState::Normal);
  EXPECT_EQ(Me().Money->Coin(), 2480 - 120);
  // Crafting uses up the plan as well as the chair, so another clock would need both again.
  EXPECT_EQ(Me().Ticket->GetCount(kClockPlan), 0);
  EXPECT_EQ(Me().Furniture->FindItemByRefID(kChair), 0);
  EXPECT_EQ(Me().Furniture->FindItemByRefID(kClock), 1);
  // Signing in again reloads the player, which shows that the clock is stored on the server and
  // not just on the client.
  SignInAgain();
  EXPECT_EQ(Me().Furniture->FindItemByRefID(kClock), 1);
}

TEST_F(Crafting, ClothesComeOutOfTheCabinetAndTooFewCoinsSendNothing) {
  constexpr std::int32_t kStrawHat = 111001, kWreath = 111003;
  // The 100 coins are chosen to lie between two prices: too few for the piece picked first, enough
  // for the one at 80. The single hat in the cabinet is the material for the second.
  EnterAt({3, -6}, R"({"Player": {"AvatarMoney": {"Coin": 100},
      "ClothCabinetItemList": [{"EquipmentRef": 111001, "ItemCount": 1}],
      "TicketList": [{"TicketRef": 42021, "Count": 1}, {"TicketRef": 42011, "Count": 1}]}})");
  Show(kBench);
  Touch("Tabs/2");
  Touch("DropDown/Grid/0");
  Touch("DropDown/Grid/2");
  Touch("LView/Button");
  Pass(1);
  Picture("bench-no-coins");
  PressBack();
  Pass(1);
  EXPECT_EQ(servers->CountOf("CraftShopItemBuyReq"), 0);

  // The bench opens at its first tab again, without the category that was chosen on another tab.
  EXPECT_EQ(TextOf("LView/Button/Price"), "80");
  Picture("bench-clothes");
  Touch("LView/Button");
  WaitForAnswer("CraftShopItemBuyReq");
  // Material is taken from the cabinet but the finished piece goes into the bag, so the two counts
  // look in different places.
  EXPECT_EQ(Me().GetEquipmentCountInClothCabinet(kStrawHat), 0);
  EXPECT_EQ(Me().GetEquipmentCountInClothBag(kWreath), 1);
}

TEST_F(Crafting, NoScreenOfMakingLeavesAnythingBehind) {
  // Without fields, animals and factories, less can appear in the town between the two counts that
  // GrowthOf compares.
  EnterAt({3, -6}, R"({"Town": {"FarmList": [], "RanchList": [], "AnimalList": [], "FactoryList": []}})");
  UIManager& ui = UIManager::Instance();
  for (const char* screen : {kBench, kRecipes})
    EXPECT_EQ(GrowthOf([&] { ui.ChangeToGUIView(screen, GUIViewOption::Default); }), "") << screen;
  for (const char* screen : {"Specialty Widget", "Specialty LevelUp Widget", "Specialty GradeUp Widget"}) {
    // The view is opened by name and not by tapping a maker, so the maker's number has to be
    // filled in here.
    auto fill = [](SpecialtyScreen& shown) { shown.specialtyMakerNo = 1; };
    EXPECT_EQ(GrowthOf([&] { ui.ChangeToGUIView<SpecialtyScreen>(screen, GUIViewOption::Default, fill); }), "")
        << screen;
  }
  auto fill = [](ArtifactMixerScreen& shown) { shown.SetMixerData(ArtifactMixer::FindData()); };
  EXPECT_EQ(
      GrowthOf([&] { ui.ChangeToGUIView<ArtifactMixerScreen>("ArtifactMixer Widget", GUIViewOption::Default, fill); }),
      "");
}

}  // namespace
