#pragma once

#include "engine/platform/services/Adverts.h"
#include "engine/scene/Component.h"
#include "game/services/adverts/AdvertRewardCallback.h"

#include <cstdint>

// The features in which the player can watch an advert for a reward.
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

// Connects the game with the advert service. It remembers what the advert is watched for, mutes the music while the
// advert plays, and tells the RewardAds on the same object how it went.
class AdvertNetworkAdapter final : public engine::Component, private engine::Adverts::Listener {
 public:
  void OnEnable() override { engine::Adverts::Listen(this); }
  void OnDisable() override { engine::Adverts::Listen(nullptr); }

  void InitNetwork();
  void LoadInterstitial() { engine::Adverts::LoadInterstitial(); }
  bool IsReadyCheckAd() const { return engine::Adverts::IsRewardedVideoAvailable(); }
  bool IsReadyInterstitialAd() const { return engine::Adverts::IsInterstitialReady(); }

  // `id` is the number of the advert, the box, the boat's order or the plot, where there are several.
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
  // Reports success once the advert has both given its reward and closed.
  void GameGetReward();
  void TellResult(bool success);

  RewardAdType adType = RewardAdType::None;
  std::int32_t paramId = 0;
  NetworkHelper::AdvertRewardCallback resCallback;
  bool isRewardAdRewarded = false, isRewardAdClosed = false;
};
