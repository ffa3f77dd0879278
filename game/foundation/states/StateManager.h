#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Ref.h"

#include <memory>

class StateBase;
class StateYieldInstruction;
namespace engine {
class Routine;
}

// Keeps something with modes (the camera, a character, a fish, the weather, the player's touches) in one state at a
// time. Its owner updates it once a frame, and tells it when it is disabled and enabled again, so that a state's timed
// pause stands still meanwhile.
class StateManager : public engine::Watchable {
 public:
  StateManager();
  ~StateManager() override;
  StateManager(const StateManager&) = delete;
  StateManager& operator=(const StateManager&) = delete;

  // False, and nothing changes, when a state with this id is current already and is not to be reset.
  bool ChangeState(std::shared_ptr<StateBase> nextState, bool reset);
  void Update();
  void OnDisable();
  void OnEnable();

  virtual const std::shared_ptr<StateBase>& GetCurrentState() const { return currentState_; }
  // 0 for none and for plain states.
  int GetCurrentStateTag() const;
  // Empties the manager without a word to the state.
  virtual void ClearState();
  // Leaves and releases the state and empties the manager.
  virtual void ReleaseState();

  // The current state's id.
  engine::ReactiveValue<int> StateID{0};

 protected:
  virtual void OnChangeState(const std::shared_ptr<StateBase>& /*previous*/,
                             const std::shared_ptr<StateBase>& /*next*/) {}
  // The place to hand a new state its owner.
  virtual void OnSetupState(const std::shared_ptr<StateBase>& /*state*/, bool /*reset*/) {}

 private:
  void UpdateStateEx();

  std::shared_ptr<StateBase> currentState_;
  std::shared_ptr<engine::Routine> currentRoutine_;  // of currentState_, and gone before it
  std::shared_ptr<StateYieldInstruction> currentYield_;
};
