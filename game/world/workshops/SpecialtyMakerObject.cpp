/*
 * Creates and destroys the model of a specialty maker and runs its machinery. PlayProcessAnim
 * compares the wanted state with animActive and starts a ChangeCycle routine when the clips have
 * to change. The routine plays a transition and then a loop, and the shared flag animate makes a
 * later routine wait for its turn. SetResourceInfo has to be called before the model is created.
 */
#include "game/world/workshops/SpecialtyMakerObject.h"

#include "engine/animation/Animation.h"
#include "engine/animation/AnimationState.h"
#include "engine/render/renderers/Renderer.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/pools/PooledObjects.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/framework/WidgetHolder.h"
#include "game/world/traits/TraitVisibility.h"
#include "game/world/workshops/SpecialtyMakerController.h"
#include "game/world/workshops/SpecialtyMakerManager.h"

// The names follow the order of animType, whose value is the index: produce is 2 and gives the
// third name. A new clip needs its place in both.
static std::string MakerClipName(SpecialtyMakerObject::animType clip) {
  static constexpr const char* kNames[] = {"idle01", "start", "produce", "end"};
  return kNames[static_cast<std::size_t>(clip)];
}

void SpecialtyMakerObject::SetResourceInfo(int bundle, std::int32_t propRefID, std::string resName,
                                           std::int64_t specialtyId, bool asyncLoad) {
  bundleNumber = bundle;
  modelID = propRefID;
  modelName = std::move(resName);
  modelAsyncLoad = asyncLoad;
  ctrlId = specialtyId;
}

engine::SceneObject* SpecialtyMakerObject::CreateModel() {
  return ResourceHelper::CreateFieldDeco(bundleNumber, modelName, object);
}

std::int64_t SpecialtyMakerObject::CreateModelAsync(LoadHandler handler) {
  return ResourceHelper::CreateFieldDecoAsync(bundleNumber, modelName, object, handler);
}

void SpecialtyMakerObject::DestroyModel(engine::SceneObject* model) {
  // The model is given back under the hash of its name, so modelName must still be the one it was
  // created with.
  ResourceHelper::DestroyFieldDeco(ResourceHelper::GetResourceHash(modelName), model);
}

void SpecialtyMakerObject::OnSetupModel() {
  if (engine::SceneObject* skeleton = Model()->Find("DRT/SKEL"))
    processAnim = skeleton->GetComponent<engine::Animation>();
  if (auto maker = SpecialtyMakerManager::Instance().Ctrls.Find(ctrlId)) {
    // Calls made before the model was loaded returned without noting the state, so it is asked for
    // again here.
    PlayProcessAnim(maker->IsProducing());
    // These signs are attached to the model, so they can only be created now.
    maker->ShowHandPossible();
    maker->SpawnHander();
  }
  GOHelper::GetOrAddComponent<WidgetHolder>(Model());
  if (auto* shape = Model()->GetComponentInChildren<engine::MeshRenderer>())
    GOHelper::GetOrAddComponent<TraitVisibility>(shape->object);
}

void SpecialtyMakerObject::OnEnable() {
  animate = false;  // the routine that would have reset this ended when the object was switched off
  // With the clips stopped, produce no longer counts as playing, so the next call starts the
  // machinery again even though animActive was already true.
  StopAnim();
  PlayProcessAnim(animActive);
}

void SpecialtyMakerObject::PlayProcessAnim(bool active) {
  using enum animType;
  if (!IsLoaded() || offAnim) return;
  bool wasActive = std::exchange(animActive, active);
  // The production may end while the player is indoors. OnEnable() then starts the right animation.
  if (!processAnim || !object->IsActive()) return;
  // A repeated call while the produce loop is playing changes nothing.
  if (active && (!wasActive || !IsPlaying(produce))) StartRoutine(ChangeCycle(start, produce));
  if (!active && wasActive) StartRoutine(ChangeCycle(end, idle01));
}

engine::Routine SpecialtyMakerObject::ChangeCycle(animType transition, animType loop) {
  while (animate) co_yield nullptr;
  StopAnim();
  animate = true;
  // A model without the transition clip gives 0 seconds, and the loop follows without a real wait.
  co_yield engine::WaitForSeconds(PlayAnim(transition));
  StopAnim();
  animate = false;
  PlayAnim(loop);
}

bool SpecialtyMakerObject::IsPlaying(animType clip) const {
  return processAnim && processAnim->IsPlaying(MakerClipName(clip));
}

float SpecialtyMakerObject::PlayAnim(animType clip) {
  auto* state = processAnim ? processAnim->State(MakerClipName(clip)) : nullptr;
  if (!state) return 0;
  processAnim->Play(MakerClipName(clip));
  return state->Length();
}

void SpecialtyMakerObject::StopAnim() {
  if (processAnim) processAnim->Stop();
}
