/*
 * Keeps the player's limited offers up to date and opens or closes their screens. Chance shop
 * offers form a list keyed by sale item, while there is only one level offer at a time. An add
 * stores the data before the offer is shown, and a collect updates it before CloseOffer() closes
 * the screen.
 */
#include "game/jobs/trade/ChanceShopJobs.h"

#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/ChanceShop.h"
#include "schema/wire/Level.h"

namespace Jobs {
namespace {

// Shows the offer at once if the player is on one of the screens where it is useful, else when the interface is free.
void OfferChance(std::shared_ptr<Kivra::ChanceShopChangeAdd> offer) {
  // Captures the shared pointer by value, so the offer stays alive until it is shown, however long
  // that takes.
  Core::Action<> show = [offer] {
    JobHelper::Push([offer] {
      // Checked when the job runs rather than when it is queued, since GameMain may have changed
      // in between.
      if (auto main = GameManager::GameMain) main->StartRoutine(UIManager::Instance().ShowFiveChance(offer));
    });
  };
  auto& widgets = WidgetManager::Instance();
  widgets.IsActive("Storage Widget") || widgets.IsActive("Building Upgrade Widget") ? show()
                                                                                    : JobHelper::PushUI(false, show);
}

void CloseOffer(std::string_view widgetID) {
  // The interface is only reset if this offer's own screen is open, but the change is signalled
  // either way.
  if (WidgetManager::Instance().IsActive(widgetID)) UIManager::Instance().ChangeToBasicState();
  Me().ChanceShopsChangedAt.Touch();
}

}  // namespace

engine::Routine ApplyChanceShopChange(Changes<Kivra::ChanceShopChangeBase> changes) {
  using Event = Kivra::AvatarChanceShop;
  auto& events = Me().AvatarChanceShopList;
  for (const auto& change : changes) {
    if (const auto& add = change->ChanceShopChangeAdd()) {
      auto event = FindOrAdd(events, &Event::SaleItemRef, &Event::SetSaleItemRef, add->SaleItemRef());
      event->SetExpireAt(add->ExpireAt());
      OfferChance(add);
    } else if (const auto& collect = change->ChanceShopChangeCollect()) {
      // Collecting never adds an entry: an unknown item is skipped and its screen is not touched.
      // A known one stays in the list with the new expiry time.
      auto event = FindBy(events, &Event::SaleItemRef, collect->SaleItemRef());
      if (!event) continue;
      event->SetExpireAt(collect->ExpireAt());
      CloseOffer("ChanceShop Widget");
    }
  }
  co_return;
}

engine::Routine ApplyLevelChanceShopChange(Changes<Kivra::LevelChanceShopChangeBase> changes) {
  auto& offer = Me().AvatarLevelChanceShop;
  for (const auto& change : changes) {
    if (const auto& add = change->LevelChanceShopChangeAdd()) {
      // A new offer replaces the previous one, even if that was not collected.
      offer = std::make_shared<Kivra::AvatarLevelChanceShop>();
      offer->SetSaleItemRef(add->SaleItemRef());
      offer->SetExpireAt(add->ExpireAt());
      UIManager::Instance().AddLevelChanceShopPopup();
    } else if (const auto& collect = change->LevelChanceShopChangeCollect()) {
      // Only the matching offer is dropped: if item 12 is on offer, collecting item 9 leaves it in
      // place, though the screen is still closed.
      if (offer && offer->SaleItemRef() == collect->SaleItemRef()) offer = nullptr;
      CloseOffer("LevelChanceShop Widget");
    }
  }
  co_return;
}

}  // namespace Jobs
