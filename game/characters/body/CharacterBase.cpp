/*
 * Runs the life of a character from the building of its skeleton to the return of its parts.
 * InitBones() sets Spawned, and the next Update() that finds it set without Loaded places the
 * character and calls OnSpawned(). In each frame the emotion and state managers run first, then
 * speed and physics, and last the distances to the target are measured. The worn parts and the
 * clip names are tied to one RootBone, so InitBones() drops them before it loads another skeleton.
 */
#include "game/characters/CharacterBase.h"

#include "engine/animation/Animation.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "game/characters/looks/CharacterBoneProxy.h"
#include "game/characters/looks/CharacterFootDust.h"
#include "game/characters/looks/CharacterPartProxy.h"
#include "game/characters/looks/CharacterSpringTest.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/characters/props/Fishingrod.h"
#include "game/characters/states/BasicStates.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/world/effects/VFXGlow.h"
#include "game/world/effects/VFXLight.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/traits/TraitVisibility.h"
#include "schema/design/Clothing.h"
#include "schema/design/Npc.h"

#include <limits>

static const engine::Declares<CharacterBase, PhysicalObject> declaredCharacterBase("CharacterBase", [](auto& type) {
  type.Field("fixedPosition", &CharacterBase::fixedPosition);
  type.Field("ImmediatePartsLoading", &CharacterBase::ImmediatePartsLoading);
  type.Field("pickNextWaypointDist", &CharacterBase::pickNextWaypointDist);
  type.Field("debugCharacterState", &CharacterBase::debugCharacterState);
  type.Field("debugPathMove", &CharacterBase::debugPathMove);
});

void CharacterBase::Awake() { rotationSpeed = 10; }

void CharacterBase::Start() {
  WorldEventManager::Instance().AddEventListener(*this);
  // Infinity until something measures the distance, so a test for nearness fails before that.
  DistanceToPlayer = std::numeric_limits<float>::infinity();
  InitDefaultPart();
  UnoccupyProp();
  ResetAnim();
}

void CharacterBase::Update() {
  if (Spawned && !Loaded) {
    ResetPosition();
    OnSpawned();
    Loaded = true;
  }
  // Clips that were still playing when their set was removed are dropped here, once they have
  // stopped.
  RemoveStoppedClips();

  // The managers may raise the character, and the rise slows it down: UpdateSpeedControl()
  // subtracts it from speedControl, so a climb of 0.2 in one frame takes 1 to 0.8, but never below
  // 0.5.
  float heightBefore = currentHeight;
  emotionManager.Update();
  stateManager.Update();
  UpdateSpeedControl(heightBefore, currentHeight);
  UpdateTimedSpeed();
  if (!fixedPosition && !onRiding) UpdatePhysics(true);

  // On a path, FollowPath() has set both distances to what is left of the whole path.
  if (moveType == MoveType::Path) return;
  // Move() resets targetPosition when the character is blocked, but does not itself change
  // targetPositionOrigin. So distanceToStop can be 0 while distanceToTarget still shows that the
  // goal was not reached.
  distanceToStop = engine::Distance(currentPosition, targetPosition);
  distanceToTarget = engine::Distance(currentPosition, targetPositionOrigin);
}

// Ends a speed that holds for some minutes of server time; 0 means that there is no limit. With a
// limit of 5, moveSpeed returns to 1 in the first frame in which at least 5 minutes have passed
// since startSpeedTime.
void CharacterBase::UpdateTimedSpeed() {
  if (applyMoveSpeedMinute == 0) return;
  if ((ServerNow() - startSpeedTime).TotalMinutes() < applyMoveSpeedMinute) return;
  applyMoveSpeedMinute = 0;
  moveSpeed = 1;
}

void CharacterBase::OnDisable() { UnoccupyProp(); }

void CharacterBase::OnDestroy() {
  if (GameManager::TownScenePhase.Value() != TownScenePhase::Unactivated) {
    stateManager.ReleaseState();
    emotionManager.ReleaseState();
  }
  // Undoes the registration made in Start(). Unlike the release of the states, it does not depend
  // on the scene phase.
  WorldEventManager::Instance().RemoveEventListener(*this);
}

bool CharacterBase::OnMessage(const std::shared_ptr<const EventBase>&) { return false; }

void CharacterBase::OnSpawned() { footDust = GetComponent<CharacterFootDust>(); }

