/*
 * Turns contacts with the player into harvest requests. A plot is harvested on the spot: the
 * reward is shown and counted first, and taken back if the request fails. A tree takes several
 * stages: the player walks to it, shakes it, and only then is the request sent. In both cases a
 * lock is passed along as a Guard until the answer arrives, so that further contacts start nothing
 * new.
 */
#include "game/world/fields/FieldColliders.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/states/WorkStates.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/production/TreeJobs.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/requests/TreeRequests.h"
#include "game/net/requests/Unanswered.h"
#include "game/services/SoundManager.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "schema/design/Crop.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Farm.h"
#include "schema/wire/Tree.h"

static const engine::Declares<FarmCollider> declaredFarmCollider("FarmCollider", [](auto& type) {
  type.Operation("OnTriggerEnter", &FarmCollider::OnTriggerEnter);
});
static const engine::Declares<TreeCollider> declaredTreeCollider("TreeCollider", [](auto& type) {
  type.Operation("OnTriggerEnter", &TreeCollider::OnTriggerEnter);
});

bool Proximity::IsSteering() {
  return UIManager::Instance().GetCurrentState() == UIState::Joystick && GameManager::IsTownActive();
}

bool Proximity::IsSteeringAtHome() { return IsSteering() && DataManager::Instance().IsInMyTown(); }

// The tag is read from the object that FindTouchableObject() finds for the collider, not from the
// collider's own object. Without a collider or such an object, the answer is no.
bool Proximity::IsPlayer(const engine::Collider* volume) {
  engine::SceneObject* owner = volume ? GOHelper::FindTouchableObject(volume->object) : nullptr;
  return owner && owner->Tag() == "Player";
}

namespace {

bool SiloHasRoom(std::int64_t count) { return Me().Seed->CanInsertToStorage(count); }

// Locks all plots, so that none is harvested while the request for another one waits for its answer. Plots that were
// locked before keep their own lock.
NetworkHelper::Guard LockAllPlots() {
  // Weak pointers, so that a pending request does not keep plots alive that are despawned
  // meanwhile.
  std::vector<std::weak_ptr<FarmController>> locked;
  for (const auto& [farmNo, plot] : FarmManager::Instance().Ctrls) {
    if (plot->TryLock()) locked.push_back(plot);
  }
  return NetworkHelper::Guard([locked] {
    for (const auto& each : locked) {
      if (auto plot = each.lock()) plot->Unlock();
    }
  });
}

// The caller has checked that the plot is unlocked and ripe and that the silo has room. Nothing
// here waits: the plots are locked and the request is sent before this returns.
void HarvestInPassing(FarmController& plot, const Kivra::Blueprint::Stuff& yield) {
  const FarmData& data = *plot.Data;
  engine::Ref<engine::SceneObject> soil = plot.GetSceneObject();
  if (UIManager::Instance().IsAllowSelectedFX(soil.Get())) SceneHelper::SelectVFX::Play(soil.Get(), true);
  SoundManager::Instance().PlayGameObject(-1, "3D-Plant-Shake", 0.8f, false, soil.Get());

  bool hasStar = data.CropRef->SeedType() == Kivra::Blueprint::SeedType::Star && data.StarDropStuffID != 0;
  NetworkHelper::StarProducts products;
  // Stardust products are sent only for a powdered star crop. Other crops send an empty list.
  if (hasStar && data.IsPowdered()) products.emplace_back(data.StarDropStuffID, data.StarDropCount);
  // Leaves before anything is locked, counted or sent, so a later contact can still harvest the
  // plot. Only the selection effect has to be undone.
  if (!products.empty() && WidgetManager::Instance().IsActive("StarSeedCollectWidget")) {
    return SceneHelper::SelectVFX::Stop(soil.Get());
  }

  auto basket = std::make_shared<AssetBasketData>();
  auto& changeset = AssetChangesetManager::Instance();
  // A star crop is entered as a single item, whatever FruitQty() says, and plays its own effect on
  // the plot. Other crops enter their full quantity.
  if (hasStar) {
    changeset.EnqueueRewardEffectStuffInFieldNotShowEffect(*basket, yield, 1);
    plot.PlayHarvestEffect();
  } else {
    std::int32_t count = data.CropRef->FruitQty();
    changeset.EnqueueRewardEffectStuffInField(*basket, soil.Get(), yield, count, count / 2, 0);
  }
  // The capture locks the plots as soon as this lambda is created, and so before the request is
  // sent. This includes the plot that is being harvested.
  auto finish = [hasStar, soil, plots = LockAllPlots()](Kivra::FarmResult result) {
    if (hasStar && !Me().OpenDrop) {
      WidgetManager::Instance().Alert(AlertMessageType::Info, "Cannot_Use_Stardust_02");
    }
    plots.Release();
    SceneHelper::SelectVFX::Stop(soil.Get());
    // The reward was entered before the answer was known, so a refusal must flush it.
    if (result != Kivra::FarmResult::Success) AssetChangesetManager::Instance().Flush();
  };
  auto request = NetworkHelper::SendFarmCropCollect(basket, {static_cast<std::int32_t>(data.FarmID)}, products,
                                                    soil->Position(), finish);
  NetworkHelper::WhenUnanswered(request, [soil] {
    SceneHelper::SelectVFX::Stop(soil.Get());
    AssetChangesetManager::Instance().Flush();  // the HUD has counted the harvest already
  });
}

// Sends the request for a tree that has been shaken. The tree is held weakly because it may be
// despawned before the answer, and its number is passed separately so that the request does not
// need it.
void PickShakenFruit(std::weak_ptr<TreeController> shaken, std::int32_t treeNo, NetworkHelper::Guard lock) {
  // Shaking has hidden the fruit. This shows it again if it was not picked.
  auto restore = [shaken] {
    if (auto tree = shaken.lock()) tree->ChangeTreeState();
  };
  auto onAnswer = [restore, treeNo, lock](std::shared_ptr<Kivra::TreeFruitCollectAck> ack) {
    auto changes = ack->TreeChangeList();
    auto own = Jobs::TakeTreeChange(changes, treeNo);
    // An answer without a change for this tree means that its data stays as it was, so the fruit
    // is shown again.
    own ? JobHelper::Run(Jobs::ApplyTreeChange({own})) : restore();
    // Released last, after the change has been handed to the job or the old look restored.
    lock.Release();
  };
  NetworkHelper::WhenUnanswered(NetworkHelper::SendTreePickFruit({treeNo}, onAnswer), restore);
  auto* player = AvatarManager::Instance().GetPlayerCharacter();
  auto camera = GameManager::Scene->CameraController;
  // Does not wait for the answer. The player may have left the joystick state during the walk or
  // the shake, so the turn to the camera's yaw is made only if they still steer.
  if (player && camera && Proximity::IsSteering()) {
    player->targetAngle = camera->currentSetting.yaw.value;
    player->directionChanged = true;
  }
}

}  // namespace

