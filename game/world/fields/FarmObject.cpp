/*
 * Keeps a plot's model in step with values that are stored on the holder and so outlast the model.
 * They may change while no model is loaded: OnSetupModel() applies them to the next model, and
 * OnFreeModel() clears the marks before the model goes back. FarmConstruction is the short prelude
 * to this: it raises the soil, then tells the plot with the stored number to spawn and destroys
 * itself.
 */
#include "game/world/fields/FarmObject.h"

#include "engine/physics/Collider.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/LuckLvData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/world/effects/ElementStencil.h"
#include "game/world/effects/VFXSelect.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmEffects.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/fields/FieldColliders.h"
#include "game/world/fields/FieldLooks.h"
#include "schema/design/Lucky.h"

#include <algorithm>

static const engine::Declares<FarmObject, ModelHolder> declaredFarmObject("FarmObject");
static const engine::Declares<FarmConstruction, PhysicalObject> declaredFarmConstruction("FarmConstruction");

// Call this before the model is loaded. DestroyModel() passes modelID again, so it must still be
// the ID with which the model was created.
void FarmObject::SetResourceInfo(std::int32_t farmRefID, std::string resName) {
  modelID = farmRefID;
  modelName = std::move(resName);
}

engine::SceneObject* FarmObject::CreateModel() { return ResourceHelper::CreateFarm(modelID, modelName, object); }

// Creates the model at once, so the handler has already run when this returns 0.
std::int64_t FarmObject::CreateModelAsync(LoadHandler handler) {
  handler->Do(CreateModel());
  return 0;
}

void FarmObject::DestroyModel(engine::SceneObject* model) { ResourceHelper::DestroyFarm(modelID, model); }

void FarmObject::OnSetupModel() {
  GOHelper::GetOrAddComponent<FarmCollider>(Model());
  // As a trigger, the collider reports contacts without stopping the player who walks over the
  // soil.
  if (auto* volume = Model()->GetComponent<engine::Collider>()) volume->isTrigger = true;
  UpdateView();
  // The outline belongs to the previous model. Forgetting it lets UpdateElement() create one on
  // this model if the plot is being placed.
  stencil = nullptr;
  UpdateElement(isPlaceable);
  UpdateLuckyPowder();
}

void FarmObject::OnFreeModel() {
  // Level 0 makes UpdateLuckyPowder() switch off all glitter, which would otherwise show on the
  // next plot that gets this model. The level must therefore be set again before a reload.
  powderEffectLevel = 0;
  UpdateLuckyPowder();
  ShowElement(false);
  HideCreateElement();
}

void FarmObject::UpdateView() {
  FieldLooks::SetActive(Part("on"), hasCrop);
  FieldLooks::SetActive(Part("off"), !hasCrop);
}

void FarmObject::UpdateElement(bool placeable) {
  // Stored even without a model, because OnSetupModel() passes it in again.
  isPlaceable = placeable;
  if (!IsLoaded()) return;
  // Creates the outline only when it is needed, because most plots never show one.
  engine::SceneObject* sown = placeable && !stencil ? Part("on") : nullptr;
  if (sown) stencil = GOHelper::GetOrAddComponent<ElementStencil>(sown);
  if (stencil) stencil->ShowElement(element, placeable);
}

void FarmObject::HideCreateElement() {
  if (IsLoaded() && stencil) stencil->SetEnabled(false);
}

void FarmObject::ShowElement(bool active) {
  engine::SceneObject* frame = Part("select_element");
  if (!frame || frame->IsActiveSelf() == active) return;
  // A plot without an element (0) takes the path below, so its frame stays hidden even if it was
  // asked for.
  if (active && element > 0) {
    frame->SetActive(true);
    GOHelper::GetOrAddComponent<VFXSelect>(frame)->Play(false, element);
    return;
  }
  if (auto* rim = frame->GetComponent<VFXSelect>()) rim->DeselectTargetFX();
  frame->SetActive(false);
}

void FarmObject::SetLuckyPowder(std::int32_t powder, std::int32_t effectLevel) {
  luckyPowder = powder;
  powderEffectLevel = effectLevel;
}

void FarmObject::UpdateLuckyPowder() {
  // While there is stardust, this only adds glitter. Without stardust, it removes all glitter.
  for (const auto& effect : LuckLvData::LuckyPowderEffect) {
    // The number names the node and is also the level from which it shows. Level 2 switches on
    // nodes 1 and 2; a later level 1 leaves node 2 on until the level drops to 0.
    engine::SceneObject* node = FieldLooks::PowderNode(Model(), effect->Effects());
    if (powderEffectLevel <= 0) {
      FieldLooks::SetActive(node, false);
    } else if (effect->Effects() >= 1 && effect->Effects() <= powderEffectLevel) {
      FieldLooks::SetActive(node, true);
    }
  }
}

void FarmObject::PlayUsePowderEffect() { FieldLooks::PlayUsePowder(Model()); }

void FarmObject::PlayHarvestEffect(std::int32_t starDropStuffID) {
  engine::SceneObject* spot = Part("harvest_effect");
  if (starDropStuffID == 0 || !spot || !Me().OpenDrop) return;
  // The leading :: names the component class, which the method of the same name hides here.
  if (auto* effect = spot->GetComponent<::PlayHarvestEffect>()) effect->Play(starDropStuffID);
}

engine::Vector3 FarmObject::GetCameraLookAtPosition() const { return (IsLoaded() ? Model() : object)->Position(); }

void FarmConstruction::SetCtrlInfo(std::int32_t refID, std::int64_t farmNo) {
  farmRefId = refID;
  ctrlId = farmNo;
}

void FarmConstruction::StartDirecting() {
  if (!object->IsActive()) return EndDirecting();
  StartRoutine(RiseFromUnderground());
}

engine::Routine FarmConstruction::RiseFromUnderground() {
  constexpr float kDepth = 0.05f, kSpeed = 0.02f;
  engine::Ref<engine::SceneObject> soil = object->Find("DRT");
  for (float height = -kDepth; soil && height < 0;) {
    // Rises from -0.05 to 0 at 0.02 per second, so in about 2.5 seconds. The clamp makes the last
    // step end exactly at 0, which also ends the loop. Without a "DRT" node, the loop is skipped
    // and the plot appears at once.
    height = std::min(height + engine::Clock::DeltaTime() * kSpeed, 0.f);
    soil->SetLocalPosition({soil->LocalPosition().x, height, soil->LocalPosition().z});
    co_yield nullptr;
  }
  EndDirecting();
}

void FarmConstruction::EndDirecting() {
  // The plot may have been removed during the rise, so it is looked up by number. It is shown
  // before the construction goes, and the destruction comes last because it takes this component's
  // object.
  if (auto plot = FarmManager::Instance().Ctrls.Find(ctrlId)) plot->Spawn();
  ResourceHelper::DestroyFarm(farmRefId, object);
}
