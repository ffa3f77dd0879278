#pragma once

#include "game/ui/framework/locators/CharacterLocator.h"

namespace engine {
class Slider;
}

// The mark of the player's own character. It also shows how far a piece of work has come.
class AvatarLocatorWidget final : public CharacterLocator {
 public:
  static constexpr std::string_view kID = "Avatar Locator Widget";

  // How far the work, or the throw of the float, has come.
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
  // Whether the player can be anywhere but where a tutorial wants it.
  static bool IsFree();

  float circleRadius = 0;
  bool blockUpdateCall = false;  // what the player is doing leaves no room for it
};
