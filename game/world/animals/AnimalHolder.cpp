/*
 * Drives an animal's model, clips, states and shadow on behalf of its subclasses. State requests
 * go through a queue that Awake pauses and that the subclass resumes once the model is set up.
 * From then on Update runs the state manager and moves the animal while some distance remains.
 */
#include "game/world/animals/AnimalHolder.h"

#include "engine/animation/Animation.h"
#include "game/characters/looks/CharacterEffects.h"
#include "game/core/QualityController.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/pools/PooledObjects.h"
#include "game/foundation/scene/Discard.h"
#include "game/foundation/states/StateBase.h"
#include "game/foundation/states/StateManager.h"
#include "game/world/animals/AnimalClips.h"
#include "game/world/traits/TraitCoroutineQ.h"

void AnimalHolder::Awake() {
  modelAsyncLoad = true;
  Queue().Pause();
}

// StartWander() starts nothing on an inactive object, so the state is chosen again, with a forced
// restart, when the object becomes active.
void AnimalHolder::OnEnable() {
  if (IsLoaded()) EnqueueUpdateState(true);
}

void AnimalHolder::Update() {
  if ((isStanding_ && !HasWayToGo()) || !IsLoaded()) return;
  stateManager->Update();
  if (HasWayToGo()) UpdatePhysics(true);
}

engine::SceneObject* AnimalHolder::CreateModel() {
  return ResourceHelper::CreateAnimal(bundleNumber, modelID, modelName, object);
}

std::int64_t AnimalHolder::CreateModelAsync(LoadHandler handler) {
  return ResourceHelper::CreateAnimalAsync(bundleNumber, modelID, modelName, object, std::move(handler));
}

void AnimalHolder::DestroyModel(engine::SceneObject* model) {
  // Cleared first, so that ChangeAnimation() returns 0 instead of using a player on the destroyed
  // model.
  modelAnim = nullptr;
  ResourceHelper::DestroyAnimal(modelID, model);
}

TraitCoroutineQ& AnimalHolder::Queue() const { return *GOHelper::GetOrAddComponent<TraitCoroutineQ>(object); }

int AnimalHolder::CurrentStateID() const {
  auto state = stateManager ? stateManager->GetCurrentState() : nullptr;
  return state ? state->ID : 1;
}

void AnimalHolder::EnqueueUpdateState(bool forced) {
  Queue().Enqueue([this, forced] { UpdateState(forced); });
}

// isStanding_ is read back from the manager and not from the argument, so it matches the state
// that is really in force.
void AnimalHolder::ChangeState(std::shared_ptr<StateBase> state, bool reset) {
  isStanding_ = false;
  stateManager->ChangeState(std::move(state), reset);
  isStanding_ = dynamic_cast<const StandingState*>(stateManager->GetCurrentState().get()) != nullptr;
}

void AnimalHolder::EnqueueChangeState(std::shared_ptr<StateBase> state, bool reset) {
  Queue().Enqueue([this, state, reset] { ChangeState(state, reset); });
}

void AnimalHolder::SetupAnimation(engine::SceneObject* animated, int setBundleNumber) {
  modelAnim = animated ? animated->GetComponent<engine::Animation>() : nullptr;
  if (!modelAnim) return;
  modelAnim->SetEnabled(true);
  modelAnim->SetCulling(engine::Animation::Culling::BasedOnRenderers, Model());
  AnimalClips::AddSet(*modelAnim, setBundleNumber, boneName);
}

float AnimalHolder::ChangeAnimation(const std::string& clip, bool reset, float normalizedTime) {
  return modelAnim ? AnimalClips::Change(*modelAnim, clip, reset, normalizedTime, crossFadeTime) : 0;
}

// The flag must be cleared, or after an earlier StopWander() the new routine would end at its
// first check.
void AnimalHolder::StartWander(engine::Routine wander) {
  wander_.Stop();
  stopCoroutine = false;
  if (object->IsActive()) wander_ = StartRoutine(std::move(wander));
}

// The caller sets up the shadow it gets back, so an existing one must not be returned again. Also
// returns nullptr if shadows are switched off or the prefab could not be spawned.
engine::SceneObject* AnimalHolder::UpdateShadow() {
  if (!CharacterEffects::Quality().enableCharacterShadow) {
    Discard(fxShadow);
    return nullptr;
  }
  if (fxShadow) return nullptr;
  fxShadow = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_Shadow", object);
  if (fxShadow) fxShadow->SetLocalAngles({90, 0, 0});
  return fxShadow.Get();
}
