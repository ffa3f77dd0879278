/*
 * Sends the requests for buying and exchanging goods outside the town's shop buildings, and
 * applies what the answers bring. Each function fills a request and passes Ask a success handler,
 * which books the gained assets, then any achievement or event changes, and in some cases writes a
 * log entry. Two local helpers push jobs for work that several answers share: refreshing the
 * placement limits and storing the currency shop's state. Callers' handlers are attached to the
 * returned Context with Then, OnUnderflowCrystal or OnFailure, except where a handler must run on
 * success only.
 */
#include "game/net/requests/ShopRequests.h"

#include "engine/platform/log/Log.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/PropManageData.h"
#include "game/jobs/trade/GachaJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Barn.h"
#include "schema/wire/BrandShop.h"
#include "schema/wire/Common.h"
#include "schema/wire/CurrencyShop.h"
#include "schema/wire/Energy.h"
#include "schema/wire/Money.h"
#include "schema/wire/RoseEvent.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Ticket.h"

namespace NetworkHelper {
namespace {

// Holds the common part of the silo and barn purchases, which differ in their message types and
// log entry. Request needs SetItemList and SetCostCrystal, and Ack needs the lists read below, so
// another pair of messages with the same fields can reuse it. Neither type can be deduced from the
// arguments, so callers name both.
template <class Request, class Ack>
Context SendMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems, std::int32_t amountOfCrystal,
                            void (EventLogManager::*logged)(const AssetArgs&)) {
  auto request = New<Request>();
  request->SetItemList(std::move(lackItems));
  request->SetCostCrystal(amountOfCrystal);
  return Ask<Ack>(request, [logged](auto& ack) {
    // Assets are applied first because their result is what the log entry records.
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList());
    Log(logged, assets);
  });
}

// Called after a purchase, because the player may now be allowed to place more things.
void RefreshPlacementLimits() {
  // The check for the player's own town is made inside the job, so it reflects where the player is
  // when the job runs, not when the answer came. In another town the list is left alone.
  JobHelper::Push([] {
    if (DataManager& data = DataManager::Instance(); data.IsInMyTown()) data.PropInfo->RefreshDataList();
  });
}

void ShowCurrencyShop(std::shared_ptr<Kivra::CurrencyShopInfo> info) {
  JobHelper::Push([info] {
    MyAvatarData& me = Me();
    // An answer may come without shop info. The stored info then stays as it was, but the change
    // time below is still touched.
    if (info) me.currencyShopInfo = info;
    me.CurrencyShopChangedAt.Touch();
  });
}

}  // namespace

Context SendSiloMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems,
                                std::int32_t amountOfCrystal) {
  // The list is moved on, so lackItems must not be read after this call.
  return SendMaterialItemBuy<Kivra::SiloItemBuyNowReq, Kivra::SiloItemBuyNowAck>(std::move(lackItems), amountOfCrystal,
                                                                                 &EventLogManager::OnSiloItemBuyNow);
}

Context SendBarnMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems,
                                std::int32_t amountOfCrystal) {
  return SendMaterialItemBuy<Kivra::BarnItemBuyNowReq, Kivra::BarnItemBuyNowAck>(std::move(lackItems), amountOfCrystal,
                                                                                 &EventLogManager::OnBarnItemBuyNow);
}

