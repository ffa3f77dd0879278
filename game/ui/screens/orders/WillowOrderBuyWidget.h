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

// The willow orders that tickets can buy, by what they bring: clothes on one tab, furniture on the other.
class WillowOrderBuyWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "WillowOrder Buy Widget";

  // Before it is shown: it opens on that tab, with the order for that reward selected.
  void UpdateView(int tabIndex, std::int32_t itemRefId);
  void SelectOrderSlot(std::shared_ptr<WillowOrderItemData> entry);

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;
  void OnBeginShrink() override { HidePreviews(); }

  // A tab and a category are named by their numbers.
  void OnClickTab(engine::SceneObject* tab);
  void SelectCategory(engine::SceneObject* entry);
  void OnClickEmpty();
  void OnClickOrderBuy();
  void OnClickTicketBuy();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

  engine::Ref<engine::SceneObject> tabs, category;
  engine::Ref<UIReuseGrid> recipeGrid;
  // What draws each is on the object above it.
  engine::Ref<engine::TextureWidget> maskObject3D, maskCharacter3D;

 private:
  bool IsClothesTab() const { return curTabIndex == 0; }
  // 0 for an order that does not belong on the tab.
  std::int32_t RewardOf(const Kivra::Blueprint::WillowOrder& order) const;
  bool IsInCategory(std::int32_t reward) const;
  void ChangeTab(int index);
  void ResetLayout();
  void UpdateLView();
  void HidePreviews();
  void UpdateCategory();

  int curTabIndex = 0, curCategoryIndex = 0;
  std::shared_ptr<WillowOrderItemData> selectedOrder;
  bool dropDownState = false;  // open
  std::int32_t selectedItemRefId = 0;
};

// An order in the list: its reward, and how many of those the player has.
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
