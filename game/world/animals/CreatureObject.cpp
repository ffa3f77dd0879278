/*
 * Plays the clips of a creature and runs its state. Update() first moves the creature or, when it
 * stands, updates its idle clips, and then runs the state, which thus sees the position of the
 * same update. `animState` records why the present clip plays and so decides what may replace it.
 * InitAnimation() must come before the clips are set, because it clears them.
 */
#include "game/world/animals/CreatureObject.h"

#include "engine/animation/Animation.h"
#include "engine/math/Random.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/scene/Discard.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/world/animals/AnimalClips.h"
#include "game/world/animals/CreatureState.h"
#include "game/world/play/events/TraitPropAnimEvents.h"

static const engine::Declares<CreatureObject, PhysicalObject> declaredCreatureObject("CreatureObject", [](auto& type) {
  type.Field("debugMode", &CreatureObject::debugMode);
  type.Field("forwardLook", &CreatureObject::forwardLook);
  type.Field("pickNextWaypointDist", &CreatureObject::pickNextWaypointDist);
  type.Field("endReachedDistance", &CreatureObject::endReachedDistance);
});

// Does nothing if there is a manager already, so Awake(), InitAnimation() and ChangeState() can
// call it in any order.
void CreatureObject::InitStateManager() {
  if (!stateManager) stateManager = std::make_shared<CreatureStateManager>(this);
}

void CreatureObject::InitAnimation(int bundleNumber, const std::string& animSetName) {
  InitStateManager();
  anim = GOHelper::GetOrAddComponent<engine::Animation>(object);
  anim->SetEnabled(true);
  if (AnimalClips::AddSet(*anim, bundleNumber, animSetName)) anim->playAutomatically = false;
  animEvents = GetComponent<TraitPropAnimEvents>();
  anim->Stop();
  bip = object->Find("Bip001") ? object->Find("Bip001") : object->Find("root");

  // The list always keeps its first entry, the usual clip, because SetAnimIdle() and
  // SetIdleState() use it without a check. An empty name means that there is no clip.
  animClipIdles = {""};
  idleIndex = 0;
  autoIdle = false;
  SetAnimWalk("", 0);
  SetAnimRun("", 0, 0, 0);
  animState = InternalAnimState::Undefined;
}

void CreatureObject::SetAnimIdle(std::string_view clip, bool returnsToIt) {
  animClipIdles.front() = clip;
  autoIdle = returnsToIt;
}

void CreatureObject::SetAnimWalk(std::string_view clip, float speed) {
  animClipWalk = clip;
  walkSpeed = speed;
}

void CreatureObject::SetAnimRun(std::string_view clip, float speed, float runFrom, float walkFrom) {
  animClipRun = clip;
  runSpeed = speed;
  runThreshold = runFrom;
  walkThreshold = walkFrom;
}

engine::AnimationState* CreatureObject::GetAnimationClip(std::string_view clip) const {
  return anim && !clip.empty() ? anim->State(std::string(clip)) : nullptr;
}

float CreatureObject::PlayAnimation(std::string_view clip, float normalizedTime) {
  // Marks the clip as custom, so UpdateAnimState() lets it play to its end before the creature
  // goes back to idling.
  animState = InternalAnimState::Custom;
  return ChangeAnimation(clip, false, normalizedTime);
}

float CreatureObject::ChangeAnimation(std::string_view clip, bool reset, float normalizedTime) {
  engine::AnimationState* state = GetAnimationClip(clip);
  if (!state) return 0;
  currentAnimState = state;
  // The events are prepared before the clip starts.
  if (animEvents) animEvents->PrepareEvent(*state->Clip());
  return AnimalClips::Change(*anim, state->Name(), reset, normalizedTime, CrossFadeTime);
}

void CreatureObject::SetIdleState(int index) {
  animState = InternalAnimState::Idle;
  // A number outside the list selects the usual clip.
  idleIndex = index >= 0 && index < std::ssize(animClipIdles) ? index : 0;
  ChangeAnimation(animClipIdles[idleIndex], false, 0);
  SetNextIdleTime();
}

void CreatureObject::SetNextIdleTime() { nextIdleCheckAt = engine::Clock::Time() + engine::RandomRange(3.0f, 6.0f); }

