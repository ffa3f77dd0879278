#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideH.h"
#include "schema/design/Forward.h"

#include <memory>

class ShopDisplay;
namespace engine {
class Label;
}

// A piece of furniture that a shop has on display: what it costs, whom it is sold to, and the button that buys it.
class DisplayFurnitureWidget final : public PopupBaseSlideH {
 public:
  void OnClickBuy();
  void OnClickBack();

  void Awake() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> itemName, price;
  engine::Ref<ShopDisplay> furnitureDP;

 private:
  // These two say whether the player may buy it.
  bool ShowOwned() const;
  bool ShowLimitView() const;
  void SendBuyFurnitrue() const;

  std::shared_ptr<Kivra::Blueprint::Furniture> dpFurniture;
};
