/*
 * Gives actions their shared reactions to a touch: highlights, sounds, level locks, a head shake,
 * the construction bubble and the walk to a door. The level checks are layered: RefuseBelowLevel()
 * relies on LockBelowLevel() for the decision and the lock, and adds only the head shake.
 * WalkToDoor() returns before the walk is over, so its callback holds engine::Ref handles and
 * tests them again on arrival.
 */
#include "game/interaction/actions/ActionHelper.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/states/ActionStates.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/SoundManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/screens/facility/LevelLockWidget.h"
#include "game/ui/screens/town/UnderconstructionWidget.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Door.h"

namespace ActionHelper {

void PlayTouchVFX(SceneObject* target) {
  // Runs even if `target` is nullptr, so the call then only deselects.
  UIManager::Instance().DeselectObject();
  if (target) SceneHelper::SelectVFX::PlayOnce(target);
}

void ShowLevelLock(SceneObject* anchor, int level, std::string_view name) {
  auto* lock = WidgetManager::Instance().Show<LevelLockWidget>(anchor);
  if (lock) lock->SetUseLevelLimit(level, name);
}

void ShakeHeadAt(const SceneObject* target) {
  engine::Ref<CharacterBase> player = AvatarManager::Instance().GetPlayerCharacter();
  // Who sits on a bench stays seated, and would otherwise stand in the middle of it.
  if (!player || player->IsOccupyingProp()) return;
  // The callback runs after the turn, when the character may be gone, so it is checked again.
  player->TurnTo(target->Position(), [player] {
    if (player) player->ChangeState(std::make_shared<CharacterStatePlayAnim>("notallowed01", true));
  });
}

bool LockBelowLevel(Kivra::Blueprint::PermitActionType feature, SceneObject* target, SceneObject* anchor,
                    std::string_view nameID) {
  int level = BlueprintStorage::Instance().GetActionPermitLevel(feature);
  // Reaching the required level is enough: if the feature needs level 12, a player at 12 gets
  // false here, and one at 11 goes on to the lock.
  if (Me().Level >= level) return false;
  SceneHelper::SelectVFX::Play(target);
  ShowLevelLock(anchor, level, StringUtil::GetUIString(nameID));
  return true;
}

bool RefuseBelowLevel(Kivra::Blueprint::PermitActionType feature, SceneObject* target, SceneObject* anchor,
                      std::string_view nameID) {
  if (!LockBelowLevel(feature, target, anchor, nameID)) return false;
  ShakeHeadAt(target);
  return true;
}

void WalkToDoor(SceneObject* building, bool deselectOnArrival, Core::Action<> visit) {
  engine::Ref<CharacterBase> player = AvatarManager::Instance().GetPlayerCharacter();
  SceneObject* doorstep = SceneHelper::GetBuildingSpawnPoint(building);
  // `visit` is not called in this case either, so callers cannot count on it to clean up.
  if (!player || !doorstep) return;

  // Fetched before the walk starts, so that the check on arrival compares with the situation at
  // the time of the touch.
  auto isStillHere = UIManager::Instance().StillHere();
  Core::Action<> enter = [=, building = engine::Ref<SceneObject>(building)] {
    if (!player || !building) return;
    // Comes before the check below, so the object is deselected on arrival even if the visit is
    // then given up.
    if (deselectOnArrival) UIManager::Instance().DeselectObject();
    if (!isStillHere()) return;
    // A door is optional: without one the sound still plays and the visit goes on.
    if (auto* door = building->GetComponentInChildren<Door>()) door->OpenTheDoor();
    SoundManager::Instance().PlayGameObject(-1, "3D-Door-Open", 0.8f, false, building.Get());
    player->ChangeState(std::make_shared<CharacterStateOpenDoor>());
    visit();
  };
  player->MoveToTransform(doorstep, true, enter, Core::Action<>());
}

void ShowConstructionBubble(SceneObject* target, engine::DateTime buildAt) {
  WidgetBaseEx* bubble =
      WidgetManager::Instance().Show(UnderconstructionWidget::kID, target, [=](WidgetBaseEx* widget) {
        widget->GetComponent<UnderconstructionWidget>()->SetBuildTimeData(target->GetComponent<Identity>(), buildAt);
      });
  auto* follow = bubble ? bubble->GetComponent<TFollowObject>() : nullptr;
  // Without a bubble or its follow component there is nothing to place.
  if (!follow) return;
  follow->SetTarget(target);
  follow->selfTarget = bubble->object;
  follow->height = 1;
  follow->side = -0.5f;
}

void SelectConstruction(SceneObject* target, engine::DateTime buildAt) {
  SceneHelper::SelectVFX::Play(target);
  SoundManager::Instance().PlayGameObject(-1, "3D-Construction-Select", 0.8f, false, target);
  ShowConstructionBubble(target, buildAt);
}

}  // namespace ActionHelper
