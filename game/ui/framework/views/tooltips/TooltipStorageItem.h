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

// Explains an item of the player's stores: what it is, how many there are, from which level it can be used, and when it
// goes bad. Has buttons that lead to where the item is made, and that let the hired workers eat it.
class TooltipStorageItem final : public TargetTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Storage Item";

  engine::Ref<engine::Label> _topCountLabel, _bottomCountLabel;
  engine::Ref<engine::SceneObject> BtnAdd2MasterAutoSupply, BtnRemove2MasterAutoSupply;
  // Set this before UpdateView to list how many of the items go bad on which day.
  bool isShowDetail = false;

  void UpdateView(std::int32_t refId, engine::SceneObject* newTarget, StorageType type, bool offersShortCut);
  void UpdateViewHideCount(std::int32_t refId, engine::SceneObject* newTarget, StorageType type, bool offersShortCut);
  // Shows "numerator/denominator", the owned and the needed count, at the top instead of the count at the bottom.
  void HideBottomCountAndShowTop(std::int64_t numerator, std::int32_t denominator);
  void SetBarnDetailList(const std::vector<std::shared_ptr<Kivra::BarnDetailItem>>& details);
  void UpdateDetail(std::int32_t id);
  std::int32_t RefID() const { return refID; }

  // `pressed` is the touched button.
  void OnClickShortCut(engine::Component* pressed);
  void OnClickAdd2MasterAutoSupply(engine::Component* pressed);
  void OnClickRemove2MasterAutoSupply(engine::Component* pressed);
  void OnClickClose() { Hide(); }

  void Awake() override;
  void OnSetupView() override;
  void OnUpdateView() override;

 private:
  // The item's data from the design tables and the player's stores.
  struct Description {
    std::string name, desc;
    std::int64_t count = 0;
    std::int32_t level = 0;  // the player's level from which the item can be used
  };
  // These return nullptr if there is no such item.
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
  engine::Vector3 shortCutPlace_;  // the short-cut button's place in the template
  engine::SubscriptionSet disposables;
  engine::RoutineHandle hiding;
};
