#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine

// Shows one kind of expired goods and their number. While it is pressed, a tooltip explains the goods.
class ExpiredStuffUi final : public engine::Component {
 public:
  void Refresh(std::int32_t configId, std::int32_t count);
  void OnPressThisBtn();
  void OnReleaseThisBtn();

  engine::Ref<engine::TextureWidget> UiTexture;
  engine::Ref<engine::Label> CountLabel;
  std::int32_t ConfigId = 0, Count = 0;
};
