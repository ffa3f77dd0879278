#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Component.h"

// Shows over the silo that there is something to do. (The beginning of it.)
class Silo final : public engine::Component {
 public:
  void Start() override { engine::Pending("Silo.Start"); }
};
