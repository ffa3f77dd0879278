#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

namespace engine {
class Grid;
class ScrollView;
class Template;
}  // namespace engine

// The list of achievements. It has a row for each group, named after the group's number: "007".
class AchieveView final : public engine::Component {
 public:
  // Updates the row of this group, or all rows if `changedGroupRef` is 0. Then scrolls to the first reward that can be
  // claimed.
  void SetupView(std::int32_t changedGroupRef);
  void UpdateSlots(std::int32_t changedGroupRef);

  void Start() override { SetupView(0); }

  std::shared_ptr<engine::Template> slotTemplate;
  engine::Ref<engine::Grid> slotGrid;
  engine::Ref<engine::SceneObject> canRewardSlot;  // the first row with a reward that can be claimed

 private:
  engine::Routine ScrollToRewardable();
};

// A row of the list: the present step of a group of achievements, and its reward.
class AchieveSlot final : public engine::Component {
 public:
  void UpdateSlot(std::shared_ptr<Kivra::Achievement> achieve, engine::ScrollView* scrollView);
  void SetupView();
  void OnClickGetItem();

  void OnDestroy() override;

  std::shared_ptr<Kivra::Achievement> achievement;
  std::shared_ptr<Kivra::Blueprint::Achievement> achieveRef;
  bool isSlotLock = false;  // true from a claim until the row is updated

 private:
  void ShowReward();
};
