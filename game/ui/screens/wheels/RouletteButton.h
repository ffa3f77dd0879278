#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

#include <cstdint>

namespace engine {
class Button;
class Label;
class TextureWidget;
}  // namespace engine
struct Roulette;

// The button that turns a wheel once or ten times. Its template is UI/WheelParts/SpinButton.
class RouletteButton final : public engine::Component {
 public:
  // Shows how many turns are left and the price.
  void Show(const Roulette& roulette, std::int32_t remaining, std::int32_t price);

  void SetIsEnableButton(bool isEnabled);
  // Does nothing for wheels that the player can turn without limit.
  void SetRouletteRemainCount(const Roulette& roulette, std::int32_t count);
  void SetPrice(std::int32_t price);
  void SetItemIcon(const Roulette& roulette);
  void SetLabel(std::int32_t count);

  engine::Ref<engine::Button> _button;
  engine::Ref<engine::SceneObject> _disablePanel;
  engine::Ref<engine::Label> _rouletteRemainCountLabel, _priceLabel, _titleLabel;
  engine::Ref<engine::TextureWidget> _itemIcon;
};