// Replaces the skeleton. Rods and worn parts go first, then the new prefab is placed under the
// character's object. If the prefab cannot be loaded, the method returns before it sets Spawned.
void CharacterBase::InitBones(std::string_view boneName, Kivra::Blueprint::Gender gender) {
  Gender = gender;
  if (RootBone) {
    // Destroyed at once, because the new skeleton's bones have the same names.
    RodWithCork::FreeRodsOf(*this);
    // The map is emptied before the loop runs, so code reached from here already finds the
    // character undressed.
    for (auto& [id, resource] : std::exchange(equippedResources, {})) {
      if (!resource->HolderObject) continue;
      if (auto* proxy = resource->HolderObject->GetComponent<CharacterPartProxy>()) proxy->OnFreeResource();
      resource->HolderObject->DestroyNow();
    }
    RootBone->DestroyNow();
    LinkedHairType = 0;
  }
  BoneName = boneName;
  auto skeleton = ResourceHelper::LoadPrefab(E_BUNDLE_TYPE::CharacterAnimation, -1, "Bone_" + BoneName);
  if (!skeleton) return;
  RootBone = engine::SceneObject::Instantiate(skeleton->Root(), object);
  RootBone->SetName(BoneName);
  RootBone->SetLocalPosition({});
  RootBone->SetLocalRotation({});
  characterBoneProxy = GOHelper::GetOrAddComponent<CharacterBoneProxy>(RootBone.Get());
  characterBoneProxy->Init(RootBone.Get());
  GOHelper::GetOrAddComponent<CharacterSpringTest>(RootBone.Get());

  // The old clips belonged to the Animation of the replaced skeleton. With humanAnim null,
  // InitAnimation() gets a component on the new RootBone.
  humanAnim = nullptr;
  humanAnimClipNames.clear();
  busyAnimClips.clear();
  InvisibleSockets = EquipmentSocket::Undefined;
  Spawned = true;
}

void CharacterBase::InitDefaultPart() {
  using enum Kivra::Blueprint::Gender;
  // RootBone is required because the default body becomes its sibling, under the same parent.
  if ((Gender != Male && Gender != Female) || BoneName != "human" || !RootBone) return;
  // A character that is already dressed gets no naked body, because nothing would remove it again.
  if (TryGetEquippedResourceBySocket(EquipmentSocket::UpperBody) && traitVisible) return;
  partsDefault = ResourceHelper::CreateDefaultCharacterPart(static_cast<int>(Gender));
  if (!partsDefault) return;
  // Remembered because Gender may change while the body exists, and FreeDefaultPart() must hand it
  // back under the gender it was created for.
  partsDefaultGender_ = Gender;
  partsDefault->SetParent(RootBone->Parent(), false);
  TransformExtensions::ResetLocal(partsDefault.Get());
  traitVisible = partsDefault->GetComponentInChildren<TraitVisibility>();
  if (humanAnim) humanAnim->SetCulling(engine::Animation::Culling::AlwaysAnimate);
  ResetAnim();
}

void CharacterBase::FreeDefaultPart() {
  // The reference is cleared before the body is handed back, so a second call does nothing.
  if (auto body = std::exchange(partsDefault, nullptr)) {
    ResourceHelper::DestroyDefaultCharacterPart(static_cast<int>(partsDefaultGender_), body.Get());
  }
}

void CharacterBase::OnFreeResource() {
  UnoccupyProp();
  // The waiting parts are cancelled first, otherwise one could still be put on after the others
  // were given back.
  DelayLoaderManager::Instance().RemoveFromScheduler(*this);
  pendingEquipments_.clear();
  RodWithCork::FreeRodsOf(*this);
  for (auto& [id, resource] : equippedResources) {
    // The entries stay in equippedResources and only lose their holder, so loops over the map must
    // test HolderObject.
    auto holder = std::exchange(resource->HolderObject, nullptr);
    if (!holder) continue;
    if (auto* proxy = holder->GetComponent<CharacterPartProxy>()) {
      proxy->OnFreeResource();
      holder->Destroy();
    } else {
      ResourceHelper::DestroyCharacterPart(resource->ModelName(), holder.Get());
    }
  }
  FreeDefaultPart();
}

E_CHARACTER_STATE CharacterBase::GetCurrentCharacterState() const {
  const auto& state = stateManager.GetCurrentState();
  return state ? static_cast<E_CHARACTER_STATE>(state->ID) : E_CHARACTER_STATE::INVALID;
}

