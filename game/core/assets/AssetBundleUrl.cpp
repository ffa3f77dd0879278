/*
 * Builds the address of the folder with one version of the archives from three parts: the chosen
 * server's address, a platform folder on phones, and a version. SelectAlternativeUrl() moves the
 * shared index on, and the next GetUrl() uses it.
 */
#include "game/core/assets/AssetBundleUrl.h"

#include "engine/scene/EnumTable.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"

#include <fmt/format.h>

namespace GameConfig::Build {
ENUM_NAMES(TextureAssetCompression, PVRTC, ETC1, ETC2, ATC, ASTC, DXT)
}

namespace {

// The archives for phones depend on the platform and the texture format.
std::string PlatformFolder() {
  if (!GameConfig::Build::IsForPhones()) return "";
  return fmt::format("/{}_{}/", GameConfig::Build::Target == GameConfig::Build::Platform::IOS ? "iOS" : "Android",
                     ToString(GameConfig::Build::TextureCompression));
}

bool IsServersVersionUsed() {
  using enum AssetBundleSource;
  AssetBundleSource source = GameConfig::Build::AssetBundleSrc();
  return source == WWW || source == WWW_For_BuiltInAssets || source == Mixed_Full;
}

}  // namespace

void AssetBundleUrl::SelectAlternativeUrl() {
  // Counts each call, even with an empty list. With three addresses, index 2 becomes (2 + 1) % 3 =
  // 0, so the first one is used again.
  urlAlterCount_++;
  if (!assetUrlList_.empty()) urlIndex_ = (urlIndex_ + 1) % static_cast<int>(assetUrlList_.size());
}

std::string AssetBundleUrl::GetUrl(bool isBuildIn) const {
  if (assetUrlList_.empty()) return {};
  // The list may have become shorter since `urlIndex_` was set.
  const std::string& base = assetUrlList_[static_cast<std::size_t>(urlIndex_) % assetUrlList_.size()];
  std::string version(GameConfig::Version::AssetBundle);
  // `EntryMeta` must be set before the servers' version is asked for.
  if (!isBuildIn && IsServersVersionUsed()) version = GameManager::EntryMeta->BundleVersion;
  // For iOS with ASTC, the address "base" and version "12" give "base/iOS_ASTC/12/".
  return fmt::format("{}{}{}/", base, PlatformFolder(), version);
}
