#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Component.h"

// Shows over the barn that there is something to do. (The beginning of it.)
class Barn final : public engine::Component {
 public:
  void Start() override { engine::Pending("Barn.Start"); }
};
