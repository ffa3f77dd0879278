#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

namespace engine {
class Label;
}

namespace land {

// Tells the player that the weather has changed while they were sowing golden seeds.
class WeatherCancelCropGoldenSeedWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "WeatherCancelCropGoldenSeedWidget";

  void OnClickClose() { Hide(); }

  void Start() override;
  void OnSetupView() override;

  engine::Ref<engine::Label> titleLabel, messageLabel;
};

}  // namespace land
