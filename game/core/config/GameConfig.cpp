/*
 * Derives what the variables of GameConfig do not hold directly: version texts and numbers, the
 * archive source for the platform, and answers taken from the entry metadata and the settings
 * file. The variables are read at each call, so a changed Build::Target or Version::Tag takes
 * effect at once.
 */
#include "game/core/config/GameConfig.h"

#include "game/core/GameManager.h"
#include "game/core/config/DistributionConfiguration.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameSetting.h"
#include "game/design/ParseNumber.h"
#include "game/text/Locale.h"
#include "schema/wire/Login.h"

#include <fmt/format.h>

namespace GameConfig {
namespace {

std::int32_t ToNumber(std::string_view text) {
  std::int32_t number = 0;
  TryParseNumber(text, number);
  return number;
}

// An empty tag adds no hyphen either.
std::string WithTag(std::string version) { return Version::Tag.empty() ? version : version + "-" + Version::Tag; }

}  // namespace

std::string Version::GetVersion(std::string_view storeVersion) {
  std::int32_t number = ToNumber(storeVersion);
  // For 10702: 10702 / 10000 is 1, 702 / 100 is 7 and 10702 % 100 is 2. The last two parts have
  // two digits each, so neither can exceed 99.
  return fmt::format("{}.{}.{}", number / 10000, number % 10000 / 100, number % 100);
}

const Kivra::MarketType Build::MarketType = Kivra::MarketType::GooglePlayStore;

AssetBundleSource Build::AssetBundleSrc() {
  switch (Target) {
    case Platform::Android:
      return AssetBundleSrcForAndroid;
    case Platform::IOS:
      return AssetBundleSrcForiOS;
    case Platform::Editor:
      return AssetBundleSrcInEditor;
    default:
      return AssetBundleSrcForOthers;
  }
}

bool Build::UseAssetBundle() { return AssetBundleSrc() != AssetBundleSource::None; }
// Mixed and Mixed_Full count neither here nor in UseAssetBundleFromStreamingAssets(), so false
// from both does not mean that there are no archives. Ask UseAssetBundle() for that.
bool Build::UseAssetBundleFromWWW() {
  AssetBundleSource source = AssetBundleSrc();
  return source == AssetBundleSource::WWW || source == AssetBundleSource::WWW_For_BuiltInAssets;
}
bool Build::UseAssetBundleFromStreamingAssets() {
  AssetBundleSource source = AssetBundleSrc();
  return source == AssetBundleSource::StreamingAssets || source == AssetBundleSource::StreamingAssets_For_BuiltInAssets;
}

bool Build::IsForPhones() { return Target == Platform::Android || Target == Platform::IOS; }
std::string_view Build::StoreVersion() {
  // Every platform except iOS uses the Google Play number, including the editor.
  return Target == Platform::IOS ? Version::AppleAppStore : Version::GooglePlayStore;
}

std::string_view GetGateJsonType() { return "AOS"; }

std::shared_ptr<Kivra::ClientVersion> GetApplicationVersion() {
  auto version = std::make_shared<Kivra::ClientVersion>();
  version->SetProtocol(ToNumber(Version::Protocol));
  version->SetAssetBundle(ToNumber(Version::AssetBundle));
  version->SetRevision(ToNumber(Version::Revision));
  return version;
}

std::string GetEntryMetaUrl() {
  // A copy is trimmed, so Build::EntryMetaUrl keeps its slashes. Code that compares the two has to
  // allow for that, as GameSetting::Is() does.
  std::string url = Build::EntryMetaUrl;
  while (url.ends_with('/')) url.pop_back();
  return url;
}

std::string GetAssetBundleMetaFilename() { return std::string(AssetBundle::MetaFilename); }

std::string GetVersionString() {
  return WithTag(fmt::format("P{}.A{}.R{}", Version::Protocol, Version::AssetBundle, Version::Revision));
}

std::string GetAppStoreVersionString() { return Version::GetVersion(Build::StoreVersion()); }
std::string GetVersionForBugly() { return WithTag(GetAppStoreVersionString()); }
std::string GetLanguage() { return Locale::Current().Lang(); }

std::string GetAssetBundleSource() { return std::string(ToString(Build::AssetBundleSrc())); }

// GameManager::EntryMeta must exist by now; the text stays empty until an answer has supplied it.
std::string GetCustomerServiceUrl() { return GameManager::EntryMeta->CustomServiceUrl; }

// Without archives this is false, whatever the player chose.
bool IsSupportedAsyncLoading() { return Build::UseAssetBundle() && CurrentSetting::AsyncLoading; }
bool IsPRD() { return GameSetting::Instance().IsPrd(); }
bool WalletProduction() { return GameSetting::Instance().WalletProduction(); }

}  // namespace GameConfig
