/*
 * Sends the orders about a factory's production queue: adding, collecting, speeding up, removing
 * and reordering products. Requests about one factory start in NewForFactory(), which fills in the
 * factory's number. Collecting is the most involved: LockProducts() marks the products in the
 * local queue, the context holds that lock while the request is under way, and
 * ApplyCollectedProducts() applies the answer. `data` is a reference that may not outlive the
 * call, so callbacks capture the values they need from it beforehand.
 */
#include "game/net/requests/FactoryProductRequests.h"

#include "game/data/DataManager.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/jobs/MessageJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Factory.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"

#include <algorithm>

namespace NetworkHelper {
namespace {

// Request can be any message with a SetFactoryNo(). The number is narrowed to the 32 bits of the
// wire format, so it has to fit.
template <class Request>
std::shared_ptr<Request> NewForFactory(const FactoryData& data) {
  auto request = New<Request>();
  request->SetFactoryNo(static_cast<std::int32_t>(data.FactoryID));
  return request;
}

// Gives 0 for a factory without a design, so that the log entries can still be written. Call it
// while `data` is valid, that is, when the request is made and not in its callback.
std::int32_t FactoryDesignOf(const FactoryData& data) { return data.FactoryRef ? data.FactoryRef->ID() : 0; }

// Marks products as locked and returns a guard that undoes just these marks. Locks may hold a
// number twice, once per lock: if it holds {7} and {7, 8} is locked, it becomes {7, 7, 8}, and the
// release takes out one 7 and the 8. The 7 of the earlier lock stays.
Guard LockProducts(std::int64_t factoryID, std::vector<std::int64_t> numbers) {
  auto queue = DataManager::Instance().FactoryProducts.Find(factoryID);
  // Without a local queue for this factory there is nothing to mark. The empty guard lets the
  // caller go on as usual.
  if (!queue) return {};
  queue->Locks.insert(queue->Locks.end(), numbers.begin(), numbers.end());
  return Guard([queue, numbers] {
    for (std::int64_t number : numbers) {
      // Erases one entry for each number, not all equal ones. The check skips numbers that have
      // left the list in the meantime, since erasing end() is undefined.
      if (auto lock = std::ranges::find(queue->Locks, number); lock != queue->Locks.end()) queue->Locks.erase(lock);
    }
  });
}

// Shared by the single and the multiple collection. `basket` is null when no goods have been shown
// in advance.
template <class Ack>
void ApplyCollectedProducts(const Ack& ack, std::shared_ptr<AssetBasketData> basket) {
  auto assets = Acquire(AssetsOf(ack).Set(std::move(basket)));
  // The quest and mission lists are picked by hand instead of with NonAssetsOf(). The achievements
  // and the goal events are applied on their own in the next step and do not show up in the log
  // entry.
  auto nonAssets = ApplyNonAssets(NonAssetArgs().Set(ack.MainQuestChangeList()).Set(ack.DailyMissionChangeList()));
  Apply(ack.FactoryChangeList(), ack.AchievementChangeList(), ack.GoalItemEventChangeList(),
        ack.GoalAchieveEventChangeList());
  Log(&EventLogManager::OnFactoryProductCollect, {assets, nonAssets});
}

}  // namespace

Context SendFactoryProductAdd(const FactoryData& data, std::int32_t itemRefId) {
  auto request = NewForFactory<Kivra::FactoryProductAddReq>(data);
  request->SetItemRef(itemRefId);
  return Ask<Kivra::FactoryProductAddAck>(request, [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.FactoryChangeList());
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnFactoryProductAdd, {assets, nonAssets});
  });
}

Context SendFactoryProductCollect(std::shared_ptr<AssetBasketData> assetBasket, const FactoryData& data,
                                  std::vector<std::int64_t> factoryProductIdList) {
  // Has to come before the list is moved into the request, because after that
  // `factoryProductIdList` no longer holds the numbers.
  Guard locks = LockProducts(data.FactoryID, factoryProductIdList);
  auto products = NewForFactory<Kivra::FactoryProductCollect>(data);
  products->SetProductNoList(std::move(factoryProductIdList));
  // The message nests: the request carries one FactoryProductCollect with the factory and its
  // products. SendFactoryProductCollectMulti() sends a list of the same objects.
  auto request = New<Kivra::FactoryProductCollectReq>();
  request->SetProduct(products);
  auto tellBarnIsFull = [] {
    // The warning also closes the factory's screen, or the next screen would wait until the player does so. It is not
    // queued, because in the next frame a finger that has stayed on the screen would collect the products again.
    JobHelper::Run(Jobs::WarningMessage("OverflowStuff", nullptr));
    JobHelper::PushUI(false, [] { UIManager::Instance().StorageFull(Kivra::Blueprint::StuffType::Barn); });
  };
  auto onSuccess = [assetBasket](auto& ack) { ApplyCollectedProducts(ack, assetBasket); };
  // This function returns before the answer arrives, so the lock must not end with the local
  // variable. Releasing() hands it to the context.
  return Ask<Kivra::FactoryProductCollectAck>(request, onSuccess)
      ->OnCatch(Kivra::FactoryResult::OverflowStuff, tellBarnIsFull)
      ->Releasing(locks);
}

