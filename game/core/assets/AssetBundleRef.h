#pragma once

#include "engine/platform/files/Archive.h"
#include "engine/routine/Routine.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class AssetSource;
}

class AssetBundleUrl;
class SystemResult;

// The ending of all archive names.
inline constexpr std::string_view kArchiveExtension = ".ttrs";

// One asset archive of the manifest: where it comes from, and the open archive after it was loaded.
class IAssetBundleRef {
 public:
  // Receives the archive's name and the loaded part of it, from 0 to 1.
  using ProgressHandler = std::function<void(const std::string&, float)>;

  virtual ~IAssetBundleRef() = default;
  virtual std::shared_ptr<engine::AssetSource> AssetBundle() const = 0;
  virtual std::int64_t Size() const = 0;
  // Returns true if the archive can be opened without downloading or unpacking it.
  virtual bool IsCaching() const = 0;
  // Returns true if the archive has been opened, even if it was closed afterwards.
  virtual bool IsDone() const = 0;
  virtual std::shared_ptr<SystemResult> Result() const = 0;
  virtual engine::Routine Load(ProgressHandler progressHandler) = 0;
  // Closes the archive. Assets that are still in use stay valid.
  virtual void Unload(bool includeLoadedObjects) = 0;
};

// Base of all kinds of archives.
class AssetBundleRefBase : public IAssetBundleRef, public std::enable_shared_from_this<AssetBundleRefBase> {
 public:
  std::shared_ptr<engine::AssetSource> AssetBundle() const override { return assetBundle_; }
  std::int64_t Size() const override { return version_.Size; }
  bool IsDone() const override { return isDone_; }
  std::shared_ptr<SystemResult> Result() const override { return result_; }
  void Unload(bool includeLoadedObjects) override;

 protected:
  AssetBundleRefBase(std::shared_ptr<AssetBundleUrl> url, std::string name, engine::ArchiveVersion version);
  void Fail(std::shared_ptr<SystemResult> result) { result_ = std::move(result); }
  void Open(std::shared_ptr<engine::AssetSource> archive);

  std::shared_ptr<AssetBundleUrl> url_;
  std::string bundleName_;
  engine::ArchiveVersion version_;
  std::shared_ptr<engine::AssetSource> assetBundle_;
  std::shared_ptr<SystemResult> result_;
  bool isDone_ = false;
};

// An archive on a server. Downloads are kept in the archive cache.
class AssetBundleRef : public AssetBundleRefBase {
 public:
  AssetBundleRef(std::shared_ptr<AssetBundleUrl> url, std::string name, engine::ArchiveVersion version);
  bool IsCaching() const override { return isCaching_; }
  engine::Routine Load(ProgressHandler progressHandler) override;

 private:
  std::string GetAssetBundleUrl() const;
  void Remember(const std::string& address) const;

  bool isCaching_;
};

// An archive that came with the application in a packed form. It is unpacked into the archive cache, like a download.
class AssetBundleRefSAWWW final : public AssetBundleRef {
 public:
  using AssetBundleRef::AssetBundleRef;
  engine::Routine Load(ProgressHandler progressHandler) override;
};

// An archive on this device that is opened where it lies.
class LocalAssetBundleRef : public AssetBundleRefBase {
 public:
  LocalAssetBundleRef(std::shared_ptr<AssetBundleUrl> url, std::string name, engine::ArchiveVersion version)
      : AssetBundleRefBase(std::move(url), std::move(name), std::move(version)) {}
  bool IsCaching() const override { return true; }
  engine::Routine Load(ProgressHandler progressHandler) override;

 protected:
  virtual std::string Folder() const = 0;
};

// An archive that came with the application.
class AssetBundleRefSA final : public LocalAssetBundleRef {
 public:
  using LocalAssetBundleRef::LocalAssetBundleRef;

 private:
  std::string Folder() const override;
};

// An archive in the expansion file that a store delivers with the application.
class AssetBundleRefObb final : public LocalAssetBundleRef {
 public:
  using LocalAssetBundleRef::LocalAssetBundleRef;

 private:
  std::string Folder() const override;
};
