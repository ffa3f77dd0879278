#pragma once

#include "game/foundation/Action.h"
#include "game/world/traits/PoolableComponent.h"

#include <memory>
#include <vector>

// Runs the routines of one object strictly one after another, so that a crop's growth or an animal's moves never
// overlap. Many objects pause it until their model is loaded. When the object is switched off and on again, it
// continues where it was.
class TraitCoroutineQ final : public PoolableComponent {
 public:
  // The routine may begin inside this call.
  void Enqueue(engine::Routine routine);
  void Enqueue(Core::Action<> action);
  void EnqueueFrameDelay(int frames);
  // Lets the object's queue wait for a frame and then run the action. Use this to enter a state while another one is
  // being left: if it were entered at once, it would not last.
  static void EnqueueInNextFrame(engine::SceneObject* object, Core::Action<> action);

  // Does not stop a routine at once, but usually after its next wait. After Resume() the routine repeats that wait.
  void Pause() { paused_ = true; }
  void Resume();
  bool HasRoutines() const { return current_ || !routines_.empty(); }
  // May be called from within one of the routines. Does not end a pause.
  void StopAll();

  void OnEnable() override;
  void OnDisable() override;
  void OnFreePool() override { StopAll(); }

 private:
  enum class Stepped { Waits, Ended, Stopped };

  void TryToStartConsume();
  void StopConsume();
  engine::Routine ConsumeQueue();
  // Returns Stopped if the step has stopped the queue or destroyed this component. The caller must then return at once.
  Stepped StepCurrent();

  // A vector, because the queue is short, and empty in most objects.
  std::vector<std::shared_ptr<engine::Routine>> routines_;
  std::shared_ptr<engine::Routine> current_, stepping_;
  unsigned stops_ = 0;
  bool active_ = false, paused_ = false;
};
