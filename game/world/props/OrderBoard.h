#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/props/FixedProp.h"

class MeshCombiner;

// The board with the orders of the townsfolk, one paper for each. A tip floats over it while an order can be delivered
// or a reward can be collected.
class OrderBoard final : public FixedProp {
 public:
  using Papers = std::vector<engine::Ref<engine::SceneObject>>;

  // Slot number of orders that are not on the board.
  static constexpr int kNoSlot = 99;

  // Returns the order board of the land that is shown, or nullptr.
  static OrderBoard* Find();

  OrderBoard();

  // Called when goods have been sent. Shows the delivery.
  void SetOrderSupplied();
  // Called when the reward has been collected.
  void SetOrderDelivered() { SetBoardOrderTips(); }

  float GetAnimProgressValue() const { return progressTime_ / kAnimTime; }
  // Sets how many more seconds the current delivery takes.
  void SetRemainTime(float seconds);
  float GetProgressTime() const;

  void CheckActionMark() override;
  void UpdateLevelLock() override;
  void SetBoardOrderTips();

  void OnDisable() override;

  engine::Ref<engine::SceneObject> Fx_Effect, curtain;
  Papers notEnoughSlots, enoughSlots;  // the papers of the slots 1, 2, ...
  engine::Ref<MeshCombiner> slotPaperCombiner;

  engine::Ref<engine::SceneObject> BoardOrderTips;
  bool IsAcceptable = true;  // false while a delivery is shown
  bool isSpecialOrderExist = false;

 private:
  static constexpr float kAnimTime = 1;

  void OnTownLoaded() override;
  void OnLevelUp() override;

  void UpdateCurtain();
  void ShowBoardOrderTips();
  void HideBoardOrderTips() { Discard(BoardOrderTips); }
  engine::Routine PlayBalloonAnim();

  void UpdateSlots();
  void UpdateOtherTownSlots();
  void EmptySlots();
  engine::Routine CombineSlot();

  bool slotPaperReleased_ = false;
  float progressTime_ = 0;
  engine::DateTime beginTime_;  // start of the delivery, by this device's clock
};
