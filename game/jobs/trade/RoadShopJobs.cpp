/*
 * Applies the server's news about road stalls and their adverts to the data held by DataManager.
 * Each job edits that data in place or swaps it, then touches an update mark: RoadShopUpdatedAt
 * for the stalls, including the villagers', and a separate one for the advert paper. Items are
 * found by slot number, and news about a slot that is not in the list is passed over.
 */
#include "game/jobs/trade/RoadShopJobs.h"

#include "game/data/DataManager.h"
#include "game/data/social/RoadShopAdvertData.h"
#include "game/data/town/TownData.h"
#include "game/jobs/Lists.h"
#include "schema/wire/NpcTown.h"
#include "schema/wire/RoadShop.h"

namespace Jobs {

engine::Routine ApplyRoadShopChange(Changes<Kivra::RoadShopChangeBase> changes) {
  using Item = Kivra::RoadShopItem;
  TownData& town = *DataManager::Instance().Town;
  Kivra::RoadShop& shop = Ensure(town.RoadShop);
  auto& items = shop.RoadShopItemList();
  for (const auto& change : changes) {
    if (const auto& add = change->RoadShopChangeItemAdd()) {
      const auto& item = add->NewItem();
      // An empty item is skipped, and so is one whose slot is already filled, so a repeated add
      // cannot put two items under one slot number. For a second add on slot 3, the first item
      // stays.
      if (!item || FindBy(items, &Item::SlotNo, item->SlotNo())) continue;
      items.push_back(item);
    } else if (const auto& state = change->RoadShopChangeItemSellingState()) {
      if (auto item = FindBy(items, &Item::SlotNo, state->SlotNo())) {
        item->SetSellingState(state->SellingState());
        item->SetBuyerId(state->BuyerId());
        item->SetNickname(state->Nickname());
      }
    } else if (const auto& remove = change->RoadShopChangeItemRemove()) {
      RemoveBy(items, &Item::SlotNo, remove->SlotNo());
    } else if (const auto& capacity = change->RoadShopChangeCapacity()) {
      shop.SetCapacity(capacity->Capacity());
    } else if (const auto& notice = change->RoadShopChangeNotice()) {
      shop.SetNotice(notice->Notice());
    }
  }
  // Touched once after the whole batch, even if no change in it had an effect.
  DataManager::Instance().Town->RoadShopUpdatedAt.Touch();
  co_return;
}

engine::Routine ApplyNpcRoadShopChange(Changes<Kivra::NpcTownRoadShopChangeBase> changes) {
  for (const auto& change : changes) {
    if (const auto& state = change->NpcTownRoadShopChangeItemSellingState()) {
      // Villagers' items live in a list of their own, apart from RoadShop, but share its update
      // mark.
      auto item =
          FindBy(DataManager::Instance().Town->NpcRoadShopItems, &Kivra::NpcTownRoadShopItem::SlotNo, state->SlotNo());
      if (item) item->SetSellingState(state->SellingState());
    }
  }
  DataManager::Instance().Town->RoadShopUpdatedAt.Touch();
  co_return;
}

engine::Routine ApplyMyRoadShopCanAdAt(engine::DateTime canAdvertAt) {
  Ensure(DataManager::Instance().Town->RoadShop).SetCanAdvertAt(canAdvertAt);
  DataManager::Instance().Town->RoadShopUpdatedAt.Touch();
  co_return;
}

engine::Routine ApplyMyRoadShopAdState(std::int16_t slotNo, Kivra::RoadShopItemAdvertState adState) {
  auto& items = Ensure(DataManager::Instance().Town->RoadShop).RoadShopItemList();
  if (auto item = FindBy(items, &Kivra::RoadShopItem::SlotNo, slotNo)) item->SetAdvertState(adState);
  DataManager::Instance().Town->RoadShopUpdatedAt.Touch();
  co_return;
}

engine::Routine ApplyRoadShopAdItems(std::shared_ptr<Kivra::RoadShopAdvertPaper> advertPaper) {
  RoadShopAdvertData& adverts = *DataManager::Instance().RoadShopAdvert;
  // The new paper replaces the former one whole; nothing is merged.
  adverts.PaperItems = advertPaper;
  adverts.UpdatedAt.Touch();
  co_return;
}

}  // namespace Jobs
