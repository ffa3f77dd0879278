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

// Explains the weather of golden seeds, and lists what they may bring in the sun and in the rain, with the odds.
class WeatherHarvestMeterWidget final : public PopupBaseType1, public IAwardPreviewer {
 public:
  static constexpr std::string_view kID = "WeatherHarvestMeterWidget";

  enum class State : std::int32_t { Explanation = 0, Sun = 1, Rain = 2 };

  engine::Observable<engine::Unit> OnPreOnSetupViewAsObservable() const { return onPreOnSetupView; }
  // In the next frame: "Explanation", "Sun" or "Rain".
  void FocusTabAsync(std::string tabName);
  void UpdateView();
  void UpdateCachList();
  void OnClickBuy();
  void OnClickClose();

  // For the list that is shown.
  float GetDivisionPercent() const override { return _divisionPercent; }
  void UpdateSelect(AwardSlot& slot) override;

  void Start() override;
  void OnSetupView() override;

  engine::Ref<UITabView> uiTabView;
  engine::Ref<UITabButton> sunTabButton, rainTabButton, explanationTabButton;
  engine::Ref<engine::Label> titleLabel, overviewMessage;
  engine::Ref<UIReuseGrid> sunSlotGrid, rainSlotGrid;
  engine::Ref<PrizeDetails> details;
  // Instead of closing, once: for a screen that has opened it in its own place.
  Core::Action<> BackToBaseView;

 private:
  void WatchTab(UITabButton& button, State state, UIReuseGrid* grid);

  engine::Stream<> onPreOnSetupView;
  float _divisionPercent = 10000;
  State currentTab = State::Explanation;
};

}  // namespace land
