#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/props/FixedProp.h"

class MeshCombiner;

// The board on which the townsfolk pin their orders, a paper for each. A tip floats over it while one can be delivered
// or a reward waits.
class OrderBoard final : public FixedProp {
 public:
  using Papers = std::vector<engine::Ref<engine::SceneObject>>;

  // An order in this slot is not on the board.
  static constexpr int kNoSlot = 99;

  // Of the land that is shown, if it has one.
  static OrderBoard* Find();

  OrderBoard();

  // The goods are on their way; the board is idle again when they have arrived.
  void SetOrderSupplied();
  // The reward has been collected.
  void SetOrderDelivered() { SetBoardOrderTips(); }

  float GetAnimProgressValue() const { return progressTime_ / kAnimTime; }
  // The delivery that is under way takes so many seconds more.
  void SetRemainTime(float seconds);
  float GetProgressTime() const;

  void CheckActionMark() override;
  void UpdateLevelLock() override;
  void SetBoardOrderTips();

  void OnDisable() override;

  engine::Ref<engine::SceneObject> Fx_Effect, curtain;
  Papers notEnoughSlots, enoughSlots;  // by slot, from 1
  engine::Ref<MeshCombiner> slotPaperCombiner;

  engine::Ref<engine::SceneObject> BoardOrderTips;
  bool IsAcceptable = true;  // no delivery is being shown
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
  engine::DateTime beginTime_;  // by this device's clock
};
