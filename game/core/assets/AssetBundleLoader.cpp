/*
 * Turns a manifest into references to asset archives and loads them one after another. One of
 * three routines reads the manifest, from a server, from the application or from both, and fills
 * metaAssetBundleRefs_. SwitchToDownloadMode() then moves that list to assetBundleRefs_, which
 * DownloadAssetBundles() works through. The routines report through state_ and result_. A manifest
 * is checked as a whole before it replaces the previous list, so an invalid one changes nothing
 * there.
 */
#include "game/core/assets/AssetBundleLoader.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/files/ArchiveCache.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Json.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/net/Http.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/assets/AssetBundleRef.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/data/SystemResult.h"
#include "game/foundation/SaturatedSum.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <charconv>
#include <optional>

using engine::ArchiveCache;
using engine::ArchiveVersion;

namespace {

// Keeps the order of the manifest, in which the archives are opened.
using Json = nlohmann::ordered_json;

// Limits in bytes: enough for a manifest of twenty thousand archives, and small enough that the sum of their sizes
// cannot overflow.
constexpr std::int64_t kLongestManifest = 4 << 20, kLargestArchive = std::int64_t{4} << 30;

// A request that is cancelled when the routine that waits for it is destroyed.
class Request {
 public:
  explicit Request(const std::string& address) {
    engine::HttpRequest request;
    request.Url = address;
    request.MaxLength = kLongestManifest;
    request.TimeOut = GameConfig::Network::TarvelWebRequestTimeOuInSec;
    transfer_ = engine::Http::Send(std::move(request), [this](engine::HttpAnswer received) {
      // The answer is stored before the flag is set, because the waiting routine reads it as soon
      // as it sees the flag.
      answer = std::move(received);
      isDone = true;
    });
  }
  // The callback writes into this object, so it must not arrive after the object is gone.
  ~Request() { transfer_.Cancel(); }
  // The callback holds `this`, so a copy would never receive the answer. Deleting the copy
  // constructor also rules out moving.
  Request(const Request&) = delete;

  engine::HttpAnswer answer;
  bool isDone = false;

