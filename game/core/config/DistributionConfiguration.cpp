/*
 * Declares the build settings under the names that templates use for them. The static objects
 * register the records and their fields during static initialization, and the Parse() functions
 * turn a written name into a value by trying the name of each value in turn. The strings here are
 * therefore part of the template format, and changing one means changing the templates too.
 */
#include "game/core/config/DistributionConfiguration.h"

#include "engine/scene/Declare.h"
#include "game/text/Locale.h"

std::string_view ToString(AssetBundleSource source) {
  // The value is the index, so the order must be that of AssetBundleSource, and a value without a
  // name here would read past the end.
  static constexpr std::string_view kNames[] = {
      "None",  "WWW",       "StreamingAssets", "WWW_For_BuiltInAssets", "StreamingAssets_For_BuiltInAssets",
      "Mixed", "Mixed_Full"};
  return kNames[static_cast<std::size_t>(source)];
}

// Finds the value up to `last` that has this name. Returns false if there is none.
template <class Value, class NameOf>
static bool Find(std::string_view name, Value last, NameOf nameOf, Value& found) {
  // The values must run from 0 to `last` without gaps, because each number between is passed to
  // `nameOf`. The comparison is exact, upper and lower case included, and `found` keeps its old
  // value if nothing matches.
  for (int i = 0; i <= static_cast<int>(last); i++) {
    if (nameOf(static_cast<Value>(i)) != name) continue;
    found = static_cast<Value>(i);
    return true;
  }
  return false;
}

// These read the names that are written in templates.
static bool Parse(std::string_view name, Language& language) {
  // A language added after `vi` is not found until it replaces `vi` as the limit here. The same
  // holds for Mixed_Full below.
  return Find(name, Language::vi, Locale::NameOf, language);
}
static bool Parse(std::string_view name, AssetBundleSource& source) {
  return Find(name, AssetBundleSource::Mixed_Full, [](AssetBundleSource each) { return ToString(each); }, source);
}

namespace GameConfig::Build {
ENUM_NAMES(DistributionTarget, Dev, QA, Production, Checker)
}
ENUM_NAMES(PlayerBuildPresets, Dev, QA, Production)

static const engine::DeclaresRecord<AppName> declaredName("AppName", [](auto& type) {
  type.Field("language", &AppName::language);
  type.Field("name", &AppName::name);
});

static const engine::DeclaresRecord<AppDescription> declaredDescription("AppDescription", [](auto& type) {
  type.Field("language", &AppDescription::language);
  // The reasons for using the camera and the photos are AppDescription records too, so their text
  // also stands under this name.
  type.Field("AppTrackingDesc", &AppDescription::AppTrackingDesc);
});

static const engine::DeclaresRecord<DistributionConfig> declaredConfig("DistributionConfig", [](auto& type) {
// The member's name doubles as the name in templates, so renaming a member changes what templates
// have to write.
#define FIELD(name) type.Field(#name, &DistributionConfig::name)
  type.Field("target", &DistributionConfig::target);
  FIELD(bundleIDForIOS);
  FIELD(bundleIDForAndroid);
  FIELD(locale);
  FIELD(assetBundleSourceForIOS);
  FIELD(assetBundleSourceForAndroid);
  FIELD(assetBundleSourceForOthers);
  FIELD(entryMetaUrl);
  FIELD(assetBundleServerDir);
  FIELD(ipaBuildDir);
  FIELD(ipaBuildScript);
  FIELD(buildAppBundle);
  type.Field("playerBuildPreset", &DistributionConfig::playerBuildPreset);
  FIELD(protocol);
  FIELD(assetBundle);
  FIELD(revision);
  FIELD(tag);
  FIELD(androidBundleVersionCode);
  FIELD(googlePlayStore);
  FIELD(appleAppStore);
  FIELD(appIconFileName);
  FIELD(splashFileName);
  FIELD(defaultAppName);
  FIELD(AppNames);
  FIELD(defaultAppDesc);
  FIELD(AppDescs);
  FIELD(defaultCameraDesc);
  FIELD(CameraDescs);
  FIELD(defaultPhotoDesc);
  FIELD(PhotoDescs);
  FIELD(appleAppID);
  FIELD(iOSProvisioningProfileIDForDevelopment);
  FIELD(iOSProvisioningProfileIDForDistribution);
  FIELD(iOSDeveloperTeamID);
#undef FIELD
});

static const engine::Declares<DistributionConfiguration> declaredDistributionConfiguration(
    "DistributionConfiguration", [](auto& type) { type.Field("targets", &DistributionConfiguration::targets); });
