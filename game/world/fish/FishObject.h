#pragma once

#include "game/world/fish/FishBody.h"

enum class E_FISH_STATE : std::int32_t {
  NONE = 0,
  DEACTIVE = 1,
  APPEAR = 2,
  RUN = 3,
  RUN_TO_TURN_POINT = 4,
  RUN_AROUND = 5,
  BITE = 6,
  SHAKE = 7,
  DISAPPEAR = 8,
  CATCHED = 9,
};

class FishObject;
using FishState = StateOfFish<FishObject>;
using FishStateManager = StateManagerOfFish<FishObject>;

// A fish that comes to a cork in the river or the sea. It circles the cork until the rod tells it to bite or to leave.
class FishObject final : public FishBody {
 public:
  void SetResourceInfo(std::int32_t fishID, std::string model, std::string animSet, float walk, float run,
                       engine::SceneObject* cork);
  void Update() override;

  void ChangeState(std::shared_ptr<FishState> state) { stateManager.ChangeState(std::move(state), false); }
  // Changes the state as soon as the model is loaded.
  void EnqueueChangeState(std::shared_ptr<FishState> state) { EnqueueState(std::move(state)); }
  E_FISH_STATE GetCurrentFishState() const { return stateManager.CurrentID<E_FISH_STATE>(); }
  float GetCurrentFishStateTime() const;

  FishStateManager stateManager{*this};
  engine::Vector3 pivotPosition;  // the logic position at which the fish appeared

 private:
  StateManager& States() override { return stateManager; }
  void OnModelLoaded() override;
};

// The fish appears upstream of the cork and swims towards it.
class FishStateAppear final : public FishState {
 public:
  FishStateAppear() : FishState(E_FISH_STATE::APPEAR) {}
  void Enter() override;
  void Update() override;
};

class FishStateRunToTurnPoint final : public FishState {
 public:
  FishStateRunToTurnPoint() : FishState(E_FISH_STATE::RUN_TO_TURN_POINT) {}
  engine::Routine Run() override;
};

// The fish circles the cork. The time of this state starts when the fish has reached the circle.
class FishStateRunAround final : public FishState {
 public:
  FishStateRunAround() : FishState(E_FISH_STATE::RUN_AROUND) {}
  engine::Routine Run() override;
  void Leave() override { fish->ShowWake(false); }
};

class FishStateBite final : public FishState {
 public:
  explicit FishStateBite(bool failed) : FishState(E_FISH_STATE::BITE), failed(failed) {}
  void Enter() override;
  void Update() override;
  void Leave() override { fish->ShowWake(false); }

 private:
  float distanceToCork = 0;
  bool failed;
};

// The fish hangs on the hook.
class FishStateShake final : public FishState {
 public:
  FishStateShake() : FishState(E_FISH_STATE::SHAKE) {}
  void Enter() override;
  void Leave() override;

 private:
  engine::Ref<engine::SceneObject> soundTarget;
};

class FishStateCatched final : public FishState {
 public:
  FishStateCatched() : FishState(E_FISH_STATE::CATCHED) {}
  void Enter() override;
};

// The fish swims on if `dueToLifetime` is true; else it turns back.
class FishStateDisappear final : public FishState {
 public:
  explicit FishStateDisappear(bool dueToLifetime) : FishState(E_FISH_STATE::DISAPPEAR), dueToLifetime(dueToLifetime) {}
  void Enter() override;
  void Update() override;

 private:
  bool dueToLifetime;
};
