#pragma once

#include "engine/scene/Component.h"

#include <memory>

class ITargetAction;

// Something from the guild's storage, to be used in the town. (The beginning of it.)
class GuildStorageItemChooseButton final : public engine::Component {
 public:
  std::shared_ptr<ITargetAction> action;
  engine::Ref<engine::SceneObject> target;  // what it is for

  // Only the picture is left.
  void SwitchToDragView();
};
