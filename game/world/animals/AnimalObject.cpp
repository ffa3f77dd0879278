/*
 * Shows a wild animal that fades in, wanders near its slot and stands still on request.
 * SetResourceInfo supplies what loading the model needs; once the model is there, OnSetupModel
 * starts the first state and the wandering, then releases the queue. Wander makes an idle animal
 * stand guard or walk, until StopWander() or a state such as DISAPPEAR ends the routine.
 */
#include "game/world/animals/AnimalObject.h"

#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/world/animals/AnimalCollider.h"
#include "game/world/animals/AnimalStates.h"
#include "game/world/effects/ShaderNames.h"
#include "game/world/markers/AnimalSlot.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitIgnoreSelectVFX.h"
#include "game/world/traits/marks/TraitAnimalShadow.h"

static const engine::Declares<AnimalObject, ModelHolder> declaredAnimalObject("AnimalObject");

void AnimalObject::Awake() {
  stateManager = std::make_shared<AnimalStateManager>(this);
  AnimalHolder::Awake();
}

// Call this before the model is created, because CreateModel() reads these fields. The set of
// clips is later found by `bones`.
void AnimalObject::SetResourceInfo(int bundle, std::int32_t animalRefID, std::string resName, std::string bones,
                                   float walk, float run, std::int32_t slot) {
  bundleNumber = bundle;
  modelID = animalRefID;
  modelName = std::move(resName);
  boneName = std::move(bones);
  walkSpeed = walk;
  runSpeed = run;
  slotID = slot;
}

void AnimalObject::OnSetupModel() {
  SetupAnimation(Model(), -1);
  InitShadow();
  UpdateState(false);
  // Requests that waited for the model, such as the one from Disappear(), take the place of the
  // fade-in.
  if (!Queue().HasRoutines()) Queue().Enqueue(Appear());
  // Resumed after UpdateState(), so that a waiting change of state is not overwritten by the first
  // idle state.
  Queue().Resume();
  if (auto* collider = ProximityCollider::AttachTo<AnimalCollider>(object)) collider->kicking = false;
}

engine::Routine AnimalObject::Appear() {
  EnableAlpha();
  for (float time = 0; time < 1; time += engine::Clock::DeltaTime()) {
    // Squaring makes the fade start slowly: after 0.5 seconds alpha is 0.25.
    SetAlpha(time * time);
    co_yield nullptr;
  }
  // The loop ends without showing time 1, so full opacity is set here.
  SetAlpha(1);
  DisableAlpha();
}

// An animal that is disappearing must not be brought back to idle by a later update.
void AnimalObject::UpdateState(bool forced) {
  if (animalStad) return EnqueueIdleState();
  if (!IsLoaded() || GetCurrentState() == E_ANIMAL_STATE::DISAPPEAR) return;
  ChangeState(std::make_shared<AnimalStateIdle>(), forced);
  StartWander(Wander());
}

// Without a model the request is dropped instead of queued. DISAPPEAR is checked when the queued
// step runs, because the state may change while it waits.
void AnimalObject::EnqueueIdleState() {
  if (!IsLoaded()) return;
  Queue().Enqueue([this] {
    if (GetCurrentState() == E_ANIMAL_STATE::DISAPPEAR) return;
    // Making the present place the target before measuring leaves no way to go, which stops the
    // animal.
    targetPosition = targetPositionOrigin = currentPosition;
    MeasureDistances();
    ChangeState(std::make_shared<AnimalStateGuard>(), false);
    StopWander();
  });
}

engine::Routine AnimalObject::Wander() {
  using enum E_ANIMAL_STATE;
  while (!stopCoroutine) {
    E_ANIMAL_STATE state = GetCurrentState();
    // Any other state ends the routine for good; UpdateState() starts a new one.
    if (state != IDLE && state != GUARD && state != WALK && state != RUN) break;
    if (state == IDLE && engine::RandomRange(0, 2) == 0) {
      ChangeState(std::make_shared<AnimalStateGuard>(), false);
    } else if (auto slot = GetOrNull(DataManager::Instance().AnimalSlots, slotID); state == IDLE && slot) {
      UpdateTargetPosition(GetRadomLogicPos(slot->GetGridPos()));
      ChangeState(std::make_shared<AnimalStateWalk>(), false);
    }
    // Walking and guarding animals are just checked again a second later; a new choice is made
    // once the state is back to IDLE.
    co_yield engine::WaitForSeconds(1);
  }
}

// Offsets are added to the cell's corner: cell (10, 20) with offsets 2 and 3 gives (12, 23).
engine::Vector2 AnimalObject::GetRadomLogicPos(GridPos cell) {
  return {static_cast<float>(cell.gridX + engine::RandomRange(1, 4)),
          static_cast<float>(cell.gridY + engine::RandomRange(1, 4))};
}

// Sets the same shader before and after a fade; `resetAlpha` also makes the material opaque. Skins
// marked with TraitIgnoreSelectVFX keep their shader.
void AnimalObject::UseFadingShader(bool resetAlpha) {
  if (!IsLoaded()) return;
  for (auto* skin : Model()->GetComponentsInChildren<engine::SkinnedMeshRenderer>()) {
    auto material = skin->GetComponent<TraitIgnoreSelectVFX>() ? nullptr : skin->Material();
    if (!material) continue;
    material->SetShader(std::string(ShaderNames::kToon));
    if (resetAlpha) material->Set("_Alpha", 1.0f);
  }
}

void AnimalObject::EnableAlpha() { UseFadingShader(true); }
void AnimalObject::DisableAlpha() { UseFadingShader(false); }

void AnimalObject::SetAlpha(float alpha) {
  if (!IsLoaded()) return;
  for (auto* renderer : Model()->GetComponentsInChildren<engine::Renderer>(true)) {
    if (auto material = renderer->Material()) material->Set("_Alpha", engine::Clamp01(alpha));
  }
}

// Adjusts a shadow only when it has just been created. Repeating this would multiply alpha again:
// 0.8 with an intensity of 0.5 gives 0.4, and a second pass would give 0.2.
void AnimalObject::InitShadow() {
  engine::SceneObject* shadow = UpdateShadow();
  if (!shadow) return;
  auto* wish = IsLoaded() ? Model()->GetComponent<TraitAnimalShadow>() : nullptr;
  shadow->SetLocalScale(wish ? wish->scale : engine::Vector3::One());
  shadow->SetLocalPosition((wish ? wish->position : engine::Vector3()) + engine::Vector3(0, 0.02f, 0));

  auto* renderer = wish ? shadow->GetComponentInChildren<engine::Renderer>() : nullptr;
  if (auto material = renderer ? renderer->Material() : nullptr) {
    material->Set("_Alpha", (material->Has("_Alpha") ? material->GetFloat("_Alpha") : 1) * wish->intensity);
  }
}
