#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace engine {
class TextureWidget;
}

// A button that is a picture. It looks the same whether it is pressed or not.
class TTextureButton final : public engine::Component {
 public:
  engine::Ref<engine::TextureWidget> target;  // nullptr: the first texture widget on or below this object
  std::string normalSprite, hoverSprite, pressedSprite;

  void OnHover(bool /*isOver*/) {}
  void OnPress(bool /*isPressed*/) {}

  void Start() override;
};
