#pragma once

#include "engine/scene/SceneObject.h"
#include "game/interaction/UIStateBase.h"

// The player chases a wild animal away. (The beginning of it.)
class UIStateKickAnimal final : public UIStateBase {
 public:
  explicit UIStateKickAnimal(engine::Ref<engine::SceneObject> animal)
      : UIStateBase(UIState::KickAnimal), animal_(animal) {}

  engine::SceneObject* GetViewTarget() const { return animal_.Get(); }

 private:
  engine::Ref<engine::SceneObject> animal_;
};