// No emotion state at all counts as DEFAULT, whereas a missing character state is reported as
// INVALID.
E_EMOTION_STATE CharacterBase::GetEmotionState() const {
  const auto& state = emotionManager.GetCurrentState();
  return state ? static_cast<E_EMOTION_STATE>(state->ID) : E_EMOTION_STATE::DEFAULT;
}

bool CharacterBase::ChangeState(std::shared_ptr<CharacterState> state, bool reset) {
  return stateManager.ChangeState(std::move(state), reset);
}

void CharacterBase::ChangeState(std::shared_ptr<CharacterState> state, const Core::Action<>& onRefused) {
  if (!ChangeState(std::move(state)) && onRefused) onRefused();
}

// Acts only if the character still waits in this state and its emotion is over, so it interrupts
// neither a running emotion nor a later state.
void CharacterBase::EndIdleForEmotion() {
  if (GetCurrentCharacterState() == E_CHARACTER_STATE::IDLE_FOR_EMOTION &&
      GetEmotionState() == E_EMOTION_STATE::DEFAULT) {
    ChangeState(std::make_shared<CharacterStateIdle>());
  }
}

// Returns true if the effect exists and none of its flames are alive. False has two meanings:
// there is no effect, or flames are still alive.
bool CharacterBase::MonsterFire(bool on) {
  // A costume that was taken off still exists in the pool, or on another character.
  if (_monsterFireBreathFX && !_monsterFireBreathFX->IsChildOf(object)) {
    std::exchange(_monsterFireBreathFX, nullptr)->SetActive(false);
  }
  if (!_monsterFireBreathFX) _monsterFireBreathFX = FindChildRecursive(object, FIRE_FX_NAME);
  if (!_monsterFireBreathFX) return false;
  _monsterFireBreathFX->SetActive(on);
  auto* flames = _monsterFireBreathFX->GetComponentInChildren<engine::ParticleSystem>(true);
  return !flames || !flames->IsAlive();
}

void CharacterBase::Hide() { SetModelActive(false); }
void CharacterBase::Show() { SetModelActive(true); }

void CharacterBase::SetModelActive(bool active) {
  // humanAnim sits on RootBone, so this switches the whole skeleton.
  if (humanAnim) humanAnim->object->SetActive(active);
  for (auto& [id, resource] : equippedResources) {
    if (resource->HolderObject) resource->HolderObject->SetActive(active);
  }
}

bool CharacterBase::IsVisible() const { return traitVisible && traitVisible->isVisible; }

void CharacterBase::ApplyLuminance(float pointLightValue, float glowValue) {
  for (auto* light : object->GetComponentsInChildren<VFXLight>()) light->UpdateRatio(pointLightValue);
  for (auto* glow : object->GetComponentsInChildren<VFXGlow>()) glow->UpdateRatio(glowValue);
}

engine::Vector3 CharacterBase::GetCameraLookAtPosition() const { return object->Position(); }

engine::Vector3 CharacterBase::GetTargetLookAtPosition() const {
  return object->Position() + engine::Vector3::Up() * characterSize;
}

// Tells where the model is drawn, which can differ from the object's position while a clip moves
// the hips. The result lies 0.49 below the bone: hips at height 1.49 give 1.0.
engine::Vector3 CharacterBase::GetModelPosition() {
  if (!cachedBip) cachedBip = GOHelper::FindChild(object, "Hips");
  return cachedBip ? cachedBip->Position() - engine::Vector3::Up() * 0.49f : object->Position();
}

void CharacterBase::SyncToModelTransform() {
  // Measured before StopAnim(), while the clip still determines where the hips are.
  SetPosition(MathFunctions::GetLogicPosByPhysicPos(GetModelPosition()));
  StopAnim();
  ForceUpdatePhysics();
}

engine::SceneObject* CharacterBase::GetNeckTransform() {
  // The second name is searched only if the first was not found, and a neck that was found is kept
  // for later calls.
  for (auto* name : {"Bip001 Neck", "Neck"}) {
    if (!cachedNeck) cachedNeck = GOHelper::FindChild(object, name);
  }
  return cachedNeck ? cachedNeck.Get() : object;
}

engine::SceneObject* CharacterBase::FindChildRecursive(engine::SceneObject* parent, std::string_view name) {
  return GOHelper::FindChild(parent, name);
}
