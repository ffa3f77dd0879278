/*
 * Tests the screen that lists what the player keeps, and what happens when the barn is full or
 * goods have gone bad. The tests reach the screen from a building, from the sweep at the oven or
 * directly through the managers, because it shows other tabs and buttons each time. They count
 * rows and read labels to see what the player sees, and look into the player's data for what was
 * really stored or paid.
 */
#include "engine/widgets/Label.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/tooltips/TooltipStorageItem.h"
#include "game/ui/screens/storage/StorageItemSlot.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "tests/game/factories/AtTheFactories.h"

#include <regex>

namespace {

class Storage : public AtTheFactories {
 protected:
  // Counts the objects that are found under this path. A path inside a row therefore gives the
  // number of rows.
  static int RowsOf(const char* slot) { return static_cast<int>(engine::Finger::FindAll(slot).size()); }
  static int LooksAtTheBarn() { return DataManager::Instance().Local->Get(PlayerLocalData::Key::Chance_BarnCount, 0); }
};

TEST_F(Storage, AFullBarnStopsTheSweepAndIsEnlargedFromThere) {
  // The list replaces the barn's goods, so it starts with 89 nails and no bread.
  Begin(R"({"Player": {"AvatarMoney": {"Crystal": 500, "FreeCrystal": 500},
            "Barn": {"BarnItemList": [{"BarnItemRef": 55001, "BarnItemCount": 89}]}}})");
  Skip(400);
  Open(kOven, "Factory Widget");
  // The sweep touches two finished products. The bread makes 90, and the one after it no longer
  // fits and stays in the oven.
  Drag(PointOf(Find("Finished/0")), PointOf(Find("Finished/1")), 0.4);
  WaitForAnswer("FactoryProductCollectReq");
  Pass(1);
  EXPECT_EQ(InBarn(kBread), 1);
  EXPECT_EQ(InBarn(54002), 0);
  Picture("storage-full");

  Touch("Storage Full Widget/Expand");
  WaitFor("UpgradeView/CrystalBtn");
  Pass(1);
  Picture("storage-upgrade");
  // The missing materials are bought first, and the barn is enlarged by a second request. The
  // delay keeps the first answer away, so that the button can be seen to vanish as soon as it was
  // used.
  servers->Misbehave("BarnItemBuyNowReq", {.Delay = 8});
  Spend("CrystalBtn");
  Pass(0.2);
  EXPECT_FALSE(Find("CrystalBtn")) << "a second touch would pay twice";
  WaitForAnswer("BarnCapacityIncreaseReq");
  EXPECT_EQ(Me().Stuff->Capacity(), 130);
  // The enlargement uses up six nails, 89 - 83. With the one bread, 84 things are left, as the tab
  // says below.
  EXPECT_EQ(InBarn(kNails), 83);
  EXPECT_EQ(LooksAtTheBarn(), 1);
  Pass(1.8);
  EXPECT_EQ(TextOf("Text/After"), "130");
  Picture("storage-enlarged");
  Pass(2);
  EXPECT_EQ(TextOf("Tabs/1/Usage"), "84 / 130");
  Picture("storage-barn-alone");
  Touch("BtnPanel/Picture");
  WaitFor("ExcitingShot Widget/Share");
  Pass(1);
  EXPECT_EQ(TextOf("ExcitingShot Widget/Size"), "Room:130");
  Picture("storage-picture");
  Touch("ExcitingShot Widget/Close");
  WaitUntil([] { return !Find("ExcitingShot Widget"); });
}

