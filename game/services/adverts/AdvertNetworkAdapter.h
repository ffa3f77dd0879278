#pragma once

#include "engine/platform/services/Adverts.h"
#include "engine/scene/Component.h"
#include "game/services/adverts/AdvertRewardCallback.h"

#include <cstdint>

// For what an advert is watched.
enum class RewardAdType : std::int32_t {
  None,
  BoardOrderAd,
  RoadShopAd,
  LetterAd,
  RandomBoxAd,
  TreasureBoxAd,
  MultiShopAd,
  RaftOrderAd,
  BoatOrderAd,
  PowderAd,
  Gacha
};

// The game's side of the advert service. Remembers for what the advert is played, keeps the music quiet meanwhile, and
// tells the RewardAds beside it how it went.
class AdvertNetworkAdapter final : public engine::Component, private engine::Adverts::Listener {
 public:
  void OnEnable() override { engine::Adverts::Listen(this); }
  void OnDisable() override { engine::Adverts::Listen(nullptr); }

  void InitNetwork();
  void LoadInterstitial() { engine::Adverts::LoadInterstitial(); }
  bool IsReadyCheckAd() const { return engine::Adverts::IsRewardedVideoAvailable(); }
  bool IsReadyInterstitialAd() const { return engine::Adverts::IsInterstitialReady(); }

  // The id is that of the advert, the box, the boat or the plot, where there are several.
  void Play(RewardAdType type, std::int32_t id = 0, NetworkHelper::AdvertRewardCallback callback = {});
  void PlayInterstitialAd() { engine::Adverts::ShowInterstitial(); }

 private:
  void RewardedVideoAdOpenedEvent(const engine::Adverts::Info& info) override;
  void RewardedVideoAdRewardedEvent(const std::string& rewardName, int amount) override;
  void RewardedVideoAdClosedEvent() override;
  void RewardedVideoAdShowFailedEvent(int code, const std::string& description) override;
  void RewardedVideoAvailabilityChangedEvent(bool isAvailable) override;
  void AdClickedEvent() override;
  void InterstitialAdOpenedEvent() override { BGMMuteInAdvert(true); }
  void InterstitialAdClosedEvent() override;
  void InterstitialAdShowFailedEvent() override;
  void InterstitialAdLoadFailedEvent() override { BGMMuteInAdvert(false); }

  static void BGMMuteInAdvert(bool isMute);
  static void SendCustomMediationRevenue(const engine::Adverts::Info& info);
  // Once the advert has both rewarded and closed.
  void GameGetReward();
  void TellResult(bool success);

  RewardAdType adType = RewardAdType::None;
  std::int32_t paramId = 0;
  NetworkHelper::AdvertRewardCallback resCallback;
  bool isRewardAdRewarded = false, isRewardAdClosed = false;
};
