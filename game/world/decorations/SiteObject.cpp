/*
 * Loads the model of a piece of wild land and plays its opening: sound, dust, then a slow fall
 * while the land fades out. OpenSite() starts the routine or, where it cannot run, skips it; both
 * ways end in DestroyLemursAndSite(), which hands the ID to SiteManager. isAnimating is set while
 * the routine runs, so that a second OpenSite() is ignored and OnEnable() can finish an opening
 * that was cut off.
 */
#include "game/world/decorations/SiteObject.h"

#include "engine/physics/CapsuleCollider.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "game/core/GameManager.h"
#include "game/core/QualityController.h"
#include "game/core/pools/PooledObjects.h"
#include "game/foundation/scene/Discard.h"
#include "game/services/SoundManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/construction/Construction.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/Identity.h"
#include "game/world/traits/TraitDelayLoading.h"
#include "game/world/traits/marks/SceneTraits.h"

void SiteObject::Start() { GOHelper::GetOrAddComponent<TraitDelayLoading>(object)->Begin(object, IsLoaded()); }

engine::SceneObject* SiteObject::CreateModel() { return ResourceHelper::CreateSite(modelID, modelName, object); }

std::int64_t SiteObject::CreateModelAsync(LoadHandler handler) {
  return ResourceHelper::CreateSiteAsync(modelID, modelName, object, handler);
}

void SiteObject::DestroyModel(engine::SceneObject* model) { ResourceHelper::DestroySite(modelID, model); }

void SiteObject::OnSetupModel() {
  ApplyQualitySetting();
  if (auto* capsule = Model()->GetComponentInChildren<engine::CapsuleCollider>()) {
    // DoOpenSite() turns the capsule off, so a model that is used again needs it turned on here.
    capsule->SetEnabled(true);
    // Looking along the world's forward axis cancels the land's own rotation, so the capsule has
    // the same heading whichever way the land faces.
    capsule->object->LookAt(capsule->object->Position() + engine::Vector3::Forward());
  }
}

void SiteObject::LayDust() { Discard(dustFX); }

void SiteObject::ApplyQualitySetting() {
  const auto& quality = GameManager::Scene->QualityController;
  // A call before the model is loaded may be dropped, because OnSetupModel() calls this again.
  if (!IsLoaded() || !quality) return;
  for (auto* grass : Model()->GetComponentsInChildren<TraitGrass>(true)) {
    grass->object->SetActive(quality->currentSetting.enableGrass);
  }
}

engine::Vector3 SiteObject::GetCameraLookAtPosition() const { return (IsLoaded() ? Model() : object)->Position(); }

void SiteObject::OpenSite() {
  if (isAnimating) return;
  // If the model is not loaded yet, this finds out whether it can be. Otherwise DoOpenSite() would
  // wait forever for a model that never comes.
  bool hasModel = IsLoaded() || ResourceHelper::LoadPrefab(E_BUNDLE_TYPE::Prop, -1, modelName);
  if (!object->IsActive() || !hasModel) return DestroyLemursAndSite();
  StartRoutine(DoOpenSite());
}

engine::Routine SiteObject::DoOpenSite() {
  constexpr float kDepth = 3;
  isAnimating = true;
  EnsureModelLoaded();
  while (!IsLoaded()) co_yield nullptr;

  // The capsule is off from the start, through the 7.5 seconds (1 + 1.5 + 5) before the land
  // begins to move.
  if (auto* capsule = Model()->GetComponentInChildren<engine::CapsuleCollider>()) capsule->SetEnabled(false);
  co_yield engine::WaitForSeconds(1);
  SoundManager::Instance().PlayGameObject(-1, "3D-Site-Open", 0.7f, false, object);
  co_yield engine::WaitForSeconds(1.5);
  dustFX = Construction::SpawnEffect("FX_UnderConstruct_Soil_8b8_Doing", object->Position());
  co_yield engine::WaitForSeconds(5);

  SceneHelper::VFX::FadeOut(object, 1);
  // The sinking is an ordinary fall with the ground check switched off, towards a target 3 below
  // the current height: from 0.5 it ends at -2.5.
  useGravity = true;
  checkGroundCollision = false;
  gravitySpeed = 10;
  UpdateTargetHeight(currentHeight - kDepth);
  // The loop ends only when UpdatePhysics() has brought currentHeight exactly to targetHeight.
  while (currentHeight != targetHeight) {
    UpdatePhysics(true);
    co_yield nullptr;
  }

  // The effect may have failed to spawn, or LayDust() may have removed it. Only the emission stops
  // here; the dust already in the air has the next two seconds to settle.
  if (dustFX) {
    for (auto* dust : dustFX->GetComponentsInChildren<engine::ParticleSystem>()) dust->SetEmitting(false);
  }
  co_yield engine::WaitForSeconds(2);
  DestroyLemursAndSite();
}

void SiteObject::OnEnable() {
  if (isAnimating) DestroyLemursAndSite();
}

void SiteObject::DestroyLemursAndSite() {
  isAnimating = false;
  SiteManager::Instance().FinishOpening(identity()->ID());
}
