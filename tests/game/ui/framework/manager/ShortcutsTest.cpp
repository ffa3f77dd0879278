/*
 * Checks UIManager's direct ways to shops, to the message about full storage and to clearing the
 * sides of the screen. The shops share one widget, so the tests watch both whether it is open and
 * how often the caller's closing action has run.
 */
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/ui/screens/storage/StorageFullWidget.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "tests/support/game/TownWidgetTest.h"

namespace {

using Kivra::Blueprint::StuffType;

constexpr std::string_view kShop = "NewAllShop Widget";

using ShortcutsTest = TownWidgetTest;

TEST_F(ShortcutsTest, ShopsAreForTheOwnTown) {
  int hidden = 0;
  auto count = GOAction<>::New()->OnAlways([&] { hidden++; });
  ui.ShowDiamondShopWidget(count);
  EXPECT_TRUE(widgets.IsActive(kShop));
  Run(1);
  ui.ChangeToBasicState();
  Run(1);
  EXPECT_EQ(hidden, 1);
  EXPECT_FALSE(widgets.Find(kShop));

  // In another town the diamond shop gives way to a warning, but the ticket shop for Gacha still
  // opens.
  VisitAnotherTown();
  ui.ShowDiamondShopWidget();
  EXPECT_FALSE(widgets.Find(kShop));
  EXPECT_EQ(widgets.lastWarningMessage, "Alert_NotEnoughCrystal");
  TakeComplaints();  // only the name of the alert counts in this test
  ui.ShowTicketShopWidget(Kivra::Blueprint::TicketShopType::Gacha);
  EXPECT_TRUE(widgets.IsActive(kShop));
}

TEST_F(ShortcutsTest, AShopThatIsOpenOnlyTurnsItsPage) {
  int hidden = 0;
  ui.ShowDiamondShopWidget(GOAction<>::New()->OnAlways([&] { hidden++; }));
  Run(1);
  ASSERT_TRUE(widgets.Get<WidgetBaseEx>(kShop)->IsExpanded());
  // The diamond shop's action must not run when its widget only changes page. It runs once, when
  // the widget really closes.
  ui.ShowHeartShopWidget();
  Run(1);
  EXPECT_EQ(hidden, 0);
  ui.ChangeToBasicState();
  Run(1);
  EXPECT_EQ(hidden, 1);
}

TEST_F(ShortcutsTest, FindsOutWhichStorageIsFull) {
  // With a capacity of 5, a count of 5 is full and 4 is not.
  auto storage = [](bool isFull) {
    auto made = std::make_shared<StorageStuffData>();
    made->SetCapacity(5);
    made->SetTotalCount(isFull ? 5 : 4);
    return made;
  };
  // Undefined leaves the choice to UIManager: the silo is named before the barn if both are full,
  // and Undefined stays if neither is. A type that was asked for is kept, as in the last case,
  // where only the silo is full but Barn is told.
  const struct {
    bool isSiloFull, isBarnFull;
    StuffType asked, told;
  } cases[] = {{true, true, StuffType::Undefined, StuffType::Silo},
               {false, true, StuffType::Undefined, StuffType::Barn},
               {false, false, StuffType::Undefined, StuffType::Undefined},
               {true, false, StuffType::Barn, StuffType::Barn}};
  for (auto& c : cases) {
    me->Seed = storage(c.isSiloFull);
    me->Stuff = storage(c.isBarnFull);
    ui.StorageFull(c.asked);
    EXPECT_EQ(widgets.Get<StorageFullWidget>("Storage Full Widget")->storageType, c.told);
    ui.ChangeToBasicState();
    Run(1);
  }
}

TEST_F(ShortcutsTest, ClearsTheSides) {
  for (auto* side : {"Quest Widget", "Chat Widget", "Emotion Widget", "OneToOneNoti Widget", "Hudtip Energy"}) {
    // Removes the existing widget first, so that showing the name makes a plain one from the new
    // template.
    widgets.Destroy(side);
    MakeTemplate(side, "WidgetBase");
    widgets.Show(side);
  }
  EXPECT_TRUE(ui.IsActiveHudTips());
  // With these flags the quest list stays while the chat and the emotions go.
  ui.HideSideWidgets(true, false);
  ui.HideHudTips();
  Run();
  EXPECT_TRUE(widgets.IsActive("Quest Widget"));
  EXPECT_FALSE(widgets.IsActive("Chat Widget"));
  EXPECT_FALSE(widgets.IsActive("Emotion Widget"));
  EXPECT_FALSE(ui.IsActiveModelessPopup());
  EXPECT_FALSE(ui.IsActiveHudTips());
}

}  // namespace
