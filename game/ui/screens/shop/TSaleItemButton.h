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

// The button of an offer: shows the price, red when the player cannot pay it. Touched, it asks the servers whether the
// player may buy another one, sees to it that they can pay, and then does what its screen has listed: the purchase
// itself. Whoever sends that keeps further touches away with LockStorage::SaleItem:
//
//   if (!LockStorage::SaleItem->TryLock()) return;
//   NetworkHelper::SendLuckyBagItemEventBuy(offer->ID())->Unlock(LockStorage::SaleItem);
class TSaleItemButton final : public engine::Component {
 public:
  using SaleItem = std::shared_ptr<Kivra::SaleItem>;

  // Nothing for what is sold out. To be called again when the player's money changes.
  void SetView(SaleItem item);
  void OnClick();

  // What the servers count the purchases of an offer by, if they don't by the offer itself.
  std::vector<std::int32_t> GetRewardItemIDList(const Kivra::SaleItem& item) const;
  void PaymentProcess();

  engine::Ref<engine::TextureWidget> uiTexture;  // the icon of the price
  engine::Ref<engine::Label> uiLabel;
  engine::Event onClick;            // the purchase itself, once the player can pay
  Core::Func<bool> onExpiredCheck;  // for an offer that can end while it is shown
  SaleItem paymentEvent;            // what is on sale

 private:
  std::optional<float> besideIcon_;  // where the label has its place then
};
