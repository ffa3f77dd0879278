/*
 * Declares the states of a wild animal and the manager that ties them to it. A state is created
 * without an owner; the manager hands it the animal in OnSetupState(). From then on the state
 * itself reads the animal's remaining way or its own time and asks the animal to change to the
 * next state.
 */
#pragma once

#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateManager.h"
#include "game/world/animals/AnimalObject.h"

// Base of the states of a wild animal.
class AnimalState : public StateBaseEx {
 public:
  explicit AnimalState(E_ANIMAL_STATE id) : StateBaseEx(static_cast<int>(id)) {}
  void Setup(engine::Ref<AnimalObject> owner) { animal = owner; }

 protected:
  engine::Ref<AnimalObject> animal;
};

class AnimalStateManager final : public StateManager {
 public:
  // The manager keeps the animal only to pass it on to each AnimalState it sets up.
  explicit AnimalStateManager(engine::Ref<AnimalObject> animal) : animal(animal) {}

 protected:
  void OnSetupState(const std::shared_ptr<StateBase>& state, bool reset) override;

 private:
  engine::Ref<AnimalObject> animal;
};

// Lasts until the animal has a way to go, then gives way to walking.
class AnimalStateIdle final : public AnimalState, public StandingState {
 public:
  AnimalStateIdle() : AnimalState(E_ANIMAL_STATE::IDLE) {}
  void Enter() override;
  void Update() override;
};

// The animal looks around for a few seconds.
class AnimalStateGuard final : public AnimalState {
 public:
  AnimalStateGuard() : AnimalState(E_ANIMAL_STATE::GUARD) {}
  void Enter() override;
  void Update() override;

 private:
  // Seconds to stand guard, drawn anew in Enter().
  float length = 0;
};

// Falls back to idle at the end of the way and changes to running when more than 4 is left.
class AnimalStateWalk final : public AnimalState {
 public:
  AnimalStateWalk() : AnimalState(E_ANIMAL_STATE::WALK) {}
  void Enter() override;
  void Update() override;
};

class AnimalStateRun final : public AnimalState {
 public:
  AnimalStateRun() : AnimalState(E_ANIMAL_STATE::RUN) {}
  void Enter() override;
  void Update() override;
};

// The animal runs away from the player, fades out and leaves the town.
class AnimalStateDisappear final : public AnimalState {
 public:
  AnimalStateDisappear() : AnimalState(E_ANIMAL_STATE::DISAPPEAR) {}
  void Enter() override;
  void Update() override;
};
