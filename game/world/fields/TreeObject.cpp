/*
 * Drives how a tree looks and changes: its crown, fades, sounds, collider, outline and glitter.
 * SetTreeState() only stores the state, and UpdateView() derives the visible crown from it once a
 * model is loaded. Longer changes are coroutines in the object's queue, which SetResourceInfo()
 * pauses while there is no model and OnSetupModel() resumes. OnFreeModel() empties that queue and
 * resets the model's parts.
 */
#include "game/world/fields/TreeObject.h"

#include "engine/animation/Animation.h"
#include "engine/animation/AnimationState.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/avatar/LuckLvData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/curves/Curves.h"
#include "game/foundation/scene/Discard.h"
#include "game/services/SoundManager.h"
#include "game/world/effects/ElementStencil.h"
#include "game/world/fields/FieldColliders.h"
#include "game/world/fields/FieldLooks.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "schema/design/Crop.h"
#include "schema/design/Land.h"
#include "schema/design/Lucky.h"
#include "schema/wire/Elf.h"

#include <algorithm>

static const engine::Declares<TreeObject, ModelHolder> declaredTreeObject("TreeObject");

namespace {

using engine::EaseType;

// Returns the part of the fade, from 0 to 1, that is done after this frame.
float AdvanceFade(float t, float speed) { return std::min(t + engine::Clock::DeltaTime() * speed, 1.f); }

void MakeFadable(const engine::Ref<engine::SceneObject>& part, int renderQueueOffset) {
  if (part) GOHelper::EnableAlpha(part.Get(), renderQueueOffset);
}

// A missing part is skipped, so a fade keeps its timing even when the model lacks that part.
void SetOpacity(const engine::Ref<engine::SceneObject>& part, float alpha) {
  if (part) GOHelper::SetAlpha(part.Get(), alpha);
}

}  // namespace

// Pausing the queue without a model holds back steps that reach into the model; OnSetupModel()
// resumes it.
void TreeObject::SetResourceInfo(int bundle, std::int32_t treeRefID, std::string resName) {
  bundleNumber = bundle;
  modelID = treeRefID;
  modelName = std::move(resName);
  modelAsyncLoad = true;
  if (!IsLoaded()) Queue().Pause();
}

void TreeObject::SetSproutInfo(std::string sprout1, std::string sprout2, std::string sprout3) {
  sproutResNames_ = {std::move(sprout1), std::move(sprout2), std::move(sprout3)};
  isSprout = true;
}

TraitCoroutineQ& TreeObject::Queue() const { return *GOHelper::GetOrAddComponent<TraitCoroutineQ>(object); }

engine::SceneObject* TreeObject::CreateModel() {
  return ResourceHelper::CreateTree(bundleNumber, modelID, modelName, object);
}

std::int64_t TreeObject::CreateModelAsync(LoadHandler handler) {
  return ResourceHelper::CreateTreeAsync(bundleNumber, modelID, modelName, object, std::move(handler));
}

void TreeObject::DestroyModel(engine::SceneObject* model) { ResourceHelper::DestroyTree(modelID, model); }

void TreeObject::OnSetupModel() {
  treeFruit = GOHelper::FindChild(Model(), "0");
  treeNormal = GOHelper::FindChild(Model(), "1");
  treeWilt = GOHelper::FindChild(Model(), "2");
  treeGround = Model()->Find("SRT");
  if (auto* anim = Model()->GetComponent<engine::Animation>()) anim->SetEnabled(true);
  if (auto* reach = Model()->GetComponentInChildren<engine::CapsuleCollider>(true)) {
    GOHelper::GetOrAddComponent<TreeCollider>(reach->object);
    reach->isTrigger = true;
  }
  stencil = GOHelper::GetOrAddComponent<ElementStencil>(Model());
  // The two calls below apply what was set before the model was there: both values are kept in
  // fields while nothing can be drawn.
  UpdateElement(isPlaceable);
  UpdateLuckyPowder();

  // The sprouts grow only if the queue holds no routines. Otherwise isSprout must be cleared
  // before UpdateView(), which would hide the model.
  if (isSprout && !Queue().HasRoutines()) {
    Queue().Enqueue(BecomeTree());
  } else {
    isSprout = false;
    UpdateView();
  }
  // Resumed last, so that the waiting steps find the parts and the first view in place.
  Queue().Resume();
}

void TreeObject::OnFreeModel() {
  // This comes before the check, so waiting steps are dropped even if there is no model.
  Queue().StopAll();
  if (!IsLoaded()) return;
  StopAnim();
  // StrikeTree() ends with the model inactive, and a BecomeTree() that was cut short can leave it
  // so.
  Model()->SetActive(true);
  if (engine::SceneObject* drawn = Model()->Find("DRT")) drawn->SetLocalAngles({});  // the tree may have been swaying
  for (const Part& part : {treeFruit, treeNormal, treeWilt, treeGround}) {
    FieldLooks::Restore(part.Get());
    // Just the ground stays active; the crowns stay off until UpdateView() picks one.
    FieldLooks::SetActive(part.Get(), part == treeGround);
  }
  // A count of 0 makes UpdateLuckyPowder() switch the glitter nodes off.
  luckyPowderCount = 0;
  UpdateLuckyPowder();
  HideCreateElement();
}

