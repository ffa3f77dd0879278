#pragma once

#include "engine/scene/Component.h"
#include "game/core/config/GameConfig.h"

#include <string>
#include <vector>

// A text in one language: the application's name, or the reason that the phone shows when the application asks for a
// permission.
struct AppName {
  Language language{};
  std::string name;
};
struct AppDescription {
  Language language{};
  std::string AppTrackingDesc;
};

enum class PlayerBuildPresets : std::int32_t { Dev, QA, Production };

// Returns the name of the source, as it is written in templates.
std::string_view ToString(AssetBundleSource source);

// The settings with which one build of the application is made and published.
struct DistributionConfig {
  GameConfig::Build::DistributionTarget target{};
  std::string bundleIDForIOS, bundleIDForAndroid;
  Language locale{};
  AssetBundleSource assetBundleSourceForIOS{}, assetBundleSourceForAndroid{}, assetBundleSourceForOthers{};
  std::string entryMetaUrl, assetBundleServerDir;
  std::string ipaBuildDir, ipaBuildScript;
  bool buildAppBundle = false;
  PlayerBuildPresets playerBuildPreset{};
  // The versions; see GameConfig::Version.
  std::string protocol, assetBundle, revision, tag, androidBundleVersionCode, googlePlayStore, appleAppStore;
  // These texts and pictures are shown by the player's phone. The defaults are for languages without their own text.
  std::string appIconFileName, splashFileName;
  std::string defaultAppName, defaultAppDesc, defaultCameraDesc, defaultPhotoDesc;
  std::vector<AppName> AppNames;
  std::vector<AppDescription> AppDescs, CameraDescs, PhotoDescs;
  std::string appleAppID, iOSProvisioningProfileIDForDevelopment, iOSProvisioningProfileIDForDistribution,
      iOSDeveloperTeamID;
};

// The list of all builds, for the tools that make them. The game itself does not use it.
class DistributionConfiguration final : public engine::Component {
 public:
  std::vector<DistributionConfig> targets;
};
