#include "game/core/events/WorldEventManager.h"

#include "game/core/events/EventArgs.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"

#include <utility>

namespace {

// Returns whether the player steps outdoors on the same land as before.
bool ReturnsToOutdoors(const EventBase& event) {
  auto* args = event.GetParam<std::shared_ptr<SceneChangedEventArgs>>(0);
  auto outdoors = args ? std::dynamic_pointer_cast<OutdoorSceneChangedEventArgs>(*args) : nullptr;
  const std::shared_ptr<TownData>& town = DataManager::Instance().Town;
  return outdoors && town && outdoors->prevTownID == town->ID && outdoors->prevTownRefID == town->TownRefID;
}

}  // namespace

void WorldEventManager::SendEvent(E_WORLD_EVENT type, std::vector<std::any> parameters) {
  eventManager_.SendEvent(std::make_shared<WorldEvent>(type, std::move(parameters)));
}

void WorldEventManager::SendEvent(E_WIDGET_EVENT type, std::vector<std::any> parameters) {
  eventManager_.SendEvent(std::make_shared<WidgetEvent>(type, std::move(parameters)));
}

bool WorldEventManager::OnMessage(const Event& msg) {
  auto event = std::dynamic_pointer_cast<const WorldEvent>(msg);
  if (!event) return false;
  switch (event->Type()) {
    case E_WORLD_EVENT::PLAYER_LEVEL_UP:
      onLevelUp_.Send(std::any_cast<std::int16_t>(event->GetParam(0)));
      break;
    case E_WORLD_EVENT::TOWN_CONFIGURED:
      onTownConfigured_.Send();
      break;
    case E_WORLD_EVENT::SCENE_PREPARING:
      onScenePrepare_.Send(msg);
      if (ReturnsToOutdoors(*event)) onResetPhysicsOutdoors_.Send();
      break;
    case E_WORLD_EVENT::SCENE_BEFORE_CHANGING:
      onSceneBeforeChanging_.Send(msg);
      break;
    default:
      break;
  }
  return false;
}
