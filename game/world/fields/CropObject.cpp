/*
 * Shows a crop's growth by fading between stage objects inside one model. SetCropState() works out
 * the due stage from the server's time and sets timers, which only queue Grow(). The queue pauses
 * while there is no model and resumes in OnSetupModel(), so its routines can use Model().
 * growLevel holds the stage that is due and viewLevel the one Grow() has chosen to show; they
 * differ while a ripe star crop waits for its star.
 */
#include "game/world/fields/CropObject.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/curves/Curves.h"
#include "game/foundation/scene/Discard.h"
#include "game/net/requests/FarmRequests.h"
#include "game/world/fields/FarmEffects.h"
#include "game/world/fields/FieldLooks.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "schema/design/Crop.h"

#include <algorithm>

static const engine::Declares<CropObject, ModelHolder> declaredCropObject("CropObject");

// The first three are the stages of growth. The others are only hidden, never shown.
static constexpr std::string_view kCropStages[] = {"0", "1", "2", "2_0", "2_1", "2_2", "2_3"};

void CropObject::SetResourceInfo(std::int32_t cropRefID, std::string resName, std::int32_t farmId,
                                 std::shared_ptr<FarmData> farmData) {
  modelID = cropRefID;
  modelName = std::move(resName);
  modelAsyncLoad = true;
  farmID = farmId;
  _farmData = std::move(farmData);
  // No stage has the number -1, so the first Grow() is not taken for a change already made.
  viewLevel = -1;
  if (!IsLoaded()) Queue().Pause();
}

TraitCoroutineQ& CropObject::Queue() const { return *GOHelper::GetOrAddComponent<TraitCoroutineQ>(object); }

// Gives nullptr without a model or for a level outside 0 to 2, so -1 from viewLevel is harmless
// here.
engine::SceneObject* CropObject::Stage(int level) const {
  return IsLoaded() && level >= kSprout && level <= kRipe ? Model()->Find(kCropStages[level]) : nullptr;
}

// Needs a loaded model. Without an exception it hides every stage it finds.
void CropObject::HideStages(const engine::SceneObject* except) {
  for (std::string_view name : kCropStages) {
    if (engine::SceneObject* stage = Model()->Find(name); stage != except) FieldLooks::SetActive(stage, false);
  }
}

StarCropEfx* CropObject::GetStarCropEfx() const {
  engine::SceneObject* effects = IsLoaded() ? Model()->Find("StarCropEfx") : nullptr;
  return effects ? effects->GetComponent<StarCropEfx>() : nullptr;
}

engine::SceneObject* CropObject::CreateModel() { return ResourceHelper::CreateCrop(-1, modelID, modelName, object); }

std::int64_t CropObject::CreateModelAsync(LoadHandler handler) {
  return ResourceHelper::CreateCropAsync(-1, modelID, modelName, object, std::move(handler));
}

void CropObject::DestroyModel(engine::SceneObject* model) {
  // Takes back the name "DRT" that OnSetupModel() gave the model.
  model->SetName(modelName);
  ResourceHelper::DestroyCrop(modelID, model);
}

void CropObject::OnSetupModel() {
  Model()->SetName("DRT");
  HideStages();
  UpdateHelpCue();
  if (auto* glitter = GetStarCropEfx(); glitter && _farmData) glitter->UpdateParticle(*_farmData);
  // All stages have just been hidden. If no change is waiting that would show one, the due stage
  // is queued here.
  if (!Queue().HasRoutines()) EnqueueGrow(growLevel);
  Queue().Resume();
}

void CropObject::OnFreeModel() {
  // Stops the routines first, since they work on the stages and the drops that are cleared up
  // below.
  Queue().StopAll();
  Discard(helpCue);
  Discard(waterDrops_);
  if (!IsLoaded()) return;
  // A fade may have been cut short, leaving a stage half transparent or not at its full height.
  for (int level : {kSprout, kGrowing, kRipe}) FieldLooks::Restore(Stage(level));
  HideStages();
  Model()->SetLocalScale(engine::Vector3::One());  // resets a hop that may be going on
}

