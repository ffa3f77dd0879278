#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Component.h"

#include <memory>

class OutdoorGridObjectController;

// Shows who works on a field, a ranch or a tree, and lets the player choose somebody. (The beginning of it.)
class ChooseWorkMasterButton final : public engine::Component {
 public:
  void SetWorkContent(std::shared_ptr<OutdoorGridObjectController>) {
    engine::Pending("ChooseWorkMasterButton.SetWorkContent");
  }
};
