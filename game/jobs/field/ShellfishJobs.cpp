/*
 * Gives the shellfish free slots on the beach and carries out their gathering. Each entry is
 * stored under its number, and one without a slot stays in the data without being shown. After a
 * successful request, FinishShellfishCollect() either applies the changes at once or lets the
 * character walk to the shellfish and dig first. In the second case the changes wait in a callback
 * until the digging is over, so the shellfish stays in place until then.
 */
#include "game/jobs/field/ShellfishJobs.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/states/WorkStates.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/player/AssetArgs.h"
#include "game/data/town/ShellfishData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/AssetJobs.h"
#include "game/jobs/town/TownObjects.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/finds/ShellfishController.h"
#include "game/world/finds/ShellfishManager.h"
#include "schema/wire/Shellfish.h"

void Jobs::SetShellfishData(const std::vector<std::shared_ptr<Kivra::Shellfish>>& shellfishList) {
  for (const auto& shellfish : shellfishList) {
    // A number that is already there gets a fresh entry in place of the old one.
    DataManager::Instance().Shellfishes[shellfish->ShellfishNo()] = std::make_shared<ShellfishData>(*shellfish);
  }
}

void Jobs::ApplyShellfish() {
  for (const auto& [number, shellfish] : DataManager::Instance().Shellfishes) {
    std::int32_t slot = ShellfishManager::Instance().PopEmptySlot();
    // Zero or less means that no slot is free. The remaining shellfish would find none either, so
    // the loop ends and they stay in the data alone.
    if (slot <= 0) return;
    shellfish->SetSlot(slot);
    ShellfishManager::Instance().Add(shellfish);
  }
}

// Updates data and scene in a single pass, because each shellfish needs its slot as soon as it is
// added. A removal earlier in the list is done before a later add looks for a slot.
engine::Routine Jobs::ApplyShellfishChange(Changes<Kivra::ShellfishChangeBase> changes) {
  auto& all = DataManager::Instance().Shellfishes;
  ShellfishManager& beach = ShellfishManager::Instance();
  for (const auto& change : changes) {
    if (const auto& remove = change->ShellfishChangeRemove()) {
      // The entry is held here past its removal, because Despawn() needs its InstanceID.
      auto data = GetOrNull(all, remove->ShellfishNo());
      if (!data) continue;
      all.Remove(remove->ShellfishNo());
      beach.Despawn(data->InstanceID);
    } else if (const auto& add = change->ShellfishChangeAdd(); add && add->NewShellfish()) {
      auto data = std::make_shared<ShellfishData>(*add->NewShellfish());
      data->SetSlot(beach.PopEmptySlot());
      all[data->InstanceID.No()] = data;
      // Without a slot the shellfish is kept in the data but not put on the beach.
      if (data->SlotID > 0) beach.Add(data);
    }
  }
  co_return;
}

// Looks at the first removal in the list alone. It must run before the changes are applied, since
// it needs the entry that they erase.
static std::shared_ptr<ShellfishController> FindPickedShellfish(
    const Jobs::Changes<Kivra::ShellfishChangeBase>& changes) {
  for (const auto& change : changes) {
    if (!change->ShellfishChangeRemove()) continue;
    auto data = GetOrNull(DataManager::Instance().Shellfishes, change->ShellfishChangeRemove()->ShellfishNo());
    return data ? ShellfishManager::Instance().Ctrls.Find(data->InstanceID) : nullptr;
  }
  return nullptr;
}

// Turns the character to the yaw of the camera, but only while the joystick is in use. In other
// states of the UI the direction is left as it is.
static void FaceAsTheJoystickSteers() {
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  const auto& camera = GameManager::Scene->CameraController;
  if (!player || !camera || UIManager::Instance().GetCurrentState() != UIState::Joystick) return;
  player->targetAngle = camera->currentSetting.yaw.value;
  player->directionChanged = true;
}

engine::Routine Jobs::ApplyShellfishChangeWithAction(Changes<Kivra::ShellfishChangeBase> changes,
                                                     Core::Action<> collectedHandler) {
  // Captures copies, because it may run long after this routine has ended. If the player has
  // entered another town by then, the changes are not applied to it, but the handler is still
  // called.
  Core::Action<> finish = [=, town = std::weak_ptr(DataManager::Instance().Town)] {
    if (town.lock() == DataManager::Instance().Town) JobHelper::Run(ApplyShellfishChange(changes));
    if (collectedHandler) collectedHandler();
    FaceAsTheJoystickSteers();
  };
  auto shellfish = FindPickedShellfish(changes);
  engine::Ref<CharacterBase> player = AvatarManager::Instance().GetPlayerCharacter();
  // With nobody to dig or nothing to dig up, the changes and the handler must still have their
  // turn, so they run at once.
  if (!player || !shellfish || !shellfish->Object) {
    finish();
    co_return;
  }
  // Holds the shellfish weakly, so that the walk does not keep its controller alive.
  Core::Action<> dig = [player, finish, picked = std::weak_ptr(shellfish)] {
    player->ChangeState(std::make_shared<CharacterStatePickShellfish>(picked, finish), finish);
  };
  // The routine does not wait for the walk. What follows happens in the two callbacks.
  player->MoveTo(shellfish->GetSceneObject()->Position(), 1, dig, finish, ReleasePropOptions::None,
                 MoveToOptions::FastMove);
}

void Jobs::FinishShellfishCollect(const Kivra::ShellfishCollectAck& ack, engine::Vector3 position, bool isStillHere,
                                  Core::Action<bool> onEnd) {
  // After a refusal no change is applied and no reward is given.
  if (ack.Result() != Kivra::ShellfishResult::Success) {
    CharacterHelper::ExpressEmotion(AvatarManager::Instance().GetPlayerCharacter(), "Frustrate", false);
    return onEnd(false);
  }
  AssetArgs assets = AssetArgs().Set(ack.LevelChangeList()).Set(ack.SiloChangeList()).Set(ack.BarnChangeList());
  // Copies its values, because it may be called after this function has returned. The caller hears
  // of the success before the reward starts.
  Core::Action<> handOver = [=] {
    onEnd(true);
    JobHelper::Run(AcquireAssetsInField(position, 2, assets, true));
  };
  // Here the reward is the handler at the end of the digging. Otherwise the two lines below remove
  // the shellfish and hand over the reward directly.
  if (isStillHere) return JobHelper::Run(ApplyShellfishChangeWithAction(ack.ShellfishChangeList(), handOver));
  JobHelper::Run(ApplyShellfishChange(ack.ShellfishChangeList()));
  handOver();
}
