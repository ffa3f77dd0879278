#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

// One thing that has gone bad, and how many of it. As long as it is pressed, it is explained.
class ExpiredStuffUi final : public engine::Component {
 public:
  void Refresh(std::int32_t configId, std::int32_t count);
  void OnPressThisBtn();
  void OnReleaseThisBtn();

  engine::Ref<engine::TextureWidget> UiTexture;
  engine::Ref<engine::Label> CountLabel;
  std::int32_t ConfigId = 0, Count = 0;
};
