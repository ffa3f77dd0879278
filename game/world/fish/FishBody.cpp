/*
 * Holds what all kinds of fish share: loading a pooled model, moving towards a target, playing
 * clips, and the steps of appearing, fleeing and hanging from a hand. Start() hands the loading to
 * TraitDelayLoading, and OnLoadResource() builds the model. The queue is paused from Awake() until
 * then, so states added with EnqueueState() wait for the model. Derived classes supply the state
 * manager and their own setup in OnModelLoaded(). OnFreeResource() stops the states and gives the
 * model back.
 */
#include "game/world/fish/FishBody.h"

#include "engine/animation/Animation.h"
#include "engine/math/Numbers.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/pools/PooledObjects.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/animals/AnimalClips.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitDelayLoading.h"

#include <algorithm>

static const engine::Declares<FishBody, FieldObject> declaredFishBody("FishBody", [](auto& type) {
  type.Operation("OnLoadResource", &FishBody::OnLoadResource);
});

// Hangs an effect on the fish, switched off, at a distance of `behind` to its rear: 0.5 becomes z
// = -0.5. The result is null if the effect cannot be spawned, so users of it must check.
static engine::SceneObject* AddWake(engine::SceneObject* fish, std::string_view name, float behind) {
  auto* effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, 0, name, fish);
  if (!effect) return nullptr;
  effect->SetLocalPosition({0, 0, -behind});
  effect->SetActive(false);
  return effect;
}

// Gives null if there is no model or no renderer, which lets the colour methods be called before
// loading.
static std::shared_ptr<engine::Material> SkinOf(const engine::Ref<engine::SceneObject>& model) {
  auto* renderer = model ? model->GetComponentInChildren<engine::Renderer>(true) : nullptr;
  return renderer ? renderer->Material() : nullptr;
}

engine::SceneObject* FishBody::CreateHolder(const InstanceID& id, std::int32_t fishRefID) {
  auto* holder = ResourceHelper::CreateFish(0, 0, "+Fish", GameManager::Scene->FishGroup.Get());
  if (holder) GOHelper::GetOrAddComponent<Identity>(holder)->Set(id, fishRefID);
  return holder;
}

void FishBody::SetModelInfo(std::int32_t fishID, std::string model, std::string animSet, float walk, float run) {
  modelID = fishID;
  modelName = std::move(model);
  boneName = std::move(animSet);
  walkSpeed = walk;
  runSpeed = run;
  // Outdoors is the default; a fish in a tank has to change this after the call.
  isOutdoor = true;
}

void FishBody::Awake() {
  useGravity = false;
  rotationSpeed = 3;
  GetComponent<TraitCoroutineQ>()->Pause();
}

void FishBody::Start() { GetComponent<TraitDelayLoading>()->Begin(object->Find("default")); }

void FishBody::OnLoadResource() {
  // Prevents a second model, and also stops a fish that was already freed, since OnFreeResource()
  // clears the name.
  if (modelObject || modelName.empty()) return;
  modelObject = ResourceHelper::CreateFish(0, modelID, modelName, object);
  if (!modelObject) return object->Destroy();  // otherwise the player would wait for its bite for ever
  modelAnim = modelObject->GetComponent<engine::Animation>();
  if (modelAnim) {
    // Clips start only when ChangeAnimation() asks for them.
    modelAnim->playAutomatically = false;
    modelAnim->SetCulling(engine::Animation::Culling::BasedOnRenderers);
    modelAnim->SetEnabled(true);
    AnimalClips::AddSet(*modelAnim, 0, "AnimSet_" + boneName);
  }
  animRootBone = GOHelper::FindChild(modelObject.Get(), "bone_fish0");
  // Remembered so that OnFreeResource() can put the bone back before the model returns to the
  // pool.
  if (animRootBone) rootBoneLocalEulerAngles = animRootBone->LocalAngles();
  // Resets the pooled model, whose last fish may have faded out or hung from a hand.
  modelObject->SetLocalPosition({});
  modelObject->SetLocalRotation({});
  GOHelper::SetAlpha(modelObject.Get(), 1);
  // Undoes Flee(), which lowers the alpha of `_Color`. The qualified name calls this very method,
  // whatever a derived class defines.
  FishBody::SetAlpha(1);
  if (HasWake()) {
    fx_move = AddWake(object, "FX_fish_move", 0.5f);
    fx_stream = AddWake(object, "FX_fish_stream1", 0.4f);
  }
  // The derived class finishes its setup before the queue resumes, so a waiting state finds a
  // complete fish.
  OnModelLoaded();
  GetComponent<TraitCoroutineQ>()->Resume();
}

void FishBody::OnFreeResource() {
  // The queue stops first; otherwise a waiting entry could start a new state after the current one
  // was released.
  GetComponent<TraitCoroutineQ>()->StopAll();
  States().ReleaseState();
  modelName.clear();  // the object lives until the end of the frame, and must not load the model again
  // The bone belongs to the pooled model, so its angles are restored before the model is given
  // away.
  if (animRootBone) animRootBone->SetLocalAngles(rootBoneLocalEulerAngles);
  if (modelObject) ResourceHelper::DestroyFish(modelID, modelObject.Get());
  // The model may soon serve another fish. With these pointers cleared, later calls for clips or
  // colours do nothing to it.
  modelObject = animRootBone = nullptr;
  modelAnim = nullptr;
}