 private:
  engine::Transfer transfer_;
};

template <class Number>
bool ReadNumber(const std::string& text, Number& number) {
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The whole text has to be the number: "12" is read, while "12a", an empty text and a value too
  // large for the type are refused.
  return error == std::errc() && end == text.data() + text.size();
}

// Text that is no number counts as 0, which makes an unreadable version older than any positive
// one.
int ToInt(std::string_view text) {
  int number = 0;
  return ReadNumber(std::string(text), number) ? number : 0;
}

// Lets a manifest write numbers with or without quotes: 123 and "123" both give the text 123.
// Values such as true or 1.5 become text as well, and ReadNumber() refuses them where a whole
// number is wanted.
std::string TextOf(const Json& value) { return value.is_string() ? value.get<std::string>() : value.dump(); }

// Reads a number. Returns false if the value is invalid, or if it is missing although `isRequired` is true.
template <class Number>
bool Read(const Json& record, const char* key, bool isRequired, Number& number) {
  auto found = record.find(key);
  // A missing optional value leaves `number` as it was, so the default of the record remains.
  if (found == record.end()) return !isRequired;
  return ReadNumber(TextOf(*found), number) && number >= 0;
}

bool Read(const Json& record, AssetBundleInfo& info) {
  if (!record.is_object() || !record.contains("hash")) return false;
  info.hash = TextOf(record["hash"]);
  if (record.contains("ota_hash")) info.otaHash = TextOf(record["ota_hash"]);
  auto hash = engine::Hash::FromHex(info.hash);
  // With sizes up to 4 GiB, even twenty thousand archives add up to about 8.6 * 10^13 bytes, far
  // below the limit of 64 bits.
  auto isSize = [](std::int64_t size) { return size >= 0 && size <= kLargestArchive; };
  // The hash has to be 16 bytes, written as 32 hexadecimal digits. The sizes are tested last,
  // after both have been read.
  return hash && hash->size() == 16 && Read(record, "crc", true, info.crc) && Read(record, "size", true, info.size) &&
         Read(record, "deps", false, info.dependencyCount) && Read(record, "ota_crc", false, info.otaCrc) &&
         Read(record, "ota_size", false, info.otaSize) && isSize(info.size) && isSize(info.otaSize);
}

// Returns all archives of a manifest, or an empty optional if any part of it is invalid.
std::optional<std::vector<AssetBundleInfo>> MetaRecordsToResult(std::string_view text) {
  Json manifest = engine::Json::ParseInOrder(text);
  if (!manifest.is_object() || !manifest.contains("AssetBundles")) return std::nullopt;
  const Json& records = manifest["AssetBundles"];
  if (!records.is_object()) return std::nullopt;
  std::vector<AssetBundleInfo> results;
  for (auto& [name, record] : records.items()) {
    results.emplace_back().assetBundleName = name;
    if (!Read(record, results.back())) return std::nullopt;
  }
  return results;
}

// Two of the sources cover built-in assets only. With them, archives that have a number are not
// listed.
bool AreNumberedLeftOut() {
  AssetBundleSource source = GameConfig::Build::AssetBundleSrc();
  return source == AssetBundleSource::WWW_For_BuiltInAssets ||
         source == AssetBundleSource::StreamingAssets_For_BuiltInAssets;
}

template <class Ref>
std::shared_ptr<IAssetBundleRef> MakeRef(const std::shared_ptr<AssetBundleUrl>& url, const AssetBundleInfo& info) {
  // Cuts off the length of the extension without looking at the ending, so callers first drop the
  // names that RecognizeAssetBundleTypeAndNumber() does not know.
  std::string name = info.assetBundleName.substr(0, info.assetBundleName.size() - kArchiveExtension.size());
  return std::make_shared<Ref>(url, std::move(name), ArchiveVersion{info.hash, info.crc, info.size});
}

std::shared_ptr<IAssetBundleRef> MakeBuiltInRef(const std::shared_ptr<AssetBundleUrl>& url,
                                                const AssetBundleInfo& info) {
  return GameConfig::AssetBundle::BuiltInAssetCompressedAsLZ4 ? MakeRef<AssetBundleRefSA>(url, info)
                                                              : MakeRef<AssetBundleRefSAWWW>(url, info);
}

std::shared_ptr<AssetBundleUrl> BuiltInUrl() {
  auto url = std::make_shared<AssetBundleUrl>();
  url->AddAssetBundleUrl(engine::Files::AssetFolder());
  return url;
}

std::shared_ptr<SystemResult> CheckAnswer(const std::string& address, const engine::HttpAnswer& answer) {
  using enum SystemResultCode;
  // The order matters: a failed connection is reported as such before the status is looked at, and
  // an empty body counts as an error only if the status was good. Callers compare the returned
  // pointer with SystemResult::Success, so success has to be that very object.
  if (!answer.Error.empty()) return SystemResult::New(address, Meta_NetworkFailed)->SetLog(answer.Error);
  if (answer.Status >= 400) {
    return SystemResult::New(address, answer.Status == 404 ? Meta_FileNotFound : Meta_HttpFailed)
        ->SetHttpError(answer.Status);
  }
  if (answer.Body.empty()) return SystemResult::New(address, Meta_Exception)->SetLog("Empty text");
  return SystemResult::Success;
}

}  // namespace

AssetBundleLoader& AssetBundleLoader::Instance() {
  static engine::Ref<AssetBundleLoader> instance;
  // The reference is tested at each call, so the loader is made on first use, and again if the
  // reference has become empty.
  if (!instance) instance = engine::SceneObject::New("Asset Bundle Loader")->AddComponent<AssetBundleLoader>();
  return *instance;
}

void AssetBundleLoader::Awake() {
  object->KeepAcrossScenes();
  result_ = SystemResult::Success;
  // Without asset bundles there is nothing to load, so the loader is ready from the start and
  // needs no manifest.
  if (!GameConfig::Build::UseAssetBundle()) state_ = LoaderStates::AssetBundle_Ready;
}

int AssetBundleLoader::GetAssetBundleIndex(E_BUNDLE_TYPE type, int number) {
  // Each kind has a range of a thousand keys: Furniture, which is 17, begins at 17001, and its
  // number 5 gives 17006. Number -1 is treated as 0. Numbers up to 999 stay within the range of
  // their kind, and a huge one stops at the limit of the type instead of overflowing.
  return SaturatedSum(static_cast<int>(type) * 1000 + 1, std::max(number, 0));
}

void AssetBundleLoader::SetAssetBundleUrls(std::vector<std::string> addresses) {
  assetUrl_->SetAssetBundleUrls(std::move(addresses));
}

bool AssetBundleLoader::IsFullAssetsLoaded() const {
  if (!GameConfig::Build::UseAssetBundle()) return true;
  // Both parts are needed: the build type is already set when loading begins, and a finished load
  // of another build type is not the full set.
  return bundleLoadingDone_ && (currentAssetBuildType_ == AssetBundleBuildType::BuiltIn_Full ||
                                currentAssetBuildType_ == AssetBundleBuildType::Full);
}

