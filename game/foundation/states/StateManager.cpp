/*
 * Runs one state at a time, either through its Update() or through the routine from its Run().
 * ChangeState() leaves the old state before it enters the new one. Enter() or a routine's step may
 * call ChangeState() again, so the code compares the current state or routine once more after such
 * calls. The wait belongs to the current routine and is dropped together with it.
 */
#include "game/foundation/states/StateManager.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/ComponentType.h"
#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateYieldInstruction.h"

#include <stdexcept>

StateManager::StateManager() = default;
StateManager::~StateManager() = default;

bool StateManager::ChangeState(std::shared_ptr<StateBase> nextState, bool reset) {
  if (!nextState) throw std::invalid_argument("There is no state to change to");
  if (currentState_ && currentState_->ID == nextState->ID && !reset) return false;

  OnChangeState(currentState_, nextState);
  ReleaseState();
  currentState_ = nextState;
  nextState->SetManager(this);
  nextState->ResetTime();
  OnSetupState(nextState, reset);
  nextState->Enter();
  if (currentState_ != nextState) return true;  // Enter() has changed to another state

  StateID = nextState->ID;
  // Tested again because a listener of StateID may have changed the state.
  if (currentState_ != nextState) return true;
  if (auto* state = dynamic_cast<StateBaseEx*>(nextState.get())) {
    auto routine = std::make_shared<engine::Routine>(state->Run());
    // An empty routine, as the default Run() returns, is not kept, so the state's own Update() is
    // called instead.
    if (*routine) currentRoutine_ = std::move(routine);
  }
  return true;
}

void StateManager::Update() {
  // The state may be replaced while it runs, so this reference keeps it alive until it returns.
  auto state = currentState_;
  if (!state) return;
  currentRoutine_ ? UpdateStateEx() : state->Update();
}

void StateManager::UpdateStateEx() {
  if (currentYield_ && !currentYield_->IsCompleted()) return;
  currentYield_.reset();

  // This copy keeps the routine alive during Step(), even if the step replaces the state.
  auto routine = currentRoutine_;
  // If the step has changed the state, the old routine's wait must not be stored for the new one.
  // A finished routine stays in place, so the state's Update() is not called after it either.
  if (!routine->Step() || routine != currentRoutine_) return;
  currentYield_ = std::dynamic_pointer_cast<StateWaitForSeconds>(routine->CurrentWait());
  if (routine->CurrentRoutine() || (routine->CurrentWait() && !currentYield_)) {
    const StateBase& state = *currentState_;
    engine::LogError("{} yields what no state waits for: only a frame or a StateWaitForSeconds will do.",
                     engine::ReadableName(typeid(state)));
  }
}

void StateManager::OnDisable() {
  if (currentYield_) currentYield_->OnDisable();
}

void StateManager::OnEnable() {
  if (currentYield_) currentYield_->OnEnable();
}

int StateManager::GetCurrentStateTag() const {
  auto* state = dynamic_cast<const StateBaseEx*>(currentState_.get());
  return state ? state->GetTag() : 0;
}

void StateManager::ClearState() {
  currentYield_.reset();
  currentRoutine_.reset();
  currentState_.reset();
}

void StateManager::ReleaseState() {
  if (auto state = currentState_; state && !state->Invalid) {
    // Set before Leave(), so that a change of state from within Leave() does not leave this state
    // a second time.
    state->Invalid = true;
    state->Leave();
    state->Release();
  }
  // The qualified name calls this class's version even if a derived class overrides ClearState().
  StateManager::ClearState();
}
