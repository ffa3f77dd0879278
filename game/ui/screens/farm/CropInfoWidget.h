#pragma once

#include "game/data/avatar/LuckLvData.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <memory>
#include <optional>

namespace engine {
class Label;
class ProgressBar;
class TimeSpan;
}  // namespace engine
class FarmController;
class FarmData;
class TButtonEnabler;

// Over a crop that grows: how long it still takes, and what it costs not to wait. For a star seed also its chances, and
// the powder that raises them.
class CropInfoWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Crop Info Widget";

  // "Chance 15%  +2%": the raise stops at the ceiling, and is green when there is any. Without one that is known, the
  // chance stands alone.
  static std::string GetProbability(std::int64_t current, std::optional<std::int64_t> buff, std::int64_t ceiling);

  void Awake() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;

  void UpdateLuckyPowderView(bool playSound);
  void SetLuckyPointView();
  void UpdateWholeLuckyPoint();
  void SetLuckyProbView();
  void SetDragView();

  void OnClickCrystal();
  void OnClickLuckyPowderUse();
  // Leads to where powder is sold.
  void OnClickLuckyPowderInfo();
  void OnClickLuckyPowderAd();
  void OnClickLuckyPointHelp();
  void OnClickLuckyPowderHelp();
  void OnClickLuckyLvHelp();
  void OnClickLuckyLvView();
  // The choice among the kinds of powder.
  void ShowSelectView();
  void OnClickSelectLucky(std::int32_t ticketID);
  void OnClickPerView(std::int32_t ticketID);
  void OnNavigateBack();

  engine::Ref<engine::Label> name, remainedTime, crystalCount, LuckyCountLabel;
  engine::Ref<TButtonEnabler> tButtonEnabler;
  engine::Ref<engine::SceneObject> LuckyPowderUse, LuckyPowderInfo, SelectView, LuckyProbView, DragView, LuckyValue;
  engine::Ref<engine::ProgressBar> ExpGauge;
  std::string clip;  // the sound of powder

  std::optional<StarProductProbabilityData> ProbabilityData;
  bool isReq = false;  // powder is on its way to the plot

 private:
  // Nothing when the plot has gone, or has no crop any more.
  FarmData* Plot() const;
  void ChoosePowder();
  void ShowTimeLeft(engine::TimeSpan left);
  void CloseAsGrown();
  void ShowOrHideLuackyView();
  void PlayLuckyPowderAnim();
  void OpenHelp(std::int32_t faqGroupID);

  std::weak_ptr<FarmController> _farmCtrl;
  engine::SubscriptionSet _disposables;
  std::int32_t _currTicketID = 0;
};
