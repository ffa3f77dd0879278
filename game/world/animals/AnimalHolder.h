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

// A state in which an animal only stands about until it has a way to go, so that nobody needs to ask it in each frame.
class StandingState {
 public:
  virtual ~StandingState() = default;
};

// What wild animals and livestock are alike in: the model comes late, and the changes of state that are asked for
// meanwhile wait for it in the routine queue.
class AnimalHolder : public ModelHolder {
 public:
  static constexpr float crossFadeTime = 0.3f;

  float WalkSpeed() const { return walkSpeed; }
  float RunSpeed() const { return runSpeed; }
  bool HasWayToGo() const { return distanceToStop > 0.0001f; }

  // Chooses what it should be doing. Forced, it begins that anew.
  virtual void UpdateState(bool forced) = 0;
  void EnqueueUpdateState(bool forced);
  void ChangeState(std::shared_ptr<StateBase> state, bool reset);
  void EnqueueChangeState(std::shared_ptr<StateBase> state, bool reset);
  // Gives the seconds after which the next clip is due; 0 without a model or such a clip.
  float ChangeAnimation(const std::string& clip, bool reset, float normalizedTime = 0);
  void StopWander() { stopCoroutine = true; }

  void Awake() override;
  void OnEnable() override;
  void Update() override;

 protected:
  engine::SceneObject* CreateModel() override;
  std::int64_t CreateModelAsync(LoadHandler handler) override;
  void DestroyModel(engine::SceneObject* model) override;

  // The first state of both kinds when it is in none.
  int CurrentStateID() const;
  TraitCoroutineQ& Queue() const;
  void SetupAnimation(engine::SceneObject* animated, int setBundleNumber);
  // In place of the routine that it wandered by so far.
  void StartWander(engine::Routine wander);
  // Gives the shadow when it has just been made. The quality may want none.
  engine::SceneObject* UpdateShadow();

  std::shared_ptr<StateManager> stateManager;
  std::string boneName;  // of its set of clips
  float walkSpeed = 0, runSpeed = 0;
  bool stopCoroutine = false;

 private:
  engine::Ref<engine::Animation> modelAnim;
  engine::Ref<engine::SceneObject> fxShadow;
  engine::RoutineHandle wander_;
  bool isStanding_ = false;  // in a StandingState
};
