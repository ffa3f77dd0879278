#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/scene/GOAction.h"
#include "game/world/objects/OverlayObject.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class CreatureState;
class CreatureStateManager;
class TraitPropAnimEvents;
namespace engine {
class Animation;
class AnimationState;
class Path;
}  // namespace engine

// The scene object of a creature, and the base of the pets. It moves straight or along a path, plays the clips that
// were set for standing, walking and running, and runs the routine of its state.
class CreatureObject : public OverlayObject {
 public:
  using Handler = GOAction<>::Pointer;
  enum class MoveType { None, Ground_OnePoint, Ground_Path };
  enum class InternalAnimState { Undefined, None, Idle, Walk, Run, Custom };

  static constexpr float CrossFadeTime = 0.2f;
  static constexpr float FallingHeight = 5;  // how far down to look for ground at the next step

  void InitStateManager();
  // Adds the clips of the set, unless the model has clips of its own. Resets which clips are used for standing, walking
  // and running.
  void InitAnimation(int bundleNumber, const std::string& animSetName);

  // Sets the usual idle clip. If `autoIdle` is true, the creature returns to it by itself.
  void SetAnimIdle(std::string_view clip, bool autoIdle);
  // Adds a clip that is played now and then while the creature stands.
  void SetAnimExtraIdle(std::string_view clip) { animClipIdles.emplace_back(clip); }
  void SetAnimWalk(std::string_view clip, float walkSpeed);
  // The creature begins to run when more than `runThreshold` of its way is left, and walks again when less than
  // `walkThreshold` is left.
  void SetAnimRun(std::string_view clip, float runSpeed, float runThreshold, float walkThreshold);

  // Both return the seconds after which the next clip should start, or 0 if there is no such clip.
  float PlayAnimation(std::string_view clip, float normalizedTime);
  float ChangeAnimation(std::string_view clip, bool reset, float normalizedTime);
  engine::AnimationState* GetAnimationClip(std::string_view clip) const;
  void StopAnimation() { SetIdleState(0); }
  void SetIdleState(int index);
  void SetNextIdleTime();
  // Number of the idle clip that is playing. 0 is the usual one.
  int IdleIndex() const { return idleIndex; }

  void SetMoveType(MoveType type) { moveType = type; }
  // After this call, MoveTo() finds a path around obstacles.
  void PreparePathMove();
  // `stopHandler` is called at most once, when the creature arrives or the move along a path is cancelled.
  void MoveTo(float x, float y, Handler stopHandler);
  // Moves straight to the target and then turns in the target's direction.
  void MoveToTransform(engine::SceneObject* target, Handler stopHandler);
  // Moves through these points, in logic coordinates, until only `stopDistance` of the way is left.
  void MovePath(std::vector<engine::Vector3> points, float stopDistance, Handler stopHandler);
  void InternalMoveTo(float x, float y, float stopDistance, Handler onReached, Handler onCanceled);
  // Stops the move without calling its stop handler.
  void Stop();

  // Attaches an item to the bone whose name ends with `socketName`. An item that was attached before stays there.
  engine::SceneObject* EquipSocketItem(std::string_view socketName, int bundleNumber, std::string_view resName);
  void UnequipSocketItem();

  // nullptr ends the present state.
  void ChangeState(std::shared_ptr<CreatureState> state);
  // To pause, the routine yields a StateWaitForSeconds.
  void ChangeState(engine::Routine routine, int tag);
  int GetCurrentState() const;
  int GetCurrentStateTag() const;

  bool CheckCollision(engine::Vector2& nextTarget, float moveDelta, engine::Vector2& nextPosition,
                      std::uint32_t layerMask) override;
  virtual void OnPathNotFound(engine::Vector2 /*requestedTarget*/) {}
  virtual void OnTargetReached();
  virtual void OnTargetCanceled();

  void Awake() override { InitStateManager(); }
  void OnEnable() override;
  void Update() override;
  void OnDisable() override;
  void OnDestroy() override;

  bool debugMode = false;
  MoveType moveType = MoveType::None;
  InternalAnimState animState = InternalAnimState::Undefined;
  float walkSpeed = 0, runSpeed = 0;
  // x and y are logic coordinates, z is the height of the ground.
  std::vector<engine::Vector3> Path;
  std::vector<float> PathDistancesToTarget;
  float forwardLook = 1;           // how far ahead on the path the creature aims
  float pickNextWaypointDist = 1;  // at this distance from a corner it aims for the next one
  float endReachedDistance = 0.005f;
  bool targetReached = false;
  engine::Vector3 lastFoundWaypointPosition;
  double lastFoundWaypointTime = 0;

 protected:
  std::shared_ptr<CreatureStateManager> stateManager;
  engine::Ref<engine::SceneObject> bip;  // the root of the creature's bones
  engine::Ref<engine::Animation> anim;

 private:
  void UpdateAnimState();
  void UpdateIdle();
  void UpdateOnePointMove();
  void UpdatePathMove();
  void Advance();
  void SetGait(InternalAnimState gait);
  void RunStopHandler();

  void OnPathComplete(engine::Vector2 requested, const engine::Path& found, float stopDistance);
  void FollowPath();
  // Returns how much of the way is left.
  float StepAlongPath(engine::Vector2 position);
  engine::Vector2 LookAhead(engine::Vector2 position, engine::Vector2 start, engine::Vector2 end) const;

  engine::Ref<TraitPropAnimEvents> animEvents;
  std::vector<std::string> animClipIdles{""};
  std::string animClipWalk, animClipRun;
  bool autoIdle = false;
  float runThreshold = 0, walkThreshold = 0;
  int idleIndex = 0;
  double nextIdleCheckAt = 0;
  engine::Ref<engine::SceneObject> socketItem;
  Handler moveStopHandler, pathReachedAction, pathCanceledAction;
  // The clip and its position, from which it continues when the object is activated again.
  engine::Ref<engine::AnimationState> currentAnimState;
  float currentAnimPlayTime = 0;
  engine::Vector2 pathTargetPosition;
  float pathStopAtDistance = 0;
  std::size_t currentWaypointIndex = 0;
};
