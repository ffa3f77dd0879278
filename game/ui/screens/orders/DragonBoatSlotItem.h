#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <memory>

// A crate on a boat: a box to be filled, or one of the rewards that the boat has brought.
class DragonBoatSlotItem final : public engine::Component {
 public:
  // Nobody has filled it yet.
  static bool IsEmpty(const Kivra::BoatBox& box);

  // Without one it is hidden. While the boat moves, a box does not tell how much it wants.
  void UpdateBox(std::shared_ptr<Kivra::BoatBox> newBox, bool isMoveCompleted);
  void UpdateReward(std::shared_ptr<Kivra::RewardItem> newReward);
  void ClearReward();
  void UpdateStorageItemQty();

  // A finger that stays on it is told what the goods are.
  void OnPressSlot();
  void OnReleaseSlot();

  void Start() override;

  std::shared_ptr<Kivra::BoatBox> box;
  std::shared_ptr<Kivra::RewardItem> reward;

 private:
  void ShowPart(std::string_view path, bool shown);
  void ShowHelper(std::int64_t helperID);
  engine::Routine WaitForTooltipOpen();

  engine::RoutineHandle waitForTooltip_;
};
