/*
 * Loads a facility's model, either a scaffold or its finished look, and brings workers to the
 * scaffold. SetResourceInfo() fixes the kind of model, which the methods that create and destroy
 * it follow. Once the model is set up, SpawnLemurs() sends each worker to a socket, where
 * WorkOnFacility() takes over. SetFacilityStatus() starts a timer that ends the building time and
 * has the controller rebuild the facility.
 */
#include "game/world/workshops/FacilityObject.h"

#include "engine/math/Random.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/town/production/FacilityData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/world/animals/CreatureController.h"
#include "game/world/animals/CreatureObject.h"
#include "game/world/construction/Construction.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/props/CueBirdNest.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

namespace {

// One kit for each worker, in the order of the sockets at which they work.
constexpr struct FacilityWorkerKit {
  const char* clip;
  struct {
    const char *socket, *item;
  } tools[2];
} kFacilityWorkerKits[] = {
    {"hammering02", {{"R Hand", "tool_hammer"}}},
    {"shovel01", {{"R Hand", "tool_shovel"}}},
    {"cement01", {{"L Hand", "tool_cement01"}, {"R Hand", "tool_cement02"}}},
};

// The parameters are taken by value, so that the coroutine keeps its own copies after
// SpawnLemurs() has returned.
engine::Routine WorkOnFacility(engine::Ref<CreatureObject> worker, engine::Ref<engine::SceneObject> socket,
                               FacilityWorkerKit kit) {
  co_yield StateWaitForSeconds(engine::RandomRange(0.0f, 1.0f));
  while (worker->DistanceToStop() > 0) co_yield nullptr;
  // A kit with a single tool has a null hand in its second entry, which is skipped.
  for (auto [hand, item] : kit.tools) {
    if (hand) worker->EquipSocketItem(hand, -1, item);
  }
  worker->PlayAnimation(kit.clip, 0);
  // The model may have been replaced while the worker was walking, and the socket with it.
  if (!socket) co_return;

  // Without this, gravity would pull the worker off the height set next. That height is the ground
  // below the socket plus the local height of the socket's parent: ground at 2 and a parent at 0.5
  // give 2.5.
  worker->useGravity = false;
  worker->SetHeight(MathFunctions::GetRaycastHeightByPhysicPos(socket->Position(), LayerDef::maskForGroundHeight) +
                    socket->Parent()->LocalPosition().y);
  worker->ForceUpdatePhysics();
  socket->SetActive(true);
  if (auto* chips = socket->GetComponent<engine::ParticleSystem>()) chips->loop = true;
}

}  // namespace

// Call this before the model is loaded, because CreateModel() and CreateModelAsync() read the
// values set here.
void FacilityObject::SetResourceInfo(int bundle, std::int32_t propRefID, std::string resName, std::int64_t facilityId,
                                     bool scaffolding) {
  bundleNumber = bundle;
  modelID = propRefID;
  modelName = std::move(resName);
  modelAsyncLoad = true;
  ctrlId = facilityId;
  isScaffolding = scaffolding;
  isHideLemur = false;
}

engine::SceneObject* FacilityObject::CreateModel() {
  return isScaffolding ? ResourceHelper::CreateScaffolding(-1, modelID, modelName, object)
                       : FieldDecoObject::CreateModel();
}

std::int64_t FacilityObject::CreateModelAsync(LoadHandler handler) {
  return isScaffolding ? ResourceHelper::CreateScaffoldingAsync(-1, modelID, modelName, object, handler)
                       : FieldDecoObject::CreateModelAsync(handler);
}

void FacilityObject::DestroyModel(engine::SceneObject* model) {
  // `isScaffolding` must still have the value under which this model was created, or the model is
  // handed to the wrong destroy method.
  isScaffolding ? ResourceHelper::DestroyScaffolding(modelID, model) : FieldDecoObject::DestroyModel(model);
}

