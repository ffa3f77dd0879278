#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <string>
#include <string_view>

// Asks the player to rate the game in the store. There is a reward whether they do or not.
class RatingWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Rating Widget";

  void Start() override;
  void OnUpdateView() override;

  void OpenURL(std::string url);
  void OnClickLater();
  void OnClickSorry();
  void OnCancelClick();
  void OnOkClick() {}
  void OnGetReward();

  bool waitUrl = false;  // while true, the player can neither turn the page nor close the screen

 private:
  bool TakesClicks() const { return IsExpanded() && !waitUrl; }
  void ShowPage(std::string_view name);

  Kivra::MarketType currentMarket{};
};
