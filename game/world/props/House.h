#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Component.h"

// Shows over the player's house that there is something to do. (The beginning of it.)
class House final : public engine::Component {
 public:
  void Start() override { engine::Pending("House.Start"); }
};