void FarmCollider::OnTriggerEnter(engine::Collider* other) {
  if (!Proximity::IsSteeringAtHome() || WidgetManager::Instance().CheckNFLPastDue()) return;
  // This component sits on the model, whereas the plot is identified by the holder's object, which
  // is the model's parent.
  auto plot = FarmManager::Instance().FindShownBy(object->Parent());
  if (!Proximity::IsPlayer(other) || !plot || plot->IsLocked()) return;
  const FarmData& data = *plot->Data;
  // The order matters: CropRef is read only after HasCrop() has confirmed that there is a crop.
  if (!data.HasCrop() || !data.CanHarvest() || !SiloHasRoom(data.CropRef->FruitQty())) return;
  if (auto yield = Designs().Stuff->Item(data.CropRef->ID())) HarvestInPassing(*plot, *yield);
}

void TreeCollider::OnTriggerEnter(engine::Collider* other) {
  if (!Proximity::IsSteeringAtHome() || !Proximity::IsPlayer(other)) return;
  // The collider may sit at any depth below the TreeObject, so the holder is searched for upwards.
  auto* visual = GetComponentInParent<TreeObject>();
  auto tree = TreeManager::Instance().FindShownBy(visual ? visual->object : nullptr);
  engine::Ref<CharacterBase> player = AvatarManager::Instance().GetPlayerCharacter();
  if (!tree || !player || tree->Data->State() != TreeData::TreeState::HasFruit) return;
  // TryLock() comes last, because a check that failed after it would have to unlock the tree
  // again.
  if (!SiloHasRoom(tree->Data->TreeRef->Quantity()) || !tree->TryLock()) return;

  // Takes over the lock from TryLock(). Each later stage holds a copy, and the stage at which the
  // harvest stops releases it.
  NetworkHelper::Guard lock{std::shared_ptr<LockableBase>(tree)};
  // Runs on arrival. The chain is MoveTo(), then the shaking state, then PickShakenFruit().
  auto shake = [player, lock, treeNo = tree->Data->ID, reached = std::weak_ptr(tree)] {
    auto pick = [=] { PickShakenFruit(reached, treeNo, lock); };
    player->ChangeState(std::make_shared<CharacterStateShakeTree>(reached, pick), [lock] { lock.Release(); });
  };
  player->MoveTo(
      visual->object->Position(), 1.5f, shake, [lock] { lock.Release(); }, ReleasePropOptions::None,
      MoveToOptions::FastMove);
}
