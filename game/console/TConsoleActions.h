#pragma once

#include "engine/scene/Component.h"

// Adds "DevConsole" to the engine's debug actions. The action does nothing yet.
class TConsoleActions final : public engine::Component {
 public:
  void Start() override;
  void ShowDevConsole() {}
};

// Offers variables of the game to the engine's own tools. There are none yet.
class TConsoleVars final : public engine::Component {};
