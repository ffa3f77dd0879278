#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"

#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Texture;
struct HttpAnswer;
}  // namespace engine
class ImageMemoryCache;
class ImageStorage;
class ImageUrlFetcher;
struct CachedImage;

// Downloads pictures, and caches them in memory and on the disk. Requests for the same picture share one download, and
// at most `maxDownloadLimit` pictures are downloaded at a time.
class ImageDownloader : public engine::Component {
 public:
  // Called with the picture, or with nullptr if there is none.
  using Answer = GOAction<std::shared_ptr<engine::Texture>>;

  // A URL without a protocol is one of the game's own pictures. If the picture is in memory, `action` is called at
  // once, unless `ignoreMemoryCache` is true.
  virtual void Download(std::string_view url, Answer::Pointer action, bool ignoreMemoryCache, bool isCache);
  // Caches the picture by `key`, not by URL. A player's picture has the player's ID.
  void Download(std::int64_t key, std::string_view url, Answer::Pointer action);
  // Stops passing pictures to `target`: the one with this key, or all. Running downloads are still finished and cached.
  void Cancel(std::int64_t key, const engine::SceneObject* target);
  void Cancel(const engine::SceneObject* target);

  void UpdateCache(std::int64_t key, std::shared_ptr<engine::Texture> texture);
  void DeleteCache(std::int64_t key);
  static void ReleaseCachedImage(const std::shared_ptr<CachedImage>& image);

  // For this time after a download or a check, the server is not asked whether the picture has changed.
  int localOnlyMinutesAfterDownload = 1;
  int maxDownloadLimit = 1;
  bool debugWWWHeader = false, debugStorage = false;
  engine::Ref<ImageMemoryCache> memoryCache;  // may be nullptr
  engine::Ref<ImageStorage> storage;
  engine::Ref<ImageUrlFetcher> urlFetcher;  // forgets a picture's URL when the picture is deleted; may be nullptr

 private:
  struct DownloadHandler {
    std::string url;
    Answer::Pointer action;

    bool IsOf(const engine::SceneObject* target) const { return target && action && action->target.Get() == target; }
  };
  using Stored = std::shared_ptr<CachedImage>;

  bool AnswerFromMemory(std::int64_t key, const Answer::Pointer& action);
  void StartLoad(std::int64_t key, DownloadHandler handler);
  void LoadFromWeb(std::int64_t key, const std::string& url, const Stored& stored);
  void OnWebAnswer(std::int64_t key, const std::string& url, Stored stored, const engine::HttpAnswer& answer);
  void LoadFromDisk(std::int64_t key, const Stored& stored);
  void Finish(std::int64_t key, const std::shared_ptr<engine::Texture>& texture, const Stored& stored);
  void ServePending();

  int networkDownloadCount = 0;
  std::deque<std::pair<std::int64_t, DownloadHandler>> pendingDownloads;
  // A key stays here while its picture is being loaded, even if nobody waits for it any more.
  std::map<std::int64_t, std::vector<DownloadHandler>> downloadHandlers;
};
