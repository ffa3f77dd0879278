#pragma once

#include "game/foundation/LockableBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// An order that the player has bought, to fill before its time is up.
class WillowOrderData final : public LockableBase {
 public:
  // Nothing without an order, and for one that the design data does not know.
  static std::shared_ptr<WillowOrderData> GetWillowOrderData(const std::shared_ptr<Kivra::WillowOrder>& willowOrder);

  WillowOrderData(std::shared_ptr<Kivra::WillowOrder> willowOrder,
                  std::shared_ptr<Kivra::Blueprint::WillowOrder> willowOrderRef);

  std::shared_ptr<Kivra::WillowOrder> WillowOrder;
  std::shared_ptr<Kivra::Blueprint::WillowOrder> WillowOrderRef;
  bool isAction = false;  // it can be delivered
};
