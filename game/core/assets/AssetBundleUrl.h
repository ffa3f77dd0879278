#pragma once

#include <string>
#include <vector>

// The addresses of the servers that have the asset archives, and which of them is in use.
class AssetBundleUrl {
 public:
  void AddAssetBundleUrl(std::string url) { assetUrlList_.push_back(std::move(url)); }
  void SetAssetBundleUrls(std::vector<std::string> assetUrls) { assetUrlList_ = std::move(assetUrls); }
  void SelectAlternativeUrl();
  int GetUrlAlterCount() const { return urlAlterCount_; }
  // Returns the folder of one version of the archives, with a slash at its end. With `isBuildIn` it is always the
  // version that came with the application, otherwise it may be the servers'. Empty if there is no address.
  std::string GetUrl(bool isBuildIn) const;

 private:
  int urlIndex_ = 0;
  int urlAlterCount_ = 0;
  std::vector<std::string> assetUrlList_;
};
