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

// The list of achievements, one row a group, which is named after it: "007".
class AchieveView final : public engine::Component {
 public:
  // After a claim: shows that group anew, or all for 0, and then what can be claimed next.
  void SetupView(std::int32_t changedGroupRef);
  void UpdateSlots(std::int32_t changedGroupRef);

  void Start() override { SetupView(0); }

  std::shared_ptr<engine::Template> slotTemplate;
  engine::Ref<engine::Grid> slotGrid;
  engine::Ref<engine::SceneObject> canRewardSlot;  // the first that can be claimed

 private:
  engine::Routine ScrollToRewardable();
};

// A row: the step that a group of achievements is at, and what it brings.
class AchieveSlot final : public engine::Component {
 public:
  void UpdateSlot(std::shared_ptr<Kivra::Achievement> achieve, engine::ScrollView* scrollView);
  void SetupView();
  void OnClickGetItem();

  void OnDestroy() override;

  std::shared_ptr<Kivra::Achievement> achievement;
  std::shared_ptr<Kivra::Blueprint::Achievement> achieveRef;
  bool isSlotLock = false;  // from a claim until the row is shown anew

 private:
  void ShowReward();
};
