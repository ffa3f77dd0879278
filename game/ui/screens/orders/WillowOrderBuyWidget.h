#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <memory>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

class UIReuseGrid;

struct WillowOrderItemData final : IReuseCellData {
  WillowOrderItemData(int index, std::shared_ptr<Kivra::Blueprint::WillowOrder> order, bool selected)
      : Order(std::move(order)), Selected(selected) {
    Index = index;
  }

  std::shared_ptr<Kivra::Blueprint::WillowOrder> Order;
  bool Selected;
};

// Sells orders for tickets. One tab has the orders that bring clothes, the other those that bring furniture.
class WillowOrderBuyWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "WillowOrder Buy Widget";

  // Call this before the screen is shown. It opens on this tab, with the order selected that brings `itemRefId`.
  void UpdateView(int tabIndex, std::int32_t itemRefId);
  void SelectOrderSlot(std::shared_ptr<WillowOrderItemData> entry);

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;
  void OnBeginShrink() override { HidePreviews(); }

  // The names of tabs and categories are their numbers.
  void OnClickTab(engine::SceneObject* tab);
  void SelectCategory(engine::SceneObject* entry);
  void OnClickEmpty();
  void OnClickOrderBuy();
  void OnClickTicketBuy();
  void OnClickClose() { CloseView(); }
  void OnNavigateBack() { OnClickClose(); }

  engine::Ref<engine::SceneObject> tabs, category;
  engine::Ref<UIReuseGrid> recipeGrid;
  // The previews of furniture and clothes. The component that draws a preview is on its parent object.
  engine::Ref<engine::TextureWidget> maskObject3D, maskCharacter3D;

 private:
  bool IsClothesTab() const { return curTabIndex == 0; }
  // Returns the clothes or furniture that the order brings, whichever the current tab sells, or 0 if it brings none.
  std::int32_t RewardOf(const Kivra::Blueprint::WillowOrder& order) const;
  bool IsInCategory(std::int32_t reward) const;
  void ChangeTab(int index);
  void ResetLayout();
  void UpdateLView();
  void HidePreviews();
  void UpdateCategory();

  int curTabIndex = 0, curCategoryIndex = 0;
  std::shared_ptr<WillowOrderItemData> selectedOrder;
  bool dropDownState = false;  // whether the list of categories is open
  std::int32_t selectedItemRefId = 0;
};

// An order in the list: its reward, and how many pieces of it the player has already.
class WillowOrderBuySlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickSlot();
  void OnPressItemSlot();
  void OnReleaseItemSlot();

  engine::Ref<engine::TextureWidget> iconTexture;
  engine::Ref<engine::Label> haveCount;

 private:
  std::shared_ptr<WillowOrderItemData> itemData;
};
