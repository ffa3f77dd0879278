#pragma once

#include "engine/scene/Component.h"
#include "game/core/config/GameConfig.h"

#include <string>
#include <vector>

// A text in one language: the application's name, or why it asks for something that the phone guards.
struct AppName {
  Language language{};
  std::string name;
};
struct AppDescription {
  Language language{};
  std::string AppTrackingDesc;
};

enum class PlayerBuildPresets : std::int32_t { Dev, QA, Production };

// As templates write it.
std::string_view ToString(AssetBundleSource source);

// With what one build of the application is made and published.
struct DistributionConfig {
  GameConfig::Build::DistributionTarget target{};
  std::string bundleIDForIOS, bundleIDForAndroid;
  Language locale{};
  AssetBundleSource assetBundleSourceForIOS{}, assetBundleSourceForAndroid{}, assetBundleSourceForOthers{};
  std::string entryMetaUrl, assetBundleServerDir;
  std::string ipaBuildDir, ipaBuildScript;
  bool buildAppBundle = false;
  PlayerBuildPresets playerBuildPreset{};
  // The versions, as GameConfig::Version has them.
  std::string protocol, assetBundle, revision, tag, androidBundleVersionCode, googlePlayStore, appleAppStore;
  // What the player's phone shows of it. The defaults are for languages without a text of their own.
  std::string appIconFileName, splashFileName;
  std::string defaultAppName, defaultAppDesc, defaultCameraDesc, defaultPhotoDesc;
  std::vector<AppName> AppNames;
  std::vector<AppDescription> AppDescs, CameraDescs, PhotoDescs;
  std::string appleAppID, iOSProvisioningProfileIDForDevelopment, iOSProvisioningProfileIDForDistribution,
      iOSDeveloperTeamID;
};

// Holds the builds that there are, for the tools that make them. The game itself never asks.
class DistributionConfiguration final : public engine::Component {
 public:
  std::vector<DistributionConfig> targets;
};
