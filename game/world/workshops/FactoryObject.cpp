/*
 * Loads the model that the controller has chosen and runs its effects and machinery.
 * SetResourceInfo() and AddConstruction() only store what to load; OnSetupModel() does the rest
 * once the model is there. Starting and stopping the machinery are routines that share
 * `animActive`, the wanted state, and `animate`, which is true during a transition. Timers keep
 * only the factory's id and come back through FactoryManager.
 */
#include "game/world/workshops/FactoryObject.h"
#include "game/world/workshops/FactoryCollider.h"

#include "engine/animation/Animation.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/town/production/FactoryData.h"
#include "game/world/construction/Construction.h"
#include "game/world/effects/ElementStencil.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/play/effects/TraitPropUVAnim.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "game/world/traits/marks/TraitFactoryParts.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/wire/Common.h"

using engine::SceneObject;

static std::string FactoryClipName(FactoryObject::animType clip) {
  // The names are in the order of animType, which is the index, so the two must be changed
  // together.
  static constexpr const char* kNames[] = {"idle01", "start", "produce", "end", "lemur02"};
  return kNames[static_cast<std::size_t>(clip)];
}

void FactoryObject::SetResourceInfo(int bundle, std::int32_t propRefID, std::string resName, std::int64_t factoryId,
                                    bool scaffolding) {
  bundleNumber = bundle;
  modelID = propRefID;
  modelName = std::move(resName);
  modelAsyncLoad = true;
  ctrlId = factoryId;
  isScaffolding = scaffolding;
}

void FactoryObject::AddConstruction(std::int32_t propRefID, std::string resName) {
  constructRefId = propRefID;
  constructResName = std::move(resName);
}

SceneObject* FactoryObject::CreateModel() {
  return isScaffolding ? ResourceHelper::CreateScaffolding(bundleNumber, modelID, modelName, object)
                       : ResourceHelper::CreateFactory(bundleNumber, modelName, object);
}

std::int64_t FactoryObject::CreateModelAsync(LoadHandler handler) {
  return isScaffolding ? ResourceHelper::CreateScaffoldingAsync(bundleNumber, modelID, modelName, object, handler)
                       : ResourceHelper::CreateFactoryAsync(bundleNumber, modelName, object, handler);
}

void FactoryObject::DestroyModel(SceneObject* model) {
  // The model is given back under the values that SetResourceInfo() stored last. They must
  // therefore still be the ones it was created with.
  isScaffolding ? ResourceHelper::DestroyScaffolding(modelID, model) : ResourceHelper::DestroyFactory(modelName, model);
}

void FactoryObject::OnSetupModel() {
  // This comes first, because the clips, particles and belts started below need the parts it
  // finds.
  FindMachinery();
  PlayAnim(animType::idle01);
  if (auto factory = FactoryManager::Instance().Ctrls.Find(ctrlId)) {
    factory->ResetProductState();
    const auto& area = factory->Placement.AreaSize;
    // While the object is switched off, the effect is not played and the stored scaffold stays
    // pending.
    if (object->IsActive()) RunFX(*factory->Data, area ? area->Width() : 0);
  }
  AddCollider();
  AddStencil();
  UpdateElement(isPlaceable);
}

void FactoryObject::OnFreeModel() {
  EndUnveiling();
  HideCreateElement();
  ShowDetailParticles(false);
}

void FactoryObject::FindMachinery() {
  skeleton = Model()->Find("DRT/SKEL");
  if (!skeleton) return;
  processAnim = skeleton->GetComponent<engine::Animation>();
  particle = skeleton->Find("particle");
  // The names contain the model's name: for a model called Mill, they are FX_Mill_particle and
  // FX_Mill_particle_1.
  detailParticles_ = {GOHelper::FindChild(Model(), "FX_" + modelName + "_particle"),
                      GOHelper::FindChild(Model(), "FX_" + modelName + "_particle_1")};
}

void FactoryObject::AddCollider() {
  auto* box = Model()->GetComponentInChildren<engine::BoxCollider>();
  if (!box) return;
  // As a trigger, the box reports the player walking in instead of blocking the way.
  box->isTrigger = true;
  GOHelper::GetOrAddComponent<FactoryCollider>(box->object);
}

// ---- Being built

