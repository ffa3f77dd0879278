/*
 * Holds the one loader, whose queries call engine::Pending() with their name and return an empty
 * text.
 */
#include "game/core/AssetBundleLoader.h"

#include "engine/platform/Log.h"

// The loader is built at the first call, once even with several threads.
AssetBundleLoader& AssetBundleLoader::Instance() {
  static AssetBundleLoader instance;
  return instance;
}

std::string AssetBundleLoader::GetCurrentAssetBuildType() const {
  engine::Pending("AssetBundleLoader.CurrentAssetBuildType");
  return {};
}
std::string AssetBundleLoader::GetCurrentUrl() const {
  engine::Pending("AssetBundleLoader.CurrentUrl");
  return {};
}
std::string AssetBundleLoader::GetCurrentABPath() const {
  engine::Pending("AssetBundleLoader.CurrentABPath");
  return {};
}