bool AssetBundleLoader::HasToDownloadNewAssetBundle() const {
  // Looks at the list of the new manifest, so it has to be asked before SwitchToDownloadMode(),
  // which empties that list.
  for (auto& [key, ref] : metaAssetBundleRefs_) {
    if (!ref->IsCaching()) return true;
  }
  return false;
}

std::int64_t AssetBundleLoader::GetTotalDownloadableSize() const {
  std::int64_t size = 0;
  for (auto& [key, ref] : metaAssetBundleRefs_) {
    // Counts only what is not cached: of archives with 10, 20 and 30 bytes, with the second one
    // cached, 40 remain. Like the function above, it gives 0 once the list has been moved.
    if (!ref->IsCaching()) size += ref->Size();
  }
  return size;
}

void AssetBundleLoader::SwitchToDownloadMode() {
  // Without a new list the archives in use stay loaded. This also makes a second call in a row
  // harmless.
  if (metaAssetBundleRefs_.Count() == 0) return;
  UnloadAllAssetBundles();
  // Comes after the unloading, which goes through the old list. The exchange leaves the new
  // manifest's list empty.
  assetBundleRefs_ = std::exchange(metaAssetBundleRefs_, {});
}

void AssetBundleLoader::UnloadAllAssetBundles() {
  if (!GameConfig::Build::UseAssetBundle()) return;
  // Ends DownloadAssetBundles() if it is still running, for example because the player repairs the downloads meanwhile.
  StopAllRoutines();
  for (auto& [key, ref] : assetBundleRefs_) ref->Unload(true);
}

void AssetBundleLoader::ClearAll() {
  // Has to run while the list still holds its references; after Clear() there would be nothing
  // left to unload.
  UnloadAllAssetBundles();
  metaAssetBundleRefs_.Clear();
  assetBundleRefs_.Clear();
  bundleLoadingDone_ = false;
}

void AssetBundleLoader::FailMeta(std::shared_ptr<SystemResult> result) {
  // Set before the state, so that whoever sees Meta_Failed also finds the reason.
  result_ = std::move(result);
  state_ = LoaderStates::Meta_Failed;
}

engine::Routine AssetBundleLoader::DownloadMetaFile(std::string file) {
  engine::Log("===== Download meta file =====");
  state_ = LoaderStates::Meta_Loading;
  // Each attempt builds its address anew, because a failed one has switched to an alternative
  // server. After the last failure, result_ still holds the error of that attempt.
  for (int attempt = 0; attempt < GameConfig::AssetBundle::DownloadRetryCount; attempt++) {
    std::string address = assetUrl_->GetUrl(false) + file;
    Request request(address);
    while (!request.isDone) co_yield nullptr;
    engine::Log("Get {}", address);
    while (!ArchiveCache::Instance().IsReady()) co_yield nullptr;
    result_ = CheckAnswer(address, request.answer);
    if (result_ == SystemResult::Success) {
      if (ProcessMetaData(assetUrl_, request.answer.Body, false, false)) {
        state_ = LoaderStates::Meta_Ready;
        co_return;
      }
      // An answer that arrived well but cannot be read is treated like a failed download, and the
      // next address is tried.
      result_ = SystemResult::New(address, SystemResultCode::Meta_Exception)->SetLog("Invalid format");
    }
    assetUrl_->SelectAlternativeUrl();
    co_yield engine::WaitForSeconds(GameConfig::AssetBundle::DownloadRetryDelay);
  }
  state_ = LoaderStates::Meta_Failed;
}

// Returns false both for a missing file and for an exception while reading, after it has logged
// the error and set the failed state. The caller then only has to stop. `text` changes only on
// success.
bool AssetBundleLoader::ReadBuiltInManifest(const std::string& path, std::string& text) {
  std::string error = path + " is not there";
  try {
    if (auto read = engine::Files::Read(path)) {
      text = std::move(*read);
      return true;
    }
  } catch (const std::exception& thrown) {
    error = thrown.what();
  }
  engine::Log("{}", error);
  FailMeta(std::make_shared<SystemResultWithMessage>(SystemResultCode::Meta_Exception, error));
  return false;
}

engine::Routine AssetBundleLoader::LoadMetaFileFromStreammingAssets(std::string file, bool builtinMode) {
  engine::Log("===== Download meta file from StreammingAssets =====");
  auto url = BuiltInUrl();
  std::string text;
  if (!ReadBuiltInManifest(url->GetUrl(true) + file, text)) co_return;
  // An empty file counts as success and leaves the list of new archives as it was. Only text that
  // is no valid manifest fails.
  if (!text.empty() && !ProcessMetaData(url, text, true, builtinMode)) {
    FailMeta(std::make_shared<SystemResultWithMessage>(SystemResultCode::Meta_Exception, "Invalid format"));
    co_return;
  }
  state_ = LoaderStates::Meta_Ready;
  result_ = SystemResult::Success;
}

