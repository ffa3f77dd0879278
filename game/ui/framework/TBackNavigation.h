#pragma once

#include "engine/scene/Component.h"

#include <string>

// Hears of the way back, which is the back key of a phone, as long as it is enabled. Of several, the one that was
// enabled last: that is the topmost of the screens that are open.
class TBackNavigation final : public engine::Component {
 public:
  static void OnPressBackKey();

  void OnEnable() override;
  void OnDisable() override;

  engine::Ref<engine::SceneObject> target;  // what gets the message; its own object when none is given
  bool overrideKey = false;                 // nothing happens, neither here nor to those below
  std::string sendMessage;                  // "OnNavigateBack" when empty

 private:
  static TBackNavigation* Choose();
  // While objects are placed outdoors, the screens that do it see to the key themselves.
  static bool IsForPlacing(const engine::SceneObject& receiver);
};
