/*
 * Simulates adverts through tasks on the main thread. Showing one posts OpenAdvert, which marks it
 * as open, tells the listener and posts EndAdvert, which clears the mark and reports how it ended.
 * All functions share one AdvertService without a lock. Both tasks read the ending and the
 * listener when they run, so a change made after the call to show still counts.
 */
#include "engine/platform/services/Adverts.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/threads/MainThread.h"

#include <optional>
#include <utility>

namespace engine::Adverts {
namespace {

enum class AdvertKind { Rewarded, Interstitial };

struct AdvertService {
  Listener* listener = nullptr;
  std::function<void(const Info&)> onImpression;
  bool isStarted = false, hasInterstitial = false;
  Ending ending = Ending::RewardThenClose;
  // Empty while no advert is open. It keeps a second advert from opening and EndAdvert from
  // reporting an end twice.
  std::optional<AdvertKind> open;
};

AdvertService& TheAdverts() {
  static AdvertService service;
  return service;
}

// Can run when nothing is left to end, and then does nothing. The mark is cleared before the
// listener hears of the end. With CloseEarly, or with Fail set while a rewarded advert is open,
// only the closing is reported, without a reward.
void EndAdvert() {
  AdvertService& service = TheAdverts();
  if (!service.listener || !service.open || service.ending == Ending::Stay) return;
  if (*std::exchange(service.open, std::nullopt) == AdvertKind::Interstitial) {
    return service.listener->InterstitialAdClosedEvent();
  }
  if (service.ending == Ending::RewardThenClose) service.listener->RewardedVideoAdRewardedEvent("Reward", 1);
  service.listener->RewardedVideoAdClosedEvent();
  if (service.ending == Ending::CloseThenReward) service.listener->RewardedVideoAdRewardedEvent("Reward", 1);
}

void OpenAdvert(AdvertKind kind, const Info& info) {
  AdvertService& service = TheAdverts();
  if (!service.listener || service.open) return;
  bool isRewarded = kind == AdvertKind::Rewarded;
  // A failed advert is never marked as open, so neither an impression nor a closing follows.
  if (service.ending == Ending::Fail) {
    return isRewarded ? service.listener->RewardedVideoAdShowFailedEvent(1, "Nothing can be shown")
                      : service.listener->InterstitialAdShowFailedEvent();
  }
  service.open = kind;
  isRewarded ? service.listener->RewardedVideoAdOpenedEvent(info) : service.listener->InterstitialAdOpenedEvent();
  if (service.onImpression) service.onImpression(info);
  MainThread::Post(EndAdvert);
}

void ShowAdvert(AdvertKind kind, const std::string& placement) {
  MainThread::Post([=] { OpenAdvert(kind, {.Network = "Local", .Unit = "Local", .Placement = placement}); });
}

}  // namespace

void Listen(Listener* listener) {
  TheAdverts().listener = listener;
  // An EndAdvert that is still waiting then finds nothing open, and a later listener hears no end
  // of an advert it never saw open.
  if (!listener) TheAdverts().open.reset();
}

void ListenToImpressions(std::function<void(const Info&)> handler) { TheAdverts().onImpression = std::move(handler); }
void SetUserId(const std::string&) {}
void ValidateIntegration() {}
void Init(const std::string&) { TheAdverts().isStarted = true; }
void InitQuality(const std::string&) {}
void OnApplicationPause(bool) {}

bool IsRewardedVideoAvailable() { return TheAdverts().isStarted; }
void ShowRewardedVideo(const std::string& placement) { ShowAdvert(AdvertKind::Rewarded, placement); }

void LoadInterstitial() {
  AdvertService& service = TheAdverts();
  service.hasInterstitial = IsRewardedVideoAvailable();
  // Before Init, loading fails, and the listener is told within this call.
  if (!service.hasInterstitial && service.listener) service.listener->InterstitialAdLoadFailedEvent();
}

bool IsInterstitialReady() { return TheAdverts().hasInterstitial; }

void ShowInterstitial() {
  // An advert that could not be shown remains available for the next time.
  TheAdverts().hasInterstitial = TheAdverts().ending == Ending::Fail;
  ShowAdvert(AdvertKind::Interstitial, "");
}

void SendCustomMediationRevenue(int mediationNetwork, int adType, double revenue) {
  Log("Advert quality: network {}, type {}, revenue {}", mediationNetwork, adType, revenue);
}

void SetEnding(Ending ending) {
  TheAdverts().ending = ending;
  // The EndAdvert posted at the opening may have returned early because of Stay, so a new one is
  // needed to end the advert.
  if (TheAdverts().open) MainThread::Post(EndAdvert);
}

}  // namespace engine::Adverts
