#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

// Two lists of the achievement screen: sets of outfits and sets of furniture, with a reward for each complete set. The
// templates hold what both lists share.

struct OutfitFamily {
  using Set = Kivra::Blueprint::ClothCollection;
  using Item = Kivra::Blueprint::Equipment;
};
struct FurnitureFamily {
  using Set = Kivra::Blueprint::FurnitureCollection;
  using Item = Kivra::Blueprint::Furniture;
};

template <class Family>
struct CollectionSetCellData final : IReuseCellData {
  bool IsRewarded = false;
  std::shared_ptr<typename Family::Set> Data;
};

template <class Family>
struct CollectionItemCellData final : IReuseCellData {
  std::shared_ptr<typename Family::Item> ItemRef;  // nullptr if the tables lack the item
  bool Has = false;
};

// A set, and how many of its items the player has ever had.
template <class Family>
struct CollectionSortItem {
  explicit CollectionSortItem(std::shared_ptr<typename Family::Set> set);

  std::shared_ptr<typename Family::Set> Data;
  std::int32_t ExistItemCount = 0;
};

// The list of sets, with a description above it that scrolls if it is too long.
template <class Family>
class CollectionSetView final : public engine::Component {
 public:
  void UpdateList();
  void OnUpdateView() { UpdateList(); }

  void Start() override { UpdateList(); }
  void OnEnable() override { SetMarquee(); }
  void OnDisable() override;

 private:
  void SetMarquee();
  void Move(float overhang);
  void Stop(float overhang, float end);
};

// A row of the list, which shows one set.
template <class Family>
class CollectionSetSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickReward();
  void OnClickPreview();  // only for outfits

 private:
  void UpdateRewardBtn();
  void RewardUpdate();

  std::shared_ptr<CollectionSetCellData<Family>> data;
  bool isCompleted = false;
};

template <class Family>
class CollectionItemSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void ShowTooltip(engine::SceneObject* slot);
  void HideTooltip();

  void OnDestroy() override;

 private:
  std::shared_ptr<CollectionItemCellData<Family>> data;
};

using EquipmentCategoryView = CollectionSetView<OutfitFamily>;
using EquipmentCategorySlot = CollectionSetSlot<OutfitFamily>;
using EquipmentCategoryCellData = CollectionSetCellData<OutfitFamily>;
using EquipmentCategoryItemSlot = CollectionItemSlot<OutfitFamily>;
using EquipmentCategoryItemCellData = CollectionItemCellData<OutfitFamily>;
using EquipmentCategorySortItem = CollectionSortItem<OutfitFamily>;

using FurnitureCategoryView = CollectionSetView<FurnitureFamily>;
using FurnitureCategorySlot = CollectionSetSlot<FurnitureFamily>;
using FurnitureCategoryItemSlot = CollectionItemSlot<FurnitureFamily>;
