#pragma once

#include "engine/widgets/Label.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/world/CachedSceneObjects.h"
#include "tests/game/rooms/PlayedRooms.h"

#include <stdexcept>

// The played town with the steps on screens that have one long list.
class PlayedLands : public PlayedRooms {
 protected:
  static bool IsFree() { return State() == UIState::Normal; }

  void ArriveInVillage(const std::string& patch = R"({"Operators": {"Visitors": 0}})") {
    situation = "Village";
    Arrive(patch);
  }

  void Agree() {
    Pass(1);
    Touch("Message Widget/Yes");
  }

  void StandBy(const engine::SceneObject* thing) {
    Player().WarpTo(engine::Vector2(thing->Position().x + 1.5f, thing->Position().z + 2.5f));
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    Pass(3);
  }

  // Returns the cell that shows this item of the open list, or nullptr if the item is out of view.
  static engine::SceneObject* FindCell(int index) {
    for (engine::SceneObject* screen : WidgetManager::Instance().ToEnumerable()) {
      for (auto* cell : screen->GetComponentsInChildren<UIReuseScrollViewCell>()) {
        if (cell->CellDataIndex == index) return cell->object;
      }
    }
    return nullptr;
  }
  static engine::SceneObject* Cell(int index) {
    if (!FindCell(index)) throw std::out_of_range("No list shows item " + std::to_string(index));
    return FindCell(index);
  }
  static std::vector<std::string> TextsOfCells(std::string_view label) {
    std::vector<std::string> texts;
    for (int i = 0; FindCell(i); i++) texts.push_back(Cell(i)->At<engine::Label>(label)->text);
    return texts;
  }
};
