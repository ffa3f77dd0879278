#pragma once

#include "engine/routine/Routine.h"
#include "game/world/objects/ModelHolder.h"

#include <memory>
#include <string>

class StateBase;
class StateManager;
class TraitCoroutineQ;
namespace engine {
class Animation;
}

// Base of the states in which an animal only stands until it has a way to go. Such an animal is not updated every
// frame.
class StandingState {
 public:
  virtual ~StandingState() = default;
};

// Base of wild animals and livestock. The model is loaded later; until then, requested changes of state wait in the
// routine queue.
class AnimalHolder : public ModelHolder {
 public:
  static constexpr float crossFadeTime = 0.3f;

  float WalkSpeed() const { return walkSpeed; }
  float RunSpeed() const { return runSpeed; }
  bool HasWayToGo() const { return distanceToStop > 0.0001f; }

  // Chooses what the animal does now. If `forced` is true, its state starts again even if it stays the same.
  virtual void UpdateState(bool forced) = 0;
  void EnqueueUpdateState(bool forced);
  void ChangeState(std::shared_ptr<StateBase> state, bool reset);
  void EnqueueChangeState(std::shared_ptr<StateBase> state, bool reset);
  // Returns the seconds after which the next clip should start, or 0 if there is no model or no such clip.
  float ChangeAnimation(const std::string& clip, bool reset, float normalizedTime = 0);
  void StopWander() { stopCoroutine = true; }

  void Awake() override;
  void OnEnable() override;
  void Update() override;

 protected:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;

  // Returns the number of the present state, or of the first state if the animal has none yet.
  int CurrentStateID() const;
  TraitCoroutineQ& Queue() const;
  void SetupAnimation(engine::SceneObject* animated, int setBundleNumber);
  // Starts a routine that lets the animal wander, and stops the previous one.
  void StartWander(engine::Routine wander);
  // Creates or removes the shadow, depending on the quality setting. Returns the shadow if it has just been created,
  // otherwise nullptr.
  engine::SceneObject* UpdateShadow();

  std::shared_ptr<StateManager> stateManager;
  std::string boneName;  // name of the animal's set of clips
  float walkSpeed = 0, runSpeed = 0;
  bool stopCoroutine = false;

 private:
  engine::Ref<engine::Animation> modelAnim;
  engine::Ref<engine::SceneObject> fxShadow;
  engine::RoutineHandle wander_;
  bool isStanding_ = false;  // whether the present state is a StandingState
};
