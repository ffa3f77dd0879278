#include "game/core/GameConfig.h"

#include "engine/platform/Log.h"

namespace GameConfig {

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