// Leaves the view as it is, so call UpdateView() for an immediate change. Example: with fruitAt at
// 12:00 and a call at 11:50, the bare crown is due until the trigger queues an update at 12:00. If
// the two times are equal, no trigger is set, because DueCrown() already returns the fruit.
void TreeObject::SetTreeState(bool wilted, engine::DateTime fruitAt) {
  isWilt = wilted;
  fruitGrowAt = fruitAt;
  ClearTimeCheck();
  if (!wilted && fruitAt > ServerNow()) TimeTrigger().Run(fruitAt, [this] { EnqueueUpdateView(); });
}

// The arguments are copied into the step, and the fields change only when its turn comes, after
// the animations queued before it.
void TreeObject::EnqueueTreeState(bool wilted, engine::DateTime fruitAt) {
  Queue().Enqueue([=, this] { SetTreeState(wilted, fruitAt); });
}

void TreeObject::EnqueueUpdateView() {
  Queue().Enqueue([this] { UpdateView(); });
}

// Wilting takes precedence: a wilted tree shows no fruit even when fruitGrowAt has passed.
TreeObject::Part TreeObject::DueCrown() const {
  return isWilt ? treeWilt : fruitGrowAt <= ServerNow() ? treeFruit : treeNormal;
}

void TreeObject::UpdateView() {
  if (!IsLoaded()) return;
  Model()->SetActive(!isSprout);
  if (!isSprout) {
    Part due = DueCrown();
    for (const Part& crown : {treeFruit, treeNormal, treeWilt}) FieldLooks::SetActive(crown.Get(), crown == due);
    // Makes the crown opaque again if a fade left it partly transparent.
    SetOpacity(due, 1);
  }
  EnableCollider();
}

// The wilted tree has its own collider, so one is switched on and the other off, depending on
// isWilt.
void TreeObject::EnableCollider() {
  if (!IsLoaded()) return;
  FieldLooks::SetActive(Model()->Find("DRT/Collider"), !isWilt);
  FieldLooks::SetActive(Model()->Find("DRT/ColliderWilt"), isWilt);
}

void TreeObject::DisableCollider() {
  if (!IsLoaded()) return;
  for (auto path : {"DRT/Collider", "DRT/ColliderWilt"}) FieldLooks::SetActive(Model()->Find(path), false);
}

void TreeObject::UpdateElement(bool placeable) {
  isPlaceable = placeable;
  if (IsLoaded() && stencil) stencil->ShowElement(element, placeable);
}

void TreeObject::HideCreateElement() {
  if (IsLoaded() && stencil) stencil->SetEnabled(false);
}

// An outline that is already enabled keeps its colour. Otherwise the tree's element is looked up
// in the effects of the land with the same id, and only a value above 0 shows the white outline:
// with a value of 0 for that element, nothing appears.
void TreeObject::ShowSelectElement() {
  if (!IsLoaded() || !stencil || stencil->IsEnabled()) return;
  auto& tables = Designs();
  auto land = tables.LandTree->Item(modelID);
  if (!land || !tables.Tree->Item(modelID)) return;
  auto effect =
      std::ranges::find(land->Effect(), element, [](auto& one) { return static_cast<int>(one->ElementType()); });
  if (effect == land->Effect().end() || (*effect)->Value() <= 0) return;
  stencil->UpdateOutlineColor({1, 1, 1, 1});
  stencil->SetEnabled(true);
}

void TreeObject::UpdateLuckyPowder() {
  // While there is stardust, this only adds glitter. Without stardust, it removes all glitter.
  for (const auto& effect : LuckLvData::LuckyPowderEffect) {
    engine::SceneObject* node = FieldLooks::PowderNode(Model(), effect->Effects());
    // Example: with Min values of 1 and 5, a count of 6 lights both nodes, a later count of 3
    // leaves both lit, and 0 clears them.
    if (luckyPowderCount <= 0) {
      FieldLooks::SetActive(node, false);
    } else if (effect->Min() <= luckyPowderCount) {
      FieldLooks::SetActive(node, true);
    }
  }
}

void TreeObject::PlayUsePowderEffect() { FieldLooks::PlayUsePowder(Model()); }

float TreeObject::PlayAnim(E_ANIM_TYPE) {
  auto* anim = IsLoaded() ? Model()->GetComponent<engine::Animation>() : nullptr;
  return anim && anim->Play("shake01") ? anim->State("shake01")->Length() : 0;
}

void TreeObject::StopAnim() {
  if (auto* anim = IsLoaded() ? Model()->GetComponent<engine::Animation>() : nullptr) anim->Stop();
}

