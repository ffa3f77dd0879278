#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "game/ui/framework/locators/CharacterLocator.h"

#include <string>

// The mark of another player's character.
class FriendLocatorWidget final : public CharacterLocator {
 public:
  static constexpr std::string_view kID = "Friend Locator Widget";

  engine::ReactiveValue<bool> IsGuiMode;  // whether that player has a screen open

  void UpdateNickname(const std::string& nickname) const;

  void Start() override;
  void LateUpdate() override;

 protected:
  void UpdateView() override;
  bool IsFishing(const TownData& town) const override;
  Standing FindLemurStanding(const TownData& town) const override;
  void WatchLemurGame(const TownData& town) override;

 private:
  engine::Vector2 size_;   // size of the sign at the edge of the screen
  double staysUntil_ = 0;  // until then, that sign neither comes nor goes
};
