#pragma once

#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/world/CachedSceneObjects.h"
#include "tests/support/game/PlayedTown.h"

// The sandbox's town after the player has left the ferry.
class AtTheFactories : public PlayedTown {
 protected:
  static constexpr std::int32_t kWheat = 20101, kBread = 20120, kNails = 55001;
  static constexpr InstanceID kOven{IdentifierType::Factory, 2};

  // Enters the town. The oven has one finished bread, one product that takes six more minutes, and one that waits.
  void Begin(const std::string& patch = "{}") {
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
  }

  void LookAt(const InstanceID& thing) {
    GameManager::Scene->CameraController->SetLookAtTarget(Find(thing));
    Pass(3);
  }

  void Open(const InstanceID& thing, const std::string& screen) {
    LookAt(thing);
    Tap(thing);
    WaitFor(screen);
    Pass(1);
  }

  static std::int64_t InBarn(std::int32_t stuff) { return Me().Stuff->FindItemByRefID(stuff); }
  static std::int64_t InSilo(std::int32_t stuff) { return Me().Seed->FindItemByRefID(stuff); }
};
