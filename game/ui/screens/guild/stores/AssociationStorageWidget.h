#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/UIReuseGrid.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Label;
}
class AmountChooser;
class StorageStuffData;
enum class StorageType;
struct AssStorageItemData;

// Whether the player looks into the guild's stores and takes something out, or gives something of their own.
enum class AssStorageState { Fetch, Save };

// The guild's silo and barn, at its warehouse.
class AssociationStorageWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/AssociationStorageWidget";
  static constexpr int TabIndexSeed = 0, TabIndexStuff = 1;

  // With the silo.
  static void Open();

  void OnClickTab(engine::SceneObject* tab);
  void OnClickToSave();
  void OnClickSave();
  void OnClickInquire();
  void OnClickClose();

  // Chosen to be given.
  void UpdatePackageItem(const std::shared_ptr<AssStorageItemData>& goods);
  // Chosen to be taken out; or only looked at, by who may not.
  void OnClickShowFetch(const std::shared_ptr<AssStorageItemData>& goods);
  void ShowTooltip(engine::SceneObject* slot, std::int32_t refId, StorageType type);

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::SceneObject> tabs;
  engine::Ref<UIReuseGrid> UIGridFetch, UIGridSave;
  engine::Ref<engine::SceneObject> packageSelectItem;
  engine::Ref<engine::Label> seedStorageUsage, stuffStorageUsage;
  engine::Ref<AmountChooser> amount;
  bool isSeed = false;

 private:
  void ChangeState(AssStorageState state);
  void SetTabActivate(int index);
  void UpdateItemView(UIReuseGrid::Place place);
  void UpdateStorageUsage() const;
  std::vector<std::shared_ptr<AssStorageItemData>> Rows() const;
  UIReuseGrid& CurrGrid() const;
  const StorageStuffData& StoreOf(int tab) const;
  void ShowSelected() const;
  void EndOperation();

  int currentTabIndex = TabIndexSeed;
  AssStorageState assStorageState = AssStorageState::Fetch;
  std::shared_ptr<AssStorageItemData> packageSlotData;
  bool isTake = false, isStore = false;  // what the player may do
  bool isOperation = false;              // something is on its way to the guild
};
