#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class TextureWidget;
}
class UIReuseGrid;

struct CraftShopItemData final : IReuseCellData {
  CraftShopItemData(int index, std::shared_ptr<Kivra::Blueprint::CraftDesign> design, bool selected)
      : Design(std::move(design)), Selected(selected) {
    Index = index;
  }

  std::shared_ptr<Kivra::Blueprint::CraftDesign> Design;
  bool Selected;
};

// The base of the screens for crafting and for buying recipes. Has tabs for clothes, furniture and decorations, a
// drop-down of categories, the list of designs, and a model of the chosen design's product.
class CraftScreen : public PopupBaseType1 {
 public:
  // Number of categories, with the one for all.
  static constexpr int ClothMaxTabs = 4, FurnitureMaxTabs = 7, ArtifactMaxTabs = 7;
  static constexpr float AvatarViewportSize = 0.8f;

  virtual void SelectDesignSlot(std::shared_ptr<CraftShopItemData> item);

  // The objects of tabs and categories are named by their numbers.
  void OnClickTab(engine::SceneObject* tab);
  void SelectCategory(engine::SceneObject* entry);
  void OnClickEmpty();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnBeginShrink() override { StopLooks(); }

  engine::Ref<engine::SceneObject> tabs, category;
  engine::Ref<UIReuseGrid> recipeGrid;
  // Show the model of the chosen product. The component that draws the model is on the parent object.
  engine::Ref<engine::TextureWidget> maskObject3D, maskCharacter3D;

 protected:
  using DesignList = std::vector<std::shared_ptr<Kivra::Blueprint::CraftDesign>>;

  virtual void ChangeTab(int index);
  virtual void ResetLayout() = 0;
  // ClearLView() empties the panel of the chosen design, UpdateLView() fills it.
  virtual void ClearLView();
  virtual void UpdateLView() = 0;

  // Clears the chosen design and the category. Call this when the tab changes.
  void ForgetChoice();
  // Returns the designs of the tab and the category, in the table's order.
  DesignList FindDesigns() const;
  void FillList(const DesignList& designs);
  // Returns nullptr beyond the end of the list.
  std::shared_ptr<CraftShopItemData> ItemAt(int index) const;
  void Update3DLook();

  Kivra::Blueprint::CraftDesignType selectedDesignType{};
  int curTabIndex = 0, curCategoryIndex = 0;
  std::shared_ptr<CraftShopItemData> selectedDesign;
  bool dropDownState = false;  // whether the drop-down is open

 private:
  void UpdateCategory();
  std::string FindCategotyText(int number) const;
  void StopLooks();
};

// A design in the list of either screen.
class CraftSlot : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickSlot();
  void OnPressItemSlot();
  void OnReleaseItemSlot();

  engine::Ref<engine::TextureWidget> iconTexture;

 protected:
  virtual void UpdateView() = 0;

  std::shared_ptr<CraftShopItemData> itemData;
};
