/*
 * Sends requests to open and buy offers and to collect paid or earned goods, then applies the
 * assets, mail and event changes of the answers. Three purchases share BuyOffer(), which handles
 * the result, the goods and the notice after a retry, while each caller passes in a function for
 * its own change lists. The other requests use Ask, whose callback runs on success. Assets are
 * either acquired, which lets them fly in, or just applied where another screen presents them.
 */
#include "game/net/requests/ChanceShopRequests.h"

#include "game/core/AdjustUtilities.h"
#include "game/data/HudNews.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/Debug.h"
#include "game/jobs/BattleTicketJobs.h"
#include "game/jobs/MessageJobs.h"
#include "game/jobs/trade/GachaJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/text/StringUtil.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Billing.h"
#include "schema/wire/ChanceShop.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/Level.h"
#include "schema/wire/LuckyBag.h"
#include "schema/wire/Ticket.h"

namespace NetworkHelper {
namespace {

// Works for an answer that has a MailChangeList(). The returned arguments are for the event log,
// so a caller that logs nothing can ignore them.
template <class Ack>
NonAssetArgs DeliverMail(const Ack& ack) {
  return ApplyNonAssets(NonAssetArgs().Set(engine::Vector2(), ack.MailChangeList()));
}

// WithAnswer also passes on failed answers, so the result is checked here: onGoods runs only on
// success, but ackHandler gets either result. Callers name Ack, while Result follows from the
// handler's type, an enum that must have a Success value.
template <class Ack, class Result, class Work>
Context BuyOffer(std::shared_ptr<Kivra::ReqBase> request, Core::Action<Result> ackHandler, bool retry, Work onGoods) {
  return WithAnswer<Ack>(std::move(request), [=](auto& ack) {
    if (ack.Result() == Result::Success) {
      auto assets = Acquire(AssetsOf(ack));
      const EventLogArgs goods{assets, DeliverMail(ack)};
      onGoods(ack, goods);
      if (retry) JobHelper::Push(Jobs::ErrorMessage(StringUtil::GetUIString("Alert_PaymentRetrySuccess"), {}));
    }
    // Comes last, so that on success the handler is called after the goods and the caller's own
    // lists have been dealt with.
    Follow(ackHandler, ack.Result());
  });
}

// Reports a large purchase of paid tickets. A change of 9800 counts, one of 9799 does not. The
// first change of paid tickets decides, and later entries are not looked at.
void CheckAndSendRouletteCoinEvent(const Changes<Kivra::TicketChangeBase>& changes) {
  constexpr int kLargePack = 9800;
  for (const auto& change : changes) {
    const auto& count = change->TicketItemChangeCount();
    // An entry may carry no ticket count or concern another ticket. Both kinds are skipped, and
    // the search goes on.
    if (!count || count->TicketRef() != StorageTicketData::PAID_TICKET_ID) continue;
    if (count->DeltaCount() >= kLargePack) AdjustUtilities::RouletteCoin9800Purchase();
    return;
  }
}

// Takes the set from the first entry that holds a collection. 0 means that there was none.
std::int32_t LuckyBagSetOf(const Changes<Kivra::LuckyBagEventChangeBase>& changes) {
  for (const auto& change : changes) {
    if (const auto& collect = change->LuckyBagEventChangeCollect()) return collect->LuckyBagEventSetRef();
  }
  return 0;
}

}  // namespace

Context SendChanceShopOpen(std::int32_t chanceShopRef) {
  auto request = New<Kivra::ChanceShopOpenReq>();
  request->SetSaleItemRef(chanceShopRef);
  Context context = Ask<Kivra::ChanceShopOpenAck>(request, [chanceShopRef](auto& ack) {
    Apply(ack.ChanceShopChangeList());
    Log(&EventLogManager::OnChanceShopOpen, chanceShopRef);
  });
  using enum Kivra::ChanceShopResult;
  // These results only say that the offer has expired, or that it or another one is already bought
  // or open. Catching them without a handler keeps the warning from the player.
  for (auto result : {AlreadyExpired, AlreadyBuyChanceShop, AlreadyOpenChanceShop, AlreadyOpenOtherChanceShop})
    context->OnCatch(result);
  return context->OnFailure([](const std::string& result) { DCon::LogError("{0}", result); });
}

Context SendChanceShopOpenLogin(std::int32_t chanceShopRef) {
  // Changes the same context that SendChanceShopOpen() has set up, so its logging of failures
  // stays in force.
  return SendChanceShopOpen(chanceShopRef)->NoAutoWarning();
}

Context SendSpecialItemEventBuy(std::int32_t saleItemRef) {
  auto request = New<Kivra::SpecialItemEventBuyReq>();
  request->SetSaleItemRef(saleItemRef);
  return Ask<Kivra::SpecialItemEventBuyAck>(request, [](auto& ack) {
    Acquire(AssetsOf(ack));
    DeliverMail(ack);
    Apply(ack.SpecialItemEventChangeList(), ack.MoneyAchieveEventChangeList());
  });
}

Context SendGoalItemEventBuy(std::int32_t saleItemRef, Core::Action<Kivra::GoalItemEventResult> ackHandler,
                             bool retry) {
  auto request = New<Kivra::GoalItemEventBuyReq>();
  request->SetSaleItemRef(saleItemRef);
  return BuyOffer<Kivra::GoalItemEventBuyAck>(request, ackHandler, retry, [=](auto& ack, const EventLogArgs& goods) {
    Apply(ack.GoalItemEventChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnGoalItemEventBuy, saleItemRef, goods);
  });
}

Context SendChanceShopBuy(std::int32_t saleItemRef, Core::Action<Kivra::ChanceShopResult> ackHandler, bool retry) {
  auto request = New<Kivra::ChanceShopBuyReq>();
  request->SetSaleItemRef(saleItemRef);
  return BuyOffer<Kivra::ChanceShopBuyAck>(request, ackHandler, retry, [=](auto& ack, const EventLogArgs& goods) {
    Apply(ack.ChanceShopChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnChanceShopBuy, saleItemRef, goods);
  });
}

Context SendLevelChanceShopBuy(std::int32_t saleItemRef, Core::Action<Kivra::LevelChanceShopResult> ackHandler,
                               bool retry) {
  auto request = New<Kivra::LevelChanceShopBuyReq>();
  request->SetSaleItemRef(saleItemRef);
  // BuyOffer() has already acquired the goods. They are ignored here because this purchase logs no
  // event.
  return BuyOffer<Kivra::LevelChanceShopBuyAck>(request, ackHandler, retry, [=](auto& ack, auto&) {
    Apply(ack.LevelChanceShopChangeList(), ack.MoneyAchieveEventChangeList());
  });
}

// Only billingNo goes to the server. saleItemRef and thirdParty are just for the event log, and
// pos is the place for the goods that fly in.
Context SendBillingCollect(std::int32_t billingNo, std::int32_t saleItemRef, bool thirdParty, engine::Vector2 pos) {
  auto request = New<Kivra::BillingCollectReq>();
  request->SetBillingNo(billingNo);
  return Ask<Kivra::BillingCollectAck>(request, [=](auto& ack) {
    // The equipment joins the assets so that it is handed over and logged with them, and its
    // change list is also applied on its own below.
    auto assets = AssetsOf(ack).Set(ack.EquipChangeList());
    Apply(ack.EquipChangeList());
    // The screen of a lucky bag shows the contents, so they do not fly in here.
    ack.LuckyBagEventChangeList().empty() ? Acquire(assets, pos) : ApplyAssets(assets);
    auto mail = DeliverMail(ack);
    Apply(ack.ChanceShopChangeList(), ack.GoalItemEventChangeList(), ack.LevelChanceShopChangeList(),
          ack.PaymentFirstEventChangeList(), ack.SpecialItemEventChangeList(), ack.PeriodItemEventChangeList(),
          ack.BillingChangeList(), ack.LimitedItemEventChangeList(), ack.LuckyBagEventChangeList());
    Log(&EventLogManager::OnBillingCollect, billingNo, saleItemRef, thirdParty, ack.PaymentFirstEventChangeList(),
        {assets, mail});
    // Needed only if money or tickets have changed. Equipment alone, for example, pushes nothing
    // here.
    JobHelper::PushIf(!ack.MoneyChangeList().empty() || !ack.TicketChangeList().empty(), Jobs::ApplyGachaViewChange());
    CheckAndSendRouletteCoinEvent(ack.TicketChangeList());
    JobHelper::Push(Jobs::ApplyBattleTicketPurchaseChange(ack.BattleTicketPurchase()));
    // Set after every collected billing, even if the answer has no first-payment changes.
    JobHelper::Push([] { HudNews::PaymentFirst = true; });
  });
}

Context SendOfferwallRewardCollect(std::string orderID, engine::Vector2 fxPos) {
  auto request = New<Kivra::OfferWallRewardCollectReq>();
  request->SetOrderId(orderID);
  return Ask<Kivra::OfferWallRewardCollectAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), fxPos);
    Apply(ack.OfferWallChangeList());
    Log(&EventLogManager::OnOfferwallRewardCollect, orderID, assets);
  });
}

