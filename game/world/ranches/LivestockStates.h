#pragma once

#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateManager.h"
#include "game/world/ranches/LivestockKinds.h"

// What an animal of a ranch is at. The states serve all kinds, and ask the animal's LivestockKind.
class LivestockState : public StateBaseEx {
 public:
  explicit LivestockState(E_LIVESTOCK_STATE id) : StateBaseEx(static_cast<int>(id)) {}
  void Setup(engine::Ref<LivestockObject> owner) { livestock = owner; }

 protected:
  const LivestockKind& Kind() const { return livestock->Kind(); }
  void Wear(LivestockKind::Look look);
  // From somewhere in the clip, so that the animals of a ranch do not move in step.
  void PlayOutOfStep(const std::string& clip);

  engine::Ref<LivestockObject> livestock;
};

class LivestockStateManager final : public StateManager {
 public:
  explicit LivestockStateManager(engine::Ref<LivestockObject> livestock) : livestock(livestock) {}

 protected:
  void OnSetupState(const std::shared_ptr<StateBase>& state, bool reset) override;

 private:
  engine::Ref<LivestockObject> livestock;
};

class LivestockStateIdle final : public LivestockState, public StandingState {
 public:
  LivestockStateIdle() : LivestockState(E_LIVESTOCK_STATE::IDLE) {}
  void Enter() override;
  void Update() override;
};

class LivestockStateWalk final : public LivestockState {
 public:
  // Between these frames of the clip a pig or a sheep stands.
  static constexpr int StandFrameBegin = 23, StandFrameEnd = 60;

  LivestockStateWalk() : LivestockState(E_LIVESTOCK_STATE::WALK) {}
  void Enter() override;
  void Update() override;

 private:
  float length = 0;
};

class LivestockStateRun final : public LivestockState {
 public:
  LivestockStateRun() : LivestockState(E_LIVESTOCK_STATE::RUN) {}
  void Enter() override;
  void Update() override;
};

class LivestockStateHungry final : public LivestockState, public StandingState {
 public:
  LivestockStateHungry() : LivestockState(E_LIVESTOCK_STATE::HUNGRY) {}
  void Enter() override;
};

class LivestockStateProduced final : public LivestockState, public StandingState {
 public:
  LivestockStateProduced() : LivestockState(E_LIVESTOCK_STATE::PRODUCED) {}
  void Enter() override;
};

// Its product has been taken.
class LivestockStateHarvest final : public LivestockState {
 public:
  // At these frames a cow shuts its eyes and opens them.
  static constexpr int EyeFrame0 = 14, EyeFrame1 = 30;

  LivestockStateHarvest() : LivestockState(E_LIVESTOCK_STATE::HARVEST) {}
  void Enter() override;
  void Update() override;

 private:
  float length = 0;
};