void FishBody::EnqueueState(std::shared_ptr<StateBase> state) {
  // The entry may run much later, so it holds a Ref to the fish and checks it before changing the
  // state.
  GetComponent<TraitCoroutineQ>()->Enqueue([self = engine::Ref(this), state] {
    if (self) self->States().ChangeState(state, false);
  });
}

void FishBody::Move(float speed) {
  float step = speed * engine::Clock::DeltaTime();
  // Written this way, the test also rejects a step that is not a number. A step of 0, as when time
  // stands still, leaves transformChanged alone.
  if (!(step > 0)) return;
  // Position and height each use the full step: at speed 3 and 0.02 seconds, both may change by up
  // to 0.06. Neither goes past its target.
  currentPosition = engine::MoveTowards(engine::Vector3(currentPosition), engine::Vector3(targetPosition), step).XY();
  currentHeight = engine::MoveTowards(currentHeight, targetHeight, step);
  transformChanged = true;
}

float FishBody::ChangeAnimation(const std::string& clipName, bool reset) {
  constexpr float kCrossFade = 0.3f;
  // The name is stored even if there is no model or clip yet, so PlayAnim() can start it later.
  // The result is 0 in that case.
  currentAnimName = clipName;
  engine::AnimationState* clip = modelAnim ? modelAnim->State(clipName) : nullptr;
  if (!clip) return 0;
  clip->speed = animSpeed;
  return AnimalClips::Change(*modelAnim, clipName, reset, 0, kCrossFade);
}

void FishBody::PlayAnim() {
  // Starts the last clip again only when nothing is playing, so it does not disturb a running one.
  if (modelAnim && !modelAnim->IsPlaying() && !currentAnimName.empty()) ChangeAnimation(currentAnimName, true);
}

void FishBody::StopAnim() {
  if (modelAnim) modelAnim->Stop();
}

void FishBody::SetColor(const engine::Color& color) {
  auto skin = SkinOf(modelObject);
  if (!skin) return;
  skin->Set("_BaseColor", color);
  skin->Set("_1st_ShadeColor", color);
}

void FishBody::SetAlpha(float alpha) {
  if (auto skin = SkinOf(modelObject)) skin->Set("_Color", skin->GetColor("_Color").WithAlpha(alpha));
}

void FishBody::Swim(float turnSpeed) {
  ChangeAnimation("walk01", true);
  rotationSpeed = turnSpeed;
}

void FishBody::ShowWake(bool shown) {
  // Only fx_move is switched here; fx_stream keeps its state.
  if (fx_move) fx_move->SetActive(shown);
}

void FishBody::AppearAt(const engine::Vector3& place) {
  // The place is a point in the scene, so it is converted for the position, while its height is
  // set separately. The fish is moved there at once, before it takes aim at the cork. Without a
  // cork it keeps its present target.
  SetPosition(MathFunctions::GetLogicPosByPhysicPos(place));
  SetHeight(place.y);
  ForceUpdatePhysics();
  if (!corkObject) return;
  UpdateTargetPosition(corkObject->Position(), 1);
  UpdateTargetAngle(corkObject->Position());
}

// Takes the direction from the cork to the fish, turns it about the vertical axis and goes
// `radius` along it. With 0 degrees the point lies on the fish's side of the cork, with 180 on the
// opposite side. corkObject must be set.
engine::Vector3 FishBody::AroundCork(float radius, float degrees) const {
  engine::Vector3 cork = corkObject->Position(), outwards = (object->Position() - cork).Normalized();
  return cork + engine::Quaternion::FromAxis(engine::Vector3::Up(), degrees) * outwards * radius;
}

// Returns true while the fish is still fleeing, and false after 2 seconds.
bool FishBody::Flee(float stateTime, float fade) {
  constexpr float kFadesFrom = 0.6f, kGoneAfter = 2;
  if (stateTime > kFadesFrom) {
    // The fade takes one second and slows towards its end. With a `fade` of 1, at 1.1 seconds part
    // is 0.5 and alpha is 1 - 0.75 = 0.25; from 1.6 seconds on it is 0. With a `fade` of 0.5,
    // alpha ends at 0.5 instead.
    float part = std::min(stateTime - kFadesFrom, 1.f);
    SetAlpha(1 - part * (2 - part) * fade);
  }
  if (stateTime > kGoneAfter) return false;
  Move(3);
  return true;
}

void FishBody::HangFrom(engine::SceneObject* hand) {
  // Without a hand the fish stays where it is, and its clip does not change.
  if (!hand) return;
  object->SetParent(hand);
  object->SetLocalPosition({});
  object->SetLocalRotation({});
  // The pose is set on the parent of the root bone, so the bone's own angles are not touched here.
  if (animRootBone) {
    animRootBone->Parent()->SetLocalPosition({0.05f, -0.14f, -0.018f});
    animRootBone->Parent()->SetLocalAngles({22.46f, -142.75f, -47.43f});
  }
  ChangeAnimation("catch01", true);
}
