#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/core/timers/TimerManager.h"
#include "game/ui/screens/hud/parts/MainHUDPart.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Grid;
}
namespace land {
class UIIndividualRankingIcon;
class UITGridListBuilder;
class UIWeatherHarvestMeter;
}  // namespace land
class LoopTexture;

// The HUD's buttons for shop, events, missions and rankings, with their marks, and the rotating banners.
class MainHUDTopMenu final : public MainHUDPart {
 public:
  void Awake() override;
  void Start() override;
  void OnDestroy() override { bannerTimer_.Dispose(); }

  void Show(bool ranking, bool loginEvent, bool mission, bool hot);
  void Hide();
  // Shows or hides the banner and the button of the notices, which lie where slots rise.
  void SwitchActiveByPopFX(bool active);
  void UpdateStockBox();
  void UpdatePaymentFirst();
  // Closes the gaps in the row of buttons.
  void UpdatePosition();
  void UpdateHotBanner();
  void OnclickHotBanner(const std::string& url);

  void ResetFX();
  void PlayFameFX();
  void UpdateNewFameRanking(bool isUpdate);
  // Does nothing, because the HUD has no place for the sign of the player's fame.
  void UpdateFameIcons() {}

  void UpdateNewIcons();
  bool IsNewEvent() const;
  bool IsNewMission() const;
  bool IsNewShop() const;
  // Returns whether one of the shop's adverts can be watched now.
  bool SetAdsRedNode() const;
  // Updates the marks when this advert can be watched again.
  void OpenAdsTimeCoroutine(std::int32_t advertId);

  SceneObject* GetStockBoxTarget() const { return Element("RT/H/BillingBox"); }
  SceneObject* GetTipIconTarget() const { return Element("RT/H/TipParent/Tip"); }
  SceneObject* GetHotTarget() const { return Element("RBSafe/H/Hot"); }
  SceneObject* GetJoystickTarget() const { return Element("RT/V/Joystick"); }
  SceneObject* GetCamera() const { return Element("RT/V/Camera"); }
  SceneObject* GetLuckyLvTarget() const { return luckyLvTransform.Get(); }
  SceneObject* GetRankingTarget() const { return rankingTransform.Get(); }
  SceneObject* GetShopTarget() const { return shopTransform.Get(); }
  SceneObject* GetPaymentFirstTarget() const { return paymentFirstTransform.Get(); }
  SceneObject* GetPondFishingTarget() const { return pondFishingTransform.Get(); }
  SceneObject* GetLoginEventTarget() const { return loginEventTransform.Get(); }
  SceneObject* GetMissionCenterTarget() const { return missionCenterTransform.Get(); }
  land::UIIndividualRankingIcon* GetUIIndividualRankingIcon() const { return individualRankingIcon.Get(); }

  engine::Ref<LoopTexture> bannerLoopTexture;
  engine::Ref<land::UIWeatherHarvestMeter> weatherHarvestMeter;
  engine::Ref<land::UIIndividualRankingIcon> individualRankingIcon;
  // The row of buttons. On a screen with a notch they are distributed to copies of baseUIGrid, which lie in tGridList.
  engine::Ref<engine::Grid> headerTGrid, baseUIGrid, tGridList;
  engine::Ref<SceneObject> luckyLvTransform, rankingTransform, shopTransform, paymentFirstTransform,
      pondFishingTransform, loginEventTransform, missionCenterTransform;

 private:
  engine::Routine OpenAdsTime(engine::DateTime rewardAt);

  std::shared_ptr<land::UITGridListBuilder> uiTGridListBuilder;
  TimerManager::TimerItem bannerTimer_;
  std::vector<std::string> bannerUrls_;
  std::map<std::int32_t, engine::RoutineHandle> advertWaits_;
};
