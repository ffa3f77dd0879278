/*
 * Drives the look of one gem from its appearance to its end. SetResourceInfo() must come before
 * the model is made, as both ways of making it read the bundle and name stored there.
 * OnSetupModel() resumes the queue that Awake() paused, which grows the gem, and two timers later
 * make it bob and vanish. Shrinking ends by asking LemurGameManager to despawn the gem.
 */
#include "game/world/lemurs/LemurGemObject.h"

#include "engine/animation/Animation.h"
#include "engine/math/Numbers.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/pools/PooledObjects.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/lemurs/LemurGameManager.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitTimeTrigger.h"

static const engine::Declares<LemurGemObject, ModelHolder> declaredLemurGemObject("LemurGemObject");

static constexpr const char *kWholeGem = "DRT/unbroken", *kBrokenGem = "DRT/broken";

void LemurGemObject::SetResourceInfo(int bundle, std::string resName, bool isBroken) {
  bundleNumber = bundle;
  modelName = std::move(resName);
  IsBroken = isBroken;
  // Needed when the component is used again after Vanish() has cleared the flag.
  IsAlive = true;
}

void LemurGemObject::SetDisappearTime(engine::DateTime disappearAt, engine::TimeSpan alertTime) {
  // With an end at 12:00:10 and an alert time of 4 seconds, bobbing starts at 12:00:06 and
  // vanishing at 12:00:09.5. Shrinking takes about a third of a second, so it fits into the half
  // second that is left.
  TimeTrigger().Run(disappearAt - alertTime, [this] { Bob(); });
  TimeTrigger().Run(disappearAt.AddSeconds(-0.5), [this] { Vanish(); });
}

void LemurGemObject::Awake() {
  modelAsyncLoad = true;
  // Changes of scale wait in the queue until there is a model to scale.
  GOHelper::GetOrAddComponent<TraitCoroutineQ>(object)->Pause();
}

engine::SceneObject* LemurGemObject::CreateModel() {
  return ResourceHelper::CreateWildObject(bundleNumber, modelName, object);
}

std::int64_t LemurGemObject::CreateModelAsync(LoadHandler handler) {
  return ResourceHelper::CreateWildObjectAsync(bundleNumber, modelName, object, std::move(handler));
}

void LemurGemObject::DestroyModel(engine::SceneObject* model) { ResourceHelper::DestroyWildObject(modelName, model); }

void LemurGemObject::OnSetupModel() {
  Model()->SetLocalPosition({});
  TransformExtensions::ResetLocal(Model()->At("DRT"));
  ShowBroken(IsBroken ? "action01" : nullptr);
  auto* queue = GetComponent<TraitCoroutineQ>();
  // If Vanish() came before the model, its routine is already waiting and no other is added.
  if (!queue->HasRoutines()) queue->Enqueue(ChangeView(IsAlive));
  queue->Resume();
}

void LemurGemObject::OnFreeModel() {
  if (!IsLoaded()) return;
  // Undoes the bobbing and the scaling, so that the model is given back at rest and in full size.
  engine::Tweens::Cancel(Model()->At(kWholeGem));
  for (const char* part : {kWholeGem, kBrokenGem}) TransformExtensions::ResetLocal(Model()->At(part));
  Model()->SetLocalScale(engine::Vector3::One());
  GOHelper::DisableAlpha(Model());
}

void LemurGemObject::ShowBroken(const char* clip) {
  if (!IsLoaded()) return;
  Model()->At(kWholeGem)->SetActive(!clip);
  // The pointer itself serves as the flag: any clip, even the one for a stroke that does not break
  // the gem, shows the broken part.
  Model()->At(kBrokenGem)->SetActive(clip);
  if (clip) Model()->At<engine::Animation>(kBrokenGem)->Play(clip);
}

void LemurGemObject::OnMySmash(bool broken, bool noSync) {
  if (noSync) {
    if (broken) IsBroken = true;
    ShowBroken(broken ? "action01" : "hited");
  }
  const char* name = broken ? "FX_lemurA01_AE_crack01" : "FX_lemurA01_AE_spark01";
  if (auto* effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, object))
    TransformExtensions::ResetLocal(effect);
}

void LemurGemObject::Bob() {
  if (!IsLoaded()) return;
  engine::SceneObject* whole = Model()->At(kWholeGem);
  TransformExtensions::ResetLocal(whole);
  engine::Tweens::MoveLocalY(whole, 0.1f, 0.15f).PingPong();
}

void LemurGemObject::Vanish() {
  IsAlive = false;
  GetComponent<TraitCoroutineQ>()->Enqueue(ChangeView(false));
}

engine::Routine LemurGemObject::ChangeView(bool active) {
  constexpr float kPerSecond = 3;
  for (float part = 0; IsLoaded() && part < 1;) {
    // After 0.1 seconds `part` is 0.3, so the scale is 0.09 when growing and 0.91 when shrinking.
    // Clamping makes the last step land exactly on 1 or 0.
    part = engine::Clamp01(part + engine::Clock::DeltaTime() * kPerSecond);
    Model()->SetLocalScale(engine::Vector3::One() * (active ? part * part : 1 - part * part));
    co_yield nullptr;
  }
  if (active || !IsLoaded()) co_return;
  engine::Tweens::Cancel(Model());
  LemurGameManager::Instance().DespawnGem(identity()->ID());
}
