#pragma once

#include "engine/scene/SceneObject.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/grid/Grid.h"
#include "game/data/player/MyAvatarData.h"
#include "game/interaction/placement/UIStatePlaceOutdoorBase.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/objects/GridObjectController.h"
#include "tests/support/game/PlayedTown.h"

// Helps tests play in the town's edit mode.
class EditedTown : public PlayedTown {
 protected:
  // Enters a town without fields, so that the cells from (6, 4) to (16, 11) are free.
  void EnterOnLawn(const std::string& player = "{}") {
    EnterAt({11, 9}, R"({"Town": {"FarmList": []}, "Player": )" + player + "}");
  }

  void EnterAt(GridPos cell, const std::string& patch = "") {
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
    GoTo(cell);
  }

  void GoTo(GridPos cell) {
    AvatarManager::Instance().GetPlayerCharacter()->WarpTo(
        {static_cast<float>(cell.gridX), static_cast<float>(cell.gridY)});
    GameManager::Scene->CameraController->SetLookAtTarget(AvatarManager::Instance().GetPlayerCharacter()->object);
    Pass(3);
  }

  void OpenCatalogue(int tab) {
    if (State() != UIState::PlaceOutdoorReady) Touch("FieldDeco");
    Pass(1);
    std::string name = "Tabs/" + std::to_string(tab);
    Touch(Find(name + "/On") ? name : name + "/Off/Back");
    Pass(0.2);
  }

  static engine::SceneObject* Card(std::int32_t refID) {
    return WidgetManager::Instance().Get<PropSelectWidget>(PropSelectWidget::kID)->FindSlot(refID);
  }

  // Drags the card straight up out of the catalogue, and then to the cell.
  void DragCard(std::int32_t refID, GridPos to) {
    engine::Vector2 card = PointOf(Card(refID));
    finger.Press(card);
    Pass(0.1);
    finger.Move(card + engine::Vector2(0, 120));
    Pass(0.1);
    finger.Move(PointOf(to));
    Pass(0.1);
    finger.Release();
    Pass(0.5);
  }

  // Picks the thing up with a long press, and drags it to the cell with the same finger.
  void Carry(const InstanceID& thing, GridPos to) {
    finger.Press(PointOf(thing));
    WaitUntil([] { return State() == UIState::PlaceOutdoorSelect; });
    finger.Move(PointOf(to));
    Pass(0.1);
    finger.Release();
    Pass(0.5);
  }

  // Waits until the question has opened, because it ignores touches before, and touches the button.
  void Answer(const std::string& button) {
    Pass(1);
    Touch("Message Widget/" + button);
  }

  static UIState State() { return UIManager::Instance().GetCurrentState(); }
  static std::shared_ptr<GridObjectController> Held() {
    auto state = std::dynamic_pointer_cast<UIStatePlaceOutdoorBase>(UIManager::Instance().GetUIStateBase());
    return state ? state->GetTargetCtrl() : nullptr;
  }
  static bool Has(GridPos cell, GridOccupants occupant) {
    return GridSystem::Instance().GetGrid(true, cell)->TestOccupant(occupant);
  }
  static DataManager& Data() { return DataManager::Instance(); }
};
