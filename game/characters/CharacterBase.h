#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"
#include "engine/thrift/OrderedMap.h"
#include "game/characters/CharacterState.h"
#include "game/characters/MoveOptions.h"
#include "game/characters/states/EmotionState.h"
#include "game/core/assets/DelayLoaderManager.h"
#include "game/core/events/EventListener.h"
#include "game/data/grid/Grid.h"
#include "game/design/EquipmentSocket.h"
#include "game/foundation/scene/GOAction.h"
#include "game/world/objects/PhysicalObject.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {
class Animation;
class AnimationState;
class Path;
}  // namespace engine
class CharacterBoneProxy;
class CharacterFootDust;
class CharacterPartProxy;
class EquipmentResource;
class Fishingrod;
class PondFishingrod;
class TraitPropActionPoint;
class TraitVisibility;
enum class E_BUNDLE_TYPE : std::int32_t;

// The kind of clip that a character was last asked to play.
enum class CharacterAnimState : std::int32_t { None, Idle, Walk, Run, Other };

// Everybody who walks in the town: the player, visitors, townsfolk and hired workers. A character has a skeleton with
// what it wears, clips that are asked for by short names, one state for what its body does and one for what it feels,
// a way that it follows, and perhaps a prop that it sits on.
//
// Each topic has a file of its own: those in body/, and the equipment in looks/.
class CharacterBase : public PhysicalObject, public EventListener, public IResourceLoadable {
 public:
  enum class MoveType : std::int32_t { Undefined, UserControlled, Fixed, Waypoint, Follow, Path, UI };
  // What happens at the last waypoint. Only Loop goes on from there.
  enum class WaypointPlayMode : std::int32_t { Loop, PingPong, Once };
  // The names that clips have in an animation, by the keys under which the character asks for them.
  using ClipNames = std::unordered_map<std::string, std::string>;
  using EquipmentPointer = std::shared_ptr<const Kivra::Blueprint::Equipment>;
  using BoundAction = GOAction<>::Pointer;

  static constexpr float CrossFadeTime = 0.2f;
  static constexpr std::string_view AnimSetSuffix = "@";
  // It does not step down further than this.
  static constexpr float FallingHeight = 5;
  static constexpr std::string_view FIRE_FX_NAME = "FX_Fire_fireworks_901019_MonsterCostume";

  // -- Life. Whoever makes a character gives it bones, then clips, then clothes; and frees it before destroying it.
  void Awake() override;
  void Start() override;
  void Update() override;
  void OnDisable() override;
  void OnDestroy() override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;
  // Whatever it wore goes with the old skeleton.
  void InitBones(std::string_view boneName, Kivra::Blueprint::Gender gender);
  virtual void OnFreeResource();
  bool IsLoaded() const { return Loaded; }
  // Townsfolk do without some of what players and workers have.
  virtual bool IsNPC() const { return false; }
  // The signed-in player's own character.
  virtual bool IsPlayer() const { return false; }

  // -- What it does and feels.
  E_CHARACTER_STATE GetCurrentCharacterState() const;
  E_EMOTION_STATE GetEmotionState() const;
  CharacterStateManager& GetCharacterStateManager() { return stateManager; }
  // False, and nothing changes, when it is in a state of that id already and is not to begin anew.
  bool ChangeState(std::shared_ptr<CharacterState> state, bool reset = false);
  void ChangeState(std::shared_ptr<CharacterState> state, const Core::Action<>& onRefused);
  // Lights or puts out the monster costume's fire. True when it has burnt down.
  bool MonsterFire(bool on);

  // -- Where it is, and whether it is seen.
  void Hide();
  void Show();
  bool IsVisible() const;
  TraitVisibility* GetVisibility() const { return traitVisible.Get(); }
  // How brightly the lamps and the glowing things that it wears shine.
  virtual void ApplyLuminance(float pointLightValue, float glowValue);
  engine::Vector3 GetCameraLookAtPosition() const override;
  engine::Vector3 GetTargetLookAtPosition() const override;
  // Where the body is, which sits and jumps without the character's place changing.
  engine::Vector3 GetModelPosition();
  // Takes its place to where a clip has carried the body.
  void SyncToModelTransform();
  // Where signs and bubbles begin.
  engine::SceneObject* GetNeckTransform();
  static engine::SceneObject* FindChildRecursive(engine::SceneObject* parent, std::string_view name);

