#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideH.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string_view>

class ShopDisplay;
namespace engine {
class Label;
}

// Offers clothes that a shop has on display. If the player has none of them, the character tries them on.
class TryOnWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "TryOn Widget";

  void OnClickBuy();
  void OnClickBack() { CloseView(); }
  void RestoreEquipment();

  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override { RestoreEquipment(); }

  engine::Ref<engine::Label> itemName;
  engine::Ref<ShopDisplay> tryEquipmentDP;

 private:
  // Returns whether the clothes are for the player's gender. Tells the player if not.
  bool CheckGender() const;
  // ShowPrice() returns whether the clothes are on sale, ShowOwned() how many the player has.
  bool ShowPrice() const;
  int ShowOwned() const;

  std::shared_ptr<Kivra::Blueprint::Equipment> tryEquipment;
  std::int32_t slotNo_ = 0;  // a copy, because the display changes when another player buys the clothes
  bool isTrying_ = false;    // whether the character wears clothes that this screen has to take off again
};
