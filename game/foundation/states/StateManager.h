#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Ref.h"

#include <memory>

class StateBase;
class StateWaitForSeconds;
namespace engine {
class Routine;
}

// Keeps its owner (the camera, a character, a fish, the weather, the player's touches) in one state at a time. The
// owner calls Update() every frame, and OnDisable() and OnEnable() when it is disabled and enabled, so that the pauses
// of a state's routine do not run on meanwhile.
class StateManager : public engine::Watchable {
 public:
  StateManager();
  ~StateManager() override;
  StateManager(const StateManager&) = delete;
  StateManager& operator=(const StateManager&) = delete;

  // Returns false and changes nothing if the current state has the same ID and `reset` is false.
  bool ChangeState(std::shared_ptr<StateBase> nextState, bool reset);
  void Update();
  void OnDisable();
  void OnEnable();

  virtual const std::shared_ptr<StateBase>& GetCurrentState() const { return currentState_; }
  // Returns 0 if there is no state or it is not a StateBaseEx.
  int GetCurrentStateTag() const;
  // Removes the current state without calling its Leave() or Release().
  virtual void ClearState();
  // Leaves, releases and removes the current state.
  virtual void ReleaseState();

  // The current state's id.
  engine::ReactiveValue<int> StateID{0};

 protected:
  virtual void OnChangeState(const std::shared_ptr<StateBase>& /*previous*/,
                             const std::shared_ptr<StateBase>& /*next*/) {}
  // Called before a new state is entered. Owners override this to give the state a reference to themselves.
  virtual void OnSetupState(const std::shared_ptr<StateBase>& /*state*/, bool /*reset*/) {}

 private:
  void UpdateStateEx();

  std::shared_ptr<StateBase> currentState_;
  std::shared_ptr<engine::Routine> currentRoutine_;  // belongs to currentState_ and is destroyed before it
  std::shared_ptr<StateWaitForSeconds> currentYield_;
};
