/*
 * Sends the requests about road stalls and puts their answers into the game's data. A function
 * fills in a request, hands it to Ask with a handler for success, and names the results that need
 * their own reaction, such as full storage. The handlers typically apply the stall's changes, book
 * the goods and then log the event with what was booked. They run when the answer arrives, so they
 * capture what they need by value. Changing the notice uses WithAnswer, because its caller also
 * has to hear about failures.
 */
#include "game/net/requests/RoadShopRequests.h"

#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/foundation/LockStorage.h"
#include "game/jobs/trade/RoadShopJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/props/RoadShop.h"
#include "schema/design/Stuff.h"
#include "schema/wire/NpcTown.h"
#include "schema/wire/RoadShop.h"

namespace NetworkHelper {
namespace {

using ShopResult = Kivra::RoadShopResult;

// Returns a guard that unlocks the stall, which the screen has locked.
Guard StallIsBusy() { return Guard(LockStorage::Roadshop); }

// Buys the goods in a slot of the shown town's stall, for money or for other goods.
template <class Request, class Answer>
Context TakeFromSlot(std::int16_t slotNo, engine::Vector2 position, Kivra::Blueprint::StuffType stuffType,
                     decltype(&EventLogManager::OnRoadShopItemBuy) logged) {
  // Both purchases share this body because their wire types have the same accessors. The type of
  // `logged` is taken from OnRoadShopItemBuy, so the event for a trade must have the same
  // signature.
  auto request = New<Request>();
  request->SetSlotNo(slotNo);
  // Read when the request is built, not in the handler. The log thus keeps the resident from the
  // moment of the purchase, whatever ResidentID() returns once the answer is there.
  std::int64_t owner = ResidentID();
  auto onSuccess = [=](auto& ack) {
    Apply(ack.RoadShopChangeList());
    auto assets = Acquire(AssetsOf(ack), position);
    auto quests = ApplyNonAssets(NonAssetsOf(ack));
    Log(logged, owner, {assets, quests});
  };
  // stuffType is not sent. It only tells OfferStorage which kind of goods found no room.
  return Ask<Answer>(request, onSuccess)
      ->OnCatch(ShopResult::OverflowStuff, OfferStorage(stuffType))
      ->OnCatch(ShopResult::UnderflowCrystal);  // the screen tells the player
}

}  // namespace

// Puts goods up for sale for money. Price and slot in the log are the arguments of this call,
// while the goods and quests come from the answer.
Context SendRoadShopItemSell(std::int16_t slotNo, std::int32_t stuffRefID, std::int32_t priceCoin, std::int16_t count,
                             Kivra::RoadShopItemAdvertState adState) {
  auto request = New<Kivra::RoadShopItemSellReq>();
  request->SetSlotNo(slotNo);
  request->SetStuffItemRef(stuffRefID);
  request->SetPrice(priceCoin);
  request->SetCount(count);
  request->SetAdvertState(adState);
  return Ask<Kivra::RoadShopItemSellAck>(request, [=](auto& ack) {
    // Pushed whatever adState was. The client does not work out a waiting time of its own but
    // takes the value from the answer.
    JobHelper::Push(Jobs::ApplyMyRoadShopCanAdAt(ack.CanAdvertAt()));
    Apply(ack.RoadShopChangeList());
    auto assets = ApplyAssets(AssetsOf(ack));
    auto quests = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnRoadShopItemSell, priceCoin, slotNo, {assets, quests});
  });
}

// The other player is identified to the server by traderId. The nickname stays on this side and
// only fills in the message after a success.
Context SendRoadShopItemSellTrade(std::int16_t slotNo, std::int32_t stuffRefID, std::int16_t count,
                                  std::int64_t traderId, std::int32_t tradeItemRef, std::int16_t tradeItemCount,
                                  std::int32_t ticketRefID, std::string nickname) {
  auto request = New<Kivra::RoadShopItemTradeSellReq>();
  request->SetSlotNo(slotNo);
  request->SetStuffItemRef(stuffRefID);
  request->SetCount(count);
  request->SetTraderId(traderId);
  request->SetTradeItemRef(tradeItemRef);
  request->SetTradeItemCount(tradeItemCount);
  request->SetCostTicketRef(ticketRefID);
  auto onSuccess = [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto quests = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.RoadShopChangeList());
    // The inner lambda copies the nickname once more, so the job does not depend on the answer's
    // handler still being there when it runs.
    JobHelper::Push([=] {
      WidgetManager::Instance().AlertWithString(AlertMessageType::Info,
                                                StringUtil::GetUIString("Trade_RegistSuccess", nickname));
    });
    Log(&EventLogManager::OnRoadShopItemTradeSell, traderId, tradeItemRef, tradeItemCount, slotNo, {assets, quests});
  };
  // A trade depends on one particular player, so this result gets its own message instead of the
  // general treatment of failures.
  return Ask<Kivra::RoadShopItemTradeSellAck>(request, onSuccess)->OnCatch(ShopResult::BadTraderId, [] {
    Alert("RoadShop_Alert_LeaveVisitor", AlertMessageType::Prohibition);
  });
}

