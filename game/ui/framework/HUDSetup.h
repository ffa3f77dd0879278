#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace engine {
class Template;
}

// The interfaces of a scene that brings none of its own.
class HUDSetup final : public engine::Component {
 public:
  std::shared_ptr<engine::Template> uiRoot;
  std::shared_ptr<engine::Template> uiRootOverlay;
};
