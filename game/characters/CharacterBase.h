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

// A character that walks in the town: the player, a visitor, one of the townsfolk or a hired worker. It has a skeleton
// with the equipment that it wears, clips that are played by short names, one state for its action and one for its
// emotion, a path that it follows, and perhaps a prop that it sits on.
//
// The functions are in several files, by topic: in body/, and those for equipment in looks/.
class CharacterBase : public PhysicalObject, public EventListener, public IResourceLoadable {
 public:
  enum class MoveType : std::int32_t { Undefined, UserControlled, Fixed, Waypoint, Follow, Path, UI };
  // What the character does after its last waypoint. With Loop it goes on to the first one, otherwise it stops.
  enum class WaypointPlayMode : std::int32_t { Loop, PingPong, Once };
  // The names of the clips in an animation, by the keys that the character uses for them.
  using ClipNames = std::unordered_map<std::string, std::string>;
  using EquipmentPointer = std::shared_ptr<const Kivra::Blueprint::Equipment>;
  using BoundAction = GOAction<>::Pointer;

  static constexpr float CrossFadeTime = 0.2f;
  static constexpr std::string_view AnimSetSuffix = "@";
  // How far down the character looks for ground before each step, from 1 above its feet. Without ground it stops.
  static constexpr float FallingHeight = 5;
  static constexpr std::string_view FIRE_FX_NAME = "FX_Fire_fireworks_901019_MonsterCostume";

  // -- Life. Call InitBones, then InitAnimation, then dress the character. Call OnFreeResource before destroying it.
  void Awake() override;
  void Start() override;
  void Update() override;
  void OnDisable() override;
  void OnDestroy() override;
  bool OnMessage(const std::shared_ptr<const EventBase>& msg) override;
  // Replaces the skeleton. Everything that the character wore on the old one is removed.
  void InitBones(std::string_view boneName, Kivra::Blueprint::Gender gender);
  virtual void OnFreeResource();
  bool IsLoaded() const { return Loaded; }
  // Whether this is one of the townsfolk.
  virtual bool IsNPC() const { return false; }
  // True for the signed-in player's own character.
  virtual bool IsPlayer() const { return false; }

  // -- Actions and emotions.
  E_CHARACTER_STATE GetCurrentCharacterState() const;
  E_EMOTION_STATE GetEmotionState() const;
  CharacterStateManager& GetCharacterStateManager() { return stateManager; }
  // Returns false and changes nothing if the character is already in a state with this id and `reset` is false.
  bool ChangeState(std::shared_ptr<CharacterState> state, bool reset = false);
  void ChangeState(std::shared_ptr<CharacterState> state, const Core::Action<>& onRefused);
  // Switches the fire of the monster costume on or off. Returns true once it has burned out.
  bool MonsterFire(bool on);

  // -- Place and visibility.
  void Hide();
  void Show();
  bool IsVisible() const;
  TraitVisibility* GetVisibility() const { return traitVisible.Get(); }
  // Sets the brightness of the lamps and the glowing things that the character wears.
  virtual void ApplyLuminance(float pointLightValue, float glowValue);
  engine::Vector3 GetCameraLookAtPosition() const override;
  engine::Vector3 GetTargetLookAtPosition() const override;
  // Returns where the body is. It moves while the character sits or jumps, but the character's own position does not.
  engine::Vector3 GetModelPosition();
  // Moves the character to where a clip has carried its body.
  void SyncToModelTransform();
  // Returns the neck, where signs and speech bubbles are attached, or the character's object if it has no neck.
  engine::SceneObject* GetNeckTransform();
  static engine::SceneObject* FindChildRecursive(engine::SceneObject* parent, std::string_view name);

  // -- Clips. A clip whose name begins with "m_" or "w_" is for one gender. Callers use short names such as "walk01".
  // A clip's key is its short name with the gender, and with the set if equipment or a prop has brought the clip:
  // "m_ninja@run01".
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
  // Returns the set's clips for the character's gender, none if there is no such set.
  ClipNames AddAnimSet(E_BUNDLE_TYPE bundleType, int bundleNumber, std::string_view setName);
  // A clip that is playing is removed when it has stopped.
  void RemoveAnimSet(std::string_view setName);
  void ChangeEquipmentAnimSet(EquipmentResource& resource, bool removing);

