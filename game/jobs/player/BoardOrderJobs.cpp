/*
 * Copies order changes from the server into the player's BoardOrder, and renews the special orders
 * locally once their reset time has passed. Additions and updates both go through PinOrders(),
 * which makes its own data objects from the wire items and sorts the list again. A state change is
 * written into the stored order with the same slot number. UpdatedAt is touched last, when the
 * data is complete.
 */
#include "game/jobs/player/BoardOrderJobs.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/jobs/Lists.h"
#include "schema/design/Constant.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/OrderBoard.h"

namespace Jobs {

static void PinOrders(BoardOrderData& board, const std::vector<std::shared_ptr<Kivra::BoardOrderItem>>& items) {
  for (const auto& item : items) board.Orders.push_back(std::make_shared<BoardOrderItemData>(*item));
  board.SortOrders();
}

engine::Routine ApplyBoardOrderChanges(Changes<Kivra::BoardOrderChangeBase> changes) {
  auto board = Me().BoardOrder;
  for (const auto& change : changes) {
    if (const auto& add = change->BoardOrderChangeItemAdd()) {
      PinOrders(*board, add->BoardOrderItemList());
    } else if (const auto& update = change->BoardOrderChangeItemUpdate()) {
      // The old orders in these slots go first, because PinOrders() only appends. Otherwise a slot
      // would hold two orders, and a later state change could find the old one.
      for (const auto& item : update->BoardOrderItemList()) {
        RemoveBy(board->Orders, &BoardOrderItemData::SlotNo, item->SlotNo());
      }
      PinOrders(*board, update->BoardOrderItemList());
    } else if (const auto& state = change->BoardOrderChangeItemState()) {
      auto order = FindBy(board->Orders, &BoardOrderItemData::SlotNo, state->SlotNo());
      if (!order) continue;
      order->State = state->State();
      order->CoolEndAt = state->CoolEndAt();
    } else if (const auto& special = change->BoardOrderChangeSpecialInfo()) {
      auto& info = Ensure(board->SpecialOrderInfo);
      info.SetExtraOrderCount(special->ExtraOrderCount());
      info.SetRemainOrderLimit(special->RemainOrderLimit());
      info.SetWillResetAt(special->WillResetAt());
    }
  }
  board->UpdatedAt.Touch();
  co_return;
}

void RenewSpecialOrders() {
  const auto& board = Me().BoardOrder;
  if (!board || !board->SpecialOrderInfo || ServerNow() < board->SpecialOrderInfo->WillResetAt()) return;
  Kivra::AvatarSpecialBoardOrder& info = *board->SpecialOrderInfo;
  int most = ConstantOf(Kivra::Blueprint::ConstantType::SpecialBoardOrderCountMax);
  info.SetRemainOrderLimit(static_cast<std::int16_t>(most));
  info.SetExtraOrderCount(0);
  // Counted from today's date and not from the old reset time, so one call catches up even after
  // several days away. The new time lies ahead of now, which makes further calls today return
  // early.
  info.SetWillResetAt(ServerNow().Date().AddDays(1));
  board->UpdatedAt.Touch();
}

}  // namespace Jobs
