#pragma once

#include "engine/scene/Component.h"
#include "game/services/adverts/AdvertRewardCallback.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

class AdvertNetworkAdapter;

// Adverts that bring a reward: whether one may be offered at a place, its playing, and the request that follows. One
// of the in-game tools. Until it is initialized nothing is ever ready.
class RewardAds final : public engine::Component {
 public:
  using Design = std::shared_ptr<Kivra::Blueprint::Advert>;
  using RewardCallback = NetworkHelper::AdvertRewardCallback;

  // Nothing before the tools are made.
  static RewardAds* Find();

  void Initialize();
  // After the design tables have been loaded.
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

  // Without a video to show nothing happens; only for the powder is the player told so.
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

  // The advert that multiplies the reward of a delivered order. It is offered by chance, so ask only once.
  bool IsReadyInterAd() const;
  void PlayInterstitialAd();

  // Keeps the advert from being offered again before the server has told when it may.
  static void DeferAdvertRewardAt(std::int32_t advertRefID);

  // How it went. Without a town, nothing comes of it.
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

  // Collects the reward of the order that waits at the board, unless the board is busy. 0 for no advert.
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