// Sets growLevel and the timers but shows nothing itself; a Grow() has to follow. With a growing
// time of 10 minutes, the half-way point is 10 * 60 / 2 = 300 seconds before growAt: with 400
// seconds left the crop is a sprout with two timers, with 200 left it is growing with one, and
// with none left it is ripe and needs no timer.
void CropObject::SetCropState(engine::DateTime growAt, std::int32_t growTimeInMinutes, std::int32_t stuff) {
  ClearTimeCheck();
  engine::DateTime now = ServerNow(), halfWay = growAt - engine::TimeSpan::FromSeconds(growTimeInMinutes * 60 / 2);
  stuffId = stuff;
  growLevel = halfWay > now ? kSprout : growAt > now ? kGrowing : kRipe;
  if (growLevel < kGrowing) TimeTrigger().Run(halfWay, [this] { EnqueueGrow(kGrowing); });
  if (growLevel < kRipe) TimeTrigger().Run(growAt, [this] { EnqueueGrow(kRipe); });
}

void CropObject::EnqueueCropState(engine::DateTime growAt, std::int32_t growTimeInMinutes, std::int32_t stuff) {
  // Waits its turn in the queue, so that growLevel does not change under a stage change still
  // being shown.
  Queue().Enqueue([=, this] { SetCropState(growAt, growTimeInMinutes, stuff); });
}

void CropObject::EnqueueGrow(int level) { Queue().Enqueue(Grow(level)); }

bool CropObject::AwaitsStar() const {
  auto crop = Designs().Crop->Item(modelID);
  // A crop that is missing from the design data never waits for a star.
  return stuffId == 0 && crop && crop->SeedType() == Kivra::Blueprint::SeedType::Star;
}

void CropObject::AskForStar() {
  // Lets only one request run at a time, however often Grow() comes by.
  if (std::exchange(isNetworking, true)) return;
  constexpr double kPause = 60;
  auto askAgain = [this] {
    isNetworking = false;
    // If there is still no star, Grow(kRipe) is queued again after 60 seconds. It leads back here,
    // because viewLevel has stayed at kGrowing.
    if (AwaitsStar()) TimeTrigger().Run(ServerNow().AddSeconds(kPause), [this] { EnqueueGrow(kRipe); });
  };
  NetworkHelper::SendStarProductPreCaculate(farmID)->Releasing(NetworkHelper::Guard(engine::Guarded(this, askAgain)));
}

engine::Routine CropObject::Grow(int level) {
  // -1 is resolved only now, so a state queued just before has already set growLevel.
  if (level == -1) level = growLevel;
  growLevel = level;
  if (level == viewLevel) co_return;
  viewLevel = level;
  if (level == kRipe && AwaitsStar()) {
    // Setting viewLevel back keeps the next Grow(kRipe) from returning early, so the ripe look can
    // still come once the star is known.
    viewLevel = kGrowing;
    AskForStar();
  }

  engine::Ref<engine::SceneObject> next = Stage(viewLevel);
  // A ripe star crop keeps its growing look until the server has chosen the star.
  bool isThere = next && next->IsActiveSelf() && viewLevel != level;
  if (next && !isThere) {
    auto isShown = [this](int stage) { return Stage(stage) && Stage(stage)->IsActiveSelf(); };
    // A crop can go from sprout straight to ripe, for example when its state changes on the
    // server. The old stage is therefore the sprout if that is still visible, and otherwise the
    // growing plant.
    int before = viewLevel == kRipe && !isShown(kSprout) ? kGrowing : kSprout;
    engine::Ref<engine::SceneObject> old = level != kSprout && isShown(before) ? Stage(before) : nullptr;
    // The new stage starts partly risen if it follows another. It gains 1 a second: a sprout takes
    // a full second from 0, while a growing plant takes 0.7 seconds from 0.3. By then the old
    // stage has only faded to 0.3, and HideStages() removes the rest.
    float risen = level == kSprout ? 0 : level == kGrowing ? 0.3f : old ? 0.6f : 0.5f, left = 1;
    next->SetActive(true);
    GOHelper::EnableAlpha(next.Get(), 0);
    if (old) GOHelper::EnableAlpha(old.Get(), 0);
    while (risen < 1) {
      risen = std::min(risen + engine::Clock::DeltaTime(), 1.f);
      left = std::max(left - engine::Clock::DeltaTime(), 0.f);
      GOHelper::SetAlpha(next.Get(), risen);
      // The same value drives opacity and height, so the plant seems to rise out of the ground.
      GOHelper::SetHeightScale(next.Get(), risen);
      if (old) GOHelper::SetAlpha(old.Get(), left);
      co_yield nullptr;
    }
    FieldLooks::Restore(next.Get());
    FieldLooks::Restore(old.Get());
    // Hides the old stage along with any other that was left active.
    HideStages(next.Get());
    // In the guild's town a ripe crop no longer asks for water, the same rule as in
    // FarmController::SetNeedHelp().
    if (level == kRipe && DataManager::Instance().IsInAllianceTown()) HideNeedHelp();
  }

  if (auto* glitter = GetStarCropEfx(); glitter && _farmData) {
    // Passes level, not viewLevel: a star crop that waits for its star already glitters as a ripe
    // one.
    glitter->UpdateParticle(level, _farmData->LuckyPowderCount, _farmData->SpecialLuckyPowderCount,
                            _farmData->BlueStarPowderCount, _farmData->PowderEffectLevel);
  }
}

