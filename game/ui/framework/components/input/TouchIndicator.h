#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

// Makes clicks on `target` only write to the log.
class TouchIndicator final : public engine::Component {
 public:
  void OnClick();

  void Start() override;
  void OnDestroy() override;

  std::int32_t questID = 0, phase = 0;
  engine::Ref<engine::SceneObject> target;  // the object whose clicks are logged
};
