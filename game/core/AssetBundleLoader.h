#pragma once

#include <string>

// Downloads, checks and opens the asset archives. (The beginning of it.)
class AssetBundleLoader {
 public:
  static AssetBundleLoader& Instance();

  // The kind of archives, by name, and where they come from.
  std::string GetCurrentAssetBuildType() const;
  std::string GetCurrentUrl() const;
  std::string GetCurrentABPath() const;
};
