#pragma once

#include "game/world/fish/FishBody.h"

class SplineIterator;

enum class E_WILD_FISH_STATE : std::int32_t { NONE = 0, IDLE = 1, RUN = 2, APPEAR = 3, DISAPPEAR = 4 };

class WildFishObject;
using WildFishState = StateOfFish<WildFishObject>;
using WildFishStateManager = StateManagerOfFish<WildFishObject>;

// The place of a wild fish in its flock. The leader moves a point along the path, and each fish keeps its offset from
// that point.
struct PlaceInFlock {
  std::int64_t flockID = 0;
  bool leader = false;
  std::shared_ptr<SplineIterator> pathIterator;
  engine::Vector3 positionOffset;
};

// A fish that swims past and cannot be caught.
class WildFishObject final : public FishBody, public PlaceInFlock {
 public:
  void SetResourceInfo(std::int32_t fishID, std::string model, std::string animSet, float walk, float run,
                       const PlaceInFlock& place);
  void Update() override;
  void ChangeState(std::shared_ptr<WildFishState> state) { stateManager.ChangeState(std::move(state), false); }

  WildFishStateManager stateManager{*this};

 private:
  StateManager& States() override { return stateManager; }
  void OnModelLoaded() override;
  void FollowPath();
};

class WildFishStateAppear final : public WildFishState {
 public:
  WildFishStateAppear() : WildFishState(E_WILD_FISH_STATE::APPEAR) {}
  void Enter() override;
};

// When the leader has disappeared, its whole flock is removed.
class WildFishStateDisappear final : public WildFishState {
 public:
  explicit WildFishStateDisappear(bool dueToLifetime)
      : WildFishState(E_WILD_FISH_STATE::DISAPPEAR), dueToLifetime(dueToLifetime) {}
  void Enter() override;
  void Update() override;

 private:
  bool dueToLifetime;
};
