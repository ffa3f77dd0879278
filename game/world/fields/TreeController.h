#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Ref.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class TreeData;

// Brings a fruit tree into the town. (The beginning of it.)
class TreeController final : public OutdoorGridObjectController {
 public:
  void OnShakeTree() { engine::Pending("TreeController.OnShakeTree"); }
  void OnStrikeTree() { engine::Pending("TreeController.OnStrikeTree"); }

  std::shared_ptr<TreeData> Data;
  engine::Ref<PhysicalObject> Object;  // while it is loaded
};
