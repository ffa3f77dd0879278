#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Guarded.h"

class StateManager;

// What something with modes is at just now: a character that walks, a fish that is caught, a camera that follows. A
// state lives once: it is entered, updated and left, and then another one takes its place.
class StateBase : public engine::Watchable {
 public:
  explicit StateBase(int id = 0) : ID(id) {}
  StateBase(const StateBase&) = delete;
  StateBase& operator=(const StateBase&) = delete;

  virtual void Enter() {}
  virtual void Leave() {}
  virtual void Update() {}

  // Seconds of game time since it was entered or its time was last reset.
  float StateTime() const;
  void ResetTime();
  void SetManager(engine::Ref<StateManager> newManager) { manager = newManager; }

  // Ends what was added, and the callbacks that the state guards; what comes later ends at once.
  void Release() {
    disposablesOnRelease_.End();
    EndLife();
  }
  void AddDisposableOnRelease(engine::Subscription disposable) { disposablesOnRelease_.Add(std::move(disposable)); }

  int ID;                // as a rule from the enumeration of its owner's states
  bool Invalid = false;  // it was left, and is not left again

 protected:
  engine::Ref<StateManager> manager;

 private:
  double stateBeginAt_ = 0;
  engine::SubscriptionSet disposablesOnRelease_;
};