Context SendRoadShopItemBuy(std::int16_t slotNo, engine::Vector2 position, Kivra::Blueprint::StuffType stuffType) {
  return TakeFromSlot<Kivra::RoadShopItemBuyReq, Kivra::RoadShopItemBuyAck>(slotNo, position, stuffType,
                                                                            &EventLogManager::OnRoadShopItemBuy);
}

Context SendRoadShopItemTradeBuy(std::int16_t slotNo, engine::Vector2 position, Kivra::Blueprint::StuffType stuffType) {
  return TakeFromSlot<Kivra::RoadShopItemTradeBuyReq, Kivra::RoadShopItemTradeBuyAck>(
      slotNo, position, stuffType, &EventLogManager::OnRoadShopItemTradeBuy);
}

// Does not go through TakeFromSlot, because this answer has its own result type and change list,
// and its log event takes no owner and no quests.
Context SendNpcRoadShopItemBuy(std::int16_t slotNo, engine::Vector2 position, Kivra::Blueprint::StuffType stuffType) {
  auto request = New<Kivra::NpcTownRoadShopItemBuyReq>();
  request->SetSlotNo(slotNo);
  using Result = Kivra::NpcTownRoadShopResult;
  auto onSuccess = [=](auto& ack) {
    Apply(ack.NpcTownRoadShopChangeList(), ack.MoneyAchieveEventChangeList());
    // Acquire is called within the arguments of the log call. Whoever takes out the logging must
    // keep that call, or the player no longer gets the goods.
    Log(&EventLogManager::OnNpcTownRoadShopItemBuy, slotNo, Acquire(AssetsOf(ack), position));
  };
  // Only the lack of storage leads to an offer. A full cloth bag just gets an alert, and
  // UnderflowMoney is caught without a handler here.
  return Ask<Kivra::NpcTownRoadShopItemBuyAck>(request, onSuccess)
      ->OnCatch(Result::OverflowStuff, OfferStorage(stuffType))
      ->OnCatch(Result::UnderflowMoney)
      ->OnCatch(Result::OverflowClothBag, [] { Alert("Alert_OverflowClothBag", AlertMessageType::Prohibition); });
}

Context SendRoadShopCapacityIncrease(Core::Action<> underflowCrystalHandler) {
  auto request = New<Kivra::RoadShopCapacityIncreaseReq>();
  auto onSuccess = [](auto& ack) {
    Apply(ack.RoadShopChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    // The answer's new capacity is read from the town's data, not from the answer itself. The read
    // waits in a job pushed after Apply, so that changes queued by Apply come first. Without a
    // stall, 0 is logged. The money list is copied into the job, which may outlast the answer.
    JobHelper::Push([money = ack.MoneyChangeList()] {
      auto shop = DataManager::Instance().Town->RoadShop;
      EventLogManager::Instance().OnRoadShopCapacityIncrease(shop ? shop->Capacity() : 0, money);
    });
  };
  // The lock is handed over as a guard and not opened in onSuccess, because a failed request would
  // then leave the stall locked.
  return Ask<Kivra::RoadShopCapacityIncreaseAck>(request, onSuccess)
      ->OnUnderflowCrystal(underflowCrystalHandler)
      ->Releasing(StallIsBusy());
}

// Taking goods back can fail for lack of crystals, which is left to the caller's handler.
Context SendRoadShopItemRemove(std::int16_t slotNo, GOAction<>::Pointer underflowCrystalHandler) {
  auto request = New<Kivra::RoadShopItemRemoveReq>();
  request->SetSlotNo(slotNo);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.RoadShopChangeList(), ack.MoneyAchieveEventChangeList());
    // As with the purchase from an npc town, the goods are handed over inside the log call, here
    // without a position.
    Log(&EventLogManager::OnRoadShopItemRemove, slotNo, Acquire(AssetsOf(ack)));
  };
  return Ask<Kivra::RoadShopItemRemoveAck>(request, onSuccess)
      ->OnUnderflowCrystal(underflowCrystalHandler)
      ->Releasing(StallIsBusy());
}

// The counterpart for goods offered in a trade. It differs by the ticket, which the request names
// as its cost.
Context SendRoadShopItemTradeRemove(std::int16_t slotNo, std::int32_t ticketRefID,
                                    GOAction<>::Pointer underflowCrystalHandler) {
  auto request = New<Kivra::RoadShopItemTradeRemoveReq>();
  request->SetSlotNo(slotNo);
  request->SetCostTicketRef(ticketRefID);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.RoadShopChangeList());
    Log(&EventLogManager::OnRoadShopItemTradeRemove, slotNo, Acquire(AssetsOf(ack)));
  };
  return Ask<Kivra::RoadShopItemTradeRemoveAck>(request, onSuccess)
      ->OnUnderflowCrystal(underflowCrystalHandler)
      ->Releasing(StallIsBusy());
}

