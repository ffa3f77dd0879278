#pragma once

#include "engine/scene/Component.h"
#include "game/services/adverts/AdvertRewardCallback.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

class AdvertNetworkAdapter;

// Adverts that bring a reward: checks whether one may be offered, plays it, and sends the request for the reward.
// Find() returns the only one. Before Initialize() no advert is ready.
class RewardAds final : public engine::Component {
 public:
  using Design = std::shared_ptr<Kivra::Blueprint::Advert>;
  using RewardCallback = NetworkHelper::AdvertRewardCallback;

  // Returns nullptr until the in-game tools have been created.
  static RewardAds* Find();

  void Initialize();
  // Call this after the design tables have been loaded.
  void CacheBlueprint();

  bool IsReadyBoardOrderAd() const;
  bool IsReadyRoadShopAd() const;
  bool IsReadyLetterAd() const;
  bool IsReadyRandomBox() const;
  bool IsReadyMultiShopAd(std::int32_t advertId) const;
  bool IsReadyGachaAd(std::int32_t advertId) const { return IsReadyMultiShopAd(advertId); }
  bool IsReadyTresureBoxAd() const { return HasVideo(); }
  bool IsReadyRaftOrderAd() const { return HasVideo(); }
  bool IsReadyBoatOrderAd() const { return HasVideo(); }

  // These do nothing if there is no video to show. Only PlayPowderAd() tells the player so.
  void PlayBoardOrderAd();
  void PlayRoadShopAd();
  void PlayLetterAd();
  void PlayRandomBoxAd();
  void PlayRaftOrderAd();
  void PlayTreasureBoxAd(std::int32_t boxId);
  void PlayMultiShopAd(std::int32_t advertId);
  void PlayBoatOrderAd(std::int32_t orderNo);
  void PlayPowderAd(std::int32_t farmNo);
  void PlayGachaAd(std::int32_t advertId, RewardCallback resCallback);

  // Returns whether to offer the advert that multiplies the reward of a delivered order. The result is partly random,
  // so ask only once.
  bool IsReadyInterAd() const;
  void PlayInterstitialAd();

  // Keeps the advert from being offered again for a minute. By then the servers should have told when it may be.
  static void DeferAdvertRewardAt(std::int32_t advertRefID);

  // These are called when an advert has ended or has failed. They do nothing if no town is loaded.
  void OnBoardOrderAdResult(bool success) const { Settle(success, boardOrderAdvertRef); }
  void OnRoadShopAdResult(bool success) const { Settle(success, roadShopAdvertRef); }
  void OnLetterAdResult(bool success) const { Settle(success, letterAdvertRef); }
  void OnRandomBoxAdResult(bool success) const { Settle(success, randomBoxAdvertRef); }
  void OnRaftOrderAdResult(bool /*success*/) const {}
  void OnMutiShopAdResult(bool success, std::int32_t paramId) const { OnGachaAdResult(success, paramId, {}); }
  void OnGachaAdResult(bool success, std::int32_t paramId, RewardCallback resCallback) const;
  void OnTreasureBoxAdResult(bool success, std::int32_t currnetBoxID) const;
  void OnBoatOrderAdResult(bool success, std::int32_t paramId) const;
  void OnPowderAdResult(bool success, std::int32_t farmNo) const;
  void OnInterstitialAdResult(bool success) const;

  // Collects the reward of the delivered order, unless the order board is busy. `interstitialRef` is 0 if no advert was
  // watched.
  static void CollectDeliveredOrder(std::int32_t interstitialRef);

  Design boardOrderAdvertRef, roadShopAdvertRef, letterAdvertRef, randomBoxAdvertRef;
  std::shared_ptr<Kivra::Blueprint::AdvertInterstitial> boardOrderInterAd;

 private:
  bool HasVideo() const;
  bool IsReadyAtHome(const Design& advert) const;
  void Settle(bool success, const Design& advert) const;

  engine::Ref<AdvertNetworkAdapter> adapter;
  bool initialized = false;
};
