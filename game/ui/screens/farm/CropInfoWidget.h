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

// Shows above a growing crop its remaining time and the price for finishing it now. For a star seed it also shows the
// chances for its fruits, and the powder that raises them.
class CropInfoWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Crop Info Widget";

  // Returns a text such as "Chance 15%  +2%". The parameters are in hundredths of a percent. `buff` raises the chance
  // to `ceiling` at most. If `buff` is empty, the text has only the chance.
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
  // OnClickLuckyPowderInfo() opens the offer that sells the powder.
  void OnClickLuckyPowderInfo();
  void OnClickLuckyPowderAd();
  void OnClickLuckyPointHelp();
  void OnClickLuckyPowderHelp();
  void OnClickLuckyLvHelp();
  void OnClickLuckyLvView();
  // Lets the player choose a kind of powder.
  void ShowSelectView();
  void OnClickSelectLucky(std::int32_t ticketID);
  void OnClickPerView(std::int32_t ticketID);
  void OnNavigateBack();

  engine::Ref<engine::Label> name, remainedTime, crystalCount, LuckyCountLabel;
  engine::Ref<TButtonEnabler> tButtonEnabler;
  engine::Ref<engine::SceneObject> LuckyPowderUse, LuckyPowderInfo, SelectView, LuckyProbView, DragView, LuckyValue;
  engine::Ref<engine::ProgressBar> ExpGauge;
  std::string clip;  // sound for the use of powder

  std::optional<StarProductProbabilityData> ProbabilityData;
  bool isReq = false;  // whether a request to use powder waits for its answer

 private:
  // Returns nullptr if the plot is gone or has no crop.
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