Context SendRoadShopItemIncomeCollect(std::int16_t slotNo, std::int32_t stuffRefID, std::int32_t count,
                                      std::int32_t price, std::int64_t buyerID, engine::Vector2 position) {
  auto request = New<Kivra::RoadShopItemIncomeCollectReq>();
  request->SetSlotNo(slotNo);
  return Ask<Kivra::RoadShopItemIncomeCollectAck>(request, [=](auto& ack) {
    Apply(ack.RoadShopChangeList(), ack.AchievementChangeList());
    auto assets = Acquire(AssetsOf(ack), position);
    // The quests are still applied, but the result is dropped, because the income event is logged
    // without them.
    ApplyNonAssets(NonAssetsOf(ack));
    // The details of the sale come from the caller, since the changes applied above may already
    // have altered the slot.
    Log(&EventLogManager::OnRoadShopItemIncomeCollect, stuffRefID, count, price, slotNo, buyerID, assets);
  });
}

// Works like the collection of income, but the payment is goods, so the log names the trader and
// no price.
Context SendRoadShopItemTradeCollect(std::int16_t slotNo, std::int64_t traderID, engine::Vector2 position) {
  auto request = New<Kivra::RoadShopItemTradeCollectReq>();
  request->SetSlotNo(slotNo);
  return Ask<Kivra::RoadShopItemTradeCollectAck>(request, [=](auto& ack) {
    Apply(ack.RoadShopChangeList());
    auto assets = Acquire(AssetsOf(ack), position);
    ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnRoadShopItemTradeCollect, slotNo, traderID, assets);
  });
}

Context SendRoadShopItemAdvert(std::int16_t slotNo) {
  auto request = New<Kivra::RoadShopItemAdvertReq>();
  request->SetSlotNo(slotNo);
  // The answer has no change list to apply. CanAdvertAt holds for the stall as a whole and is set
  // without a slot, while the advert state belongs to slotNo alone.
  return Ask<Kivra::RoadShopItemAdvertAck>(request, [=](auto& ack) {
    JobHelper::Push(Jobs::ApplyMyRoadShopCanAdAt(ack.CanAdvertAt()));
    JobHelper::Push(Jobs::ApplyMyRoadShopAdState(slotNo, ack.AdvertState()));
  });
}

// The request carries no price. What the skip has cost is known only from the money changes in the
// answer, which are both applied and logged.
Context SendRoadShopAdvertCoolTimeSkip() {
  auto request = New<Kivra::RoadShopAdvertCoolTimeSkipReq>();
  return Ask<Kivra::RoadShopAdvertCoolTimeSkipAck>(request, [](auto& ack) {
    JobHelper::Push(Jobs::ApplyMyRoadShopCanAdAt(ack.CanAdvertAt()));
    Apply(ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    LogMoney(EventSources::RoadShopAdvertCoolTimeSkip, ack.MoneyChangeList());
  });
}

Context SendRoadShopAdvertPaper() {
  auto request = New<Kivra::RoadShopAdvertPaperReq>();
  // Arguments are evaluated before the call, so ApplyRoadShopAdItems() is called even if the
  // answer has no paper. PushIf only decides whether the resulting job is queued.
  return Ask<Kivra::RoadShopAdvertPaperAck>(
      request, [](auto& ack) { JobHelper::PushIf(ack.AdvertPaper(), Jobs::ApplyRoadShopAdItems(ack.AdvertPaper())); });
}

Context SendRoadShopAdvertPaperNow(std::int32_t costCrystal) {
  auto request = New<Kivra::RoadShopAdvertPaperNowReq>();
  // The caller states the price here, unlike for the skipped waiting time. The log still uses the
  // money changes from the answer.
  request->SetCostCrystal(costCrystal);
  return Ask<Kivra::RoadShopAdvertPaperNowAck>(request, [](auto& ack) {
    Apply(ack.MoneyAchieveEventChangeList());
    ApplyAssets(AssetsOf(ack));
    JobHelper::PushIf(ack.AdvertPaper(), Jobs::ApplyRoadShopAdItems(ack.AdvertPaper()));
    LogMoney(EventSources::RoadShopAdvertPaperNow, ack.MoneyChangeList());
  });
}

Context SendRoadShopNoticeModify(std::string message, Core::Action<Kivra::RoadShopResult> ackHandler) {
  auto request = New<Kivra::RoadShopNoticeModifyReq>();
  request->SetNotice(message);
  // This handler also runs after a failure, so it has to check the result itself before it changes
  // or logs anything.
  return WithAnswer<Kivra::RoadShopNoticeModifyAck>(request, [=](auto& ack) {
    if (ack.Result() == ShopResult::Success) {
      Apply(ack.RoadShopChangeList());
      Log(&EventLogManager::OnRoadShopNoticeModify, message);
    }
    // Called last and with every result, after the new notice has been passed to Apply.
    Follow(ackHandler, ack.Result());
  });
}

}  // namespace NetworkHelper
