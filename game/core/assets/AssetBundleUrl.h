#pragma once

#include <string>
#include <vector>

// The mirrors that hold the asset archives, and the one that is in use.
class AssetBundleUrl {
 public:
  void AddAssetBundleUrl(std::string url) { assetUrlList_.push_back(std::move(url)); }
  void SetAssetBundleUrls(std::vector<std::string> assetUrls) { assetUrlList_ = std::move(assetUrls); }
  void SelectAlternativeUrl();
  int GetUrlAlterCount() const { return urlAlterCount_; }
  // The folder of one version of the archives, with a slash at its end: the version that came with the application, or
  // the one that the servers have. Empty without an address.
  std::string GetUrl(bool isBuildIn) const;

 private:
  int urlIndex_ = 0;
  int urlAlterCount_ = 0;
  std::vector<std::string> assetUrlList_;
};