TEST_F(Storage, TheTabsListWhatIsKept) {
  Begin();
  Open({IdentifierType::WareHouse, 2}, "Storage Widget");
  EXPECT_EQ(TextOf("Storage Widget/Title"), "Silo");
  EXPECT_FALSE(Find("Tabs/1"));
  EXPECT_EQ(RowsOf("Panel/Count"), 7);
  Touch("BtnPanel/Expand");
  Pass(1);
  // The first step back closes only the view for enlarging. The storage stays open beneath it.
  PressBack();
  Pass(1);
  EXPECT_FALSE(Find("UpgradeView"));
  // The lock is held only during the touch. That is enough: the view must open without its buttons
  // and not gain them after the unlocking.
  ASSERT_TRUE(Me().Stuff->TryLock());
  Touch("BtnPanel/Expand");
  Me().Stuff->Unlock();
  Pass(1);
  EXPECT_FALSE(Find("UpgradeView/CrystalBtn") || Find("UpgradeView/UpgradeBtn")) << "it was growing already";
  PressBack();
  Pass(1);
  EXPECT_FALSE(Find("Storage Widget"));

  // Opened this way and not by a building, the screen has tabs for everything that is kept, not
  // only for the silo.
  UIManager::Instance().ChangeToGUIView(StorageWidget::kID, GUIViewOption::Default);
  Touch("Tabs/1");
  Pass(0.5);
  EXPECT_EQ(RowsOf("Panel/Count"), 9);
  Tap(Find("Panel/Icon"));
  Pass(0.6);
  EXPECT_TRUE(Find("Tooltip Storage Item"));
  Picture("storage-barn");
  Touch("Tabs/2");
  Pass(0.5);
  int pieces = RowsOf("EquipmentPanel/BG");
  Picture("storage-equipment");
  Touch("Sockets/Chosen");
  Picture("storage-sockets");
  // Picks the fifth choice of the socket filter. The number of pieces is compared with the one
  // before, so the test does not depend on how many there are.
  Tap(Find("Sockets/Rows")->Children()[4]);
  Pass(0.2);
  EXPECT_LT(RowsOf("EquipmentPanel/BG"), pieces);
  Touch("Tabs/3");
  Pass(0.5);
  Picture("storage-chips");
}

TEST_F(Storage, NoTooltipSpeaksOfNothing) {
  Begin();
  Open({IdentifierType::WareHouse, 1}, "Storage Widget");
  auto read = [](StorageType type, const auto& rows) {
    for (const auto& [ref, row] : rows) {
      auto* tooltip = WidgetManager::Instance().Show<TooltipStorageItem>();
      tooltip->UpdateViewHideCount(ref, Find("Panel/Icon"), type, false);
      for (auto* label : tooltip->object->GetComponentsInChildren<engine::Label>()) {
        // Finds a 0 that stands alone, as in "+0" or "0%", but not the one in "10". Only "0
        // energy" is allowed.
        EXPECT_FALSE(std::regex_search(*label->text, std::regex("\\b0\\b(?! energy)"))) << *label->text;
      }
    }
  };
  read(StorageType::Stuff, Designs().Stuff->Records());
  read(StorageType::Furniture, Designs().Furniture->Records());
  read(StorageType::Equipment, Designs().Equipment->Records());
  read(StorageType::Ticket, Designs().Ticket->Records());
}

TEST_F(Storage, WhatHasGoneBadIsToldOnce) {
  // The situation has to be set before Enter(), which signs in.
  situation = "Away";
  Enter();
  WaitFor("ExpiredStuffWidget");
  Pass(1);
  Picture("storage-gone-bad");
  EXPECT_EQ(RowsOf("List/Count"), 3);
  finger.Press(PointOf(Find("List/Icon")));
  Pass(0.6);
  Picture("storage-gone-bad-name");
  EXPECT_TRUE(Find("Tooltip Storage Item"));
  finger.Release();
  PressBack();
  Pass(3);
  EXPECT_TRUE(UIManager::Instance().IsBasicState());
  // The notice must not come back at the next sign-in, so nothing may lie over the town then.
  SignInAgain();
  Pass(3);
  EXPECT_TRUE(UIManager::Instance().IsBasicState());
}

TEST_F(Storage, AParcelTakesNoMoreThanFits) {
  Begin();
  // The mode is set in the function given to Show(), not on the screen that it returns.
  auto* screen = WidgetManager::Instance().Show<StorageWidget>(StorageWidget::kID,
                                                               [](auto* shown) { shown->isPackageMode = true; });
  Pass(1);
  Tap(Find("Panel/Icon"));
  Pass(0.2);
  // The tap has to choose the item, because the buttons for plus and minus change the count in
  // packageSlotData.
  ASSERT_TRUE(screen->packageSlotData);
  screen->HideTooltip();
  Pass(0.5);
  Picture("storage-parcel");
  Tap(Find("Button-Plus"));
  EXPECT_EQ(screen->packageSlotData->UsedCount, 6);
  Touch("Button-Minus");
  EXPECT_EQ(TextOf("Item/Count"), "5");
  Touch("Button-Select");
  Pass(1);
  EXPECT_FALSE(Find("Storage Widget"));
}

}  // namespace