Context SendPeriodItemEventRewardCollect(std::int32_t saleItemRef, engine::Vector2 pos) {
  auto request = New<Kivra::PeriodItemEventRewardCollectReq>();
  request->SetSaleItemRef(saleItemRef);
  return Ask<Kivra::PeriodItemEventRewardCollectAck>(request, [=](auto& ack) {
    Acquire(AssetsOf(ack), pos);
    Apply(ack.PeriodItemEventChangeList());
  });
}

Context SendLuckyBagItemEventBuy(std::int32_t saleItemRefID) {
  auto request = New<Kivra::LuckyBagEventBuyReq>();
  request->SetSaleItemRef(saleItemRefID);
  return Ask<Kivra::LuckyBagEventBuyAck>(request, [=](auto& ack) {
    // As for a lucky bag in SendBillingCollect(), the contents are applied without flying in.
    auto assets = ApplyAssets(AssetsOf(ack));
    auto mail = DeliverMail(ack);
    Apply(ack.MoneyAchieveEventChangeList(), ack.LuckyBagEventChangeList());
    Log(&EventLogManager::OnLuckyBagEventBuy, saleItemRefID, LuckyBagSetOf(ack.LuckyBagEventChangeList()),
        {assets, mail});
  });
}

}  // namespace NetworkHelper
