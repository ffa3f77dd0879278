/*
 * Opens single asset archives, either through the archive cache or directly from a folder on the
 * device. Load() is a routine that reports progress while it waits and leaves its outcome in
 * assetBundle_, isDone_ and result_. Load errors end up in result_, so a caller looks there once
 * the routine has ended. A successful load through the cache also stores the archive's hash in the
 * local player data, which later decides whether a packed archive needs its checksum.
 */
#include "game/core/assets/AssetBundleRef.h"

#include "engine/platform/files/ArchiveCache.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Resources.h"
#include "game/core/assets/AssetBundleUrl.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/SystemResult.h"
#include "game/data/local/PlayerLocalData.h"

using engine::ArchiveCache;

namespace {

// The download of an archive. It is cancelled when the routine that waits for it is destroyed.
class Download {
 public:
  Download(const std::string& address, const engine::ArchiveVersion& version) {
    // The callback keeps a pointer to this object, so the object must stay in place; a copy would
    // never receive the answer.
    transfer_ = ArchiveCache::Instance().Load(
        address, version.Hash, version.Crc, GameConfig::Network::TarvelWebRequestTimeOuInSecForDownloadAssets,
        [this](ArchiveCache::Answer received) {
          answer = std::move(received);
          isDone = true;
        },
        version.Size);
  }
  ~Download() { transfer_.Cancel(); }
  Download(const Download&) = delete;
  float Progress() const { return transfer_.Progress(); }

  ArchiveCache::Answer answer;
  bool isDone = false;

 private:
  engine::Transfer transfer_;
};

std::shared_ptr<SystemResult> Failure(SystemResultCode code, const std::string& message) {
  return std::make_shared<SystemResultWithMessage>(code, message);
}

}  // namespace

// result_ starts as Success before anything is loaded, so only isDone_ tells whether an archive
// was opened.
AssetBundleRefBase::AssetBundleRefBase(std::shared_ptr<AssetBundleUrl> url, std::string name,
                                       engine::ArchiveVersion version)
    : url_(std::move(url)),
      bundleName_(std::move(name)),
      version_(std::move(version)),
      result_(SystemResult::Success) {}

void AssetBundleRefBase::Open(std::shared_ptr<engine::AssetSource> archive) {
  assetBundle_ = std::move(archive);
  isDone_ = true;
}

void AssetBundleRefBase::Unload(bool includeLoadedObjects) {
  // Assets go first, because the archive cannot be reached from here once the pointer is dropped.
  if (assetBundle_ && includeLoadedObjects) assetBundle_->UnloadAll();
  assetBundle_ = nullptr;
}

// The base has already moved the arguments away, so isCaching_ is found through the members. Later
// downloads do not update it.
AssetBundleRef::AssetBundleRef(std::shared_ptr<AssetBundleUrl> url, std::string name, engine::ArchiveVersion version)
    : AssetBundleRefBase(std::move(url), std::move(name), std::move(version)),
      isCaching_(ArchiveCache::Instance().IsCached(GetAssetBundleUrl(), version_.Hash)) {}

// Adds no separator, so the base has to end with one: "base/" and "ui" give "base/ui.ttrs".
std::string AssetBundleRef::GetAssetBundleUrl() const {
  return url_->GetUrl(false) + bundleName_ + std::string(kArchiveExtension);
}

engine::Routine AssetBundleRef::Load(ProgressHandler progressHandler) {
  // Keeps this object alive while the routine is suspended. A shared_ptr must already own it, or
  // this throws.
  auto self = shared_from_this();
  assetBundle_ = nullptr;
  isDone_ = false;
  for (int attempt = 0; attempt < GameConfig::AssetBundle::DownloadRetryCount; attempt++) {
    // Clears the failure of the previous attempt. If the last attempt fails, its result stays and
    // isDone_ remains false.
    result_ = SystemResult::Success;
    while (!ArchiveCache::Instance().IsReady()) co_yield nullptr;
    // Built anew for each attempt, because a failure may have switched url_ to another address.
    std::string address = GetAssetBundleUrl();
    Download download(address, version_);
    progressHandler(bundleName_, 0);
    while (!download.isDone) {
      progressHandler(bundleName_, download.Progress());
      co_yield nullptr;
    }
    const ArchiveCache::Answer& answer = download.answer;
    if (answer.Opened) {
      progressHandler(bundleName_, 1);
      co_yield nullptr;
      Remember(address);
      Open(engine::AssetSource::Of(answer.Opened));
      co_return;
    }
    // A missing file ends the loading at once, without the retries that other errors get.
    if (answer.Status == 404) {
      engine::LogWarning("Fail to get {} HttpError=[{}]", address, answer.Status);
      Fail(Failure(SystemResultCode::AssetBundle_FileNotFound, std::to_string(answer.Status)));
      co_return;
    }
    std::string error = answer.Error.empty() ? std::to_string(answer.Status) : answer.Error;
    engine::Log("Fail to get {} [{}]", address, error);
    Fail(Failure(SystemResultCode::AssetBundle_Exception, error));
    url_->SelectAlternativeUrl();
    co_yield engine::WaitForSeconds(GameConfig::AssetBundle::DownloadRetryDelay);
  }
}

void AssetBundleRef::Remember(const std::string& address) const {
  ArchiveCache::Instance().MarkAsUsed(address, version_.Hash);
  PlayerLocalData& local = *DataManager::Instance().Local;
  local.SetAssetBundleHash(bundleName_, version_.Hash);
  local.Save();
  engine::Log("{} {} {} {}", isCaching_ ? "Cached" : "Get", address, version_.Hash, version_.Crc);
  // Runs only after the archive was opened, so a failed download leaves older versions in the
  // cache.
  ArchiveCache::Instance().RemoveOtherVersions(bundleName_, version_.Hash);
}

engine::Routine AssetBundleRefSAWWW::Load(ProgressHandler progressHandler) {
  // Skips the checksum if this version was unpacked here before, because it was checked then.
  if (DataManager::Instance().Local->GetAssetBundleHash(bundleName_) == version_.Hash) version_.Crc = 0;
  // Not a coroutine itself, so the checksum is settled before the base routine passes version_ to
  // the cache.
  return AssetBundleRef::Load(std::move(progressHandler));
}

engine::Routine LocalAssetBundleRef::Load(ProgressHandler progressHandler) {
  auto self = shared_from_this();
  assetBundle_ = nullptr;
  isDone_ = false;
  result_ = SystemResult::Success;
  progressHandler(bundleName_, 0);
  co_yield nullptr;
  std::string path = Folder() + bundleName_ + std::string(kArchiveExtension);
  // A failure here is final: it is stored without a retry, and isDone_ stays false.
  try {
    Open(engine::AssetSource::OpenArchive(path));
  } catch (const std::exception& error) {
    engine::Log("Fail to get {} [{}]", path, error.what());
    Fail(Failure(SystemResultCode::AssetBundle_Exception, error.what()));
    co_return;
  }
  progressHandler(bundleName_, 1);
}

std::string AssetBundleRefSA::Folder() const { return url_->GetUrl(true); }
std::string AssetBundleRefObb::Folder() const { return url_->GetUrl(false); }
