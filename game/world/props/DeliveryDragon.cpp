/*
 * Runs one dragon as a state machine over two queued routines, take-off and landing.
 * PlayDelivering compares the boat's times with the server's, picks the step to show and, if the
 * landing is still to come, sets a timer for it. `state` keeps repeated calls from restarting a
 * step that is under way. Both routines spawn a lemur, fade it out and despawn it, and Stop tidies
 * up after a routine that is cut short. SetActive(true) has to come before any use of the clips,
 * because it looks up anim_.
 */
#include "game/world/props/DeliveryDragon.h"

#include "engine/animation/Animation.h"
#include "engine/animation/AnimationState.h"
#include "engine/platform/time/Clock.h"
#include "game/data/town/BoatData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/world/animals/CreatureController.h"
#include "game/world/animals/CreatureManager.h"
#include "game/world/animals/CreatureObject.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/props/FixedProp.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "game/world/traits/marks/TraitDeliveryDragon.h"

namespace {

constexpr const char *ClipReady = "ready01", *ClipStart = "start", *ClipEnd = "end", *ClipIdle = "idle01";
constexpr const char *ClipLemurStart = "DeliveryEle_DragonA01_start", *ClipLemurEnd = "DeliveryEle_DragonA01_end";
constexpr float kDragonCrossFade = 0.3f;

constexpr struct {
  const char *socket, *item;
} kDivingGear[] = {{"Head", "tool_snorkeling01"},
                   {"Neck", "tool_snorkeling02"},
                   {"Spine1", "tool_snorkeling03"},
                   {"L Foot", "tool_snorkeling04"},
                   {"R Foot", "tool_snorkeling05"}};

engine::Routine PlayLemursPart(engine::Ref<CreatureObject> lemur, engine::Ref<engine::SceneObject> point,
                               const char* clip, bool isTurned) {
  // Gravity is off so that the lemur stays at the height of its point during the clip.
  lemur->useGravity = false;
  // Sets the position in the physics too, which would otherwise move the lemur back to where it was spawned.
  if (point) {
    lemur->SetPosition(MathFunctions::GetLogicPosByPhysicPos(point->Position()));
    lemur->SetHeight(point->Position().y);
  }
  lemur->ForceUpdatePhysics();
  if (isTurned) lemur->object->SetAngles({0, 90, 0});
  lemur->PlayAnimation(clip, 0);
  co_return;
}

}  // namespace

// The dragon is a plain component and not a FixedProp, so it sets its identity through the static
// helper.
void DeliveryDragon::Start() { FixedProp::SetIdentity(object, IdentifierType::DeliveryDragon); }

void DeliveryDragon::OnDisable() {
  // A landing that is still on the timer must not start on a disabled dragon.
  if (auto* trigger = GetComponent<TraitTimeTrigger>()) trigger->StopAll();
  Stop();
  // Without this reset, PlayIdle or PlayArrive could return early after the dragon is enabled
  // again, because the old state still stood.
  state = DragonState::None;
}

void DeliveryDragon::SetActive(bool active) {
  object->SetActive(active);
  if (!active) return;
  if (!anim_) anim_ = GetComponentInChildren<engine::Animation>(true);
  anim_->object->SetActive(true);
  ShowVfx(false, false, false);
}

void DeliveryDragon::Hide() {
  SetActive(false);
  state = DragonState::None;
}

void DeliveryDragon::Stop() {
  if (auto* queue = GetComponent<TraitCoroutineQ>()) queue->StopAll();
  // A fade that was stopped halfway never reaches its own DisableAlpha and would leave the dragon
  // transparent.
  if (anim_) GOHelper::DisableAlpha(object);
  DespawnLemur();
}

void DeliveryDragon::PlayIdle(bool noFade) {
  if (state == DragonState::Idle) return;
  SetActive(true);
  ShowVfx(true, false, false);
  // A cross-fade needs a clip to fade from, so the idle clip starts directly when nothing is
  // playing.
  noFade || !anim_->IsPlaying() ? anim_->Play(ClipIdle) : anim_->CrossFade(ClipIdle, kDragonCrossFade);
  state = DragonState::Idle;
}

void DeliveryDragon::PlayArrive() {
  if (state == DragonState::End) return;
  SetActive(true);
  // Set before the routine runs, since the queue may still be busy with the take-off; a second
  // call in the meantime then adds no second landing.
  state = DragonState::End;
  GOHelper::GetOrAddComponent<TraitCoroutineQ>(object)->Enqueue(OnArriveAndPlayIdle());
}

bool DeliveryDragon::PlayReady() {
  if (state != DragonState::None && state != DragonState::Idle) return false;
  SetActive(true);
  state = DragonState::Ready;
  GOHelper::GetOrAddComponent<TraitCoroutineQ>(object)->Enqueue(OnPlayReadyAndStart());
  return true;
}