Context SendCoinBuy(std::int32_t coin, std::int32_t amountOfCrystal, GOAction<>::Pointer ackHandler,
                    GOAction<>::Pointer underflowCrystalHandler) {
  auto request = New<Kivra::CoinBuyNowReq>();
  request->SetCoin(coin);
  request->SetCostCrystal(amountOfCrystal);
  // The coins and the crystals paid for them are both plain money changes, so this applies and
  // logs the money list without going through the assets.
  auto onSuccess = [](auto& ack) {
    Apply(ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    LogMoney(EventSources::CoinBuyNow, ack.MoneyChangeList());
  };
  return Ask<Kivra::CoinBuyNowAck>(request, onSuccess)->OnUnderflowCrystal(underflowCrystalHandler)->Then(ackHandler);
}

Context SendHeartBuy(std::int32_t heartShopRef, GOAction<>::Pointer ackHandler) {
  auto request = New<Kivra::HeartBuyReq>();
  request->SetHeartShopRef(heartShopRef);
  auto onSuccess = [=](auto& ack) {
    // The Acquire call inside the argument list is what books the hearts. Removing the log line
    // would also remove the gain.
    Log(&EventLogManager::OnHeartBuy, heartShopRef, Acquire(AssetsOf(ack)));
    Apply(ack.MoneyAchieveEventChangeList());
  };
  return Ask<Kivra::HeartBuyAck>(request, onSuccess)->Then(ackHandler);
}

Context SendRoseTicketBuy(std::int32_t roseTicketBuyRef, GOAction<>::Pointer ackHandler) {
  auto request = New<Kivra::RoseTicketBuyReq>();
  request->SetRoseTicketShopRef(roseTicketBuyRef);
  auto onSuccess = [](auto& ack) {
    // The result is dropped because this purchase writes no log entry, unlike SendHeartBuy.
    Acquire(AssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList());
  };
  return Ask<Kivra::RoseTicketBuyAck>(request, onSuccess)->Then(ackHandler);
}

Context SendTicketShopItemBuy(std::int32_t itemRef) {
  auto request = New<Kivra::TicketShopItemBuyReq>();
  request->SetItemRef(itemRef);
  return Ask<Kivra::TicketShopItemBuyAck>(request, [](auto& ack) {
    auto assets = Acquire(AssetsOf(ack));
    RefreshPlacementLimits();
    Apply(ack.MoneyAchieveEventChangeList());
    // The empty braces stand for the non-assets, as this handler applies none.
    Log(&EventLogManager::OnTicketShopItemBuy, {assets, {}});
    // The gacha view is refreshed only if money or tickets changed. For example, an empty money
    // list with one ticket change pushes the job, while two empty lists push nothing.
    JobHelper::PushIf(!ack.MoneyChangeList().empty() || !ack.TicketChangeList().empty(), Jobs::ApplyGachaViewChange());
  });
}

Context SendCurrencyShopBuyItemBuy(std::int32_t itemRef) {
  auto request = New<Kivra::CurrencyShopBuyReq>();
  // Despite its name, itemRef is sent as the slot number, so callers must pass a slot of the
  // currency shop and not an item's reference.
  request->SetSlot(itemRef);
  return Ask<Kivra::CurrencyShopBuyAck>(request, [](auto& ack) {
    Acquire(AssetsOf(ack));
    RefreshPlacementLimits();
    Apply(ack.MoneyAchieveEventChangeList());
    // The answer carries the shop's state after the purchase, so no separate
    // SendCurrencyShopRefreshReq is needed to update it.
    ShowCurrencyShop(ack.CurrencyShopInfo());
  });
}

Context SendCurrencyShopRefreshReq() {
  // Nothing is gained by a refresh, so the handler only stores the new shop info, through the same
  // helper as a purchase.
  auto onSuccess = [](auto& ack) { ShowCurrencyShop(ack.CurrencyShopInfo()); };
  return Ask<Kivra::CurrencyShopRefreshAck>(New<Kivra::CurrencyShopRefreshReq>(), onSuccess)->NoAutoWarning();
}

Context SendExchangeBarnItem(std::int32_t slotId) {
  auto request = New<Kivra::BarnItemExchangerReq>();
  request->SetSlotId(slotId);
  return Ask<Kivra::BarnItemExchangerAck>(request, [](auto& ack) {
    Acquire(AssetsOf(ack));
    // An exchange can bring in placeable things just as a purchase can, so the limits are
    // refreshed here too.
    RefreshPlacementLimits();
  });
}

Context SendRoseItemEventBuy(std::int32_t roseItemEventRefID) {
  auto request = New<Kivra::RoseItemEventBuyReq>();
  request->SetRoseItemEventRef(roseItemEventRefID);
  return Ask<Kivra::RoseItemEventBuyAck>(request, [](auto& ack) {
    Acquire(AssetsOf(ack));
    // Besides the event's own list, the goal lists are applied, because a purchase can also move
    // goals forward.
    Apply(ack.RoseItemEventChangeList(), ack.GoalItemEventChangeList(), ack.GoalAchieveEventChangeList());
  });
}

Context SendBrandThemeShopExchange(std::int32_t exchangeRef, engine::Vector2 pos, GOAction<>::Pointer nextFun,
                                   GOAction<>::Pointer failFun) {
  auto request = New<Kivra::BrandThemeShopExchangeReq>();
  request->SetBrandThemeShopExchangeRef(exchangeRef);
  auto onSuccess = [=](auto& ack) {
    // As in SendHeartBuy, the Acquire call nested in the log line does the booking. It also gets
    // pos, which is captured by value because the answer comes after this function has returned.
    Log(&EventLogManager::OnBrandThemeShopExchange, exchangeRef, Acquire(AssetsOf(ack), pos));
    // Called from the success handler and not attached with Then, so that nextFun runs on success
    // only. A refusal leads to failFun instead.
    Follow(nextFun);
  };
  return Ask<Kivra::BrandThemeShopExchangeAck>(request, onSuccess)->OnFailure(failFun);
}

Context SendAvatarEnergyFeedReq(std::int32_t stuffRef, std::int32_t count) {
  auto request = New<Kivra::AvatarEnergyFeedReq>();
  request->SetStuffRef(stuffRef);
  request->SetCount(count);
  // Nothing is logged and no handler is taken. The caller works with the returned Context.
  return Ask<Kivra::AvatarEnergyFeedAck>(request, [](auto& ack) { ApplyAssets(AssetsOf(ack)); });
}

}  // namespace NetworkHelper
