#pragma once

#include "engine/scene/Component.h"

#include <memory>

class ITargetAction;

// A ticket, to be used in the town. (The beginning of it.)
class StorageTicketChooseButton final : public engine::Component {
 public:
  std::shared_ptr<ITargetAction> action;
  engine::Ref<engine::SceneObject> target;  // what it is for

  // Only the picture is left.
  void SwitchToDragView();
};