void FacilityObject::OnSetupModel() {
  SpawnLemurs();
  auto facility = FacilityManager::Instance().Ctrls.Find(ctrlId);
  // Only the effects are skipped here; the workers have been handled above. A facility in the
  // state FIRSTPLACE appears without animation and dust.
  if (!facility || !object->IsActive() || facility->Data->BuildState == FacilityBuildState::FIRSTPLACE) return;
  SceneHelper::SelectVFX::PlayAnim(Model());
  Construction::PlayDust(Construction::PlaceEffectByWidth(facility->Placement.AreaSize->Width()), Model()->Position());
}

void FacilityObject::SetFacilityStatus(engine::DateTime buildAt, std::int64_t facilityId) {
  // An earlier check is cleared first, so that a facility does not end up with two timers.
  ClearTimeCheck();
  // The action captures the number and not this object, because the facility may be gone by then,
  // and the rebuild may free this object while the action runs.
  TimeTrigger().Run(buildAt, [facilityId] { UpdateStatus(facilityId); });
}

void FacilityObject::UpdateStatus(std::int64_t facilityId) {
  auto facility = FacilityManager::Instance().Ctrls.Find(facilityId);
  if (!facility) return;
  // The state is set before the rebuild, because OnLoad() chooses the model by it.
  facility->Data->BuildState = FacilityBuildState::COMPLETEAUTO;
  facility->ChangeFacilityObject();
}

// May be called repeatedly, since workers that already have an object are skipped. If the object
// is inactive, this only sets `isHideLemur`, and OnEnable() tries again. If the model is not
// loaded yet, OnSetupModel() makes up for it.
void FacilityObject::SpawnLemurs() {
  constexpr float kRunUp = 2.5f;
  isHideLemur = !object->IsActive();
  auto facility = isHideLemur || !IsLoaded() ? nullptr : FacilityManager::Instance().Ctrls.Find(ctrlId);
  if (!facility) return;

  const Workers::List& workers = facility->GetLemurs();
  for (std::size_t i = 0; i < workers.size(); i++) {
    CreatureController& worker = *workers[i];
    // Sockets are numbered from 1, so the first worker takes the child whose name ends with
    // Socket1. A worker without a socket does not appear.
    engine::SceneObject* socket = GOHelper::FindChildEndsWith(Model(), fmt::format("Socket{}", i + 1));
    if (worker.Object || !socket) continue;
    engine::Vector3 post = socket->Parent()->Position();
    // The worker starts 2.5 from the center, in the direction of its post. With the center at 0
    // and the post at x = 1, it starts at x = 2.5 and walks 1.5 inwards.
    engine::Vector3 start = object->Position() + (post - object->Position()).Normalized() * kRunUp;
    worker.Spawn(-1, "lemur01", "lemur", true, MathFunctions::GetLogicPosByPhysicPos(start));
    if (!worker.Object) continue;
    worker.Object->SetAnimWalk("jump_walk01", 2);
    worker.Object->MoveTo(post.x, post.z, nullptr);
    // The index stays within the three kits, because CreateCreatureCtrl() hires three workers at
    // most.
    worker.Object->ChangeState(WorkOnFacility(worker.Object, socket, kFacilityWorkerKits[i]), 0);
  }
}

void FacilityObject::Start() {
  birdNest = GetComponent<CueBirdNest>();
  FieldDecoObject::Start();
}

void FacilityObject::OnEnable() {
  // The flag is set only if workers were due while the object was inactive, so enabling it
  // otherwise spawns nobody.
  if (isHideLemur) SpawnLemurs();
}

// Sends a bird away when the player lacks the materials to finish the facility. So far, no bird ever comes to a
// facility.
void FacilityObject::Update() {
  DataManager& data = DataManager::Instance();
  if (!birdNest || !birdNest->HasBird() || !data.IsOutdoor()) return;
  auto facility = GetOrNull(data.Facilities, ctrlId);
  // The bird also leaves in another player's town and when the facility's data cannot be found.
  if (!data.IsInMyTown() || !facility || !facility->CheckMatForComplete()) birdNest->DisappearBird();
}
