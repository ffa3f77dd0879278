/*
 * Loads the model of a placed thing, at once or in the background, and carries the thing's state
 * over to it. Both ways end in SetupModelObject(). Overlay mode and occupied cells may be asked
 * for before there is a model, so they are kept as flags and applied when it arrives.
 * OnFreeResource() undoes all this once and for good: `isFreed_` is never cleared here, and it
 * blocks later loading.
 */
#include "game/world/objects/ModelHolder.h"

#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/config/GameConfig.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/VFXGlow.h"
#include "game/world/effects/VFXLight.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/grid/PropFootprint.h"
#include "game/world/play/Occupants.h"
#include "game/world/play/TraitPropActionPoint.h"
#include "game/world/sky/EnvironmentController.h"
#include "game/world/traits/TraitDelayLoading.h"
#include "game/world/traits/TraitTimeTrigger.h"

static const engine::Declares<ModelHolder, PhysicalObject> declaredModelHolder("ModelHolder", [](auto& type) {
  type.Operation("OnLoadResource", &ModelHolder::OnLoadResource);
});

void ModelHolder::Start() {
  GOHelper::GetOrAddComponent<TraitDelayLoading>(object)->Begin(object->Find("default"), IsLoaded());
}

void ModelHolder::EnsureModelLoaded() {
  if (IsLoaded() || isFreed_) return;
  // Loads at once and not in the background, because the caller goes on to use the model.
  AsyncLoaderManager::Instance().CancelAsyncOperation(asyncOpID_);
  // Switched off for the moment so that OnLoadResource() takes its immediate branch, whether it is
  // called by the trait or below. The old setting is put back afterwards.
  bool loadsInBackground = std::exchange(modelAsyncLoad, false);
  GOHelper::GetOrAddComponent<TraitDelayLoading>(object)->LoadImmediately();
  // A holder that has just been created has not begun to wait for the camera, and is loaded here.
  if (!IsLoaded()) OnLoadResource();
  modelAsyncLoad = loadsInBackground;
}

void ModelHolder::OnLoadResource() {
  // Calls may come from several places; only the first one starts a load, as long as that load is
  // pending or has succeeded.
  if (isFreed_ || IsLoaded() || asyncOpID_ != 0) return;
  if (!modelAsyncLoad || !GameConfig::IsSupportedAsyncLoading()) return SetupModelObject(CreateModel());

  // A pooled model arrives inside the call, which then returns 0.
  asyncOpID_ = CreateModelAsync(GOAction<engine::SceneObject*>::New(object)->OnLive([this](engine::SceneObject* model) {
    asyncOpID_ = 0;
    SetupModelObject(model);
  }));
}

void ModelHolder::SetupModelObject(engine::SceneObject* model) {
  // Without a model the holder stays as it was, and its flags wait for a later attempt.
  if (!model) return;
  ModelObject = model;
  if (overlayEnabled) SetOverlayRenderMode(true);
  if (gridOccupied) SetGridOccupied();

  cachedVfxLight_ = model->GetComponent<VFXLight>();
  cachedVfxGlow_ = model->GetComponent<VFXGlow>();
  if (cachedVfxLight_) cachedVfxLight_->SetEnabled(true);
  if (cachedVfxGlow_) cachedVfxGlow_->SetEnabled(true);
  // Takes over the present brightness, because ApplyLuminance() had no light or glow to change
  // before the model came.
  if (const auto& sky = GameManager::Scene->EnvironmentController) {
    ApplyLuminance(sky->currentSetting.pointLightLuminance, sky->currentSetting.glowLuminance);
  }
  OnSetupModel();
}

void ModelHolder::OnFreeResource() {
  // Set before anything else, so that no step below can start a new load and a second call does
  // nothing.
  if (std::exchange(isFreed_, true)) return;
  // Needs the model, whose component knows the action points, and so comes before the model is
  // given up. The same holds for leaving overlay mode.
  Occupants::PutAllOff(GetTraitPropActionPoint());
  StopAllRoutines();
  ClearTimeCheck();
  if (asyncOpID_ != 0) AsyncLoaderManager::Instance().CancelAsyncOperation(asyncOpID_);
  if (overlayEnabled) SetOverlayRenderMode(false);
  UnsetGridOccupied();
  OnFreeModel();

  cachedVfxLight_ = nullptr;
  cachedVfxGlow_ = nullptr;
  if (engine::SceneObject* model = Model()) {
    ModelObject = nullptr;
    DestroyModel(model);
  }
}

void ModelHolder::OnDestroy() {
  if (asyncOpID_ != 0) AsyncLoaderManager::Instance().CancelAsyncOperation(asyncOpID_);
}

void ModelHolder::SetGridOccupied() {
  // Remembered even without a model, for SetupModelObject() to act on. Clearing the old marks
  // first means that repeated calls leave one set of marks, not several.
  gridOccupied = true;
  ClearMarks();
  if (auto* footprint = IsLoaded() ? Model()->GetComponent<PropFootprint>() : nullptr) {
    marks_ = GridSystem::Instance().SetOccupied(isOutdoor, *footprint);
  }
}

void ModelHolder::UnsetGridOccupied() {
  gridOccupied = false;
  ClearMarks();
}

void ModelHolder::ClearMarks() {
  // Empties `marks_` as it hands them over, so the same marks are not taken off the grid twice.
  if (!marks_.empty()) GridSystem::Instance().UnsetOccupied(isOutdoor, std::exchange(marks_, {}));
}

void ModelHolder::ApplyLuminance(float pointLightValue, float glowValue) {
  if (cachedVfxLight_) cachedVfxLight_->UpdateRatio(pointLightValue);
  if (cachedVfxGlow_) cachedVfxGlow_->UpdateRatio(glowValue);
}

TraitPropActionPoint* ModelHolder::GetTraitPropActionPoint() const {
  return IsLoaded() ? Model()->GetComponent<TraitPropActionPoint>() : nullptr;
}

TraitTimeTrigger& ModelHolder::TimeTrigger() const { return *GOHelper::GetOrAddComponent<TraitTimeTrigger>(object); }

void ModelHolder::ClearTimeCheck() {
  // Looks for the trigger without TimeTrigger(), which would add one just to stop it.
  if (auto* trigger = GetComponent<TraitTimeTrigger>()) trigger->StopAll();
}

void ModelHolder::OnEnterOverlayRenderMode() {
  if (IsLoaded()) GOHelper::EnableOverlayRendering(Model(), originalLayers);
}