  // Both return the seconds after which the next clip should start, or 0 if there is no such clip.
  float ChangeCharacterAnimation(std::string_view shortName, bool reset = false, bool allowSameAnim = false);
  float ChangeCharacterAnimation(std::string_view setPrefix, std::string_view shortName, bool reset,
                                 bool allowSameAnim);
  // Plays the clips one after another.
  float ChangeCharacterAnimation(std::vector<std::string> shortNames, bool reset, float fadeTime, bool allowSameAnim);
  // Plays a clip of the item that the character holds.
  float ChangeItemAnimation(EquipmentSocket socket, std::string_view clipName, bool reset);
  // PlayAnim() plays the clip that was asked for last again if it has stopped.
  bool PlayAnim();
  void ResetAnim();
  void StopAnim();
  CharacterAnimState GetAnimState() const { return currentAnimState; }
  // Returns nullptr if the character has no such clip.
  engine::AnimationState* FindClip(std::string_view shortName) const;
  bool HasAnimation(std::string_view setPrefix, std::string_view shortName) const;
  bool HasAnimation(std::string_view shortName) const;
  // Returns the seconds until the clip reaches its end the next time, or 0 if it is not playing.
  float GetRemainedPlayingLength(std::string_view setPrefix, std::string_view shortName);
  // Sets the speed of the clips of the body and of everything that the character wears.
  void SetAnimationSpeed(float speed);
  static void SetAnimSpeed(engine::Animation* animation, float speed);
  static void SetAnimSpeed(const std::vector<engine::Animation*>& animations, float speed);
  bool IsPartLoadingScheduled(EquipmentSocket socket) const;

  // -- Equipment and facial expressions.
  void ChangeEquipment(EquipmentPointer equipment, bool equip, bool playAnim);
  void ClearEquipments();
  void EquipResource(EquipmentPointer equipment);
  void UnequipResource(std::int32_t equipmentID);
  std::shared_ptr<EquipmentResource> TryGetEquippedResourceBySocket(EquipmentSocket socket) const;
  std::shared_ptr<EquipmentResource> GetEquipment(EquipmentSocket socket, bool noScheduledLoading);
  std::shared_ptr<EquipmentResource> GetEquippedTool();
  void EnsurePartsLoaded();
  // Forgets the tools that still wait for the delay loader.
  void ForgetWaitingTools();
  void OnLoadScheduledResource(const std::any& userData) override;
  void OnSetupPartResource(CharacterPartProxy& proxy, EquipmentResource& resource);
  void UpdateVisible();
  void SetEquipEffect();
  void SetBoostFX(engine::SceneObject* effect);
  void SetLinkedHairType(std::int32_t level);
  // Set the colour of hair and skin for the parts that are loaded from now on.
  void SetHairColorRefID(std::int32_t id) { HairColorRefID = id; }
  void SetSkinColorRefID(std::int32_t id) { SkinColorRefID = id; }
  CharacterBoneProxy* GetCharacterBoneProxy() const { return characterBoneProxy.Get(); }
  void ExpressEmotion(E_EMOTION_STATE emotion, Kivra::Blueprint::FacialExpressions expression);
  void ChangeFacialExpression(Kivra::Blueprint::FacialExpressions expression);
  void StopFacialExpression();
  // Removes the naked body, which is shown until the clothes are loaded.
  void FreeDefaultPart();

  // -- Steps and turns.
  // Returns the factor for the character's speed of walking and running.
  float MoveSpeed() const;
  void Move(float speed) override;
  bool CheckCollision(engine::Vector2& nextTargetPos, float moveDelta, engine::Vector2& nextPos,
                      std::uint32_t layerMask) override;
  void UpdateGravity(bool smooth) override;
  void UpdatePhysicPos(bool smooth) override;
  // UpdateSpeedControl() slows the character down for a while when it walks uphill.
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

  // -- The prop that the character sits, lies or plays on.
  // Returns false if the action point is taken.
  bool OccupyProp(TraitPropActionPoint* prop, engine::SceneObject* actionPoint);
  void UnoccupyProp();
  bool IsOccupyingProp() const { return static_cast<bool>(occupyingProp); }
  // Whether the prop was moved or turned since the character occupied it.
  bool IsPropTransformChanged(const TraitPropActionPoint& prop) const;
  // Calculates where the action point would be if the prop had not been moved or turned since the character occupied
  // it.
  void GetEndActionPoint(const TraitPropActionPoint* prop, const engine::SceneObject* actionPoint,
                         engine::Vector3& position, engine::Vector3& eulerAngles) const;
  // Returns the character's position, or a place beside the prop if it is on one.
  engine::Vector2 PlaceToStand() const;
  // Makes the character get up towards `target` if it is on a prop, and then runs the action. Returns false if it
  // cannot get up now.
  bool ReleasePropAndDoAction(const engine::Vector3& target, Core::Action<> action, ReleasePropOptions options);
  void CallAfterReleasePropHandler(BoundAction action, bool throughQueue, bool fallOnGround);

