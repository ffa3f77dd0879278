#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

namespace engine {
class Button;
class Label;
}  // namespace engine
class MultiShopSlot;
class TSaleItemButton;

// Shows how many coins for the wheel of fortune the player has, and the packs on sale. Packs cost real money, which the
// game does not take. Its template is UI/Shop/RouletteCoinShop.
class RouletteCoinShop final : public engine::Component {
 public:
  struct SlotsInfo {
    void SetSlotInfo(const Kivra::Blueprint::Crystal& pack, std::shared_ptr<Kivra::SaleItem> offer);
    // Makes the pay button buy the slot's item, after the button has checked the price.
    void SetBuyFunc();
    void SetClickButtonFunction(Core::Action<> action);

    engine::Ref<MultiShopSlot> _shopSlot;
    engine::Ref<engine::Label> _slotName, _price;
    engine::Ref<engine::Label> _increasePercent;  // free extra coins, in percent
    engine::Ref<engine::SceneObject> _increasePercentSticker;
    engine::Ref<engine::Button> _buyButton;
    engine::Ref<TSaleItemButton> _payButton;
  };

  void UpdateView() { UpdateHavingCoin(); }
  void UpdateHavingCoin();
  // Fills the slots with the packs on sale. Surplus packs are not shown, surplus slots are hidden.
  void SetShopData();
  void OnClick_BuyRouletteCoin();
  void SetBuyButtonFunctions(const std::vector<Core::Action<>>& actions);

  void Start() override;

  engine::Ref<engine::Label> _haveRouletteCoinField;
  std::vector<SlotsInfo> _slots;
};
