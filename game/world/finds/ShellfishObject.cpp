/*
 * Loads and fades the model of a shellfish, floats a lock over it, and asks the server for the
 * shellfish when the player walks into it. OnSetupModel() queues the fade-in and attaches the
 * collider, whose OnPlayerEnter() sends the request. Both fades run through the object's
 * TraitCoroutineQ, which is paused from Awake() until the model is there. The lock is switched on
 * and off by hand together with the object.
 */
#include "game/world/finds/ShellfishObject.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/scene/Discard.h"
#include "game/jobs/field/ShellfishJobs.h"
#include "game/net/requests/GatheringRequests.h"
#include "game/net/requests/Guard.h"
#include "game/world/construction/Construction.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/finds/ShellfishController.h"
#include "game/world/finds/ShellfishManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "schema/design/Fish.h"
#include "schema/design/Stuff.h"

static const engine::Declares<ShellfishObject, ModelHolder> declaredShellfishObject("ShellfishObject");
static const engine::Declares<ShellFishCollider, ProximityCollider> declaredShellFishCollider("ShellFishCollider");

// The limit belongs to the reward, not to the shellfish, hence the two lookups. If either design
// is missing the limit is 0, so that a lock is not shown for want of data.
std::int32_t ShellfishObject::LevelLimit() {
  const auto& tables = Designs();
  auto design = tables.Shellfish->Item(GameConfig::Contents::ShellfishRefID);
  auto reward = design ? tables.Stuff->Item(design->Reward()) : nullptr;
  return reward ? reward->LevLimit() : 0;
}

void ShellfishObject::SetResourceInfo(int bundle, std::string resName) {
  bundleNumber = bundle;
  modelName = std::move(resName);
}

void ShellfishObject::Awake() {
  modelAsyncLoad = true;
  // A fade needs a model to work on, so the queue waits for OnSetupModel().
  GOHelper::GetOrAddComponent<TraitCoroutineQ>(object)->Pause();
}

void ShellfishObject::Start() {
  ModelHolder::Start();
  UpdateLevelLock();
}

void ShellfishObject::OnEnable() {
  if (levLock) levLock->SetActive(true);
}

void ShellfishObject::OnDisable() {
  if (levLock) levLock->SetActive(false);
}

engine::SceneObject* ShellfishObject::CreateModel() {
  return ResourceHelper::CreateWildObject(bundleNumber, modelName, object);
}

std::int64_t ShellfishObject::CreateModelAsync(LoadHandler handler) {
  return ResourceHelper::CreateWildObjectAsync(bundleNumber, modelName, object, std::move(handler));
}

void ShellfishObject::DestroyModel(engine::SceneObject* model) { ResourceHelper::DestroyWildObject(modelName, model); }

void ShellfishObject::OnSetupModel() {
  UpdateLevelLock();
  auto* queue = GetComponent<TraitCoroutineQ>();
  // A fade-out may already be waiting if OnPickUpBeach() was called before the model was loaded.
  // In that case no fade-in is added behind it, which would bring the shellfish back.
  if (!queue->HasRoutines()) queue->Enqueue(ChangeView(true));
  queue->Resume();
  ProximityCollider::AttachTo<ShellFishCollider>(object);
}

void ShellfishObject::OnFreeModel() {
  // The model may be released in the middle of a fade, so the glow and the transparency are undone
  // here and the model is left opaque.
  SceneHelper::SelectVFX::StopGlowFX(object);
  GOHelper::SetAlpha(Model(), 1);
  GOHelper::DisableAlpha(Model());
  DestroyLevelLock();
}

void ShellfishObject::OnPickUpBeach() {
  SceneHelper::SelectVFX::StopGlowFX(object);
  GetComponent<TraitCoroutineQ>()->Enqueue(ChangeView(false));
}

engine::Routine ShellfishObject::ChangeView(bool active) {
  GOHelper::EnableAlpha(Model(), 0);
  // Each fade takes one second and follows the square of the time. After half a second, alpha is
  // 0.25 when fading in and 0.75 when fading out. The loop also ends if the model is unloaded, as
  // there is nothing left to fade.
  for (float time = 0; IsLoaded() && time < 1;) {
    // The clamp makes the last step land on exactly 1, so the fade ends at full or zero alpha.
    time = engine::Clamp01(time + engine::Clock::DeltaTime());
    GOHelper::SetAlpha(Model(), active ? time * time : 1 - time * time);
    co_yield nullptr;
  }
  // Transparency stays on after a fade-out, because the model has to remain invisible.
  if (active) GOHelper::DisableAlpha(Model());
}

void ShellfishObject::UpdateLevelLock() {
  const DataManager& data = DataManager::Instance();
  // With a limit of 12, a player at level 11 sees the lock and one at level 12 does not. This can
  // be called at any time: an existing lock is moved or removed, and a second one is not spawned.
  if (!data.IsInMyTown() || Me().Level >= LevelLimit()) return DestroyLevelLock();
  engine::Vector3 above = object->Position() + engine::Vector3::Up();
  if (!levLock) levLock = Construction::SpawnEffect("ICON_3D_LockA01", above);
  if (!levLock) return;
  levLock->SetPosition(above);
  // A lock that is spawned while the shellfish is switched off must stay hidden until OnEnable().
  levLock->SetActive(object->IsActive());
}

void ShellfishObject::DestroyLevelLock() { Discard(levLock); }

void ShellFishCollider::OnPlayerEnter() {
  auto* identity = GetComponentInParent<Identity>();
  auto shellfish = identity ? ShellfishManager::Instance().Ctrls.Find(identity->ID()) : nullptr;
  // `collecting` stops a second request when the player steps out and in again before the first is
  // finished. It is set only after the other checks, so a visit that fails them does not block the
  // next.
  if (!shellfish || shellfish->IsLocked() || collecting || !HasRoomInBarn(1)) return;

  collecting = true;
  NetworkHelper::Guard pending(Core::Action<>(engine::Guarded(this, [this] { collecting = false; })));
  // The position is copied now, so the answer does not need the scene object to find the place.
  auto onAnswer = [pending, place = identity->object->Position()](std::shared_ptr<Kivra::ShellfishCollectAck> ack,
                                                                  bool isStillHere) {
    // Releases `pending` only after the digging, so that the shellfish is not requested twice.
    Jobs::FinishShellfishCollect(*ack, place, isStillHere, [pending](bool) {
      CharacterHelper::PutAwayTool(AvatarManager::Instance().GetPlayerCharacter(),
                                   GameConfig::Contents::ItemRefID_Clamhoe);
      pending.Release();
    });
  };
  NetworkHelper::SendShellfishCollect({static_cast<std::int32_t>(shellfish->ID().No())}, onAnswer);
}