  // -- Clips. A name that begins with "m_" or "w_" is for one gender. Callers ask for short names, "walk01"; the key
  // adds the gender and the set of whatever overrides the clip, "m_ninja@run01".
  static bool IsValidAnimName(Kivra::Blueprint::Gender gender, std::string_view name);
  static std::string GetShortAnimName(Kivra::Blueprint::Gender gender, std::string_view name);
  static std::string GetFullAnimName(Kivra::Blueprint::Gender gender, std::string_view set, std::string_view name);
  static std::string GetActualAnimName(std::string_view set, std::string_view name);
  static int GetSocketAnimationPriority(EquipmentSocket socket);
  std::string GetHighPriorityClipFullName(Kivra::Blueprint::Gender gender, std::string_view setPrefix,
                                          std::string_view shortName) const;

  void InitAnimation(const std::vector<std::string>& setNames);
  void ResetGender(Kivra::Blueprint::Gender gender);
  void RemoveAllAnimSet();
  static void CopyAnims(engine::Animation* destination, engine::Animation* source, Kivra::Blueprint::Gender gender,
                        ClipNames* keys);
  // What it has added; nothing when there is no such set.
  ClipNames AddAnimSet(E_BUNDLE_TYPE bundleType, int bundleNumber, std::string_view setName);
  // A clip that is playing goes when it has stopped.
  void RemoveAnimSet(std::string_view setName);
  void ChangeEquipmentAnimSet(EquipmentResource& resource, bool removing);

  // Each gives the seconds until the clip ends or may be faded out; 0 when there is no such clip.
  float ChangeCharacterAnimation(std::string_view shortName, bool reset = false, bool allowSameAnim = false);
  float ChangeCharacterAnimation(std::string_view setPrefix, std::string_view shortName, bool reset,
                                 bool allowSameAnim);
  // One after another.
  float ChangeCharacterAnimation(std::vector<std::string> shortNames, bool reset, float fadeTime, bool allowSameAnim);
  // A clip of what it holds.
  float ChangeItemAnimation(EquipmentSocket socket, std::string_view clipName, bool reset);
  // The clip that was asked for last, if it has stopped.
  bool PlayAnim();
  void ResetAnim();
  void StopAnim();
  CharacterAnimState GetAnimState() const { return currentAnimState; }
  // Nothing when it has no such clip.
  engine::AnimationState* FindClip(std::string_view shortName) const;
  bool HasAnimation(std::string_view setPrefix, std::string_view shortName) const;
  bool HasAnimation(std::string_view shortName) const;
  // Seconds until the clip comes to its end the next time.
  float GetRemainedPlayingLength(std::string_view setPrefix, std::string_view shortName);
  // Of the body and of all that it wears.
  void SetAnimationSpeed(float speed);
  static void SetAnimSpeed(engine::Animation* animation, float speed);
  static void SetAnimSpeed(const std::vector<engine::Animation*>& animations, float speed);
  bool IsPartLoadingScheduled(EquipmentSocket socket) const;

  // -- What it wears and holds, and what its face says.
  void ChangeEquipment(EquipmentPointer equipment, bool equip, bool playAnim);
  void ClearEquipments();
  void EquipResource(EquipmentPointer equipment);
  void UnequipResource(std::int32_t equipmentID);
  std::shared_ptr<EquipmentResource> TryGetEquippedResourceBySocket(EquipmentSocket socket) const;
  std::shared_ptr<EquipmentResource> GetEquipment(EquipmentSocket socket, bool noScheduledLoading);
  std::shared_ptr<EquipmentResource> GetEquippedTool();
  void EnsurePartsLoaded();
  void OnLoadScheduledResource(const std::any& userData) override;
  void OnSetupPartResource(CharacterPartProxy& proxy, EquipmentResource& resource);
  void UpdateVisible();
  void SetEquipEffect();
  void SetBoostFX(engine::SceneObject* effect);
  void SetLinkedHairType(std::int32_t level);
  // For the parts that are set up from now on.
  void SetHairColorRefID(std::int32_t id) { HairColorRefID = id; }
  void SetSkinColorRefID(std::int32_t id) { SkinColorRefID = id; }
  CharacterBoneProxy* GetCharacterBoneProxy() const { return characterBoneProxy.Get(); }
  void ExpressEmotion(E_EMOTION_STATE emotion, Kivra::Blueprint::FacialExpressions expression);
  void ChangeFacialExpression(Kivra::Blueprint::FacialExpressions expression);
  void StopFacialExpression();
  // Gives the naked body back that it has until its clothes come.
  void FreeDefaultPart();

