#pragma once

#include "engine/scene/Component.h"

#include <memory>

class ITargetAction;

// Something that can be done with what was touched. (The beginning of it.)
class TargetActionButton final : public engine::Component {
 public:
  std::shared_ptr<ITargetAction> action;

  // Only the picture is left.
  void SwitchToDragView();
};
