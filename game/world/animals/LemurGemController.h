#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class LemurGemData;

// That gem, as it is seen. (The beginning of it.)
class LemurGemObject final : public PhysicalObject {
 public:
  void OnMySmash(bool /*broken*/, bool /*noSync*/) { engine::Pending("LemurGemObject.OnMySmash"); }

  bool IsAlive = true;  // until it begins to vanish
};

// One gem that the lemur has hidden. (The beginning of it.)
class LemurGemController final : public OutdoorGridObjectController {
 public:
  std::shared_ptr<LemurGemData> Data;
  engine::Ref<LemurGemObject> Object;  // while it is loaded
};
