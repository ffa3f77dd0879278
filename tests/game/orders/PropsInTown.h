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

// A town in which the player goes from one fixed prop to the next.
class PropsInTown : public PlayedTown {
 protected:
  static Ground& Land() { return *GameManager::Scene->GetGround(); }
  template <class T>
  static T& Prop() {
    return *Land().GetComponentInChildren<T>(true);
  }

  // And gets off the ferry.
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

  // For a button that asks whether it is meant.
  void TouchTwice(const std::string& button, Line line = Line::current()) {
    Touch(button, line);
    Pass(0.3);
    Touch(button, line);
  }
};
