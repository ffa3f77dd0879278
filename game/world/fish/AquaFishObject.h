#pragma once

#include "game/world/fish/FishBody.h"

namespace engine {
class BoxCollider;
}

enum class E_AQUA_FISH_STATE : std::int32_t { NONE = 0, IDLE = 1, RUN = 2, APPEAR = 3, DISAPPEAR = 4 };

class AquaFishObject;
using AquaFishState = StateOfFish<AquaFishObject>;
using AquaFishStateManager = StateManagerOfFish<AquaFishObject>;

// A fish in a tank. It swims from one point to the next, always at the depth at which it appeared, and rests in
// between.
class AquaFishObject final : public FishBody {
 public:
  void SetResourceInfo(std::int32_t fishID, std::string model, std::string animSet, float walk, float run, float radius,
                       engine::Vector2 depth, engine::BoxCollider* tank);
  void Update() override;

  void ChangeState(std::shared_ptr<AquaFishState> state) { stateManager.ChangeState(std::move(state), false); }
  E_AQUA_FISH_STATE GetCurrentFishState() const { return stateManager.CurrentID<E_AQUA_FISH_STATE>(); }
  engine::Vector3 GetRandomPositionInBoundary() const;
  void MoveTo(const engine::Vector3& point);

  float turningRadius = 0;    // distance that the fish keeps from the glass
  engine::Vector2 aquaDepth;  // distances that the fish keeps from the bed (x) and from the surface (y)
  engine::Ref<engine::BoxCollider> boundary;
  AquaFishStateManager stateManager{*this};

 private:
  StateManager& States() override { return stateManager; }
  bool HasWake() const override { return false; }
  void OnModelLoaded() override;
};

class AquaFishStateAppear final : public AquaFishState {
 public:
  AquaFishStateAppear() : AquaFishState(E_AQUA_FISH_STATE::APPEAR) {}
  void Enter() override;
  void Update() override;
};

class AquaFishStateRun final : public AquaFishState {
 public:
  AquaFishStateRun() : AquaFishState(E_AQUA_FISH_STATE::RUN) {}
  void Enter() override;
  void Update() override;

 private:
  bool IsNearTarget() const { return fish->distanceToStop < 1; }

  bool isWalk = false;  // the fish glides slowly over the last metre
};

class AquaFishStateIdle final : public AquaFishState {
 public:
  AquaFishStateIdle() : AquaFishState(E_AQUA_FISH_STATE::IDLE) {}
  void Enter() override;
  void Update() override;

 private:
  int length = 0;  // seconds of rest
};