engine::Routine AssetBundleLoader::DownloadMetaFileForMixedOtaMode(std::string file, bool /*builtinMode*/) {
  engine::Log("===== Download meta file from StreammingAssets =====");
  state_ = LoaderStates::Meta_Loading;
  auto builtInUrl = BuiltInUrl();
  std::string builtIn;
  // The manifest of the application is required even if a server answers, because the two are
  // compared entry by entry.
  if (!ReadBuiltInManifest(builtInUrl->GetUrl(true) + file, builtIn)) co_return;

  engine::Log("===== Download meta file =====");
  // Failures in the loop below are only logged and do not touch the result, because the
  // application's own archives may still save the start.
  result_ = SystemResult::Success;
  for (int attempt = 0; attempt < GameConfig::AssetBundle::DownloadRetryCount; attempt++) {
    std::string address = assetUrl_->GetUrl(false) + file;
    Request request(address);
    while (!request.isDone) co_yield nullptr;
    while (!ArchiveCache::Instance().IsReady()) co_yield nullptr;
    const engine::HttpAnswer& answer = request.answer;
    engine::Log("Get {}", address);
    if (answer.Succeeded() && ProcessMetaDataForMixedOtaMode(builtInUrl, builtIn, assetUrl_, answer.Body)) {
      state_ = LoaderStates::Meta_Ready;
      co_return;
    }
    std::string error = !answer.Error.empty() ? answer.Error : std::to_string(answer.Status);
    engine::Log("GET error {} [{}]", address, error);
    // The server answered that it does not have the file, so further attempts are skipped and the
    // fallback after the loop takes over.
    if (answer.Error.empty() && answer.Status == 404) break;
    assetUrl_->SelectAlternativeUrl();
    co_yield engine::WaitForSeconds(GameConfig::AssetBundle::DownloadRetryDelay);
  }
  // No valid manifest came from the servers. Uses the archives that came with the application, if there are any.
  if (!ProcessMetaDataForMixedOtaMode(builtInUrl, builtIn, assetUrl_, builtIn)) {
    FailMeta(std::make_shared<SystemResultWithMessage>(SystemResultCode::Meta_Exception, "Invalid format"));
  } else if (metaAssetBundleRefs_.Count() == 0) {
    // The application's manifest is valid but lists no archive that can be used, so what remains
    // to report is the failed download.
    FailMeta(SystemResult::New(assetUrl_->GetUrl(false) + file, SystemResultCode::Meta_NetworkFailed));
  } else {
    state_ = LoaderStates::Meta_Ready;
  }
}

bool AssetBundleLoader::ProcessMetaData(std::shared_ptr<AssetBundleUrl> url, std::string_view text,
                                        bool streamingAssets, bool builtinMode) {
  // Parsed before anything is cleared, so an invalid manifest leaves the previous list and address
  // in place.
  auto infos = MetaRecordsToResult(text);
  if (!infos) return false;
  currentUrl_ = url->GetUrl(false);
  currentABPath_.clear();
  metaAssetBundleRefs_.Clear();
  for (const AssetBundleInfo& info : *infos) {
    auto [type, number] = RecognizeAssetBundleTypeAndNumber(info.assetBundleName);
    // Max marks a name that is not recognized; such an entry is skipped and does not make the
    // manifest invalid. Archives without a number, which have -1, pass the second test in every
    // mode.
    if (type == E_BUNDLE_TYPE::Max || (number >= 0 && (builtinMode || AreNumberedLeftOut()))) continue;
    metaAssetBundleRefs_.Set(GetAssetBundleIndex(type, number),
                             streamingAssets ? MakeBuiltInRef(url, info) : MakeRef<AssetBundleRef>(url, info));
  }
  return true;
}

