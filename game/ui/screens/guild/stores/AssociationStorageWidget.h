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

// Fetch: the player looks into the guild's stores and may take goods out. Save: the player gives goods to the guild.
enum class AssStorageState { Fetch, Save };

// The screen of the guild's silo and barn.
class AssociationStorageWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/AssociationStorageWidget";
  static constexpr int TabIndexSeed = 0, TabIndexStuff = 1;

  // Opens the screen with the silo.
  static void Open();

  void OnClickTab(engine::SceneObject* tab);
  void OnClickToSave();
  void OnClickSave();
  void OnClickInquire();
  void OnClickClose();

  // Called when the player chooses goods to give.
  void UpdatePackageItem(const std::shared_ptr<AssStorageItemData>& goods);
  // Called when the player touches goods of the guild: OnClickShowFetch() if they may take goods out, else
  // ShowTooltip().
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
  bool isTake = false, isStore = false;  // whether the player may take goods out, and give some
  bool isOperation = false;              // whether a gift to the guild waits for its answer
};
