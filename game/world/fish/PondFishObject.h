/*
 * Declares the fish at the pond and the states that drive it. The fish owns the state manager, and
 * a change of state hands that manager a new state object, whose Enter, Update and Leave act on
 * the fish through `fish`. What a state needs for one stay, such as a spawn point or the outcome
 * of a bite, lives in the state object and not in the fish.
 */
#pragma once

#include "game/world/fish/FishBody.h"

enum class E_POND_FISH_STATE : std::int32_t {
  NONE = 0,
  DEACTIVE = 1,
  APPEAR = 2,
  RUN = 3,
  RUN_AROUND = 4,
  BITE = 5,
  SHAKE = 6,
  RESIST = 7,
  NOT_RESIST = 8,
  DISAPPEAR = 9,
  CATCHED = 10,
};

class PondFishObject;
using PondFishState = StateOfFish<PondFishObject>;
using PondFishStateManager = StateManagerOfFish<PondFishObject>;

// The single fish that comes to a cast at the pond. On the hook it fights and rests in turn.
class PondFishObject final : public FishBody {
 public:
  void SetResourceInfo(std::int32_t fishID, std::string model, std::string animSet, float walk, float run,
                       engine::SceneObject* cork, const engine::Vector3& appearsAt);
  void Update() override;
  void OnFreeResource() override;

  // Goes to the manager at once, with no test for a loaded model; EnqueueChangeState is the one
  // that waits.
  void ChangeState(std::shared_ptr<PondFishState> state) { stateManager.ChangeState(std::move(state), false); }
  // Changes the state as soon as the model is loaded.
  void EnqueueChangeState(std::shared_ptr<PondFishState> state) { EnqueueState(std::move(state)); }
  E_POND_FISH_STATE GetCurrentPondFishState() const { return stateManager.CurrentID<E_POND_FISH_STATE>(); }

  void SetAlpha(float alpha) override;
  void EnableAlpha();
  // Starts the sound of the fish on the hook, unless it is playing. It ends when soundTarget is destroyed.
  void StartSound();

  // Members are built in the order of declaration, so the manager's constructor must not read
  // spawnPoint or soundTarget through the fish.
  PondFishStateManager stateManager{*this};
  engine::Vector3 spawnPoint;
  engine::Ref<engine::SceneObject> soundTarget;

 private:
  StateManager& States() override { return stateManager; }
  void OnModelLoaded() override;
};

class PondFishStateAppear final : public PondFishState {
 public:
  explicit PondFishStateAppear(const engine::Vector3& spawnPoint)
      : PondFishState(E_POND_FISH_STATE::APPEAR), spawnPoint(spawnPoint) {}
  void Enter() override;
  void Update() override;

 private:
  engine::Vector3 spawnPoint;
};

class PondFishStateRunAround final : public PondFishState {
 public:
  PondFishStateRunAround() : PondFishState(E_POND_FISH_STATE::RUN_AROUND) {}
  void Enter() override;
  void Update() override;
  // Hides the wake when the state ends, so that the next state does not inherit it.
  void Leave() override { fish->ShowWake(false); }

 private:
  float distance = 1;
};

class PondFishStateBite final : public PondFishState {
 public:
  explicit PondFishStateBite(bool failed) : PondFishState(E_POND_FISH_STATE::BITE), failed(failed) {}
  void Enter() override;
  void Update() override;
  void Leave() override;

 private:
  // Both outcomes share the ID BITE, so GetCurrentPondFishState does not tell a failed bite from a
  // good one.
  bool failed;
};

class PondFishStateShake final : public PondFishState {
 public:
  PondFishStateShake() : PondFishState(E_POND_FISH_STATE::SHAKE) {}
  // Entering again while the sound still plays starts no second one, because StartSound tests for
  // that.
  void Enter() override { fish->StartSound(); }
};

class PondFishStateResist final : public PondFishState {
 public:
  PondFishStateResist();
  void Enter() override;
  void Update() override;
  void Leave() override;

 private:
  engine::Ref<engine::SceneObject> fx;
  float resistTime;
};

class PondFishStateNotResist final : public PondFishState {
 public:
  PondFishStateNotResist();
  void Enter() override;
  void Update() override;
  // Puts the speed back to 1, so that a speed set during the rest does not carry over into the
  // next state.
  void Leave() override { fish->animSpeed = 1; }

 private:
  float nonResistTime;
};

class PondFishStateCatched final : public PondFishState {
 public:
  PondFishStateCatched() : PondFishState(E_POND_FISH_STATE::CATCHED) {}
  void Enter() override;
};

class PondFishStateDisappear final : public PondFishState {
 public:
  PondFishStateDisappear() : PondFishState(E_POND_FISH_STATE::DISAPPEAR) {}
  void Enter() override;
  void Update() override;
};
