#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Grid;
class Label;
class Template;
}  // namespace engine
enum class TItemType : std::int32_t;

// Shows the goods that the player needs for an action, and offers to buy the missing ones with crystals. After the
// purchase, `okHandler` continues the action.
class CrystalPaymentWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "CrystalPayment Widget";

  using Goods = std::vector<std::shared_ptr<Kivra::MaterialItem>>;

  void SetNeedGoods(Goods goods) { needItems = std::move(goods); }
  void AddItemSlot(TItemType itemType, std::int32_t itemRef, std::string_view iconName);
  void UpdateItemQtys();
  void OnOkClick();
  void OnCancelClick();
  void OnNavigateBack() { OnCancelClick(); }

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> msgText, crystalCountText;
  engine::Ref<engine::Grid> grid;
  std::shared_ptr<engine::Template> slotPrefab;
  Goods needItems;
  // The missing goods: those of the barn, and those of the silo.
  Goods lackItem, lackSeed;
  std::int32_t crystalLackBarn = 0, crystalLackSilo = 0, totalCrystalsToPay = 0;
  bool skipBuyMaterial = false;          // the caller makes the purchase
  std::int32_t overrideCrystalCost = 0;  // the price; 0: calculated from the missing goods
  GOAction<>::Pointer okHandler, cancelHandler;

 private:
  void UpdateItemQty(const Kivra::MaterialItem& item);
  void ShowPrice();
  // Called when the missing goods of the barn or of the silo have been bought.
  void OnBought(const Goods& goods, Goods& lack);
  void Finish();
};
