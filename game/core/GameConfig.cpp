/*
 * Turns the version texts of the settings into the message that servers compare, and defines the
 * store of this build. The other functions call engine::Pending() with their name and return an
 * empty text or false.
 */
#include "game/core/GameConfig.h"

#include "engine/platform/Log.h"
#include "schema/wire/Login.h"

#include <charconv>

namespace GameConfig {

const Kivra::MarketType Build::MarketType = Kivra::MarketType::GooglePlayStore;

std::shared_ptr<Kivra::ClientVersion> GetApplicationVersion() {
  // Reads the leading digits, so "1005201" becomes 1005201. Text without a leading number, or a
  // number too large for 32 bits, leaves 0 and raises no error.
  auto read = [](std::string_view text) {
    std::int32_t number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
  };
  auto version = std::make_shared<Kivra::ClientVersion>();
  version->SetProtocol(read(Version::Protocol));
  version->SetAssetBundle(read(Version::AssetBundle));
  version->SetRevision(read(Version::Revision));
  return version;
}

bool WalletProduction() {
  engine::Pending("GameConfig.WalletProduction");
  return false;
}
std::string GetVersionString() {
  engine::Pending("GameConfig.GetVersionString");
  return {};
}
std::string GetEntryMetaUrl() {
  engine::Pending("GameConfig.GetEntryMetaUrl");
  return {};
}
std::string GetAssetBundleMetaFilename() {
  engine::Pending("GameConfig.GetAssetBundleMetaFilename");
  return {};
}
std::string GetAssetBundleSource() {
  engine::Pending("GameConfig.GetAssetBundleSource");
  return {};
}
bool IsSupportedAsyncLoading() {
  engine::Pending("GameConfig.IsSupportedAsyncLoading");
  return false;
}

}  // namespace GameConfig
