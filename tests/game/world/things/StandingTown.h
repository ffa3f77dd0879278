#pragma once

#include "engine/thrift/Json.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/assets/DelayLoaderManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "game/world/objects/ModelHolder.h"
#include "tests/game/placing/EditedTown.h"

#include <nlohmann/json.hpp>

// A fixture for tests of the things that stand in the town. Enters buildings and travels without the walk to the door
// or the ferry.
class StandingTown : public EditedTown {
 protected:
  static BuildingManager& Buildings() { return BuildingManager::Instance(); }

  static std::vector<ModelHolder*> Holders() {
    return GameManager::Scene->World->Parent()->GetComponentsInChildren<ModelHolder>();
  }

  // Loads all models, also those that wait until the camera sees them.
  void LoadEverything() {
    DelayLoaderManager::Instance().Flush();
    for (auto* holder : Holders()) holder->EnsureModelLoaded();
    Pass(0.1);
  }

  static std::string ModelOf(const InstanceID& thing) {
    auto* holder = Find(thing) ? Find(thing)->GetComponent<ModelHolder>() : nullptr;
    if (holder) holder->EnsureModelLoaded();
    return holder && holder->IsLoaded() ? holder->Model()->Name() : "";
  }

  // Whether an effect is shown whose name begins with `effect`.
  static bool IsPlaying(std::string_view effect) {
    return std::ranges::any_of(GameManager::Scene->FXGroup->Children(),
                               [&](const auto* child) { return child->Name().starts_with(effect); });
  }

  void GoInto(const InstanceID& building) {
    ASSERT_TRUE(building == Home() ? SceneHelper::VisitHouse(nullptr) : SceneHelper::VisitBuilding(building, nullptr));
    WaitUntil([] { return !Data().IsOutdoor() && State() == UIState::Normal; });
    Pass(1);
  }

  void GoOut() {
    Tap(SceneHelper::FindExitWarp());
    WaitUntil([] { return Data().IsOutdoor() && State() == UIState::Normal; });
    Pass(0.5);
  }

  void TravelTo(std::int64_t town) {
    int arrivals = servers->CountOf("TownLoadFinishedReq");
    SceneHelper::LeaveTown(town, false);
    WaitForAnswer("TownLoadFinishedReq", arrivals + 1);
    WaitUntil([] { return State() == UIState::Normal; });
  }

  // Sends the client a notification of these changes, as the servers do.
  template <class Notification>
  void Tell(const std::string& json) {
    Notification news;
    engine::thrift::FromJson(news, nlohmann::ordered_json::parse(json));
    servers->Notify(news);
    Pass(0.3);
  }

  static InstanceID Home() { return Buildings().FindHouse()->ID(); }

  static constexpr InstanceID kTailor{IdentifierType::Shop, 1}, kCarpenter{IdentifierType::Shop, 2},
      kAquarium{IdentifierType::Aquarium, 341};
};
