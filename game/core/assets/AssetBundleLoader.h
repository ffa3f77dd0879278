#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/core/assets/AssetBundleUrl.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/scene/GOAction.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace engine {
class Asset;
class AssetRequest;
class AssetSource;
}  // namespace engine

class IAssetBundleRef;
class SystemResult;
enum class E_BUNDLE_TYPE : std::int32_t;

enum class LoaderStates {
  None = 0,
  Meta_Loading = 1,
  Meta_Failed = 2,
  Meta_Ready = 3,
  AssetBundle_Loading = 4,
  AssetBundle_Failed = 5,
  AssetBundle_Ready = 6
};

enum class AssetBundleBuildType { None = 0, BuiltIn = 1, BuiltIn_Full = 2, Full = 3 };

// An archive, as the manifest describes it.
struct AssetBundleInfo {
  std::string assetBundleName;
  std::string hash;
  std::uint32_t crc = 0;
  std::int64_t size = 0;
  std::int32_t dependencyCount = 0;
  std::string otaHash;
  std::uint32_t otaCrc = 0;
  std::int64_t otaSize = 0;
};

// Progress of opening all archives.
struct AssetProgress {
  int bundleCount = 0;
  float progress = 0;                    // loaded part of the archive that is being opened, from 0 to 1
  std::int64_t size = 0;                 // size of that archive in bytes
  std::int64_t totalDownloadedSize = 0;  // total size of the archives opened since the loading began
};

// Knows which asset archives exist: reads the manifest, tells how much has to be downloaded, and opens all archives,
// one after the other. Lives through all scenes.
class AssetBundleLoader final : public engine::Component {
 public:
  static constexpr int InvalidBundleNumber = 9999;
  // The archives by GetAssetBundleIndex(), in the order of the manifest.
  using Refs = KVList<int, std::shared_ptr<IAssetBundleRef>>;
  using ProgressHandler = GOAction<std::string, AssetProgress>::Pointer;

  static AssetBundleLoader& Instance();
  void Awake() override;

  static int GetAssetBundleIndex(E_BUNDLE_TYPE type, int number);

  void SetAssetBundleUrls(std::vector<std::string> addresses);
  LoaderStates GetState() const { return state_; }
  std::shared_ptr<SystemResult> GetResult() const { return result_; }
  bool IsAssetBundleLoaded() const { return bundleLoadingDone_; }
  bool IsBuiltInAssetsLoaded() const { return bundleLoadingDone_; }
  bool IsFullAssetsLoaded() const;

  // Both look at the archives of the last manifest, until SwitchToDownloadMode() is called.
  bool HasToDownloadNewAssetBundle() const;
  std::int64_t GetTotalDownloadableSize() const;
  // Uses the archives of the last manifest from now on, and closes those that were open.
  void SwitchToDownloadMode();

  void UnloadAllAssetBundles();
  void ClearAll();

  // These read the manifest from the servers, from the application's own files, or from both. In the last case, an
  // archive comes from the servers only if the application's own is missing or outdated.
  engine::Routine DownloadMetaFile(std::string file);
  engine::Routine LoadMetaFileFromStreammingAssets(std::string file, bool builtinMode);
  engine::Routine DownloadMetaFileForMixedOtaMode(std::string file, bool builtinMode);
  // These return false and change nothing if a manifest is invalid.
  bool ProcessMetaData(std::shared_ptr<AssetBundleUrl> url, std::string_view text, bool streamingAssets,
                       bool builtinMode);
  bool ProcessMetaDataForMixedOtaMode(std::shared_ptr<AssetBundleUrl> builtInUrl, std::string_view builtInMeta,
                                      std::shared_ptr<AssetBundleUrl> otaUrl, std::string_view otaMeta);

  // Opens all archives in use. Downloads those that are missing.
  engine::Routine DownloadAssetBundles(AssetBundleBuildType assetBuildType, ProgressHandler progressHandler);

  // GetBundleNumber() returns the number of the first archive of this type that has an asset of that name, or
  // InvalidBundleNumber if there is none.
  int GetBundleNumber(E_BUNDLE_TYPE type, std::string_view name) const;
  bool Contains(E_BUNDLE_TYPE type, int number, std::string_view name) const;
  // These load an asset from an open archive. Load() and LoadAsync() log a warning if they return nullptr.
  std::shared_ptr<engine::Asset> Load(E_BUNDLE_TYPE type, int number, std::string_view name,
                                      const std::type_info& assetType) const;
  std::shared_ptr<engine::Asset> LoadAsset(E_BUNDLE_TYPE type, int number, std::string_view name,
                                           const std::type_info& assetType) const;
  std::shared_ptr<engine::AssetRequest> LoadAsync(E_BUNDLE_TYPE type, int number, std::string_view name,
                                                  const std::type_info& assetType) const;
  std::shared_ptr<engine::AssetRequest> LoadAssetAsync(E_BUNDLE_TYPE type, int number, std::string_view name,
                                                       const std::type_info& assetType) const;
  // The first two load all assets below the folder `path`, from the archive of this type that has no number.
  std::vector<std::shared_ptr<engine::Asset>> LoadAll(E_BUNDLE_TYPE type, std::string_view path,
                                                      const std::type_info& assetType) const;
  std::vector<std::shared_ptr<engine::Asset>> LoadAllAssets(E_BUNDLE_TYPE type, std::string_view path,
                                                            const std::type_info& assetType) const;
  void UnloadAll(E_BUNDLE_TYPE type, int number, bool includeLoadedObjects);

  // For display: the kind of archives in use, and where they come from.
  std::string GetCurrentAssetBuildType() const;
  std::string GetCurrentUrl() const { return currentUrl_; }
  std::string GetCurrentABPath() const { return currentABPath_; }

  const Refs& AssetBundleRefs() const { return assetBundleRefs_; }
  const Refs& MetaAssetBundleRefs() const { return metaAssetBundleRefs_; }

 private:
  // FindArchive() and NeedArchive() return nullptr if the archive is not open. NeedArchive() also logs that, except in
  // builds without archives.
  std::shared_ptr<engine::AssetSource> FindArchive(E_BUNDLE_TYPE type, int number) const;
  std::shared_ptr<engine::AssetSource> NeedArchive(E_BUNDLE_TYPE type, int number, std::string_view name) const;
  void FailMeta(std::shared_ptr<SystemResult> result);
  // Returns false and sets the state to Meta_Failed if the file cannot be read.
  bool ReadBuiltInManifest(const std::string& path, std::string& text);

  Refs metaAssetBundleRefs_, assetBundleRefs_;
  std::int64_t curDownloadSize_ = 0;
  std::shared_ptr<AssetBundleUrl> assetUrl_ = std::make_shared<AssetBundleUrl>();
  LoaderStates state_ = LoaderStates::None;
  std::shared_ptr<SystemResult> result_;
  AssetBundleBuildType currentAssetBuildType_ = AssetBundleBuildType::None;
  std::string currentUrl_, currentABPath_;
  bool bundleLoadingDone_ = false;
};