  // -- Paths. A move ends by calling onReached, or onCanceled if it was refused, blocked, stopped or replaced.
  void MoveTo(const engine::Vector3& target, float stopDistance, Core::Action<> onReached, Core::Action<> onCanceled,
              ReleasePropOptions releaseOptions = {}, MoveToOptions moveOptions = {});
  void MoveTo(const engine::Vector3& target, float stopDistance, BoundAction onReached, BoundAction onCanceled,
              ReleasePropOptions releaseOptions);
  void MoveTo(const engine::Vector3& target, float stopDistance, std::shared_ptr<CharacterState> stateOnArrival,
              ReleasePropOptions releaseOptions = {}, MoveToOptions moveOptions = {});
  void MoveTo(const engine::Vector3& target, ReleasePropOptions releaseOptions = {}, MoveToOptions moveOptions = {});
  // Calls onReached when the character is there and has also turned to the direction of the socket, or to `angle`.
  void MoveToTransform(engine::SceneObject* socket, bool turnToBackward, Core::Action<> onReached,
                       Core::Action<> onCanceled, ReleasePropOptions releaseOptions = {},
                       MoveToOptions moveOptions = {});
  void MoveToTransform(engine::SceneObject* socket, bool turnToBackward, BoundAction onReached, BoundAction onCanceled,
                       ReleasePropOptions releaseOptions, MoveToOptions moveOptions);
  void MoveAndTurnToward(const engine::Vector3& target, float stopDistance, float angle, bool turnToBackward,
                         Core::Action<> onReached, Core::Action<> onCanceled, ReleasePropOptions releaseOptions = {},
                         MoveToOptions moveOptions = {});
  // Starts a move that is not sent to the other players, because they are told of it in another way.
  void ManualSyncMoveTo(const engine::Vector3& target, float stopDistance, Core::Action<> onReached);
  // Cancels the present move.
  void StopPathMove(bool lookAtCamera);
  bool IsPathRequested() const { return pathRequested; }
  bool IsManualSyncMoveMode() const { return manualSyncMove; }

  // The derived classes call FollowPath() or UpdateWaypoint() in every frame of a move. Both return false if there is
  // nothing to follow, FollowPath() also if the character cannot walk now.
  bool FollowPath(float deltaTime);
  bool UpdateWaypoint(float deltaTime);
  void SetWaypointMoveType(std::vector<engine::Vector3> points, float speed);
  engine::Vector3 GetStartWaypoint() const;
  virtual bool HasWaypoints() const { return false; }

  engine::Vector2 GetPathTargetPosition() const;
  // Returns the target that was requested, even if the path ends before it.
  engine::Vector2 GetRequestedPosition() const { return pathTargetPosition; }
  // Returns the direction in which the character will be walking when it arrives.
  float GetMoveTargetAngle() const;
  float GetRemainingPathDistance() const;
  // Returns the point between `start` and `end` that the character heads for, a little ahead of `position`.
  engine::Vector2 CalculateNextPathTargetPoint(engine::Vector2 position, engine::Vector2 start,
                                               engine::Vector2 end) const;
  // Updates the point that the character heads for. Returns the distance that the character still has to walk.
  float StepForwardTargetAlongPath(engine::Vector2 position);
  // Whether the character can skip the part of its path that is off the screen: it is not visible now, but its path
  // ends on the screen.
  bool CanWarpAlongPath() const;
  void WarpAlongPath();

  std::string BoneName;
  engine::Ref<engine::SceneObject> RootBone;
  Kivra::Blueprint::Gender Gender{};
  bool Spawned = false;  // has a skeleton
  bool Loaded = false;   // has had its first update with a skeleton
  CharacterStateManager stateManager{*this};
  EmotionStateManager emotionManager{*this};
  bool debugCharacterState = false, debugPathMove = false;
  float DistanceToPlayer = 0;

