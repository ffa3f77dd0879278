#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

// Writes down where a tutorial's player touches.
class TouchIndicator final : public engine::Component {
 public:
  void OnClick();

  void Start() override;
  void OnDestroy() override;

  std::int32_t questID = 0, phase = 0;
  engine::Ref<engine::SceneObject> target;  // what is watched
};
