#pragma once

#include "engine/scene/Ref.h"
#include "game/interaction/UIStateBase.h"
#include "schema/wire/Forward.h"

namespace engine {
class SceneObject;
}

// The player fishes at a pond. (The beginning of it.)
class UIStatePondFishing final : public UIStateBase {
 public:
  UIStatePondFishing(engine::SceneObject* spotEffect, engine::SceneObject* spawnPoint, bool isGuide, bool isAuto);

  bool CanCancelFishing() const;
  void ForceCancelAutoFishing();

  std::shared_ptr<Kivra::PondFishingRoute> castPayload;  // as the others in the town were told
};
