/*
 * Gives the work states one place to reach the player's character, its tool and the town camera.
 * Everything is looked up at each call and nothing is stored, so callers hold no pointers across a
 * scene change. ZoomRate() and SetZoomRate() work as a pair: a state reads the rate when it begins
 * and puts it back when it ends.
 */
#include "game/interaction/work/PlayerAtWork.h"

#include "engine/scene/Guarded.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/core/GameManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/UIStateBase.h"
#include "game/net/requests/Unanswered.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/design/Clothing.h"

namespace PlayerAtWork {

static CameraController* TownCamera() {
  return GameManager::Scene ? GameManager::Scene->CameraController.Get() : nullptr;
}

// The scene is tested first, so AvatarManager is not asked for a character when there is none.
CharacterBase* Character() { return GameManager::Scene ? AvatarManager::Instance().GetPlayerCharacter() : nullptr; }

void TakeTool(std::int32_t equipmentRefID) {
  auto held = Character() ? Character()->GetEquippedTool() : nullptr;
  auto tool = Designs().Equipment->Item(equipmentRefID);
  // Tools are compared by their design ID, so another tool in hand is replaced and the same one is
  // not equipped twice.
  if (tool && (!held || held->EquipmentRef->ID() != equipmentRefID))
    CharacterHelper::EquipTool(Character(), tool, false);
}

void PutToolAway() { CharacterHelper::UnequipTool(Character(), false); }

void AimCamera(const engine::Vector3& place) {
  PlayerCamera* camera = PlayerCamera::Find();
  if (!camera) return;
  // The same camera state cannot be entered again, so for the next thing the camera only gets a new target.
  if (camera->GetCurrentState() != E_CAMERA_STATE::PlayerWork) {
    camera->ChangeState(std::make_shared<CameraStatePlayerWork>(place));
  } else if (TownCamera()) {
    TownCamera()->SetLookAtTarget(place);
  }
}

float ZoomRate() { return TownCamera() ? TownCamera()->currentZoomRate : 0; }

void SetZoomRate(float rate) {
  // A rate of 0 is what ZoomRate() returns without a camera, so restoring it must change nothing.
  if (TownCamera() && rate > 0) TownCamera()->SetZoomRate(rate);
}

void LetGoUnanswered(const NetworkHelper::Context& request, const UIStateBase* state) {
  auto letGo = [] {
    // Needed before the state ends, because a state such as LivestockWorkState does not reset the
    // counts in Leave() after sending.
    AssetChangesetManager::Instance().Flush();
    UIManager::Instance().ChangeToBasicState();
  };
  NetworkHelper::WhenUnanswered(request, engine::Guarded(state, letGo));
}

}  // namespace PlayerAtWork
