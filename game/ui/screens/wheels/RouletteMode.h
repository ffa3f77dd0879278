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

// The panel beside a wheel of fortune. Shows the wheel's offer, the player's money for it, and the buttons that turn
// it. Its template is UI/WheelParts/Mode.
class RouletteModeByItem final : public engine::Component {
 public:
  void Show(const Roulette& roulette);
  void SetItemIcon(const Roulette& roulette);
  // Loads the pictures of the offer from the web.
  void DownLoadRouletteImages();
  // Shows the extra prize for ten turns, if the wheel has one.
  void SetBonusItemIcon();

  std::int32_t rouletteID = 0;
  engine::Ref<RouletteButton> _oneTimeButton, _tenTimesButton;
  engine::Ref<engine::Button> _percentageProvided;  // opens the list of the odds
  engine::Ref<URLTexture> _bannerTexture, _bonusAppeal;
  engine::Ref<engine::Label> _havingResourceCount;
  engine::Ref<engine::TextureWidget> _itemIcon;
  // Only for the wheel that is paid with seeds: the seeds of the lands, which pay when those of the home land are used
  // up.
  engine::Ref<engine::Label> _havingResourceCountPrioritySecond;
  engine::Ref<engine::TextureWidget> _itemIconSecond;
};
