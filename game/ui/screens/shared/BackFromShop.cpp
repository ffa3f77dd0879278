#include "game/ui/screens/shared/BackFromShop.h"

#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/WorldSceneData.h"
#include "game/ui/framework/UIManager.h"

#include <tuple>
#include <utility>

static auto PlayersPlace() {
  const WorldSceneData& scene = DataManager::Instance().GetWorldScene();
  return std::tuple(scene.TownID, scene.TownRefID, scene.InteriorID);
}

GOAction<>::Pointer BackFromShop(Core::Action<> reopen) {
  auto comeBack = [reopen = std::move(reopen), place = PlayersPlace()] {
    if (UIManager::Instance().IsBasicState() && PlayersPlace() == place) reopen();
  };
  return GOAction<>::New()->OnAlways([comeBack] { JobHelper::PushTown(comeBack); });
}