  // -- Steps and turns.
  // What all its speeds are multiplied with.
  float MoveSpeed() const;
  void Move(float speed) override;
  bool CheckCollision(engine::Vector2& nextTargetPos, float moveDelta, engine::Vector2& nextPos,
                      std::uint32_t layerMask) override;
  void UpdateGravity(bool smooth) override;
  void UpdatePhysicPos(bool smooth) override;
  // Uphill it gets slower for a while.
  void UpdateSpeedControl(float heightBefore, float heightAfter);
  void StopMove(bool lookAtCamera);
  bool IsMoving() const { return distanceToStop > 0.0001f; }
  bool IsArrived(bool tolerant) const;
  virtual void StandInPlace();
  void SetFixedMoveType();
  virtual void Follow(engine::SceneObject* target);
  virtual void ResetMove() {}
  virtual void ResetPosition() {}
  void TurnTo(float angle, Core::Action<> onComplete = {}, Core::Action<> onCancel = {});
  void TurnTo(const engine::Vector3& target, Core::Action<> onComplete = {}, Core::Action<> onCancel = {});
  void WarpTo(engine::Vector2 target);
  void GenerateFootDust(const Grid* grid);
  void SetRotateSpeed(float speed) { rotationSpeed = speed; }
  float GetRotateSpeed() const { return rotationSpeed; }

  // -- The prop that it sits, lies or plays on.
  // False when that place is taken.
  bool OccupyProp(TraitPropActionPoint* prop, engine::SceneObject* actionPoint);
  void UnoccupyProp();
  bool IsOccupyingProp() const { return static_cast<bool>(occupyingProp); }
  // Somebody has moved or turned it since it was taken.
  bool IsPropTransformChanged(const TraitPropActionPoint& prop) const;
  // Where the point would be if nobody had.
  void GetEndActionPoint(const TraitPropActionPoint* prop, const engine::SceneObject* actionPoint,
                         engine::Vector3& position, engine::Vector3& eulerAngles) const;
  // Where it stands; beside the prop, when it is on one.
  engine::Vector2 PlaceToStand() const;
  // Gets up toward the target, if it has to, and then acts. False when it cannot get up now.
  bool ReleasePropAndDoAction(const engine::Vector3& target, Core::Action<> action, ReleasePropOptions options);
  void CallAfterReleasePropHandler(BoundAction action, bool throughQueue, bool fallOnGround);

  // -- Ways. A move ends with one of its two actions: it has arrived, or it was refused, blocked, stopped or replaced.
  void MoveTo(const engine::Vector3& target, float stopDistance, Core::Action<> onReached, Core::Action<> onCanceled,
              ReleasePropOptions releaseOptions = {}, MoveToOptions moveOptions = {});
  void MoveTo(const engine::Vector3& target, float stopDistance, BoundAction onReached, BoundAction onCanceled,
              ReleasePropOptions releaseOptions);
  void MoveTo(const engine::Vector3& target, float stopDistance, std::shared_ptr<CharacterState> stateOnArrival,
              ReleasePropOptions releaseOptions = {}, MoveToOptions moveOptions = {});
  void MoveTo(const engine::Vector3& target, ReleasePropOptions releaseOptions = {}, MoveToOptions moveOptions = {});
  // It has arrived when it has also turned the way that the socket faces, or to the angle.
  void MoveToTransform(engine::SceneObject* socket, bool turnToBackward, Core::Action<> onReached,
                       Core::Action<> onCanceled, ReleasePropOptions releaseOptions = {},
                       MoveToOptions moveOptions = {});
  void MoveToTransform(engine::SceneObject* socket, bool turnToBackward, BoundAction onReached, BoundAction onCanceled,
                       ReleasePropOptions releaseOptions, MoveToOptions moveOptions);
  void MoveAndTurnToward(const engine::Vector3& target, float stopDistance, float angle, bool turnToBackward,
                         Core::Action<> onReached, Core::Action<> onCanceled, ReleasePropOptions releaseOptions = {},
                         MoveToOptions moveOptions = {});
  // A move of which the other players are told in another way.
  void ManualSyncMoveTo(const engine::Vector3& target, float stopDistance, Core::Action<> onReached);
  // Ends its walk.
  void StopPathMove(bool lookAtCamera);
  bool IsPathRequested() const { return pathRequested; }
  bool IsManualSyncMoveMode() const { return manualSyncMove; }

