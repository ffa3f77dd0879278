#pragma once

#include "game/foundation/LockableBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// An order with a time limit that the player has bought.
class WillowOrderData final : public LockableBase {
 public:
  // Returns nullptr if willowOrder is nullptr or missing in the design data.
  static std::shared_ptr<WillowOrderData> GetWillowOrderData(const std::shared_ptr<Kivra::WillowOrder>& willowOrder);

  WillowOrderData(std::shared_ptr<Kivra::WillowOrder> willowOrder,
                  std::shared_ptr<Kivra::Blueprint::WillowOrder> willowOrderRef);

  std::shared_ptr<Kivra::WillowOrder> WillowOrder;
  std::shared_ptr<Kivra::Blueprint::WillowOrder> WillowOrderRef;
  bool isAction = false;  // the player can deliver the order
};
