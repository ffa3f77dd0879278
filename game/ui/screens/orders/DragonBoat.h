#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class BoatData;
class DragonBoatSlotItem;

// One lane of the boats' screen. Its boat is locked, is offered for building, has boxes to fill, is away, or is back
// with a reward. The boat sails in and out between these states.
class DragonBoat final : public engine::Component {
 public:
  // Reads the data of the boat with this number, counted from 1.
  void SetDragonBoatData(int index);
  // If `isMove` is true, the boat sails in.
  void UpdateDragonBoatView(bool isMove);

  void MoveOutViewForSend();
  void MoveOutViewForReward();
  // ClearBoatBox() empties the crates while their rewards are collected. RestoreReward() fills them again if that has
  // failed.
  void ClearBoatBox();
  void RestoreReward();

  void OnClickBuildBoat();
  void OnClickSwitch();
  void OnClickTimeSkip();
  void OnClickAd();
  void OnClickSupplyNow();
  void OnClickReward();
  void OnClickCell(engine::SceneObject* cell);
  void OnPressCell(engine::SceneObject* cell);

  bool isInit = false;  // the next time, the boat appears without sailing in
  engine::ReactiveValue<bool> IsMoveEffect;

 private:
  // The boxes that the next request fills, and how much of each of the goods they take.
  struct Load {
    std::vector<std::int16_t> boxNoList;
    std::map<std::int32_t, std::int32_t> reservedItems;
  };

  void ShowPart(std::string_view path, bool shown);
  void Write(std::string_view path, std::string text);
  std::vector<DragonBoatSlotItem*> CellsOf(std::string_view boat) const;
  bool IsMineToLoad() const;
  void UpdateButtons();

  void UpdateDragonBoatDetailView(bool isMove);
  void UpdateBoxes(bool isMoveCompleted);
  void UpdateRewards();
  void MoveIn(std::string_view boat, float dragonX, float fromX, void (DragonBoat::*finish)());
  void StartTweenMove(std::string_view boat, float fromX, float toX, float seconds, void (DragonBoat::*finish)());
  void FinishMoveInSendReady() { UpdateBoxes(true); }
  void FinishMoveInRewardReady();
  void FinishMoveOutSend() { UpdateDragonBoatView(false); }
  void FinishMoveOutReward() { UpdateDragonBoatView(true); }

  engine::Routine UpdateRemainingTime();
  void UpdateAdTime();
  // Shows and returns how many adverts the player can still watch.
  int ShowAdTokens();
  engine::Routine UpdateAdRemainTime(engine::DateTime coolTimeUpdateAt);

  void SwitchBoat();
  void BoxHelpConfirm(std::int16_t boxNo);
  engine::Routine SupplyAtOnce();
  engine::Routine SupplyAtThisMoment();

  int dragonBoatIndex_ = 0;
  std::shared_ptr<Kivra::Blueprint::Boat> boatTableData_;
  std::shared_ptr<BoatData> data_;  // nullptr until the boat is built
  engine::SubscriptionSet disposables_;
  int tweenID_ = 0;
  engine::RoutineHandle sailing_, recharging_, supplying_;
  double nextBuildClickAt_ = 0;  // in seconds of real time
  engine::Ref<engine::SceneObject> coinShop_;
  Load load_;
};
