#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Texture;
class TextureWidget;
}  // namespace engine
class UIReuseGrid;

// Asks which catalogue the player wants to see.
class CategoryWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "CategoryWidget";

  void OnClickEquipment();
  void OnClickFurniture();
  void OnClickClose();

  void Start() override;
};

struct AllCategoryItemCellData final : IReuseCellData {
  std::int32_t RefID = 0;
  bool IsRecorded = false;  // whether the player has the clothes, or has ever had the furniture or decoration
  Kivra::Blueprint::ItemCountCollectionType CategoryType{};
  std::int32_t DecoOrder = 0;
};

// The catalogue of one type of collectable items, by category, with the number that the player has collected.
class AllCategoryWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "All Category Widget";
  static constexpr int kAllCategories = -1;

  void ChangeTab(int key);
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

  void Start() override;
  void OnUpdateView() override;

  Kivra::Blueprint::ItemCountCollectionType collectionType{};
  engine::Ref<engine::SceneObject> tabGridRoot, typeGridRoot, curTypeItem;
  engine::Ref<UIReuseGrid> uiGrid;

 private:
  struct Category {
    int key;  // a part of the body, or a kind of furniture or of decoration
    std::vector<std::shared_ptr<AllCategoryItemCellData>> items;
  };

  void InitTab();
  void File(int key, std::int32_t refID, bool isRecorded, std::int32_t decoOrder);
  void UpdateTabGrid();
  void UpdateTypeGrid();
  void UpdateCategory();
  void UpdateTypeItem(engine::SceneObject& row, const Category& category) const;
  void LeadToTab(engine::SceneObject& button, int key);
  std::string GetTabName(int key) const;
  std::shared_ptr<engine::Texture> GetTabIcon(int key) const;

  std::vector<Category> subTabData;  // the first one stands for all categories and has no items itself
  int curTabName = kAllCategories;
};

class AllCategoryItemSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateView();
  void ShowTooltip(engine::SceneObject* slot);
  void HideTooltip();

  engine::Ref<engine::TextureWidget> iconTexture;

 private:
  std::shared_ptr<AllCategoryItemCellData> data;
};

// Functions for the cells of all collections.
namespace collections {

// Shows the icon in colour if the item has been collected, otherwise in gray.
void Light(engine::TextureWidget& icon, bool isCollected);
void ShowTooltip(engine::SceneObject* slot, const std::string& title, bool isCollected);
void HideTooltip();

}  // namespace collections
