#pragma once

#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateManager.h"

#include <utility>

class CreatureObject;

// Base of the states of creatures and pets.
class CreatureState : public StateBaseEx {
 public:
  using StateBaseEx::StateBaseEx;
  void Setup(engine::Ref<CreatureObject> owner) { creature = owner; }

 protected:
  engine::Ref<CreatureObject> creature;
};

// A state that runs a routine of the code that controls the creature. The tag tells other code what the routine does.
class CreatureStateUnnamed final : public CreatureState {
 public:
  CreatureStateUnnamed(engine::Routine routine, int tag) : CreatureState(1), routine(std::move(routine)), tag(tag) {}

  int GetTag() const override { return tag; }
  engine::Routine Run() override { return std::move(routine); }

 private:
  engine::Routine routine;
  int tag;
};

class CreatureStateManager final : public StateManager {
 public:
  explicit CreatureStateManager(engine::Ref<CreatureObject> creature) : creature(creature) {}

 protected:
  void OnSetupState(const std::shared_ptr<StateBase>& state, bool /*reset*/) override {
    if (auto* own = dynamic_cast<CreatureState*>(state.get())) own->Setup(creature);
  }

 private:
  engine::Ref<CreatureObject> creature;
};
