#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/foundation/Action.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

// The button of an offer. It shows the price, in red if the player cannot pay it. When touched, it asks the servers
// whether the player may buy another one, checks that the player can pay, and then calls `onClick`, which sends the
// purchase. The code that sends it must prevent further touches with LockStorage::SaleItem:
//
//   if (!LockStorage::SaleItem->TryLock()) return;
//   NetworkHelper::SendLuckyBagItemEventBuy(offer->ID())->Unlock(LockStorage::SaleItem);
class TSaleItemButton final : public engine::Component {
 public:
  using SaleItem = std::shared_ptr<Kivra::SaleItem>;

  // Shows this offer; nullptr means that it is sold out. Call this again when the player's money changes.
  void SetView(SaleItem item);
  void OnClick();

  // Returns the items by which the servers count the purchases of this offer. Empty if they count the offer itself.
  std::vector<std::int32_t> GetRewardItemIDList(const Kivra::SaleItem& item) const;
  void PaymentProcess();

  engine::Ref<engine::TextureWidget> uiTexture;  // the icon of the price
  engine::Ref<engine::Label> uiLabel;
  engine::Event onClick;            // sends the purchase; called once the player can pay
  Core::Func<bool> onExpiredCheck;  // returns true if the offer has ended while it was shown
  SaleItem paymentEvent;            // the offer that is shown

 private:
  std::optional<float> besideIcon_;  // x position of the label beside the icon
};