void DeliveryDragon::PlayDelivering(const BoatData& boat) {
  SetActive(true);
  // SetActive has just switched all effects off, so those of the current state are switched on
  // again.
  ShowVfx(state == DragonState::Idle, state == DragonState::Start, state == DragonState::End);
  auto* trigger = GOHelper::GetOrAddComponent<TraitTimeTrigger>(object);
  // Drops the timer of an earlier call; the boat's times may have changed, and each path below
  // sets a new one only if it needs it.
  trigger->StopAll();

  if (boat.CoolTimeSkipped) {
    Stop();
    // Stop leaves `state` as it was. None, as after a finished take-off, leads to a landing; every
    // other state goes straight to waiting.
    return state == DragonState::None ? PlayArrive() : PlayIdle(false);
  }

  // The landing starts one clip length early: with a reward at 12:00:00 and a clip of 4 s, it
  // starts at 11:59:56 and ends on time.
  engine::DateTime now = ServerNow(), landAt = boat.RewardAt.AddSeconds(-LengthOf(ClipEnd));
  // The take-off is still shown until half of the start clip would have passed. With clips of 2 s
  // and 6 s, that is less than 5 s after departure; later the dragon counts as away. The tutorial
  // shows it whatever the time.
  if (boat.IsTutorial || (now - boat.DepartAt).TotalSeconds() < LengthOf(ClipReady) + LengthOf(ClipStart) / 2) {
    PlayReady();
  } else if (now >= boat.RewardAt) {
    return PlayIdle(false);
  } else if (now > landAt) {
    return PlayArrive();
  } else {
    state = DragonState::Hidden;
    // Hides only the model. The component's own object stays active, and with it the timer set
    // below.
    anim_->object->SetActive(false);
  }
  // Reached while the dragon takes off or is away. If the take-off is still running at landAt, the
  // landing waits behind it in the queue.
  trigger->Run(landAt, [this] { PlayArrive(); });
}

engine::Routine DeliveryDragon::OnPlayReadyAndStart() {
  anim_->CrossFade(ClipReady, kDragonCrossFade);
  // Ends the wait 0.3 s early, so that the next cross-fade begins while the ready clip is still
  // playing.
  co_yield engine::WaitForSeconds(LengthOf(ClipReady) - kDragonCrossFade);

  SpawnLemur();
  DirectLemur("start_Point", ClipLemurStart, true);
  ShowVfx(false, true, false);
  state = DragonState::Start;
  anim_->CrossFade(ClipStart, kDragonCrossFade);
  // The fade starts 3 s before the clip's end and takes 2 s, so the dragon is gone 1 s before the
  // clip is over.
  co_yield engine::WaitForSeconds(LengthOf(ClipStart) - 3);
  co_yield FadeOut(object, -1000, 2);

  // None lets PlayReady start another trip.
  state = DragonState::None;
  DespawnLemur();
  anim_->object->SetActive(false);
}

engine::Routine DeliveryDragon::OnArriveAndPlayIdle() {
  // Shows the dragon again. After a very short trip the landing has waited for the end of the take-off, which hides the
  // model.
  SetActive(true);
  // Set again, because a take-off that ran in between has changed the state that PlayArrive set.
  state = DragonState::End;
  SpawnLemur();
  DirectLemur("end_Point", ClipLemurEnd, false);
  ShowVfx(false, false, true);
  anim_->Play(ClipEnd);
  co_yield engine::WaitForSeconds(LengthOf(ClipEnd) - 1.5f);
  // Fades only the lemur, from 1.5 s to 0.5 s before the clip's end; the dragon stays to wait.
  co_yield FadeOut(nullptr, 0, 1);

  DespawnLemur();
  PlayIdle(false);
}

// Fades out the lemur, and the dragon if it is not nullptr. Both are opaque again afterwards.
engine::Routine DeliveryDragon::FadeOut(engine::Ref<engine::SceneObject> dragon, int renderQueueOffset, float seconds) {
  // Looks the lemur up at each use, since it may be destroyed between two frames of the fade.
  auto forBoth = [&](auto change) {
    if (dragon) change(dragon.Get());
    if (CreatureObject* lemur = Lemur()) change(lemur->object);
  };
  forBoth([&](auto* thing) { GOHelper::EnableAlpha(thing, renderQueueOffset); });
  // Each frame takes its share of the duration: over 2 s, a frame of 0.1 s lowers the alpha by
  // 0.05.
  for (float alpha = 1; alpha > 0; alpha -= engine::Clock::DeltaTime() / seconds) {
    forBoth([&](auto* thing) { GOHelper::SetAlpha(thing, alpha); });
    co_yield nullptr;
  }
  forBoth([](auto* thing) { GOHelper::DisableAlpha(thing); });
}

// Needs anim_ to be set. A missing clip counts as 0 s, so the sums made with it still work.
float DeliveryDragon::LengthOf(const char* clip) const {
  engine::AnimationState* found = anim_->State(clip);
  return found ? found->Length() : 0;
}

void DeliveryDragon::ShowVfx(bool idle, bool start, bool end) {
  if (auto* effects = GetComponentInChildren<TraitDeliveryDragon>(true)) effects->ActiveVfx(idle, start, end);
}

CreatureObject* DeliveryDragon::Lemur() const {
  auto controller = lemurCtrl_.lock();
  return controller ? controller->Object.Get() : nullptr;
}

void DeliveryDragon::SpawnLemur() {
  DespawnLemur();
  auto lemur = CreatureManager::Instance().New();
  // Stored before the model is checked, so that DespawnLemur also destroys a controller whose
  // model failed to spawn.
  lemurCtrl_ = lemur;
  lemur->Spawn(-1, "lemurA01", "AnimSet_lemur_dragon", true, MathFunctions::GetLogicPosByPhysicPos(object->Position()));
  if (!lemur->Object) return;
  for (auto [socket, item] : kDivingGear) lemur->Object->EquipSocketItem(socket, -1, item);
}

void DeliveryDragon::DespawnLemur() {
  // The lemur may be in the middle of a fade, so it is made opaque before it is given back.
  if (CreatureObject* lemur = Lemur()) GOHelper::DisableAlpha(lemur->object);
  if (auto lemur = std::exchange(lemurCtrl_, {}).lock()) CreatureManager::Instance().Destroy(lemur->ID());
}

void DeliveryDragon::DirectLemur(const char* point, const char* clip, bool isTurned) {
  CreatureObject* lemur = Lemur();
  if (lemur)
    lemur->ChangeState(PlayLemursPart(lemur, GOHelper::FindChildEndsWith(anim_->object, point), clip, isTurned), 0);
}
