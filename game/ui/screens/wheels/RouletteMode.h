#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

#include <cstdint>

namespace engine {
class Button;
class Label;
class TextureWidget;
}  // namespace engine
class RouletteButton;
class URLTexture;
struct Roulette;

// What stands beside a wheel of fortune: what it offers, how much the player has of what pays for it, and the buttons
// that turn it. Its template is UI/WheelParts/Mode.
class RouletteModeByItem final : public engine::Component {
 public:
  void Show(const Roulette& roulette);
  void SetItemIcon(const Roulette& roulette);
  // The pictures of the offer come from the web.
  void DownLoadRouletteImages();
  // What comes on top of ten prizes, if there is such a thing.
  void SetBonusItemIcon();

  std::int32_t rouletteID = 0;
  engine::Ref<RouletteButton> _oneTimeButton, _tenTimesButton;
  engine::Ref<engine::Button> _percentageProvided;  // tells the chances
  engine::Ref<URLTexture> _bannerTexture, _bonusAppeal;
  engine::Ref<engine::Label> _havingResourceCount;
  engine::Ref<engine::TextureWidget> _itemIcon;
  // The seeds of the lands, which pay when those of the home town are used up. Only the wheel of seeds has these.
  engine::Ref<engine::Label> _havingResourceCountPrioritySecond;
  engine::Ref<engine::TextureWidget> _itemIconSecond;
};
