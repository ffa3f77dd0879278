#pragma once

#include <nlohmann/json_fwd.hpp>

#include <cstdint>
#include <set>
#include <string>
#include <string_view>

// What the operators tell a client before anything else: where the servers are, how new client and archives have to be,
// and what is switched off. GameManager::EntryMeta is the one that holds; each download brings it up to date. The names
// are those of the keys in the answer.
class EntryMetaInfo {
 public:
  // Takes over what the object has and leaves the rest as it was. Settings of the game that have the same name follow.
  EntryMetaInfo& FromJson(const nlohmann::json& object);

  // The addresses for this build: the one that a store reviews has its own.
  const std::string& GetEntryUrl() const { return IsApl() ? AplEntryUrl : EntryUrl; }
  const std::string& GetAssetUrl() const { return IsApl() ? AplAssetUrl : AssetUrl; }
  bool IsApl() const;

  // Adds a line for each thing that it tells.
  void FillGameInfo(std::string& text) const;

  std::string EntryUrl, AplEntryUrl;
  std::string AssetUrl, AplAssetUrl;
  // Pages outside the game.
  std::string ExchangeUrl, OrvUrl, UnSellUrl, SellUrl, StakUrl;
  std::string AppstoreUrl, GoogleplayUrl, CustomServiceUrl;

  std::string AppVersion;  // the newest one, a whole number
  std::int32_t AplVersion = 0;
  std::string BundleVersion;  // of the asset archives that the servers have
  bool IsStoreReviewGuestLogin = false;
  bool CBT = false;  // a closed test
  bool APL = false;  // a store reviews this build
  bool HideORV = false;
  bool BHideShare = false;
  bool HidePacking = false;
  bool HideWallet = false;
  // The servers are newer than this client: what it does not know is passed over.
  bool CompatibilityMode = false;

  std::int32_t TarvelWebRequestTimeOuInSec = 0;
  std::int32_t TarvelWebRequestTimeOuInSecForTransferImages = 0;
  std::int32_t TarvelWebRequestTimeOuInSecForDownloadAssets = 0;
  static inline std::int32_t GCIntervalInSecOnPurgeUnusedAssets = 0;
  static inline std::int32_t MemoryIncreaseSizeOnPurgeUnusedAssets = 0;
  static inline float MemoryWatermarkIncRateOnPurgeUnusedAssets = 0;
  static inline float MemoryWatermarkDecRateOnPurgeUnusedAssets = 0;
  static inline bool OfferwallEnabled = false;  // the answer has no say in it
  static inline float BirdsEyeViewZoomInputDescentTime = 0;
  static inline float BirdsEyeViewLeaveZoomInputSumThreshold = 0;

  std::int32_t Revision = 0;
  std::string REntryUrl, RAssetUrl;

  // The keys that any answer had so far.
  std::set<std::string, std::less<>> hasValues;

 private:
  // False when there is no such key or its value is of another kind; then the field stays as it was.
  bool TryGetString(const nlohmann::json& object, std::string_view key, std::string& field);
  bool TryGetBool(const nlohmann::json& object, std::string_view key, bool& field);
  bool TryGetInt(const nlohmann::json& object, std::string_view key, std::int32_t& field);
  bool TryGetFloat(const nlohmann::json& object, std::string_view key, float& field);
  bool Remember(std::string_view key, bool isValid);
  void ApplyToGameConfig() const;
};