void TreeObject::OnShakeTree() { Queue().Enqueue(ShakeTree()); }
void TreeObject::OnStrikeTree() { Queue().Enqueue(StrikeTree()); }
void TreeObject::OnWiltTree() { Queue().Enqueue(ChangeCrown(false)); }
void TreeObject::OnReviveTree() { Queue().Enqueue(ChangeCrown(true)); }

engine::Routine TreeObject::BecomeTree() {
  constexpr float kSpeed = 1.5f;
  auto eased = [](float from, float t) { return MathFunctions::TweenCurve(EaseType::easeOutQuad, from, 1, t); };
  auto sprout = [this](std::size_t stage) {
    return ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::Prop, bundleNumber, sproutResNames_[stage], object);
  };
  Model()->SetActive(false);
  DisableCollider();

  Part shown = sprout(0);
  MakeFadable(shown, 1);
  for (float t = 0; t < 1;) {
    t = AdvanceFade(t, kSpeed);
    SetOpacity(shown, eased(0, t));
    if (shown) GOHelper::SetHeightScale(shown.Get(), eased(0, t));
    co_yield nullptr;
  }

  // Each sprout fades into the next one, and the last sprout into the tree.
  for (std::size_t stage = 1; stage <= sproutResNames_.size(); ++stage) {
    // With three sprouts, stages 1 and 2 spawn the second and third. Stage 3 clears isSprout
    // first, so that UpdateView() activates the model before its crown fades in.
    isSprout = stage < sproutResNames_.size();
    if (!isSprout) UpdateView();
    Part next = isSprout ? Part(sprout(stage)) : DueCrown();
    if (shown) GOHelper::SetRenderQueue(shown.Get(), 1);
    MakeFadable(next, 0);
    for (float t = 0; t < 1;) {
      t = AdvanceFade(t, kSpeed);
      SetOpacity(shown, 1 - eased(0, t));
      SetOpacity(next, eased(0.3f, t));
      co_yield nullptr;
    }
    Discard(shown);
    shown = next;
  }
  // After the last stage `shown` is the tree's own crown, which is restored and not discarded like
  // the sprouts.
  FieldLooks::Restore(shown.Get());
}

engine::Routine TreeObject::ShakeTree() {
  DisableCollider();
  co_yield engine::WaitForSeconds(0.2f);
  SoundManager::Instance().PlayGameObject(-1, "3D-Plant-Shake", 0.8f, false, object);
  Part leaves = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_Leaf", object);
  if (leaves) leaves->SetLocalPosition({0, 1.5f, 0});
  co_yield engine::WaitForSeconds(PlayAnim(E_ANIM_TYPE::shake01));
  StopAnim();
  Discard(leaves);
  // The bare crown is set directly: DueCrown() would still return the fruit while fruitGrowAt lies
  // in the past.
  FieldLooks::SetActive(treeNormal.Get(), true);
  FieldLooks::SetActive(treeFruit.Get(), false);
}

// Waits 3.5 seconds, then fades the wilted crown and the ground together in about 0.67 seconds.
// The fade starts slowly: halfway through, the opacity is still 0.75.
engine::Routine TreeObject::StrikeTree() {
  constexpr float kSpeed = 1.5f;
  DisableCollider();
  co_yield engine::WaitForSeconds(3.5f);
  MakeFadable(treeWilt, 0);
  MakeFadable(treeGround, 0);
  for (float t = 0; t < 1;) {
    t = AdvanceFade(t, kSpeed);
    float alpha = 1 - MathFunctions::TweenCurve(EaseType::easeInQuad, 0, 1, t);
    SetOpacity(treeWilt, alpha);
    SetOpacity(treeGround, alpha);
    co_yield nullptr;
  }
  // No yield lies between restoring the parts and hiding the model, so the restored parts are not
  // drawn for a frame.
  FieldLooks::Restore(treeWilt.Get());
  FieldLooks::Restore(treeGround.Get());
  Model()->SetActive(false);
}

engine::Routine TreeObject::ChangeCrown(bool revives) {
  constexpr float kSpeed = 2;
  Part from = revives ? treeWilt : treeNormal, to = revives ? treeNormal : treeWilt;
  if (revives) SoundManager::Instance().PlayGameObject(-1, "3D-Plant-Water", 0.8f, false, object);
  DisableCollider();
  MakeFadable(from, 1);
  for (float t = 0; t < 1;) {
    t = AdvanceFade(t, kSpeed);
    SetOpacity(from, 1 - MathFunctions::TweenCurve(EaseType::easeInExpo, 0, 0.4f, t));
    co_yield nullptr;
  }
  FieldLooks::Restore(from.Get());
  FieldLooks::SetActive(from.Get(), false);
  FieldLooks::SetActive(to.Get(), true);
  MakeFadable(to, 0);
  for (float t = 0; t < 1;) {
    t = AdvanceFade(t, kSpeed);
    SetOpacity(to, MathFunctions::TweenCurve(EaseType::easeInQuad, 0.3f, 1, t));
    co_yield nullptr;
  }
  FieldLooks::Restore(to.Get());
}
