#pragma once

#include "game/foundation/Action.h"
#include "game/world/traits/PoolableComponent.h"

#include <memory>
#include <vector>

// Runs the routines of one object strictly one after another, so that a crop's growth or an animal's moves never
// overlap. It is held while the object has no model yet, and goes on where it was when the object has been switched
// off.
class TraitCoroutineQ final : public PoolableComponent {
 public:
  // With nothing before it, it begins inside this call.
  void Enqueue(engine::Routine routine);
  void Enqueue(Core::Action<> action);
  void EnqueueFrameDelay(int frames);

  // Takes effect when the routine that runs has come out of its next wait, which it waits once more after Resume.
  void Pause() { paused_ = true; }
  void Resume();
  bool HasRoutines() const { return current_ || !routines_.empty(); }
  // Also from within one of them. It stays paused if it was.
  void StopAll();

  void OnEnable() override;
  void OnDisable() override;
  void OnFreePool() override { StopAll(); }

 private:
  enum class Stepped { Waits, Ended, Stopped };

  void TryToStartConsume();
  void StopConsume();
  engine::Routine ConsumeQueue();
  // Stopped: the step has stopped the consumer or destroyed this, which must not be touched then.
  Stepped StepCurrent();

  std::vector<std::shared_ptr<engine::Routine>> routines_;  // few at a time, and most objects never have one
  std::shared_ptr<engine::Routine> current_, stepping_;
  unsigned stops_ = 0;
  bool active_ = false, paused_ = false;
};