// Chooses what a standing creature plays. An idle clip goes on to UpdateIdle(), and a custom clip
// may finish.
void CreatureObject::UpdateAnimState() {
  using enum InternalAnimState;
  if (animState == Idle) return UpdateIdle();
  if (animState == Custom && anim && anim->IsPlaying()) return;
  if (autoIdle) return SetIdleState(0);
  // Without a return to idle the last gait is forgotten, so the next SetGait() sees a change and
  // starts its clip again.
  if (animState != Custom) animState = None;
}

void CreatureObject::UpdateIdle() {
  if (idleIndex == 0) {
    if (engine::Clock::Time() <= nextIdleCheckAt) return;
    int drawn = engine::RandomRange(0, static_cast<int>(animClipIdles.size()));
    // Drawing 0 keeps the usual clip running and only sets the time of the next check.
    return drawn == 0 ? SetNextIdleTime() : SetIdleState(drawn);
  }
  const engine::AnimationState* extra = GetAnimationClip(animClipIdles[idleIndex]);
  // Goes back to the usual clip while the extra one still has the 0.2 seconds of the cross-fade
  // left: a clip of 2 seconds is left at 1.8. A missing or stopped clip also ends here.
  if (!extra || !anim->IsPlaying() || extra->Length() - extra->time <= CrossFadeTime) SetIdleState(0);
}

engine::SceneObject* CreatureObject::EquipSocketItem(std::string_view socketName, int bundleNumber,
                                                     std::string_view resName) {
  if (socketName.empty() || resName.empty()) return nullptr;
  engine::SceneObject* socket = bip ? GOHelper::FindChildEndsWith(bip.Get(), socketName) : nullptr;
  // Without a matching bone the item is attached to the creature itself.
  engine::SceneObject* item =
      ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::Animal, bundleNumber, resName, socket ? socket : object);
  if (!item) {
    engine::LogWarning("there is no socket item resource : {}", resName);
    return nullptr;
  }
  TransformExtensions::ResetLocal(item);
  socketItem = item;
  return item;
}

void CreatureObject::UnequipSocketItem() { Discard(socketItem); }

void CreatureObject::ChangeState(std::shared_ptr<CreatureState> state) {
  InitStateManager();
  if (!state) return stateManager->ReleaseState();
  stateManager->ChangeState(std::move(state), true);
}

void CreatureObject::ChangeState(engine::Routine routine, int tag) {
  // The routine is wrapped in a state, so it replaces the present state like any other.
  ChangeState(std::make_shared<CreatureStateUnnamed>(std::move(routine), tag));
}

int CreatureObject::GetCurrentState() const {
  auto state = stateManager ? stateManager->GetCurrentState() : nullptr;
  return state ? state->ID : 0;
}

int CreatureObject::GetCurrentStateTag() const { return stateManager ? stateManager->GetCurrentStateTag() : 0; }

void CreatureObject::Update() {
  switch (moveType) {
    case MoveType::Ground_Path:
      UpdatePathMove();
      break;
    case MoveType::Ground_OnePoint:
      UpdateOnePointMove();
      break;
    case MoveType::None:
      UpdateAnimState();
  }
  if (stateManager) stateManager->Update();

  // A clip that is no longer enabled is forgotten, so OnEnable() does not start it again.
  if (currentAnimState && !currentAnimState->enabled) currentAnimState = nullptr;
  // The position is saved in each update, because OnEnable() needs the last one from before the
  // object was deactivated.
  if (currentAnimState) currentAnimPlayTime = currentAnimState->NormalizedTime();
}

void CreatureObject::OnEnable() {
  if (anim) {
    anim->SetEnabled(false);
    anim->SetEnabled(true);
  }
  if (stateManager) stateManager->OnEnable();
  if (!currentAnimState) return;
  // Position, weight and the enabled flag are restored together, so the clip continues at full
  // strength where it stopped.
  currentAnimState->SetNormalizedTime(currentAnimPlayTime);
  currentAnimState->weight = 1;
  currentAnimState->enabled = true;
}

void CreatureObject::OnDisable() {
  if (stateManager) stateManager->OnDisable();
}

void CreatureObject::OnDestroy() {
  // Ends the state along with the object.
  if (stateManager) stateManager->ReleaseState();
  UnequipSocketItem();
}
