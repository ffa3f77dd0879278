#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace engine {
class TextureWidget;
}

// A button that is a picture. It looks the same whatever the finger does.
class TTextureButton final : public engine::Component {
 public:
  engine::Ref<engine::TextureWidget> target;  // the first one below when none is given
  std::string normalSprite, hoverSprite, pressedSprite;

  void OnHover(bool /*isOver*/) {}
  void OnPress(bool /*isPressed*/) {}

  void Start() override;
};
