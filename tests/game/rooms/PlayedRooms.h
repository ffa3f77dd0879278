/*
 * Takes the player into and out of buildings by touching them, as somebody playing would. Arrive
 * signs in and has to come first, GoInto uses TouchBuilding to reach the door, and GoOut needs the
 * player to be inside. These three return only in UIState::Normal, so that the next touch finds
 * the UI ready.
 */
#pragma once

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/data/DataManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "tests/support/game/PlayedTown.h"

// A fixture for tests that play inside of buildings.
class PlayedRooms : public PlayedTown {
 protected:
  static UIState State() { return UIManager::Instance().GetCurrentState(); }

  void Arrive(const std::string& patch = "") {
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
    WaitUntil([] { return State() == UIState::Normal; });
  }

  // Moves the player to the door of a building of this type, and touches the building.
  void TouchBuilding(IdentifierType type, int index = 0) {
    for (const auto& [id, building] : BuildingManager::Instance().Ctrls) {
      // The index counts only buildings of this type, from 0. It is negative after the match, so
      // one building at most is touched, and none if the index is too high.
      if (id.Type() != type || index-- != 0) continue;
      building->EnsureModelLoaded();
      const engine::SceneObject* doorstep = SceneHelper::GetBuildingSpawnPoint(building->GetSceneObject());
      Player().MoveTo(doorstep ? doorstep->Position() : SceneHelper::GetForwardPos(building->GetSceneObject(), 5));
      Pass(12);
      Tap(building->GetSceneObject());
    }
  }

  void GoInto(IdentifierType type, int index = 0) {
    TouchBuilding(type, index);
    Touch("BuildingEnter");
    WaitUntil([] { return !DataManager::Instance().IsOutdoor() && State() == UIState::Normal; });
    Pass(2);
  }

  void GoOut() {
    Tap(SceneHelper::FindExitWarp());
    WaitUntil([] { return DataManager::Instance().IsOutdoor() && State() == UIState::Normal; });
    Pass(1);
  }
};
