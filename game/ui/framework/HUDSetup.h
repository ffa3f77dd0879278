#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace engine {
class Template;
}

// Templates of the two interfaces. `uiRoot` is only used if the scene has no interface of its own.
class HUDSetup final : public engine::Component {
 public:
  std::shared_ptr<engine::Template> uiRoot;
  std::shared_ptr<engine::Template> uiRootOverlay;
};
