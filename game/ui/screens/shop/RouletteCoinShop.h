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

// Shows how many coins for the wheel the player has, and packs of them. They cost real money, which the game does not
// take. Its template is UI/Shop/RouletteCoinShop.
class RouletteCoinShop final : public engine::Component {
 public:
  struct SlotsInfo {
    void SetSlotInfo(const Kivra::Blueprint::Crystal& pack, std::shared_ptr<Kivra::SaleItem> offer);
    // The last step of a purchase.
    void SetBuyFunc();
    void SetClickButtonFunction(Core::Action<> action);

    engine::Ref<MultiShopSlot> _shopSlot;
    engine::Ref<engine::Label> _slotName, _price;
    engine::Ref<engine::Label> _increasePercent;  // of the coins that come on top
    engine::Ref<engine::SceneObject> _increasePercentSticker;
    engine::Ref<engine::Button> _buyButton;
    engine::Ref<TSaleItemButton> _payButton;
  };

  void UpdateView() { UpdateHavingCoin(); }
  void UpdateHavingCoin();
  // Packs beyond the last slot are not shown, nor slots beyond the last pack.
  void SetShopData();
  void OnClick_BuyRouletteCoin();
  void SetBuyButtonFunctions(const std::vector<Core::Action<>>& actions);

  void Start() override;

  engine::Ref<engine::Label> _haveRouletteCoinField;
  std::vector<SlotsInfo> _slots;
};
