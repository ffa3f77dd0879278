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
  static constexpr std::string_view kID = "DisplayFurniture Widget";

  void OnClickBuy();
  void OnClickBack();

  void Awake() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> itemName, price;
  engine::Ref<ShopDisplay> furnitureDP;

 private:
  // Says whether the player may buy it.
  bool ShowOwned() const;
  void SendBuyFurnitrue() const;

  std::shared_ptr<Kivra::Blueprint::Furniture> dpFurniture;
  std::int32_t slotNo_ = 0;  // the piece itself goes when somebody else buys it
};

// Shows in "Level" and "Fame" of a view whom a shop sells something to, and says whether the player is one of them.
bool ShowDisplayLimits(engine::SceneObject& view, std::int32_t levLimit, std::int32_t fameLimit);
