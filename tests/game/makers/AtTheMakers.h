#pragma once

#include "engine/platform/log/Census.h"
#include "game/core/start/GameFlow.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/net/signin/AuthCtxVisitTown.h"
#include "game/services/TipIconManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "tests/game/placing/EditedTown.h"

#include <stdexcept>

// Helps tests play at specialty makers, the mixer and the crafting bench.
class AtTheMakers : public EditedTown {
 protected:
  static constexpr std::int32_t kMarble = 107;

  void VisitNeighbourAt(GridPos cell) {
    GameFlow::VisitAnotherTown(std::make_shared<AuthCtxVisitTown>(Sandbox::kNeighbour, 1, false, 0));
    WaitForAnswer("TownLoadFinishedReq", 2);
    GoTo(cell);
  }

  void Open(const Place& thing, const std::string& screen) {
    Tap(thing);
    WaitFor(screen);
    Pass(0.6);
  }

  // Returns the cell for this item of the screen's list.
  static engine::SceneObject* Cell(const std::string& screen, int index) {
    for (const auto& cell : Find(screen)->GetComponentInChildren<UIReuseGrid>()->ViewCells()) {
      if (cell->CellDataIndex == index) return cell->object;
    }
    throw std::out_of_range("The list shows no such cell");
  }

  static bool IsTipShown(TipIconType type) { return TipIconManager::Instance().Tips[type].Active.Value(); }

  // Opens and closes a screen until that leaves no new objects behind, because the town may load some meanwhile.
  // Returns what the sixth time still leaves behind, or an empty string.
  std::string GrowthOf(const std::function<void()>& open) {
    std::string growth = "unknown";
    for (int round = 0; round < 6 && !growth.empty(); round++) {
      auto before = engine::Census::Take();
      open();
      Pass(0.6);
      PressBack();
      Pass(0.6);
      growth = engine::Census::GrowthSince(before);
    }
    return growth;
  }
};
