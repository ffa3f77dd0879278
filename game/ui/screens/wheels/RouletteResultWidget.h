#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/wheels/Roulette.h"

#include <cstdint>
#include <string_view>

class RouletteButton;

// Shows what a turn of the wheel has won, and the buttons for the next turn. Closing it leads back to the wheel.
class RouletteResultWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Roulette/RouletteResultWidget";

  static void Open(const RouletteWinnings& winnings);
  void Initialize(RouletteWinnings winnings) { winnings_ = std::move(winnings); }

  void OnClickOne() { OnClickSpinButton(1); }
  void OnClickTen() { OnClickSpinButton(10); }
  void OnClickSpinButton(int spinCount);
  void OnClickCloseButton() { OnClickSpinButton(0); }

  void Start() override;
  void OnSetupView() override;

  // Panels for one prize, for ten prizes and a bonus, and for ten prizes alone.
  engine::Ref<engine::SceneObject> _onePanel, _bacthPanel, _noBonusBatchPanel;
  engine::Ref<RouletteButton> OneTime, TenTimes;

 private:
  void ShowPrizes();
  void ChangeRouletteWayToView();

  RouletteWinnings winnings_;
};
