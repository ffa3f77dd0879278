#include "game/data/player/MyAvatarData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/screens/roadshop/RoadShopWidget.h"
#include "game/world/props/RoadShop.h"
#include "schema/wire/RoadShop.h"
#include "tests/game/orders/PropsInTown.h"

#include <fmt/format.h>

namespace {

class AtTheStall : public PropsInTown {
 protected:
  static constexpr std::int32_t kCarrot = 50001, kEgg = 52001;

  void OpenStall(Line line = Line::current()) {
    GoTo(Land().roadShop->object);
    Tap(Land().roadShop, line);
    WaitUntil([] { return RoadShopWidget::Find() != nullptr; }, kPatience, line);
    Pass(1);
  }

  // The row of a slot, as the player sees it.
  static engine::SceneObject* Slot(int number) {
    for (auto& cell : RoadShopWidget::Find()->uiGrid->ViewCells()) {
      if (cell->CellDataIndex == number - 1) return cell->object;
    }
    throw std::runtime_error("That slot is out of sight");
  }
  static Kivra::RoadShopItem* Ware(int slot) {
    for (auto& ware : Town().RoadShop->RoadShopItemList()) {
      if (ware->SlotNo() == slot) return ware.get();
    }
    return nullptr;
  }
};

TEST_F(AtTheStall, CarrotsWithAnAdvertAreSoldAndTheCoinsCollected) {
  Arrive(R"({"Operators": {"Visitors": 0}})");
  int coins = Me().Money->Coin();
  OpenStall();
  Picture("stall");
  Tap(Slot(3));
  WaitFor("RoadShopSell Widget");
  Pass(1);
  Touch("Grid/SellbyNpcSlot: 0x0");
  Pass(0.5);
  Picture("stall-sell");
  EXPECT_EQ(TextOf("Sale/Count"), "7") << "half of what is there";
  Touch("CountPlus");
  Touch("Max");
  Pass(0.3);
  int price = std::stoi(TextOf("Sale/Coin"));
  Touch("Sale/Ok");
  WaitForAnswer("RoadShopItemSellReq");
  Pass(1);
  ASSERT_TRUE(Ware(3));
  EXPECT_EQ(Ware(3)->Count(), 8);
  EXPECT_EQ(Ware(3)->Price(), price);
  EXPECT_EQ(Me().GetStuffCount(kCarrot), 14 - 8);
  Picture("stall-on-sale");

  Skip(61);
  Pass(1);
  EXPECT_TRUE(IsWritten("Tansy"));
  Picture("stall-sold");
  Tap(Slot(3));
  WaitForAnswer("RoadShopItemIncomeCollectReq");
  Pass(3);
  EXPECT_FALSE(Ware(3));
  EXPECT_EQ(Me().Money->Coin(), coins + price);
  Picture("stall-collected");
}

}  // namespace
