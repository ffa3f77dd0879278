#pragma once

#include "engine/scene/Component.h"

#include <set>
#include <string>

struct AssetProgress;

// Shows how the download of the archives goes: a bar, a line that counts them, and a hint that changes now and then.
class DownloadProgress : public engine::Component {
 public:
  void DisplayProgress(const std::string& bundleName, const AssetProgress& abProgress);

 protected:
  std::set<std::string> assetBundles;  // those that have begun
  int progressDescIndex = 0;
  double progressDescSelectedAt = 0;
};

// The download screen with its two storytellers. (The beginning of it: they do not talk yet.)
class DownloadScreen final : public DownloadProgress {
 public:
  // The picture behind them covers everything.
  bool IsOpaqueBackground() const { return opaqueBackground; }

  bool opaqueBackground = false;
};

// The same in front of a film. (The beginning of it: there is no film yet.)
class DownloadScreenHQ final : public DownloadProgress {};
