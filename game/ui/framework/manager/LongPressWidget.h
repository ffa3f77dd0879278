#pragma once

#include "game/ui/framework/WidgetBase.h"

namespace engine {
class Sprite;
}

// The ring that fills while a finger rests on a thing of the town. When the ring is full, the thing is picked up.
class LongPressWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "LongPress Widget";

  void Awake() override;
  void OnShow() override;
  void Update() override;

  engine::Ref<engine::Sprite> foreground;
  float startTime = 0;  // seconds since the ring was shown
};
