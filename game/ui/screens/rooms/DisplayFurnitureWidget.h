#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideH.h"
#include "schema/design/Forward.h"

#include <memory>

class ShopDisplay;
namespace engine {
class Label;
}

// Shows a piece of furniture that a shop has on display: its price, who may buy it, and the button that buys it.
class DisplayFurnitureWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "DisplayFurniture Widget";

  void OnClickBuy();
  void OnClickBack() { CloseView(); }

  void Awake() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> itemName, price;
  engine::Ref<ShopDisplay> furnitureDP;

 private:
  // Shows how many pieces of this kind the player has in storage. Returns whether they may buy one more.
  bool ShowOwned() const;
  void SendBuyFurnitrue() const;

  std::shared_ptr<Kivra::Blueprint::Furniture> dpFurniture;
  std::int32_t slotNo_ = 0;  // kept here because the display is empty once somebody else has bought the piece
};

// Shows in "Level" and "Fame" of `view` what a player needs to buy something from a shop. Returns whether the player
// has it.
bool ShowDisplayLimits(engine::SceneObject& view, std::int32_t levLimit, std::int32_t fameLimit);
