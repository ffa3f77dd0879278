#pragma once

#include "engine/scene/Component.h"

#include <functional>

// Asks, in a bubble over a button, whether crystals are to be spent. (The beginning of it.)
class CrystalUseConfirmWidget final : public engine::Component {
 public:
  void SetOnClickHandler(std::function<void()> onClick);
};