void CropObject::OnDisappear() {
  // An inactive object cannot fade, and would never be destroyed.
  if (!object->IsActive()) {
    object->Destroy();
    return OnFreeResource();
  }
  ClearTimeCheck();
  // The queue is paused without a model, so Disappear() would not get to run and the object would
  // remain.
  EnsureModelLoaded();
  Queue().Enqueue(Disappear());
}

engine::Routine CropObject::Disappear() {
  constexpr float kSpeed = 1.5f;
  HideNeedHelp();
  // A sprout goes at once; only later stages fade. viewLevel picks the plant that is really
  // visible, which for a waiting star crop is the growing one.
  if (engine::Ref<engine::SceneObject> plant = growLevel >= kGrowing ? Stage(viewLevel) : nullptr) {
    GOHelper::EnableAlpha(plant.Get(), 0);
    for (float t = 0; t < 1;) {
      // At a speed of 1.5 the fade takes about 0.67 seconds. The curve is quick at first: at t =
      // 0.5 it has reached 0.75, so the opacity is down to 0.25.
      t = std::min(t + engine::Clock::DeltaTime() * kSpeed, 1.f);
      GOHelper::SetAlpha(plant.Get(), 1 - MathFunctions::TweenCurve(engine::EaseType::easeOutQuad, 0, 1, t));
      co_yield nullptr;
    }
  }
  object->Destroy();
  OnFreeResource();
}

void CropObject::PlayWateringAnim(float animTime) { Queue().Enqueue(WateringAnim(animTime)); }

// Holds the queue for animTime, so a stage change queued after the watering waits until the drops
// are gone. If the model is freed meanwhile, OnFreeModel() discards the drops.
engine::Routine CropObject::WateringAnim(float animTime) {
  waterDrops_ = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_WaterDropA01", nullptr);
  if (waterDrops_) waterDrops_->SetPosition(Model()->Position());
  co_yield engine::WaitForSeconds(animTime);
  Discard(waterDrops_);
}

void CropObject::ShowNeedHelp() {
  helpCueVisible = true;
  UpdateHelpCue();
}

void CropObject::HideNeedHelp() {
  helpCueVisible = false;
  UpdateHelpCue();
}

void CropObject::UpdateHelpCue() {
  // helpCueVisible keeps the wish until there is a model; OnSetupModel() then calls this again.
  if (!IsLoaded()) return;
  // The cue is made when first needed. After that it is only shown or hidden, until the model is
  // freed.
  if (helpCueVisible && !helpCue) {
    FieldLooks::SpawnHelpCue(helpCue, "P_FX_WaterClickA02_SocialClick01", Model(),
                             engine::Guarded(this, [this] { UpdateHelpCue(); }));
    if (helpCue) helpCue->SetLocalPosition({0, 1.5f, 0});
  }
  FieldLooks::ShowHelpCue(helpCue.Get(), helpCueVisible);
}