void FactoryObject::SetFactoryStatus(engine::DateTime buildAt, std::int64_t factoryId) {
  ClearTimeCheck();
  // The callback holds the id and not this object, which may be gone by the time it runs.
  TimeTrigger().Run(buildAt, [factoryId] { UpdateStatus(factoryId); });
}

void FactoryObject::UpdateStatus(std::int64_t factoryId) {
  auto factory = FactoryManager::Instance().Ctrls.Find(factoryId);
  if (!factory) return;
  // The state is set before the rebuild, because ChooseModel() reads it to let the finished site
  // emerge from the unfinished one.
  factory->Data->BuildState = FactoryBuildState::COMPLETEAUTO;
  factory->ChangeFactoryObject();
}

void FactoryObject::RunFX(FactoryData& data, int width) {
  using enum FactoryBuildState;
  engine::Vector3 place = Model()->Position();
  if (constructRefId != 0) {
    // The state is used up here, so that the next load does not play the unveiling again.
    FactoryBuildState state = std::exchange(data.BuildState, NONE);
    constructObject = ResourceHelper::CreateScaffolding(-1, constructRefId, constructResName, object);
    if (state == COMPLETECLICKED || state == COMPLETENOW) Construction::PlayFireworks("FX_FireWork_01_4b4", place);
    StartRoutine(Unveil(state == COMPLETECLICKED));
  } else if (data.BuildState != FIRSTPLACE) {
    SceneHelper::SelectVFX::PlayAnim(Model());
  }
  // After an unveiling the state is already NONE, so dust is played with it too. Only a factory in
  // FIRSTPLACE without a scaffold gets none.
  if (data.BuildState != FIRSTPLACE) Construction::PlayDust(Construction::PlaceEffectByWidth(width), place);
}

engine::Routine FactoryObject::Unveil(bool shrinks) {
  constexpr Construction::Unveiling kNumbers{
      .depth = 2, .heightSpeed = 2, .scaleUpSpeed = 0.5f, .scaleDownSpeed = 0.9f};
  co_yield (shrinks ? Construction::Shrink : Construction::Sink)(constructObject, Model(), kNumbers);
  EndUnveiling();
}

// Called when the unveiling is over, and also when the object is switched off or its model freed
// in the middle of it. Clearing constructRefId at the end makes any further call do nothing.
void FactoryObject::EndUnveiling() {
  // If the model is not loaded yet, the effect has not begun and must still be played.
  if (!IsLoaded() || constructRefId == 0) return;
  Construction::Restore(constructObject.Get(), Model());
  if (constructObject) ResourceHelper::DestroyScaffolding(constructRefId, constructObject.Get());
  constructObject = nullptr;
  constructRefId = 0;
}

// ---- At work

void FactoryObject::SetFactoryProductStatus(engine::DateTime finishAt, std::int64_t factoryId) {
  TimeTrigger().Run(finishAt, [factoryId] { UpdateProductStatus(factoryId); });
}

void FactoryObject::UpdateProductStatus(std::int64_t factoryId) {
  if (auto factory = FactoryManager::Instance().Ctrls.Find(factoryId)) factory->ResetProductState();
}

void FactoryObject::OnEnable() {
  // The routines and the clips ended when the factory was switched off.
  animate = false;
  PlayAnim(animType::idle01);
  // The wanted state is passed in as its own previous value, so a resting factory stays in idle01
  // and does not play its end clip.
  PlayProcessAnim(animActive);
}

void FactoryObject::PlayProcessAnim(bool active) {
  using enum animType;
  // A call that returns here does not record the wanted state either, so the caller has to repeat
  // it once the model is loaded or put down.
  if (!IsLoaded() || offAnim) return;
  // The previous value separates stopping from resting: the end clip is played only if the
  // machinery was running.
  bool wasActive = std::exchange(animActive, active);
  // A factory that is switched off starts the animation in OnEnable().
  if (!object->IsActive()) return;

  if (processAnim && processAnim->State(FactoryClipName(lemur02))) {
    if (!active) StopAnim();
    PlayAnim(active ? lemur02 : idle01);
  } else if (processAnim && active) {
    StartRoutine(ChangeCycle(start, produce));
  } else if (processAnim && wasActive) {
    StartRoutine(ChangeCycle(end, idle01));
  }
  if (particle) particle->SetActive(active);
  if (processAnim && detailParticles_[0]) {
    // The earlier routine is stopped first, or two of them would switch the same particles.
    StopRoutine(bursts);
    ShowDetailParticles(false);
    if (active) bursts = StartRoutine(BurstWithEachStroke());
  }
  RunBeltsAndParts(active);
}

