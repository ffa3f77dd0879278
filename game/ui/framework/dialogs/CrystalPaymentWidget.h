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

// Shows the goods that the player needs for something, and offers to buy what is missing with crystals. Then it goes on
// with what the player wanted to do.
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
  // What is missing: from the barn, and from the silo.
  Goods lackItem, lackSeed;
  std::int32_t crystalLackBarn = 0, crystalLackSilo = 0, totalCrystalsToPay = 0;
  bool skipBuyMaterial = false;          // the one who asks sees to the purchase
  std::int32_t overrideCrystalCost = 0;  // the price, when it is not 0
  GOAction<>::Pointer okHandler, cancelHandler;

 private:
  void UpdateItemQty(const Kivra::MaterialItem& item);
  void ShowPrice();
  // One of the two purchases for these goods has been made.
  void OnBought(const Goods& goods, Goods& lack);
  void Finish();
};
