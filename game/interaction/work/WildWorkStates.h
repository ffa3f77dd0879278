#pragma once

#include "game/interaction/work/WorkStateBase.h"

class ObjectController;
namespace engine {
class Slider;
}

// The player drags over things of the wild, and the character then works on one after the other. A gauge over its head
// shows the progress.
class WildWorkState : public WorkStateBase {
 public:
  explicit WildWorkState(engine::SceneObject* first);

  std::int16_t GetReservedItemCount(std::int32_t /*stuffRefID*/) const { return -1; }
  std::int16_t GetReservedBarnStorage() const { return 1; }
  void UpdateGauge();

  void Enter() override;
  void Update() override;
  void Leave() override;

 protected:
  virtual std::shared_ptr<ObjectController> ControllerOf(const engine::SceneObject* target) const = 0;
  bool OnCheckStorage(engine::SceneObject* target, Kivra::Blueprint::StuffType& storageType) override;
  void OnAddTarget(const Selection& selection) override;

  bool playerIdle = false;

 private:
  engine::Ref<engine::Slider> gaugeSlider;
  int targetCount = 0;
  float currentZoomRate = 0;
  std::vector<std::shared_ptr<ObjectController>> locked_;
};

// The player digs up shellfish. Each has a request of its own, which is sent when the character sets off.
class UIStateShellfishPick final : public WildWorkState {
 public:
  using WildWorkState::WildWorkState;

  void TryAllTargets() override;

 protected:
  std::shared_ptr<ObjectController> ControllerOf(const engine::SceneObject* target) const override;
  bool OnCheckTarget(engine::SceneObject* target) override;
  void TryToNextTarget(const Selection& selection) override;
};

// For wild sites. No action starts this state yet, and it sends no requests.
class UIStateWildGather final : public WildWorkState {
 public:
  using WildWorkState::WildWorkState;

 protected:
  std::shared_ptr<ObjectController> ControllerOf(const engine::SceneObject* target) const override;
};