// Waits until an earlier change is over. By then, this change may already be done or no longer be wanted.
engine::Routine FactoryObject::ChangeCycle(animType transition, animType loop) {
  while (animate) co_yield nullptr;
  // Suppose work stops and starts again while the start clip still plays. The waiting change to
  // idle01 finds animActive true and gives up, and the waiting change to produce finds that clip
  // already playing and gives up too.
  if (IsPlaying(loop) || animActive != (loop == animType::produce)) co_return;
  StopAnim();
  animate = true;
  // If the model lacks the transition clip, PlayAnim() returns 0 and the loop follows without a
  // real wait.
  co_yield engine::WaitForSeconds(PlayAnim(transition));
  StopAnim();
  animate = false;
  PlayAnim(loop);
}

engine::Routine FactoryObject::BurstWithEachStroke() {
  auto* stroke = processAnim->State(FactoryClipName(animType::produce));
  if (!stroke) co_return;
  float seconds = stroke->Length();
  while (!IsPlaying(animType::produce)) co_yield nullptr;
  // Switching the particles off and on again restarts them, so a clip of 2 seconds gives a burst
  // every 2 seconds. The last pass leaves them off.
  while (IsPlaying(animType::produce)) {
    ShowDetailParticles(true);
    co_yield engine::WaitForSeconds(seconds);
    ShowDetailParticles(false);
  }
}

void FactoryObject::ShowDetailParticles(bool active) {
  for (const auto& burst : detailParticles_) {
    if (burst) burst->SetActive(active);
  }
}

void FactoryObject::RunBeltsAndParts(bool active) {
  if (!skeleton) return;
  using enum TraitPropUVAnim::Direction;
  auto* trait = Model()->GetComponent<TraitPropUVAnim>();
  // A model without the trait moves its belts along both axes. A stopped one gets None, which sets
  // both speeds to 0.
  auto direction = !active ? None : trait ? trait->uvDirection : XY;
  for (auto* renderer : skeleton->GetComponentsInChildren<engine::Renderer>()) {
    auto shared = renderer->SharedMaterial();
    if (!shared || shared->Shader() != "Custom/Prop - UVAnim") continue;
    renderer->Material()->Set("_SpeedX", direction == X || direction == XY ? 1.0f : 0.0f);
    renderer->Material()->Set("_SpeedY", direction == Y || direction == XY ? 1.0f : 0.0f);
  }
  for (auto* part : skeleton->GetComponentsInChildren<engine::Animation>()) {
    // The main animation is left out, because PlayAnim() and StopAnim() control it and it must
    // still play idle01 at rest.
    if (part != processAnim.Get()) part->SetEnabled(active);
  }
}

float FactoryObject::PlayAnim(animType clip) {
  if (!processAnim) return 0;
  // The extra parts are hidden only in idle01. They are switched even if the clip turns out to be
  // missing.
  ShowExtraParts(clip != animType::idle01);
  auto* state = processAnim->State(FactoryClipName(clip));
  if (!state) return 0;
  processAnim->Play(FactoryClipName(clip));
  return state->Length();
}

void FactoryObject::StopAnim() {
  if (processAnim) processAnim->Stop();
  ShowExtraParts(true);
}

bool FactoryObject::IsPlaying(animType clip) const {
  return processAnim && processAnim->IsPlaying(FactoryClipName(clip));
}

void FactoryObject::ShowExtraParts(bool active) {
  if (auto* parts = IsLoaded() ? Model()->GetComponent<TraitFactoryParts>() : nullptr) parts->SetActive(active);
}

// ---- Being placed

void FactoryObject::AddStencil() {
  if (SceneObject* body = Model()->Find("DRT")) stencil = GOHelper::GetOrAddComponent<ElementStencil>(body);
}

void FactoryObject::UpdateElement(bool placeable) {
  // Remembered even without a stencil, because OnSetupModel() applies it again to each newly
  // loaded model.
  isPlaceable = placeable;
  if (stencil) stencil->ShowElement(element, placeable);
}

void FactoryObject::HideCreateElement() {
  if (stencil) stencil->SetEnabled(false);
}
