/*
 * Shows the model of a ranch or its scaffold, sends the workers to their posts and turns the
 * fences into triggers. SetResourceInfo must come before the model is loaded, because creating and
 * destroying it both depend on the stored values. OnSetupModel then does what needs a finished
 * model. Only the ranch's id is kept here; the controller is looked up when needed, and nothing
 * happens if the ranch is gone.
 */
#include "game/world/ranches/RanchObject.h"

#include "engine/physics/BoxCollider.h"
#include "engine/scene/Declare.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/town/production/RanchData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/world/construction/Construction.h"
#include "game/world/effects/ElementStencil.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/RanchColliders.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "schema/design/Land.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Common.h"
#include "schema/wire/Elf.h"

static const engine::Declares<RanchObject, ModelHolder> declaredRanchObject("RanchObject");

void RanchObject::SetResourceInfo(int bundle, std::int32_t ranchRefID, std::string resName, std::int64_t ranchID,
                                  bool scaffolding) {
  bundleNumber = bundle;
  modelID = ranchRefID;
  modelName = std::move(resName);
  ctrlId = ranchID;
  isScaffolding = scaffolding;
  isHideLemur = false;
}

std::shared_ptr<RanchController> RanchObject::Controller() const { return RanchManager::Instance().Ctrls.Find(ctrlId); }

engine::SceneObject* RanchObject::CreateModel() {
  return isScaffolding ? ResourceHelper::CreateScaffolding(bundleNumber, modelID, modelName, object)
                       : ResourceHelper::CreateRanch(bundleNumber, modelID, modelName, object);
}

// Loads the model at once, because the ranch's animals need it.
std::int64_t RanchObject::CreateModelAsync(LoadHandler handler) {
  handler->Do(CreateModel());
  return 0;
}

// The call must match the one in CreateModel, so `isScaffolding` must not change while a model is
// loaded. The stencil sits on the model and is given up with it.
void RanchObject::DestroyModel(engine::SceneObject* model) {
  stencil = nullptr;
  isScaffolding ? ResourceHelper::DestroyScaffolding(modelID, model) : ResourceHelper::DestroyRanch(modelID, model);
}

void RanchObject::OnSetupModel() {
  if (!isScaffolding) MarkFences();
  SpawnLemurs();
  // An inactive ranch, or one in the state FIRSTPLACE, appears without animation and dust.
  auto ranch = object->IsActive() ? Controller() : nullptr;
  if (ranch && ranch->Data->BuildState != RanchBuildState::FIRSTPLACE) {
    SceneHelper::SelectVFX::PlayAnim(Model());
    Construction::PlayDust(Construction::PlaceEffectByWidth(ranch->Placement.AreaSize->Width()), Model()->Position());
  }
  stencil = GOHelper::GetOrAddComponent<ElementStencil>(Model());
  // Applies the last known flag again, because the new model has not received it yet.
  UpdateElement(isPlaceable);
}

void RanchObject::MarkFences() {
  for (auto* box : Model()->GetComponentsInChildren<engine::BoxCollider>(true)) {
    // While the player places a ranch, it is on the overlay layer.
    int layer = box->object->Layer();
    if (box->object->Tag() != "Fence" || (layer != LayerDef::touchable && layer != LayerDef::overlay_touchable))
      continue;
    // A trigger lets the player pass and still reports the contact, which RanchCollider needs for
    // the jump.
    box->isTrigger = true;
    GOHelper::GetOrAddComponent<RanchCollider>(box->object);
  }
}

void RanchObject::SetRanchStatus(engine::DateTime buildAt) {
  ClearTimeCheck();
  TimeTrigger().Run(buildAt, [this] {
    // Looked up only when the time has come, because the ranch may have been removed by then.
    auto ranch = Controller();
    if (!ranch) return;
    ranch->Data->BuildState = RanchBuildState::COMPLETEAUTO;
    ranch->ChangeRanchObject();
  });
}

void RanchObject::SpawnLemurs() {
  // If the ranch is inactive, this flag makes OnEnable send the workers later.
  isHideLemur = !object->IsActive();
  auto ranch = isHideLemur ? nullptr : Controller();
  if (!ranch) return;
  auto sides = Workers::Deal();
  int kit = 0;
  for (const auto& lemur : ranch->GetLemurs()) {
    // `kit` is both the worker's role and the index of their side. The roofer gets the middle of
    // the ranch for both points. The others get 2.5 times the vector of their side, and 1.5 times
    // it on even sides or 1.7 times it on odd ones.
    engine::Vector3 out = kit == Workers::kRoofer ? engine::Vector3() : Workers::Side(sides[kit]);
    float post = sides[kit] % 2 == 0 ? 1.5f : 1.7f;
    Workers::Send(*lemur, object->Position() + out * 2.5f, object->Position() + out * post, kit++);
  }
}

void RanchObject::OnEnable() {
  if (isHideLemur) SpawnLemurs();
}

void RanchObject::UpdateElement(bool placeable) {
  // Kept even without a stencil, so that OnSetupModel can show it once the model is there.
  isPlaceable = placeable;
  if (stencil) stencil->ShowElement(element, placeable);
}

void RanchObject::HideCreateElement() {
  if (stencil) stencil->SetEnabled(false);
}

// Only the first livestock record of the ranch's type is looked at, and of its effects only the
// first for this element. A value of 0 or less, or no effect at all, means that the ground does
// not suit.
bool RanchObject::SuitsItsAnimals() const {
  const auto& tables = Designs();
  auto design = tables.Ranch->Item(modelID);
  if (!design) return false;
  for (const auto& [id, livestock] : tables.Livestock->Records()) {
    if (livestock->Type() != design->Type()) continue;
    auto land = tables.LandLivestock->Item(livestock->ID());
    if (!land) return false;
    for (const auto& effect : land->Effect()) {
      if (static_cast<std::int32_t>(effect->ElementType()) == element) return effect->Value() > 0;
    }
    return false;
  }
  return false;
}

void RanchObject::ShowSelectElement() {
  auto ranch = stencil ? Controller() : nullptr;
  if (!ranch || !SuitsItsAnimals()) return;
  for (const auto& animal : ranch->Animals()) animal->ShowSelectElement();
}

// Does not ask whether the ground suits the animals, so outlines also go if the element has
// changed since they were shown.
void RanchObject::HideSelectElement() {
  auto ranch = stencil ? Controller() : nullptr;
  if (!ranch) return;
  for (const auto& animal : ranch->Animals()) animal->HideSelectElement();
}

engine::Vector3 RanchObject::GetCameraLookAtPosition() const { return (IsLoaded() ? Model() : object)->Position(); }

engine::Vector3 RanchObject::GetTargetLookAtPosition() const {
  return GetCameraLookAtPosition() + engine::Vector3::Up() * 1.5f;
}
