#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Guarded.h"

class StateManager;

// A state of a character, a fish, a camera or the like. A state object is used once: it is entered, updated and left,
// and then another one replaces it.
class StateBase : public engine::Watchable {
 public:
  explicit StateBase(int id = 0) : ID(id) {}
  StateBase(const StateBase&) = delete;
  StateBase& operator=(const StateBase&) = delete;

  virtual void Enter() {}
  virtual void Leave() {}
  virtual void Update() {}

  // Returns the seconds of game time since the state was entered or ResetTime() was called.
  float StateTime() const;
  void ResetTime();
  void SetManager(engine::Ref<StateManager> newManager) { manager = newManager; }

  // Ends the subscriptions that were added, and the callbacks that engine::Guarded() made for this state. Subscriptions
  // that are added afterwards end at once.
  void Release() {
    disposablesOnRelease_.End();
    EndLife();
  }
  void AddDisposableOnRelease(engine::Subscription disposable) { disposablesOnRelease_.Add(std::move(disposable)); }

  int ID;                // usually from the enumeration of its owner's states
  bool Invalid = false;  // whether the state has been left, so that it is not left twice

 protected:
  engine::Ref<StateManager> manager;

 private:
  double stateBeginAt_ = 0;
  engine::SubscriptionSet disposablesOnRelease_;
};
