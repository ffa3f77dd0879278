#pragma once

#include "engine/scene/Component.h"

#include <functional>

namespace engine {
class Panel;
}

// Asks, in a bubble over a button, whether crystals are to be spent: touching it says yes.
class CrystalUseConfirmWidget final : public engine::Component {
 public:
  // In place of any other.
  void SetOnClickHandler(std::function<void()> onClick);

  void Start() override;

 private:
  void MoveIntoView(const engine::Panel& list);
};
