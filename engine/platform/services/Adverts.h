#pragma once

#include <functional>
#include <string>

// The service that plays adverts, and its companion that watches over their quality. A phone passes all this on to
// them. A computer has nothing to show: there an advert opens with the next frame and has ended a frame later.
namespace engine::Adverts {

struct Info {
  double Revenue = 0;  // 0 when it is not told
  std::string Network, Unit, Placement;
};

// Hears on the main thread how an advert goes. A rewarded one opens, and then rewards and closes in either order, or
// only closes; or it fails.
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

// Nothing ends the listening, and whatever is playing.
void Listen(Listener* listener);
void ListenToImpressions(std::function<void(const Info&)> handler);
void SetUserId(const std::string& userId);
void ValidateIntegration();
void Init(const std::string& applicationKey);
void InitQuality(const std::string& applicationKey);
void OnApplicationPause(bool isPaused);

bool IsRewardedVideoAvailable();
// Without a name, at the default placement.
void ShowRewardedVideo(const std::string& placement);
void LoadInterstitial();
bool IsInterstitialReady();
void ShowInterstitial();
void SendCustomMediationRevenue(int mediationNetwork, int adType, double revenue);

// How the computer's adverts go, for tests. One that stays is open until another ending is set.
enum class Ending { RewardThenClose, CloseThenReward, CloseEarly, Fail, Stay };
void SetEnding(Ending ending);

}  // namespace engine::Adverts
