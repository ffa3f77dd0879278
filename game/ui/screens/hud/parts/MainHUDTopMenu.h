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

// The HUD's buttons for shop, events, missions and rankings, with their marks, and the banners that go round.
class MainHUDTopMenu final : public MainHUDPart {
 public:
  void Awake() override;
  void Start() override;
  void OnDestroy() override { bannerTimer_.Dispose(); }

  void Show(bool ranking, bool loginEvent, bool mission, bool hot);
  void Hide();
  // The banner and the button of the notices, which lie where slots come up.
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
  // The HUD has no place for the sign of the player's fame.
  void UpdateFameIcons() {}

  void UpdateNewIcons();
  bool IsNewEvent() const;
  bool IsNewMission() const;
  bool IsNewShop() const;
  // One of the shop's adverts can be watched: it has cooled down, and was not watched too often today.
  bool SetAdsRedNode() const;
  // Has the marks drawn anew when the advert has cooled down.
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
  // The row of buttons. Beside a notch they are dealt out to copies of the base grid, which lie in the list.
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
