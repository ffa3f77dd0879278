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

// Gets pictures from the web and keeps them for the next time, in memory and on the disk. Those who want the same one
// share a load, and only so many come from the web at a time.
class ImageDownloader : public engine::Component {
 public:
  // Hears the picture, or nothing when there is none.
  using Answer = GOAction<std::shared_ptr<engine::Texture>>;

  // An address without a protocol is one of the game's own pictures. What is in memory is there at once.
  virtual void Download(std::string_view url, Answer::Pointer action, bool ignoreMemoryCache, bool isCache);
  // Under a number of the caller's: a player's picture has the player's.
  void Download(std::int64_t key, std::string_view url, Answer::Pointer action);
  // The object no longer wants to hear of it, or of any. What is on its way is kept all the same.
  void Cancel(std::int64_t key, const engine::SceneObject* target);
  void Cancel(const engine::SceneObject* target);

  void UpdateCache(std::int64_t key, std::shared_ptr<engine::Texture> texture);
  void DeleteCache(std::int64_t key);
  static void ReleaseCachedImage(const std::shared_ptr<CachedImage>& image);

  int localOnlyMinutesAfterDownload = 1;  // for so long the server is not asked whether a picture has changed
  int maxDownloadLimit = 1;
  bool debugWWWHeader = false, debugStorage = false;
  engine::Ref<ImageMemoryCache> memoryCache;  // may be missing
  engine::Ref<ImageStorage> storage;
  engine::Ref<ImageUrlFetcher> urlFetcher;  // forgets an address together with its picture; may be missing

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
  // A key is here as long as its load runs, even when nobody waits any more.
  std::map<std::int64_t, std::vector<DownloadHandler>> downloadHandlers;
};
