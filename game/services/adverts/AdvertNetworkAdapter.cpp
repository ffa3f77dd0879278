/*
 * Starts the advert service and carries each advert from the request to its result. Play() stores
 * the type, number and callback and then shows the video; the service answers through the listener
 * events. The rewarded and closed events each set a flag, and once both are set TellResult() uses
 * the stored type to choose the handler in RewardAds. A failed show skips the flags and reports at
 * once. Interstitials use none of the stored values and report straight to RewardAds.
 */
#include "game/services/adverts/AdvertNetworkAdapter.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/services/Attribution.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/AccountInfo.h"
#include "game/services/SoundManager.h"
#include "game/services/adverts/RewardAds.h"

#include <mutex>

static const engine::Declares<AdvertNetworkAdapter> declaredAdvertNetworkAdapter("AdvertNetworkAdapter");

namespace {

// The advert service's names for the placements. All other adverts play at its default placement.
constexpr std::pair<RewardAdType, const char*> kPlacementNames[] = {
    {RewardAdType::BoardOrderAd, "BoardOrder"}, {RewardAdType::LetterAd, "Letter"},
    {RewardAdType::MultiShopAd, "MultiShop"},   {RewardAdType::Gacha, "Gacha"},
    {RewardAdType::RaftOrderAd, "RaftOrder"},   {RewardAdType::BoatOrderAd, "BoatOrder"},
    {RewardAdType::PowderAd, "Powder"}};

void TrackRevenue(const engine::Adverts::Info& info, std::string placement) {
  engine::Attribution::TrackAdRevenue({.Revenue = info.Revenue,
                                       .Currency = "JPY",
                                       .Network = info.Network,
                                       .Unit = info.Unit,
                                       .Placement = std::move(placement)});
}

}  // namespace

// Needs a loaded account, since its user ID is read without a check. The ID is set before Init(),
// so the service starts with the user known.
void AdvertNetworkAdapter::InitNetwork() {
  namespace Adverts = engine::Adverts;
  // InitNetwork() can run once for each adapter, but the pause hook belongs to the whole process,
  // so the flag registers it a single time.
  static std::once_flag hooked;
  std::call_once(hooked, [] { engine::Window::WhenPaused(Adverts::OnApplicationPause); });
  Adverts::ListenToImpressions([](const Adverts::Info& impression) { TrackRevenue(impression, impression.Placement); });

  std::string userId = std::to_string(GameManager::Account->UserID());
  Adverts::SetUserId(userId);
  engine::Log("Adverts for user {}", userId);
  Adverts::ValidateIntegration();
  Adverts::Init(GameConfig::Adverts::ApplicationKey);
  Adverts::InitQuality(GameConfig::Adverts::ApplicationKey);
  LoadInterstitial();
}

void AdvertNetworkAdapter::Play(RewardAdType type, std::int32_t id, NetworkHelper::AdvertRewardCallback callback) {
  adType = type;
  paramId = id;
  resCallback = std::move(callback);
  std::string placement;
  // A type that is not in the table leaves `placement` empty, which selects the default: LetterAd
  // gives "Letter", RoadShopAd gives "".
  for (auto [named, name] : kPlacementNames) {
    if (named == type) placement = name;
  }
  engine::Adverts::ShowRewardedVideo(placement);
}

void AdvertNetworkAdapter::RewardedVideoAdOpenedEvent(const engine::Adverts::Info& info) {
  engine::Log("Advert opened: revenue {}, network {}", info.Revenue, info.Network);
  BGMMuteInAdvert(true);
  // Cleared for each advert, or flags left from the previous one would let the first event of this
  // one report success.
  isRewardAdRewarded = isRewardAdClosed = false;
  SendCustomMediationRevenue(info);
}

void AdvertNetworkAdapter::RewardedVideoAdRewardedEvent(const std::string& rewardName, int amount) {
  engine::Log("Advert rewarded: {} {}", amount, rewardName);
  // The name and amount are only logged. What the player gets is settled by the request that
  // RewardAds sends.
  isRewardAdRewarded = true;
  GameGetReward();
}

void AdvertNetworkAdapter::RewardedVideoAdClosedEvent() {
  engine::Log("Advert closed");
  BGMMuteInAdvert(false);
  isRewardAdClosed = true;
  GameGetReward();
}

void AdvertNetworkAdapter::RewardedVideoAdShowFailedEvent(int code, const std::string& description) {
  engine::Log("Advert failed: {} {}", code, description);
  BGMMuteInAdvert(false);
  // No reward can follow a failed show, so this does not wait for the closed event.
  TellResult(false);
}

void AdvertNetworkAdapter::RewardedVideoAvailabilityChangedEvent(bool isAvailable) {
  engine::Log("Advert available: {}", isAvailable);
}

void AdvertNetworkAdapter::AdClickedEvent() { engine::Log("Advert clicked"); }

void AdvertNetworkAdapter::InterstitialAdClosedEvent() {
  BGMMuteInAdvert(false);
  // An interstitial has no reward event; closing it counts as success. The next one is loaded
  // right away so that it can be ready in time.
  GetComponent<RewardAds>()->OnInterstitialAdResult(true);
  LoadInterstitial();
}

void AdvertNetworkAdapter::InterstitialAdShowFailedEvent() { GetComponent<RewardAds>()->OnInterstitialAdResult(false); }

void AdvertNetworkAdapter::BGMMuteInAdvert(bool isMute) {
  // The flag is set first, so that ApplyBackgroundMusic() works with the new value.
  SoundManager::Instance().inAdvertBGMMute = isMute;
  SoundManager::Instance().ApplyBackgroundMusic();
}

void AdvertNetworkAdapter::SendCustomMediationRevenue(const engine::Adverts::Info& info) {
  constexpr int kSelfMediated = 6, kRewardedVideo = 4;
  engine::Adverts::SendCustomMediationRevenue(kSelfMediated, kRewardedVideo, info.Revenue);
  TrackRevenue(info, "");
}

void AdvertNetworkAdapter::GameGetReward() {
  // Works for either order of events: rewarded then closed reports at the second call, and so does
  // closed then rewarded.
  if (isRewardAdRewarded && isRewardAdClosed) TellResult(true);
}

void AdvertNetworkAdapter::TellResult(bool success) {
  // RewardAds must be on the same object, because the result is dereferenced unchecked.
  const RewardAds& ads = *GetComponent<RewardAds>();
  // A new RewardAdType needs a case here, or its result is dropped silently.
  switch (adType) {
    case RewardAdType::None:
      return;
    case RewardAdType::BoardOrderAd:
      return ads.OnBoardOrderAdResult(success);
    case RewardAdType::RoadShopAd:
      return ads.OnRoadShopAdResult(success);
    case RewardAdType::LetterAd:
      return ads.OnLetterAdResult(success);
    case RewardAdType::RandomBoxAd:
      return ads.OnRandomBoxAdResult(success);
    case RewardAdType::TreasureBoxAd:
      return ads.OnTreasureBoxAdResult(success, paramId);
    case RewardAdType::MultiShopAd:
      return ads.OnMutiShopAdResult(success, paramId);
    case RewardAdType::RaftOrderAd:
      return ads.OnRaftOrderAdResult(success);
    case RewardAdType::BoatOrderAd:
      return ads.OnBoatOrderAdResult(success, paramId);
    case RewardAdType::PowderAd:
      return ads.OnPowderAdResult(success, paramId);
    case RewardAdType::Gacha:
      return ads.OnGachaAdResult(success, paramId, resCallback);
  }
}
