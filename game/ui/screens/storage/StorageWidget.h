#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Label;
}
class EquipmentSocketGroup;
class StorageStuffData;
class StorageUpgradeWidget;
class UIReuseGrid;
struct IReuseCellData;
struct StorageCellData;
enum class EquipmentSocket : std::int32_t;
enum class StorageType;

// Shows the player's silo, barn, equipment and equipment chips, and can enlarge the silo and the barn. In package mode
// the screen lies over the parcel screen, and the player chooses the goods for the parcel.
class StorageWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Storage Widget";
  static constexpr int TabIndexSeed = 0, TabIndexStuff = 1, TabIndexEquipment = 2, TabIndexEquipmentChip = 3;

  // Returns the screen, or nullptr if it is not open.
  static StorageWidget* Find();
  // Opens the screen for the silo or the barn only. With `asExpandView` it offers at once to enlarge that store.
  static void OpenStore(bool isSilo, bool asExpandView);
  // Returns "count / capacity", with the count in red if the store is full.
  static std::string UsageText(std::int64_t count, std::int64_t capacity);

  void UpdateItemView();
  // UpdateStorageUpgrade() is called when the silo or the barn may have changed.
  void UpdateStorageUpgrade();
  void ChangeTab(int index);
  void ShowExpandUpgradeView();
  void SubHide();
  // Returns whether the tab of this store is open.
  bool IsAtStore(bool isSilo) const { return currentTabIndex == (isSilo ? TabIndexSeed : TabIndexStuff); }
  // Starts or ends the celebration of the larger store.
  void ShowExpandCompleteView(bool show);

  // ShowTooltip() is called when a row is pressed, ShowClickTooltip() when it is clicked.
  void ShowTooltip(engine::SceneObject* slot, std::int32_t refId, StorageType type);
  void ShowClickTooltip(engine::SceneObject* slot, std::int32_t refId, StorageType type, bool isExchange);
  void HideTooltip();
  void UpdatePackageItem(std::shared_ptr<StorageCellData> row);

  void OnClickTab(engine::SceneObject* tab);
  void OnClickSelectedEquipmentSocket(EquipmentSocket socket);
  void OnClickExpandUpgradeView();
  void OnClickExpandComplete();
  void OnClickPicture();
  void OnClickPlusPackageItem() { ChangePackageCount(1); }
  void OnClickMinusPackageItem() { ChangePackageCount(-1); }
  void OnClickSendPackage();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override { HideTooltip(); }
  void OnEndShrink() override;

  // Set by the code that opens the screen.
  bool hideTab = false, startAsExpandView = false, isPackageMode = false;
  std::shared_ptr<StorageCellData> packageSlotData;

  engine::Ref<engine::SceneObject> tabs, packageTabs, expandView, expandComplete, packageSelectItem;
  engine::Ref<UIReuseGrid> uiGridStorage, uiGridEquipment;
  engine::Ref<engine::Label> seedStorageUsage, stuffStorageUsage, seedPackageUsage, stuffPackageUsage;
  engine::Ref<engine::Label> equipmentStorageUsage, equipmentChipStorageUsage;
  engine::Ref<EquipmentSocketGroup> equipmentSocketGroup;

 private:
  using Rows = std::vector<std::shared_ptr<IReuseCellData>>;

  bool ShowsStore() const { return currentTabIndex <= TabIndexStuff; }
  StorageStuffData& ShownStore() const;
  StorageUpgradeWidget& UpgradeView() const;
  void LayOutTabs();
  void ActivateTab(int index);
  void UpdateTitle();
  void UpdateStorageUsage();
  void UpdateExpandButton();
  Rows StoreRows() const;
  Rows EquipmentRows() const;
  Rows EquipmentChipRows() const;
  engine::Routine PlayExpandComplete();

  void LayOutForPackage();
  void ChangePackageCount(int step);
  void ShowPackageCount();
  void SendPackage();

  int currentTabIndex = TabIndexSeed;
  EquipmentSocket curSocketFilter{};
  std::int32_t packageItemMaxCount = 0;
  bool isEffectPlay = false;
};
