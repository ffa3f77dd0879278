#pragma once

#include "engine/reactive/Stream.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/draws/AwardSlot.h"

#include <cstdint>
#include <string>

class PrizeDetails;
class UIReuseGrid;

namespace land {

class UITabButton;
class UITabView;

// Explains how the weather affects golden seeds, and lists the possible rewards in the sun and in the rain with their
// odds.
class WeatherHarvestMeterWidget final : public PopupBaseType1, public IAwardPreviewer {
 public:
  static constexpr std::string_view kID = "WeatherHarvestMeterWidget";

  enum class State : std::int32_t { Explanation = 0, Sun = 1, Rain = 2 };

  engine::Observable<engine::Unit> OnPreOnSetupViewAsObservable() const { return onPreOnSetupView; }
  // Chooses a tab in the next frame: "Explanation", "Sun" or "Rain".
  void FocusTabAsync(std::string tabName);
  void UpdateView();
  void UpdateCachList();
  void OnClickBuy();
  void OnClickClose();

  // Returns the total by which the odds of the shown list are divided.
  float GetDivisionPercent() const override { return _divisionPercent; }
  void UpdateSelect(AwardSlot& slot) override;

  void Start() override;
  void OnSetupView() override;

  engine::Ref<UITabView> uiTabView;
  engine::Ref<UITabButton> sunTabButton, rainTabButton, explanationTabButton;
  engine::Ref<engine::Label> titleLabel, overviewMessage;
  engine::Ref<UIReuseGrid> sunSlotGrid, rainSlotGrid;
  engine::Ref<PrizeDetails> details;
  // If set, OnClickClose() calls this once instead of closing the screen. Used to return to the screen that this one
  // has replaced.
  Core::Action<> BackToBaseView;

 private:
  void WatchTab(UITabButton& button, State state, UIReuseGrid* grid);

  engine::Stream<> onPreOnSetupView;
  float _divisionPercent = 10000;
  State currentTab = State::Explanation;
};

}  // namespace land
