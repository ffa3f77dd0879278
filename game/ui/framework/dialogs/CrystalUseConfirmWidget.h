#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

#include <functional>
#include <string>

namespace engine {
class Panel;
}

// A bubble above a button that asks the player to confirm. Touching the bubble means yes.
class CrystalUseConfirmWidget final : public engine::Component {
 public:
  // Replaces the bubble's click handler.
  void SetOnClickHandler(std::function<void()> onClick);
  void SetText(const std::string& stringID);

  void Start() override;
  void LateUpdate() override;

 private:
  engine::Panel& LeaveLists(engine::Panel& panel);
  void MoveIntoView(const engine::Panel& panel);

  // Set if the bubble has been moved out of a list. It then follows the button.
  engine::Ref<engine::SceneObject> button_;
  engine::Ref<engine::Panel> list_;
};
