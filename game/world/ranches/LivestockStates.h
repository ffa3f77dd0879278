#pragma once

#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateManager.h"
#include "game/world/ranches/LivestockKinds.h"

// A state of an animal in a ranch. All kinds of animals use the same states, which get the differences from the
// animal's LivestockKind.
class LivestockState : public StateBaseEx {
 public:
  explicit LivestockState(E_LIVESTOCK_STATE id) : StateBaseEx(static_cast<int>(id)) {}
  void Setup(engine::Ref<LivestockObject> owner) { livestock = owner; }

 protected:
  const LivestockKind& Kind() const { return livestock->Kind(); }
  void Wear(LivestockKind::Look look);
  // Begins at a random moment of the clip, so that the animals of a ranch do not move in step.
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
  // Between these frames of the walk clip, pigs and sheep stand still.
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

// The state after the animal's product has been collected.
class LivestockStateHarvest final : public LivestockState {
 public:
  // A cow closes its eyes at the frame EyeFrame0 and opens them at EyeFrame1.
  static constexpr int EyeFrame0 = 14, EyeFrame1 = 30;

  LivestockStateHarvest() : LivestockState(E_LIVESTOCK_STATE::HARVEST) {}
  void Enter() override;
  void Update() override;

 private:
  float length = 0;
};
