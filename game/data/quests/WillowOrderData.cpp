/*
 * Pairs a bought order from the servers with its design entry. GetWillowOrderData() checks that
 * both exist before it builds the object, whereas the constructor takes whatever it is given.
 */
#include "game/data/quests/WillowOrderData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "schema/design/Order.h"
#include "schema/wire/WillowOrder.h"

std::shared_ptr<WillowOrderData> WillowOrderData::GetWillowOrderData(
    const std::shared_ptr<Kivra::WillowOrder>& willowOrder) {
  if (!willowOrder) return nullptr;
  auto design = Designs().WillowOrder->Item(willowOrder->WillowOrderRef());
  // The order is shared with the caller, not copied. std::make_shared needs the constructor to be
  // public.
  if (design) return std::make_shared<WillowOrderData>(willowOrder, design);
  DCon::LogError("WillowOrderRef is null: {}", willowOrder->WillowOrderRef());
  return nullptr;
}

WillowOrderData::WillowOrderData(std::shared_ptr<Kivra::WillowOrder> willowOrder,
                                 std::shared_ptr<Kivra::Blueprint::WillowOrder> willowOrderRef)
    : WillowOrder(std::move(willowOrder)), WillowOrderRef(std::move(willowOrderRef)) {}
