/*
 * Puts offers into the player's records, shows the strip of banners and reads back which banners
 * appear and how much time they show. The first test builds a new strip for each case of a table.
 * The second keeps one strip while offers run out, arrive and sell out. The records have to be in
 * place before the strip is shown or refreshed, as it draws its banners from them.
 */
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/screens/events/EventBannerWidget.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/ItemEvent.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/TownWidgetTest.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The tests begin at noon.
class EventBanners : public TownWidgetTest {
 protected:
  using Seen = std::vector<std::string>;

  // Shop 3 is left out on purpose, so a case can use it as unknown, and shop 2 alone allows
  // unlimited purchases. Level 5 is what the events' level limits are measured against.
  EventBanners() {
    tables.Set("ChanceShop", R"({"1": {"ChanceShopID": 1}, "2": {"ChanceShopID": 2, "UnLimitedPurchase": true}})");
    tables.Set("L10N.UIString", R"({"Time_Sec": "s", "Time_Min": "m", "Time_Hour": "h"})");
    me->Level = 5;
  }

  // Turns the active banners, in the order of the grid, into texts such as "shop 50s". The kind is
  // told by the sprite of the image. The strip must have been shown before, because the lookup is
  // not checked.
  Seen Banners() {
    Seen seen;
    for (engine::SceneObject* banner :
         widgets.Find("EventBanner Widget")->GetComponent<EventBannerWidget>()->uiGrid->Children()) {
      if (!banner->IsActive()) continue;
      bool isShop = banner->At<engine::Sprite>("Image")->spriteName == "HUD_InterfaceButton_15";
      seen.push_back((isShop ? "shop " : "event ") + TextOf(banner, "Time/Label"));
    }
    return seen;
  }
};

TEST_F(EventBanners, ShowOneEventAndEveryOpenShop) {
  // By default, 9 of 10 are sold and the limit equals the player's level, the last values that
  // still pass. A case needs to change just one of them, to 10 sold or level 6, to rule an event
  // out. Double braces are how fmt writes a single one.
  auto event = [&](int id, const char* end, const char* start = "11:00:00", int sold = 9, int level = 5) {
    return fmt::format(R"({{"LimitedItemEventRef": {}, "EndAt": "2026-01-01T{}", "StartAt": "2026-01-01T{}",
                            "TotalBuyCount": {}, "TotalSaleQty": 10, "LevLimit": {}, "SaleQty": 3}})",
                       id, end, start, sold, level);
  };
  auto shop = [](int id, const char* end) {
    return fmt::format(R"({{"SaleItemRef": {}, "ExpireAt": "2026-01-01T{}"}})", id, end);
  };
  // Times are cut down to their largest unit: 15:20 is 3h away, and 12:00:51 gives 50s because a
  // moment passes before the reading. Waiting bills count towards an event's SaleQty of 3: one
  // waiting and two collected use it up, while one and one leave a banner, as the bill for item 8
  // belongs to another event. A waiting bill hides shop 1 but not shop 2.
  struct {
    const char* name;
    std::string events, shops, billings, bought;
    Seen seen;
  } cases[] = {
      {"both", event(7, "15:20:00"), shop(1, "12:00:51"), "", "", {"event 3h", "shop 50s"}},
      {"the first of two", event(7, "12:31:00") + "," + event(8, "14:00:00"), "", "", "", {"event 30m"}},
      {"over, not begun, sold out, above the level",
       event(1, "12:00:00") + "," + event(2, "13:00:00", "12:01:00") + "," + event(3, "13:00:00", "11:00:00", 10) +
           "," + event(4, "13:00:00", "11:00:00", 9, 6),
       "",
       "",
       "",
       {}},
      {"one waits and two were collected",
       event(7, "13:00:00"),
       "",
       R"({"SaleItemRef": 7})",
       R"({"SaleItemRef": 7, "BuyCount": 2})",
       {}},
      {"one waits and one was collected",
       event(7, "13:00:00"),
       "",
       R"({"SaleItemRef": 7}, {"SaleItemRef": 8})",
       R"({"SaleItemRef": 7, "BuyCount": 1})",
       {"event 59m"}},
      {"a shop is over this second, and another is unknown",
       "",
       shop(1, "12:00:00") + "," + shop(3, "13:00:00"),
       "",
       "",
       {}},
      {"only the second may be bought from twice",
       "",
       shop(1, "13:00:00") + "," + shop(2, "13:00:00"),
       R"({"SaleItemRef": 1}, {"SaleItemRef": 2})",
       "",
       {"shop 59m"}},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.name);
    me->LimitedItemEventList = RecordsOf<Kivra::LimitedItemEvent>("[" + c.events + "]");
    me->AvatarChanceShopList = RecordsOf<Kivra::AvatarChanceShop>("[" + c.shops + "]");
    me->BillingBox = RecordsOf<Kivra::Billing>("[" + c.billings + "]");
    me->AvatarLimitedItemEventList = RecordsOf<Kivra::AvatarLimitedItemEvent>("[" + c.bought + "]");
    auto* strip = widgets.Show<EventBannerWidget>("EventBanner Widget");
    Run(0.05);
    EXPECT_EQ(Banners(), c.seen);
    EXPECT_EQ(strip->IsExpanded(), !c.seen.empty());
    // Without this, the next case would meet the strip of the last one instead of a new one.
    widgets.Destroy("EventBanner Widget");
    Run(0.05);
  }
}

TEST_F(EventBanners, GoWhenTheirOffersEndAndTheStripWithTheLast) {
  me->AvatarChanceShopList = RecordsOf<Kivra::AvatarChanceShop>(
      R"([{"SaleItemRef": 1, "ExpireAt": "2026-01-01T12:00:04"}, {"SaleItemRef": 2, "ExpireAt": "2026-01-01T12:00:09"}])");
  auto* strip = widgets.Show<EventBannerWidget>("EventBanner Widget");
  Run(2);
  EXPECT_TRUE(strip->IsExpanded());
  EXPECT_EQ(Banners().size(), 2u);
  // It is now about 5.2 seconds past noon. The offer that ended at 4 has gone, and the other has
  // 3.8 seconds left, shown as 3s.
  Run(3.2);
  EXPECT_THAT(Banners(), ElementsAre("shop 3s"));
  Run(6);
  EXPECT_THAT(Banners(), IsEmpty());
  EXPECT_FALSE(strip->IsExpanded());

  // A new offer is shown the next time that the player is free.
  me->AvatarChanceShopList =
      RecordsOf<Kivra::AvatarChanceShop>(R"([{"SaleItemRef": 2, "ExpireAt": "2026-01-01T13:00:00"}])");
  // The strip has been folded but not destroyed, so this pointer is still good.
  strip->RefreshView();
  widgets.Show("EventBanner Widget");
  Run(1);
  EXPECT_TRUE(strip->IsExpanded());
  EXPECT_EQ(Banners().size(), 1u);

  // An offer that others have bought up disappears while the player looks at the banners.
  me->LimitedItemEventList = RecordsOf<Kivra::LimitedItemEvent>(
      R"([{"StartAt": "2026-01-01T11:00:00", "EndAt": "2026-01-01T13:00:00", "TotalSaleQty": 1, "SaleQty": 1}])");
  strip->RefreshView();
  EXPECT_EQ(Banners().size(), 2u);
  // One sold of one means sold out. No time passes between the touch and the check, so the strip
  // has to react at once.
  me->LimitedItemEventList.front()->SetTotalBuyCount(1);
  me->LimitedItemsChangedAt.Touch();
  EXPECT_EQ(Banners().size(), 1u);
}

}  // namespace
