#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

#include <functional>
#include <string>

namespace engine {
class Panel;
}

// Asks, in a bubble over a button, whether it is meant: touching it says yes.
class CrystalUseConfirmWidget final : public engine::Component {
 public:
  // In place of any other.
  void SetOnClickHandler(std::function<void()> onClick);
  void SetText(const std::string& stringID);

  void Start() override;
  void LateUpdate() override;

 private:
  engine::Panel& LeaveLists(engine::Panel& panel);
  void MoveIntoView(const engine::Panel& panel);

  // Where it is no part of the list any more, it goes with the button.
  engine::Ref<engine::SceneObject> button_;
  engine::Ref<engine::Panel> list_;
};
