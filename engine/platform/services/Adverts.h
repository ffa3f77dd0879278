#pragma once

#include <functional>
#include <string>

// The service that plays adverts, and its companion service that checks their quality. A phone passes the calls on to
// these services. A computer only simulates adverts: one opens in the next frame and ends a frame later.
namespace engine::Adverts {

struct Info {
  double Revenue = 0;  // 0 if unknown
  std::string Network, Unit, Placement;
};

// Called on the main thread. A rewarded advert either fails, or opens and closes. The reward, if the player gets one,
// comes before or after the closing.
class Listener {
 public:
  virtual void RewardedVideoAdOpenedEvent(const Info& info) = 0;
  virtual void RewardedVideoAdRewardedEvent(const std::string& rewardName, int amount) = 0;
  virtual void RewardedVideoAdClosedEvent() = 0;
  virtual void RewardedVideoAdShowFailedEvent(int code, const std::string& description) = 0;
  virtual void RewardedVideoAvailabilityChangedEvent(bool isAvailable) = 0;
  virtual void AdClickedEvent() = 0;
  virtual void InterstitialAdOpenedEvent() = 0;
  virtual void InterstitialAdClosedEvent() = 0;
  virtual void InterstitialAdShowFailedEvent() = 0;
  virtual void InterstitialAdLoadFailedEvent() = 0;

 protected:
  ~Listener() = default;
};

// nullptr removes the listener and ends the advert that is playing.
void Listen(Listener* listener);
void ListenToImpressions(std::function<void(const Info&)> handler);
void SetUserId(const std::string& userId);
void ValidateIntegration();
void Init(const std::string& applicationKey);
void InitQuality(const std::string& applicationKey);
void OnApplicationPause(bool isPaused);

bool IsRewardedVideoAvailable();
// An empty `placement` means the default one.
void ShowRewardedVideo(const std::string& placement);
void LoadInterstitial();
bool IsInterstitialReady();
void ShowInterstitial();
void SendCustomMediationRevenue(int mediationNetwork, int adType, double revenue);

// How simulated adverts end, for tests. With Stay, an advert stays open until another ending is set.
enum class Ending { RewardThenClose, CloseThenReward, CloseEarly, Fail, Stay };
void SetEnding(Ending ending);

}  // namespace engine::Adverts
