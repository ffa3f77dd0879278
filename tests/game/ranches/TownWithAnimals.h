#pragma once

#include "engine/render/camera/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/thrift/Json.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterState.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/interaction/UIStateBase.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "tests/support/game/PlayedTown.h"

#include <nlohmann/json.hpp>

class TownWithAnimals : public PlayedTown {
 protected:
  static UIState Doing() { return UIManager::Instance().GetCurrentState(); }
  static std::int64_t InBarn(std::int32_t stuff) { return Me().Stuff->FindItemByRefID(stuff); }

  // Enters the town and leaves the ferry.
  void Land(const std::string& patch = "") {
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
    Pass(1);
  }

  void StandAt(engine::Vector2 place) {
    Player().StopPathMove(false);
    Player().SetPosition(place);
    Player().ForceUpdatePhysics();
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    GameManager::Scene->CameraController->FlushCamera();
    Pass(2);
  }

  // Drags a button of the action menu over these things, and lifts the finger.
  void Sweep(
      const std::string& button, const std::vector<engine::Ref<engine::Component>>& over,
      const std::function<void()>& beforeLettingGo = [] {}) {
    engine::SceneObject* handle = WaitFor(button);
    Pass(0.7);
    finger.Press(PointOf(handle));
    for (const auto& thing : over) {
      // Aims at each thing's position, because the menu covers the things until the first one is reached.
      engine::Vector3 body = thing->object->Position() + engine::Vector3::Up() * 0.45f;
      engine::Vector2 point = GameManager::Scene->MainCamera()->WorldToScreen(body).XY();
      finger.Move(point, 0.1);
      finger.Move(point + engine::Vector2(3, 0), 0.1);
    }
    beforeLettingGo();
    finger.Release();
  }

  // Moves the player into the thing, as with the joystick.
  void WalkInto(engine::SceneObject* thing) {
    UIManager::Instance().ChangeState(std::make_shared<UIStateBase>(UIState::Joystick));
    StandAt({thing->Position().x, thing->Position().z});
  }

  // Sends a notice with these changes, as the servers do.
  template <class Notification>
  void Tell(const std::string& json) {
    Notification news;
    engine::thrift::FromJson(news, nlohmann::ordered_json::parse(json));
    servers->Notify(news);
    Pass(0.3);
  }
};
