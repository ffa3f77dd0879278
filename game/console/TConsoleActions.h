#pragma once

#include "engine/scene/Component.h"

// Offers the developer console to the engine's own tools, which so far have no use for it.
class TConsoleActions final : public engine::Component {
 public:
  void Start() override;
  void ShowDevConsole() {}
};

// Stands beside it, for variables; there are none.
class TConsoleVars final : public engine::Component {};