bool AssetBundleLoader::ProcessMetaDataForMixedOtaMode(std::shared_ptr<AssetBundleUrl> builtInUrl,
                                                       std::string_view builtInMeta,
                                                       std::shared_ptr<AssetBundleUrl> otaUrl,
                                                       std::string_view otaMeta) {
  // Both manifests have to be valid before the old list is cleared. The server's manifest decides
  // which archives are listed; one that only the application knows is left out.
  auto builtIns = MetaRecordsToResult(builtInMeta);
  auto infos = MetaRecordsToResult(otaMeta);
  if (!builtIns || !infos) return false;
  metaAssetBundleRefs_.Clear();
  int serverVersion = ToInt(GameManager::EntryMeta->BundleVersion);
  // If the server has version 12 and the application 15, the application's archives are preferred
  // even where their contents differ.
  bool isServerOlder = serverVersion < ToInt(GameConfig::Version::AssetBundle);
  for (const AssetBundleInfo& info : *infos) {
    auto [type, number] = RecognizeAssetBundleTypeAndNumber(info.assetBundleName);
    if (type == E_BUNDLE_TYPE::Max || (number >= 0 && AreNumberedLeftOut())) continue;
    auto builtIn = std::ranges::find(*builtIns, info.assetBundleName, &AssetBundleInfo::assetBundleName);
    // Otherwise the application's copy is taken only if it is compressed as LZ4 and has the same
    // hash and checksum as the server's. When the application's manifest is passed as both texts,
    // each entry matches itself, so only the age of the server and the compression decide.
    bool isBuiltIn =
        builtIn != builtIns->end() && (isServerOlder || (GameConfig::AssetBundle::BuiltInAssetCompressedAsLZ4 &&
                                                         builtIn->hash == info.hash && builtIn->crc == info.crc));
    // The built-in reference takes the hash and size from its own manifest, because with an older
    // server they may differ from those in `info`.
    metaAssetBundleRefs_.Set(GetAssetBundleIndex(type, number), isBuiltIn
                                                                    ? MakeRef<AssetBundleRefSA>(builtInUrl, *builtIn)
                                                                    : MakeRef<AssetBundleRef>(otaUrl, info));
  }
  return true;
}

engine::Routine AssetBundleLoader::DownloadAssetBundles(AssetBundleBuildType assetBuildType,
                                                        ProgressHandler progressHandler) {
  state_ = LoaderStates::AssetBundle_Loading;
  currentAssetBuildType_ = assetBuildType;
  result_ = SystemResult::Success;
  // Reset before the first archive, so that IsFullAssetsLoaded() is false during the whole load.
  bundleLoadingDone_ = false;
  engine::Log("===== Download asset bundles =====");
  double start = engine::Clock::RealTime();
  curDownloadSize_ = 0;

  Refs refs = assetBundleRefs_;  // a copy, because a new manifest may replace the list meanwhile
  for (auto& [key, ref] : refs) {
    // Archives that are already loaded are skipped unless a reload is wanted. Skipped ones still
    // count in the number of archives but add nothing to the downloaded size.
    if (ref->IsDone() && !GameManager::IsReloadAsset) continue;
    // Carries the bytes finished before this archive: when sizes 10 and 20 have been loaded, the
    // third one starts with 30. The handler keeps its own copy and changes only the progress in
    // it.
    AssetProgress progress{refs.Count(), 0, ref->Size(), curDownloadSize_};
    IAssetBundleRef::ProgressHandler report = [progressHandler, progress](const std::string& name, float part) mutable {
      // A negative part is shown as no progress.
      progress.progress = std::max(part, 0.f);
      if (progressHandler) progressHandler->Do(name, progress);
    };
    engine::Routine load = ref->Load(report);
    // Waits until this archive has ended, so there is one load at a time and the result read next
    // is final.
    co_yield std::move(load);
    result_ = ref->Result();
    // The first failure ends the run. Archives loaded so far stay done, so another call goes on
    // with the remaining ones.
    if (result_ != SystemResult::Success) break;
    curDownloadSize_ += ref->Size();
  }

  // Cleared after a failure too, so a reload applies to one run only.
  GameManager::IsReloadAsset = false;
  engine::Log("{} seconds", engine::Clock::RealTime() - start);
  // An empty list leaves the result at success and therefore counts as loaded.
  bundleLoadingDone_ = result_ == SystemResult::Success;
  if (bundleLoadingDone_) {
    engine::Log("====== All asset bundles are ready ======");
  } else {
    engine::LogWarning("====== Loading asset bundle failed ======");
  }
  // Set after bundleLoadingDone_, so that the two agree for whoever watches the state.
  state_ = bundleLoadingDone_ ? LoaderStates::AssetBundle_Ready : LoaderStates::AssetBundle_Failed;
  ArchiveCache::Instance().SetExpiry(GameConfig::AssetBundle::CacheExpirationDelay);
}

std::string AssetBundleLoader::GetCurrentAssetBuildType() const {
  static constexpr std::string_view kNames[] = {"None", "BuiltIn", "BuiltIn_Full", "Full"};
  // The value of the build type is the index, so the names have to follow the order of the
  // enumeration from 0. A new build type needs a name here, or the access goes past the end of the
  // table.
  return std::string(kNames[static_cast<std::size_t>(currentAssetBuildType_)]);
}