// Takes products of several factories, each entry prepared by the caller. Nothing is locked here
// and there is no basket, so the products are not hidden while the request is under way.
Context SendFactoryProductCollectMulti(std::vector<std::shared_ptr<Kivra::FactoryProductCollect>> factoryProductList) {
  auto request = New<Kivra::FactoryProductCollectMultiReq>();
  request->SetProductList(std::move(factoryProductList));
  return Ask<Kivra::FactoryProductCollectMultiAck>(request, [](auto& ack) { ApplyCollectedProducts(ack, nullptr); });
}

Context SendFactoryProductTimeSkip(const FactoryData& data, std::int64_t productId, std::int32_t ticketRef) {
  auto request = NewForFactory<Kivra::FactoryProductTimeSkipReq>(data);
  request->SetProductNo(productId);
  request->SetTicketRef(ticketRef);
  return Ask<Kivra::FactoryProductTimeSkipAck>(request, [factoryRef = FactoryDesignOf(data)](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.FactoryChangeList());
    Log(&EventLogManager::OnFactoryProductTimeSkip, factoryRef, assets);
  });
}

Context SendFactoryProductFinishNow(const FactoryData& data, std::int64_t productId, std::int32_t costCrystalSum) {
  auto request = NewForFactory<Kivra::FactoryProductFinishNowReq>(data);
  request->SetProductNo(productId);
  request->SetCostCrystalSum(costCrystalSum);
  return Ask<Kivra::FactoryProductFinishNowAck>(request, [productId, factoryRef = FactoryDesignOf(data)](auto& ack) {
    // Passes the finished product along with the changes, as the variant with tickets does. The
    // time skip leaves it out, because there the product may still need time.
    Apply(ack.FactoryChangeList(), productId);
    Apply(ack.MoneyAchieveEventChangeList(), ack.MoneyChangeList());
    LogMoney(EventSources::FactoryProductFinishNow, ack.MoneyChangeList(),
             EventLog::WithData(EventKeys::FactoryRef, factoryRef));
  });
}

Context SendFactoryProductFinishNowByTicket(const FactoryData& data, std::int64_t productId, std::int32_t ticketRef,
                                            std::int32_t ticketCount) {
  auto request = NewForFactory<Kivra::FactoryProductFinishNowByTicketReq>(data);
  request->SetProductNo(productId);
  request->SetTicketRef(ticketRef);
  // The count travels in 16 bits, so it must not exceed 32767. A count of 65537 would be sent as
  // 1.
  request->SetTicketCount(static_cast<std::int16_t>(ticketCount));
  auto onSuccess = [productId, factoryRef = FactoryDesignOf(data)](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.FactoryChangeList(), productId);
    Log(&EventLogManager::OnFactoryProductFinishNowByTicket, factoryRef, assets);
  };
  return Ask<Kivra::FactoryProductFinishNowByTicketAck>(request, onSuccess);
}

Context SendFactoryProductRemove(const FactoryData& data, const std::vector<std::int64_t>& productIds,
                                 std::int32_t stuffRefID) {
  auto request = NewForFactory<Kivra::FactoryProductRemoveReq>(data);
  // `productIds` must not be empty: at() throws std::out_of_range for an empty list, before
  // anything is sent. `stuffRefID` is used for the log alone.
  request->SetProductNo(productIds.at(0));
  return Ask<Kivra::FactoryProductRemoveAck>(request, [stuffRefID](auto& ack) {
    auto assets = Acquire(AssetsOf(ack));
    Apply(ack.FactoryChangeList());
    Log(&EventLogManager::OnFactoryProductRemove, stuffRefID, assets);
  });
}

// Sends the product numbers in the wanted order. The local queue is left as it is until the
// answer's changes are applied, so a refusal needs no undoing here.
Context SendFactoryProductReorder(const FactoryData& data, std::vector<std::int64_t> productNoList) {
  auto request = NewForFactory<Kivra::FactoryProductReorderReq>(data);
  request->SetProductNoList(std::move(productNoList));
  return Ask<Kivra::FactoryProductReorderAck>(request, [](auto& ack) { Apply(ack.FactoryChangeList()); });
}

}  // namespace NetworkHelper
