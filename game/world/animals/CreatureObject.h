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

// A creature in the scene, and the base of the pets. It idles, walks and runs with the clips that it is given, straight
// or along a path, and steps the routine that is its state.
class CreatureObject : public OverlayObject {
 public:
  using Handler = GOAction<>::Pointer;
  enum class MoveType { None, Ground_OnePoint, Ground_Path };
  enum class InternalAnimState { Undefined, None, Idle, Walk, Run, Custom };

  static constexpr float CrossFadeTime = 0.2f;
  static constexpr float FallingHeight = 5;  // it steps down no further

  void InitStateManager();
  // Takes the clips of the set, unless the model brings its own, and forgets which is for what.
  void InitAnimation(int bundleNumber, const std::string& animSetName);

  // With autoIdle it returns to that clip by itself.
  void SetAnimIdle(std::string_view clip, bool autoIdle);
  // Played now and then while it idles.
  void SetAnimExtraIdle(std::string_view clip) { animClipIdles.emplace_back(clip); }
  void SetAnimWalk(std::string_view clip, float walkSpeed);
  // It runs when more than runThreshold is left of the way, until less than walkThreshold is.
  void SetAnimRun(std::string_view clip, float runSpeed, float runThreshold, float walkThreshold);

  // Both give the seconds after which the next clip is due; 0 when there is no such clip.
  float PlayAnimation(std::string_view clip, float normalizedTime);
  float ChangeAnimation(std::string_view clip, bool reset, float normalizedTime);
  engine::AnimationState* GetAnimationClip(std::string_view clip) const;
  void StopAnimation() { SetIdleState(0); }
  void SetIdleState(int index);
  void SetNextIdleTime();
  // Of the idle clip that plays; 0 is the usual one.
  int IdleIndex() const { return idleIndex; }

  void SetMoveType(MoveType type) { moveType = type; }
  // From now on MoveTo goes around what is in the way.
  void PreparePathMove();
  // The handler runs once, when the move has ended.
  void MoveTo(float x, float y, Handler stopHandler);
  // Straight there, and then it turns as that is turned.
  void MoveToTransform(engine::SceneObject* target, Handler stopHandler);
  // Through these logic points, until so much of the way is left.
  void MovePath(std::vector<engine::Vector3> points, float stopDistance, Handler stopHandler);
  void InternalMoveTo(float x, float y, float stopDistance, Handler onReached, Handler onCanceled);
  // The stop handler is not run.
  void Stop();

  // Hangs a thing on the bone whose name ends so. One from before stays where it is.
  engine::SceneObject* EquipSocketItem(std::string_view socketName, int bundleNumber, std::string_view resName);
  void UnequipSocketItem();

  // Nothing ends the present one.
  void ChangeState(std::shared_ptr<CreatureState> state);
  // The routine pauses with a StateWaitForSeconds.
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
  // x and y are logic, z is the ground's height.
  std::vector<engine::Vector3> Path;
  std::vector<float> PathDistancesToTarget;
  float forwardLook = 1;           // it aims so far ahead on the path
  float pickNextWaypointDist = 1;  // and for the next corner when it is so near to one
  float endReachedDistance = 0.005f;
  bool targetReached = false;
  engine::Vector3 lastFoundWaypointPosition;
  double lastFoundWaypointTime = 0;

 protected:
  std::shared_ptr<CreatureStateManager> stateManager;
  engine::Ref<engine::SceneObject> bip;  // the root of its bones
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
  // Gives what is left of the way.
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
  // Where its clip was: clips stop while the object is inactive.
  engine::Ref<engine::AnimationState> currentAnimState;
  float currentAnimPlayTime = 0;
  engine::Vector2 pathTargetPosition;
  float pathStopAtDistance = 0;
  std::size_t currentWaypointIndex = 0;
};
