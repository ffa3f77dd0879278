#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideH.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string_view>

class ShopDisplay;
namespace engine {
class Label;
}

// Clothes that a shop has on display: the player's character wears them while the price is shown.
class TryOnWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "TryOn Widget";

  void OnClickBuy();
  void OnClickBack();
  void RestoreEquipment();

  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override { RestoreEquipment(); }

  engine::Ref<engine::Label> itemName;
  engine::Ref<ShopDisplay> tryEquipmentDP;

 private:
  // Tells the player when they are not for their gender.
  bool CheckGender() const;
  // These two say whether they can be bought, and how many the player has.
  bool ShowPrice() const;
  int ShowOwned() const;

  std::shared_ptr<Kivra::Blueprint::Equipment> tryEquipment;
  std::int32_t slotNo_ = 0;  // what is on display may go when somebody else buys it
  bool isTrying_ = false;    // the character wears them, and nobody else is going to take them off
};
