#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/shop/ShopWares.h"
#include "schema/design/Forward.h"

#include <string_view>

namespace engine {
class Grid;
}

// Shows only the shops, with a tab for each, without the store's other pages. It is empty until a shop is chosen.
class MultiShopWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Multi Shop Widget";

  void SetTab(Kivra::Blueprint::MultiShopType shopType, Kivra::Blueprint::TicketShopType ticketShopType);
  void UpdateCrystal();
  void OnClickClose() { Shrink(); }
  void OnNavigateBack() { OnClickClose(); }

  void Awake() override;
  void Start() override;
  void OnSetupView() override;

  engine::Ref<engine::SceneObject> tabSlot;  // copied for each shop
  engine::Ref<engine::Grid> tabs, slots;
};
