/*
 * Applies changes to the player's purchases and offerwall rewards, which are kept in two lists and
 * matched by billing number or order ID. Both jobs then raise the stock box news and touch the
 * shared billing timestamp. Purchases also refresh the offers and events.
 */
#include "game/jobs/player/BillingJobs.h"

#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/events/BattleTicketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/EventJobs.h"
#include "game/jobs/Lists.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Billing.h"

namespace Jobs {

// Leaves the chance shop, if its widget is found, before the data is marked as changed.
static void RefreshOffers() {
  if (WidgetManager::Instance().Find("ChanceShop Widget")) UIManager::Instance().ChangeToBasicState();
  DataManager::Instance().BattleTicketData->ChangedAt.Touch();
  Me().BillingChangedAt.Touch();
  UpdateEventDataAndUI();
}

engine::Routine ApplyBillingChanges(Changes<Kivra::BillingChangeBase> changes) {
  auto& box = Me().BillingBox;
  for (const auto& change : changes) {
    // Not an else-if chain: a change with both parts removes first and then adds, so an entry can
    // be replaced under the same number.
    if (const auto& remove = change->BillingChangeRemove()) {
      RemoveBy(box, &Kivra::Billing::BillingNo, remove->BillingNo());
    }
    if (const auto& add = change->BillingChangeAdd()) {
      // The list holds complete Billing objects, so the fields are copied over from the change
      // part.
      auto billing = std::make_shared<Kivra::Billing>();
      billing->SetBillingNo(add->BillingNo());
      billing->SetSaleItemRef(add->SaleItemRef());
      billing->SetThirdParty(add->ThirdParty());
      billing->SetBillingAt(add->BillingAt());
      box.push_back(billing);
      UIManager::Instance().ShowStockBoxWidget();
    }
  }
  HudNews::StockBox = true;
  RefreshOffers();
  co_return;
}

engine::Routine ApplyOfferwallChange(Changes<Kivra::OfferWallChangeBase> changes) {
  auto& rewards = Me().OfferwallRewards;
  for (const auto& change : changes) {
    // Here only one part of a change is used, and an add takes precedence.
    if (const auto& add = change->OfferWallChangeAdd()) {
      auto reward = std::make_shared<Kivra::OfferWall>();
      reward->SetOrderId(add->OrderId());
      reward->SetCrystal(add->Crystal());
      rewards.push_back(reward);
    } else if (const auto& remove = change->OfferWallChangeRemove()) {
      RemoveBy(rewards, &Kivra::OfferWall::OrderId, remove->OrderId());
    }
  }
  HudNews::StockBox = true;
  Me().BillingChangedAt.Touch();
  co_return;
}

}  // namespace Jobs
