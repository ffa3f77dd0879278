#pragma once

#include "engine/scene/SceneObject.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/MathFunctions.h"
#include "tests/support/game/PlayedTown.h"

// Helps tests play at the town's fixed props, such as the order board.
class PropsInTown : public PlayedTown {
 protected:
  static Ground& Land() { return *GameManager::Scene->GetGround(); }
  template <class T>
  static T& Prop() {
    return *Land().GetComponentInChildren<T>(true);
  }

  // Enters the town and leaves the ferry.
  void Arrive(const std::string& patch = "") {
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
    Pass(1);
  }

  void GoTo(const engine::SceneObject* prop) {
    AvatarManager::Instance().GetPlayerCharacter()->WarpTo(
        MathFunctions::GetLogicPosByPhysicPos(prop->Position() + engine::Vector3(1.5f, 0, 2.5f)));
    Pass(3);
  }

  // Touches a button that asks for a second touch.
  void TouchTwice(const std::string& button, Line line = Line::current()) {
    Touch(button, line);
    Pass(0.3);
    Touch(button, line);
  }
};
