#pragma once

#include "engine/scene/Component.h"

#include <memory>

class ITargetAction;

// A lucky powder, to be spread in the town. (The beginning of it.)
class LuckyItemChooseButton final : public engine::Component {
 public:
  std::shared_ptr<ITargetAction> action;
  engine::Ref<engine::SceneObject> target;  // what it is for

  // Only the picture is left.
  void SwitchToDragView();
};
