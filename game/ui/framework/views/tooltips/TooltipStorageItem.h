#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/routine/Routine.h"
#include "game/data/player/StorageStuffData.h"
#include "game/ui/framework/views/tooltips/TargetTooltip.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Component;
class Label;
class Panel;
}  // namespace engine

// Explains something that the player can keep: what it is, how many there are, from which level on it can be used, and
// for what goes bad, when that happens. Leads to where it is made, and lets the hired workers eat it.
class TooltipStorageItem final : public TargetTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Storage Item";

  engine::Ref<engine::Label> _topCountLabel, _bottomCountLabel;
  engine::Ref<engine::SceneObject> BtnAdd2MasterAutoSupply, BtnRemove2MasterAutoSupply;
  // Set before UpdateView: tells when how many of them go bad.
  bool isShowDetail = false;

  void UpdateView(std::int32_t refId, engine::SceneObject* newTarget, StorageType type, bool offersShortCut);
  void UpdateViewHideCount(std::int32_t refId, engine::SceneObject* newTarget, StorageType type, bool offersShortCut);
  // Of so many that are needed.
  void HideBottomCountAndShowTop(std::int64_t numerator, std::int32_t denominator);
  void SetBarnDetailList(const std::vector<std::shared_ptr<Kivra::BarnDetailItem>>& details);
  void UpdateDetail(std::int32_t id);
  std::int32_t RefID() const { return refID; }

  // Each is handed the button.
  void OnClickShortCut(engine::Component* pressed);
  void OnClickAdd2MasterAutoSupply(engine::Component* pressed);
  void OnClickRemove2MasterAutoSupply(engine::Component* pressed);
  void OnClickClose() { Hide(); }

  void Awake() override;
  void OnSetupView() override;
  void OnUpdateView() override;

 private:
  // What the tables and the storages tell of the item.
  struct Description {
    std::string name, desc;
    std::int64_t count = 0;
    std::int32_t level = 0;  // from which on it can be used
  };
  // These give nothing when there is no such item.
  std::unique_ptr<Description> Describe();
  std::unique_ptr<Description> DescribeStuff();
  std::unique_ptr<Description> DescribeFurniture() const;

  void Open(std::int32_t refId, engine::SceneObject* newTarget, StorageType type, bool offersShortCut, bool hidesCount);
  void ShowPart(const char* path, bool shown) const;
  void ShowText(const char* path, const std::string& text) const;
  void ShowMasterButtons(bool canBeEaten) const;
  void SetAutoFood(engine::Component* pressed, bool add);
  void UpdateLayout();
  engine::Routine Appear();
  engine::Routine HideLater();
  engine::Routine DisableForAWhile(engine::Ref<engine::Component> pressed);

  engine::Ref<engine::Panel> panel;
  StorageType storageType = StorageType::Stuff;
  std::int32_t refID = 0;
  bool hideHaveCount = false;
  bool isShowShortCut = false;
  bool expires = false;
  engine::Vector3 shortCutPlace_;  // as the template has it
  engine::SubscriptionSet disposables;
  engine::RoutineHandle hiding;
};
