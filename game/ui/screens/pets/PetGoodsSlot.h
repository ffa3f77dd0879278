#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

// A row with an item for pets, and its price in tickets or crystals.
class PetGoodsSlot final : public engine::Component {
 public:
  void UpdateSlot(std::shared_ptr<Kivra::Blueprint::TicketShopItem> item, int index);
  void OnPressSlot();
  void OnReleaseSlot();
  void OnClickBuy() {}

  std::shared_ptr<Kivra::Blueprint::TicketShopItem> slot;

 private:
  engine::SubscriptionSet watchingPrice_;
};
