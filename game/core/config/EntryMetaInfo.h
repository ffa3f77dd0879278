#pragma once

#include <nlohmann/json_fwd.hpp>

#include <cstdint>
#include <set>
#include <string>
#include <string_view>

// The first data that a client receives from the operators: the addresses of the servers, the required versions of the
// client and the archives, and the features that are switched off. GameManager::EntryMeta is the current one; each
// download updates it. The fields have the names of the keys in the answer.
class EntryMetaInfo {
 public:
  // Copies the values that `object` has and leaves the others unchanged. Also updates the settings in GameConfig that
  // have the same names.
  EntryMetaInfo& FromJson(const nlohmann::json& object);

  // The addresses for this build. A build that a store is reviewing has its own.
  const std::string& GetEntryUrl() const { return IsApl() ? AplEntryUrl : EntryUrl; }
  const std::string& GetAssetUrl() const { return IsApl() ? AplAssetUrl : AssetUrl; }
  bool IsApl() const;

  // Adds lines about some of the values that were received.
  void FillGameInfo(std::string& text) const;

  std::string EntryUrl, AplEntryUrl;
  std::string AssetUrl, AplAssetUrl;
  // Web pages outside of the game.
  std::string ExchangeUrl, OrvUrl, UnSellUrl, SellUrl, StakUrl;
  std::string AppstoreUrl, GoogleplayUrl, CustomServiceUrl;

  std::string AppVersion;  // the newest version, a whole number
  std::int32_t AplVersion = 0;
  std::string BundleVersion;  // version of the asset archives that the servers have
  bool IsStoreReviewGuestLogin = false;
  bool CBT = false;  // whether this is a closed beta test
  bool APL = false;  // whether a store is reviewing this build
  bool HideORV = false;
  bool BHideShare = false;
  bool HidePacking = false;
  bool HideWallet = false;
  // Whether the client ignores messages that it does not know, because the servers are newer.
  bool CompatibilityMode = false;

  std::int32_t TarvelWebRequestTimeOuInSec = 0;
  std::int32_t TarvelWebRequestTimeOuInSecForTransferImages = 0;
  std::int32_t TarvelWebRequestTimeOuInSecForDownloadAssets = 0;
  static inline std::int32_t GCIntervalInSecOnPurgeUnusedAssets = 0;
  static inline std::int32_t MemoryIncreaseSizeOnPurgeUnusedAssets = 0;
  static inline float MemoryWatermarkIncRateOnPurgeUnusedAssets = 0;
  static inline float MemoryWatermarkDecRateOnPurgeUnusedAssets = 0;
  static inline bool OfferwallEnabled = false;  // never set by the servers' answer
  static inline float BirdsEyeViewZoomInputDescentTime = 0;
  static inline float BirdsEyeViewLeaveZoomInputSumThreshold = 0;

  std::int32_t Revision = 0;
  std::string REntryUrl, RAssetUrl;

  // The keys that had a valid value in any answer so far.
  std::set<std::string, std::less<>> hasValues;

 private:
  // The TryGet functions return false and leave `field` unchanged if the key is missing or its value is invalid.
  bool TryGetString(const nlohmann::json& object, std::string_view key, std::string& field);
  bool TryGetBool(const nlohmann::json& object, std::string_view key, bool& field);
  bool TryGetInt(const nlohmann::json& object, std::string_view key, std::int32_t& field);
  bool TryGetFloat(const nlohmann::json& object, std::string_view key, float& field);
  bool Remember(std::string_view key, bool isValid);
  void ApplyToGameConfig() const;
};