  engine::Ref<engine::Animation> humanAnim;  // on the skeleton, with all clips of the body
  ClipNames humanAnimClipNames;
  std::string currentAnimName;  // the key of the clip that was asked for last
  CharacterAnimState currentAnimState = CharacterAnimState::None;
  std::vector<std::string> baseAnimSets;

  bool ImmediatePartsLoading = false;
  EquipmentSocket LoadedSockets{};     // sockets that the delay loader has filled at least once
  EquipmentSocket InvisibleSockets{};  // sockets whose equipment is hidden by other equipment
  engine::OrderedMap<std::int32_t, std::shared_ptr<EquipmentResource>> equippedResources;
  engine::Ref<engine::SceneObject> partsDefault;
  engine::Ref<CharacterBoneProxy> characterBoneProxy;
  engine::Ref<engine::SceneObject> boostFX;
  engine::Ref<TraitVisibility> traitVisible;  // may be nullptr
  engine::Ref<Fishingrod> fishingrod;
  engine::Ref<PondFishingrod> pondFishingrod;
  std::int32_t HairColorRefID = 0, SkinColorRefID = 0;
  std::int32_t LinkedHairType = 0;  // if above 0, a hat hides some of the hair

  MoveType moveType = MoveType::Undefined;
  float moveSpeed = 1;
  float walkSpeed = 2, runSpeed = 5.5f;  // cells per second; a character whose runSpeed is 0 never runs
  float speedControl = 1;
  bool FastMoveMode = false;
  // When moveSpeed was changed, in the server's time. After applyMoveSpeedMinute minutes moveSpeed is 1 again.
  engine::DateTime startSpeedTime;
  std::int32_t applyMoveSpeedMinute = 0;
  float mileage = 0;
  std::optional<Grid> currentGrid;  // a copy of the cell at the last step, because the player outlives the grid
  engine::Ref<CharacterFootDust> footDust;
  engine::Vector2 standPos;
  float standRange = 0;
  engine::Ref<PhysicalObject> followTarget;
  float followRange = 10;
  bool ignoreFollowRange = false;
  bool onRiding = false;  // whether a vehicle carries the character
  bool fixedPosition = false;
  bool canSavePosition = true;

  engine::Ref<TraitPropActionPoint> occupyingProp;
  engine::Vector3 occupyingPropPosition, occupyingPropEulerAngles;

  // Points of paths and waypoints are (logic x, logic y, height).
  std::vector<engine::Vector3> Path;
  std::vector<float> PathDistancesToTarget;  // distance along the path from each point to the last
  std::int32_t PathID = 0;                   // the number of the request that this path answers
  float PathStopAtDistance = 0;
  bool canWarpAlongPath = true;
  float forwardLook = 1;
  float pickNextWaypointDist = 1;  // distance to a corner at which the character heads for the next one
  float endReachedDistance = 0.005f;
  std::vector<engine::Vector3> waypoints;
  WaypointPlayMode waypointPlayMode = WaypointPlayMode::Loop;
  float waypointTimer = 0;  // position on the route: 1.5 is halfway between the second and the third waypoint
  float waypointSpeed = 1;

 protected:
  // OnSpawned() is called in the first frame with a skeleton.
  virtual void OnSpawned();
  virtual void OnCollision(engine::Vector2 /*targetPos*/, float /*targetHeight*/) {}
  virtual void OnPathNotFound(engine::Vector2 /*requestedTarget*/) {}
  virtual void OnTargetReached();
  virtual void OnTargetCanceled();
  virtual void OnStopPathMove();
  // Lets the character move again when its gesture is over. The derived classes call this in their updates.
  void EndIdleForEmotion();

 private:
  void InitDefaultPart();
  void SetModelActive(bool active);
  void UpdateTimedSpeed();

  void ChangeEquipmentNow(const EquipmentPointer& equipment, bool equip, bool playAnim);
  std::vector<std::int32_t> EquippedIDs(EquipmentSocket sockets) const;
  void UpdateLinkedHairType();

  // SelectClip() and ClipOfKey() return nullptr if there is no such clip. SelectClip() also makes the clip the one that
  // was asked for last.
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
  Kivra::Blueprint::Gender partsDefaultGender_{};  // gender of the naked body; each gender has a pool of its own

  std::vector<EquipmentPointer> pendingEquipments_;  // equipment that waits for the delay loader

  std::set<std::string> busyAnimClips;  // clips of removed sets that are still playing
  engine::RoutineHandle playing;        // the routine that plays several clips one after another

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