  // For the frame of each kind of character. False when there was nothing to follow.
  bool FollowPath(float deltaTime);
  bool UpdateWaypoint(float deltaTime);
  void SetWaypointMoveType(std::vector<engine::Vector3> points, float speed);
  engine::Vector3 GetStartWaypoint() const;
  virtual bool HasWaypoints() const { return false; }

  engine::Vector2 GetPathTargetPosition() const;
  // Where it wanted to go, also when its path ends before that.
  engine::Vector2 GetRequestedPosition() const { return pathTargetPosition; }
  // The way that it will face when it has arrived.
  float GetMoveTargetAngle() const;
  float GetRemainingPathDistance() const;
  // The point of a stretch that it heads for: a little ahead of where it is.
  engine::Vector2 CalculateNextPathTargetPoint(engine::Vector2 position, engine::Vector2 start,
                                               engine::Vector2 end) const;
  // Gives what is left of the way.
  float StepForwardTargetAlongPath(engine::Vector2 position);
  // Who is on the way into the picture skips what nobody would see.
  bool CanWarpAlongPath() const;
  void WarpAlongPath();

  std::string BoneName;
  engine::Ref<engine::SceneObject> RootBone;
  Kivra::Blueprint::Gender Gender{};
  bool Spawned = false;  // it has a skeleton
  bool Loaded = false;   // and has had a frame with it
  CharacterStateManager stateManager{*this};
  EmotionStateManager emotionManager{*this};
  bool debugCharacterState = false, debugPathMove = false;
  float DistanceToPlayer = 0;

  engine::Ref<engine::Animation> humanAnim;  // on the skeleton, with all clips of the body
  ClipNames humanAnimClipNames;
  std::string currentAnimName;  // the key that was asked for last
  CharacterAnimState currentAnimState = CharacterAnimState::None;
  std::vector<std::string> baseAnimSets;

  bool ImmediatePartsLoading = false;
  EquipmentSocket LoadedSockets{};     // those whose first part has come through the delay loader
  EquipmentSocket InvisibleSockets{};  // hidden by something else that it wears
  engine::OrderedMap<std::int32_t, std::shared_ptr<EquipmentResource>> equippedResources;
  engine::Ref<engine::SceneObject> partsDefault;
  engine::Ref<CharacterBoneProxy> characterBoneProxy;
  engine::Ref<engine::SceneObject> boostFX;
  engine::Ref<TraitVisibility> traitVisible;  // may be absent
  engine::Ref<Fishingrod> fishingrod;
  engine::Ref<PondFishingrod> pondFishingrod;
  std::int32_t HairColorRefID = 0, SkinColorRefID = 0;
  std::int32_t LinkedHairType = 0;  // above 0, hats hide some of the hair

  MoveType moveType = MoveType::Undefined;
  float moveSpeed = 1;
  float walkSpeed = 2, runSpeed = 5.5f;  // cells a second; without the second it never runs
  float speedControl = 1;
  bool FastMoveMode = false;
  // By the server's clock; after so many minutes moveSpeed is 1 again.
  engine::DateTime startSpeedTime;
  std::int32_t applyMoveSpeedMinute = 0;
  float mileage = 0;
  std::optional<Grid> currentGrid;  // as it was at the last step: the player outlives the grid
  engine::Ref<CharacterFootDust> footDust;
  engine::Vector2 standPos;
  float standRange = 0;
  engine::Ref<PhysicalObject> followTarget;
  float followRange = 10;
  bool ignoreFollowRange = false;
  bool onRiding = false;  // a vehicle carries it
  bool fixedPosition = false;
  bool canSavePosition = true;

