#pragma once

#include "engine/scene/Component.h"

#include <string>

// Receives the back key of a phone while it is enabled. If there are several, usually the one that was enabled last
// gets the key, because it belongs to the topmost open screen.
class TBackNavigation final : public engine::Component {
 public:
  static void OnPressBackKey();

  void OnEnable() override;
  void OnDisable() override;

  engine::Ref<engine::SceneObject> target;  // receives the message; nullptr: this object
  bool overrideKey = false;                 // the back key does nothing, here and in the screens below
  std::string sendMessage;                  // name of the message; "OnNavigateBack" if empty

 private:
  static TBackNavigation* Choose();
  // Whether the receiver must not get the key because the player is placing objects outdoors. The screens for placing
  // handle the key themselves.
  static bool IsForPlacing(const engine::SceneObject& receiver);
};
