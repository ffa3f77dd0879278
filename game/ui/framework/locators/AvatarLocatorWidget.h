#pragma once

#include "game/ui/framework/locators/CharacterLocator.h"

namespace engine {
class Slider;
}

// The mark of the player's own character. It also shows the progress of their work.
class AvatarLocatorWidget final : public CharacterLocator {
 public:
  static constexpr std::string_view kID = "Avatar Locator Widget";

  // Sliders for the progress of the work and of the fishing.
  engine::Slider* GetWorkingSlider() const;
  engine::Slider* GetFishingSlider() const;
  void ChangeNickName();

  void Start() override;
  void LateUpdate() override;

 protected:
  void UpdateView() override;
  bool IsFishing(const TownData& town) const override;
  Standing FindLemurStanding(const TownData& town) const override;
  void WatchLemurGame(const TownData& town) override;

 private:
  const char* ChooseView() const;
  // Returns false during the first tutorials, which decide where the player's character is.
  static bool IsFree();

  float circleRadius = 0;
  bool blockUpdateCall = false;  // whether the state of the interface hides the mark
};