  engine::Ref<TraitPropActionPoint> occupyingProp;
  engine::Vector3 occupyingPropPosition, occupyingPropEulerAngles;

  // Points of paths and waypoints are (logic x, logic y, height).
  std::vector<engine::Vector3> Path;
  std::vector<float> PathDistancesToTarget;  // from each point to the last
  std::int32_t PathID = 0;                   // the number of the request that it answers
  float PathStopAtDistance = 0;
  bool canWarpAlongPath = true;
  float forwardLook = 1;
  float pickNextWaypointDist = 1;  // so far before a corner it turns to the next one
  float endReachedDistance = 0.005f;
  std::vector<engine::Vector3> waypoints;
  WaypointPlayMode waypointPlayMode = WaypointPlayMode::Loop;
  float waypointTimer = 0;  // counts waypoints
  float waypointSpeed = 1;

 protected:
  // In its first frame with a skeleton.
  virtual void OnSpawned();
  virtual void OnCollision(engine::Vector2 /*targetPos*/, float /*targetHeight*/) {}
  virtual void OnPathNotFound(engine::Vector2 /*requestedTarget*/) {}
  virtual void OnTargetReached();
  virtual void OnTargetCanceled();
  virtual void OnStopPathMove();
  // For the frame of each kind of character: the gesture is over, and so is the standing still for it.
  void EndIdleForEmotion();

 private:
  void InitDefaultPart();
  void SetModelActive(bool active);
  void UpdateTimedSpeed();

  void ChangeEquipmentNow(const EquipmentPointer& equipment, bool equip, bool playAnim);
  std::vector<std::int32_t> EquippedIDs(EquipmentSocket sockets) const;
  void UpdateLinkedHairType();

  // Makes it the clip that was asked for last. Nothing when there is no such clip.
  engine::AnimationState* SelectClip(std::string_view setPrefix, std::string_view shortName);
  engine::AnimationState* ClipOfKey(const std::string& key) const;
  engine::Routine PlayInTurn(std::vector<std::string> shortNames, bool reset, float fadeTime, bool allowSameAnim);
  void RemoveClip(const std::string& name);
  void RemoveClipWhenStopped(const std::string& name);
  void RemoveStoppedClips();

  bool GetUp(const engine::Vector3& target, Core::Action<> afterwards, bool sendSync);

  void BeginMove(const engine::Vector3& target, float stopDistance, BoundAction onReached, BoundAction onCanceled,
                 MoveToOptions options, bool manualSync);
  void MoveAndTurn(const engine::Vector3& target, float stopDistance, Core::Func<float> angle, Core::Action<> onReached,
                   Core::Action<> onCanceled, ReleasePropOptions releaseOptions, MoveToOptions moveOptions);
  void CancelPathSearch();
  void OnPathComplete(const engine::Path& found, float stopDistance, MoveToOptions options);
  void TakePath(const std::vector<engine::Vector3>& points, float stopDistance);

  engine::Ref<engine::SceneObject> cachedBip, cachedNeck, _monsterFireBreathFX;
  Kivra::Blueprint::Gender partsDefaultGender_{};  // the pool that the naked body came from

  std::vector<EquipmentPointer> pendingEquipments_;  // wait for the delay loader, and are still wanted

  std::set<std::string> busyAnimClips;  // of sets that were removed while they played
  engine::RoutineHandle playing;        // of several clips in turn

  bool pathRequested = false;
  bool manualSyncMove = false;
  std::int32_t pathRequestID = 0;
  engine::Vector2 pathTargetPosition;
  BoundAction pathReachedAction, pathCanceledAction;
  std::size_t currentWaypointIndex = 0;
  engine::Vector3 lastFoundWaypointPosition;
  double lastFoundWaypointTime = 0;
  bool targetReached = false;
  bool warped = false;
};
