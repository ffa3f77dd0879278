/*
 * Gets pictures by their URL and hands them to handlers as textures. A request is answered from
 * memory if possible, then from a stored file that is still fresh, and otherwise from the web.
 * Requests for a key that is already loading join it in downloadHandlers, and those above the
 * limit wait in pendingDownloads. Every load ends in Finish, which fills the memory cache, starts
 * waiting requests and answers the handlers, with null if there is no picture.
 */
#include "game/services/ImageDownloader.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Image.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/net/Http.h"
#include "engine/platform/threads/Background.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/data/ConnectionInfo.h"
#include "game/foundation/Debug.h"
#include "game/services/ImageMemoryCache.h"
#include "game/services/ImageStorage.h"
#include "game/services/ImageUrlFetcher.h"

#include <algorithm>
#include <exception>
#include <optional>

static const engine::Declares<ImageDownloader> declaredImageDownloader("ImageDownloader", [](auto& type) {
  type.Field("localOnlyMinutesAfterDownload", &ImageDownloader::localOnlyMinutesAfterDownload);
  type.Field("maxDownloadLimit", &ImageDownloader::maxDownloadLimit);
  type.Field("debugWWWHeader", &ImageDownloader::debugWWWHeader);
  type.Field("debugStorage", &ImageDownloader::debugStorage);
  type.Field("memoryCache", &ImageDownloader::memoryCache);
  type.Field("storage", &ImageDownloader::storage);
  type.Field("urlFetcher", &ImageDownloader::urlFetcher);
});

namespace {

std::string CompleteImageUrl(std::string_view url) {
  // Without a connection there is no address to put in front, so the URL stays as it is. The check
  // also keeps the next line from using a null pointer.
  bool isComplete = url.starts_with("http://") || url.starts_with("https://") || !GameManager::Connection;
  return (isComplete ? "" : GameManager::Connection->GameImageDownloadUrl) + std::string(url);
}

// Returns the part of the entity tag between the quotes, also for a weak tag: W/"x".
std::string_view EntityTagOf(const engine::HttpAnswer& answer) {
  std::string_view value = answer.Header("etag");
  std::size_t first = value.find('"'), last = value.rfind('"');
  // With no quotes or just one, both searches give the same result, and the tag counts as empty.
  // For "abc" in quotes, they find 0 and 4, which leaves the three characters from 1.
  return first == last ? std::string_view() : value.substr(first + 1, last - first - 1);
}

std::shared_ptr<engine::Texture> DecodeDownload(std::string_view bytes) {
  if (bytes.empty()) return nullptr;
  try {
    return engine::Texture::Decode(bytes);
  } catch (const std::exception& error) {
    // The error ends here, so that Finish still runs and the handlers get an answer.
    engine::Log("A downloaded picture cannot be read: {}", error.what());
    return nullptr;
  }
}

}  // namespace

void ImageDownloader::Download(std::string_view url, Answer::Pointer action, bool ignoreMemoryCache, bool) {
  // The action is not called for an empty URL, so a caller can't rely on an answer then.
  if (url.empty()) return;
  std::string address = CompleteImageUrl(url);
  // Hashes the completed address, so that a short and a full URL of the same picture share one
  // key.
  std::int64_t key = ResourceHelper::GetResourceHash(address);
  // Skips just the memory. A fresh file on the disk can still answer the request.
  if (ignoreMemoryCache || !AnswerFromMemory(key, action)) StartLoad(key, {address, action});
}

// Here the caller chooses the key. One key has to stand for one picture, because the caches and
// the running loads are searched by key and not by URL.
void ImageDownloader::Download(std::int64_t key, std::string_view url, Answer::Pointer action) {
  if (!AnswerFromMemory(key, action)) StartLoad(key, {CompleteImageUrl(url), action});
}

bool ImageDownloader::AnswerFromMemory(std::int64_t key, const Answer::Pointer& action) {
  auto texture = memoryCache ? memoryCache->Load(key) : nullptr;
  // A request without an action just fills the cache, and succeeds without telling anyone.
  if (texture && action) action->Do(texture);
  return texture != nullptr;
}

void ImageDownloader::StartLoad(std::int64_t key, DownloadHandler handler) {
  DCon::Log("ダウンロードイメージURL: {}", handler.url);
  if (auto running = downloadHandlers.find(key); running != downloadHandlers.end()) {
    const engine::SceneObject* target = handler.action ? handler.action->target.Get() : nullptr;
    // If the same target asks again, its new handler takes the place of the old one, so it is
    // answered once. Other targets are added.
    auto same = std::ranges::find_if(running->second, [target](auto& each) { return each.IsOf(target); });
    (same != running->second.end() ? *same : running->second.emplace_back()) = std::move(handler);
    return;
  }
  Stored stored = storage->GetCachedImage(std::to_string(key));
  // With a limit of 10 minutes, a file from 12:00 is used without asking the server until just
  // before 12:10.
  bool isFresh = stored && engine::Clock::UtcNow() < stored->GetFileTime().AddMinutes(localOnlyMinutesAfterDownload);
  // Requests that need no web access don't wait. Those without an action don't either, so every
  // waiting handler has an action, which ServePending relies on.
  if (!isFresh && handler.action && networkDownloadCount >= maxDownloadLimit) {
    pendingDownloads.emplace_back(key, std::move(handler));
    return;
  }
  // Entered before the load starts, so that further requests for the key join it and Finish finds
  // the handler.
  downloadHandlers[key].push_back(handler);
  // Marks the file as in use for as long as the load runs. Finish takes the count back.
  if (stored) stored->refCount++;
  isFresh ? LoadFromDisk(key, stored) : LoadFromWeb(key, handler.url, stored);
}

void ImageDownloader::LoadFromWeb(std::int64_t key, const std::string& url, const Stored& stored) {
  // 32 << 20 is 33'554'432 bytes, or 32 MiB.
  constexpr std::int64_t kLargest = 32 << 20;
  engine::HttpRequest request;
  request.Url = url;
  request.TimeOut = GameConfig::Network::TarvelWebRequestTimeOuInSecForTransferImages;
  request.MaxLength = kLargest;
  // EntityTagOf removed the quotes, and the header needs them again. If the tag still matches, the
  // server can answer 304 without sending the picture.
  if (stored && !stored->etag.empty()) request.Headers.emplace_back("If-None-Match", '"' + stored->etag + '"');
  if (debugWWWHeader) {
    for (const auto& [name, value] : request.Headers) engine::Log("{}: {}", name, value);
  }
  networkDownloadCount++;
  engine::Http::Send(std::move(request), engine::Guarded(this, [this, key, url, stored](engine::HttpAnswer answer) {
                       OnWebAnswer(key, url, stored, answer);
                     }));
}

void ImageDownloader::OnWebAnswer(std::int64_t key, const std::string& url, Stored stored,
                                  const engine::HttpAnswer& answer) {
  constexpr int kNotModified = 304, kNotFound = 404;
  // Has to come before Finish, whose call to ServePending compares this count with the limit.
  networkDownloadCount--;
  if (debugWWWHeader) {
    for (const auto& [name, value] : answer.Headers) engine::Log("{}: {}", name, value);
  }
  // A 304 has no body to decode, so it is left to the lines below, which use the stored file.
  if (answer.Succeeded() && answer.Status != kNotModified) {
    auto texture = DecodeDownload(answer.Body);
    // The storage only finds files with these two extensions, and nothing else of a URL may get into a file's name.
    const char* extension = url.ends_with(".jpg") || url.ends_with(".JPG") ? ".jpg" : ".png";
    // Written only if it could be decoded, so that a broken answer doesn't replace a good file.
    if (texture) storage->WriteImage(std::to_string(key) + extension, answer.Body, EntityTagOf(answer));
    return Finish(key, texture, stored);
  }
  if (answer.Status == kNotModified && stored) storage->Confirm(*stored);
  if (answer.Status == kNotFound) {
    DeleteCache(key);
    // Makes the last line answer with null instead of showing a picture that the server no longer
    // has.
    stored = nullptr;
  }
  // After any other failure, such as a lost connection, an outdated file is better than no
  // picture.
  stored ? LoadFromDisk(key, stored) : Finish(key, nullptr, nullptr);
}

// Reads and decodes the picture on another thread, because a long list that is scrolled fast asks for many pictures.
void ImageDownloader::LoadFromDisk(std::int64_t key, const Stored& stored) {
  auto picture = std::make_shared<std::optional<engine::Image>>();
  // Works on the path and the shared result alone and doesn't touch this object, which belongs to
  // another thread.
  auto read = [picture, path = storage->GetCachedPath(stored)] {
    if (auto bytes = engine::Files::Read(path)) *picture = engine::Image::Decode(*bytes);
  };
  // The error isn't looked at: if reading or decoding failed, the picture is empty, and that is
  // handled like a damaged file.
  auto finish = [this, key, stored, picture](std::exception_ptr) {
    auto texture = *picture ? std::make_shared<engine::Texture>(std::move(**picture)) : nullptr;
    if (!texture) engine::Log("A stored picture cannot be read: {}", stored->key);
    // A damaged copy is removed. Otherwise the server would go on confirming that it is up to date.
    texture ? storage->RenewCache(stored) : storage->RemoveImage(stored->key);
    Finish(key, texture, stored);
  };
  engine::Background::Run(read, engine::Guarded(this, finish));
}

void ImageDownloader::Finish(std::int64_t key, const std::shared_ptr<engine::Texture>& texture, const Stored& stored) {
  if (texture && memoryCache) memoryCache->Add(key, texture);
  // The handlers are taken out before they are called. One that asks for the same key again then
  // starts a new request and doesn't change the list during the loop.
  auto handlers = std::move(downloadHandlers[key]);
  downloadHandlers.erase(key);
  ReleaseCachedImage(stored);
  if (debugStorage) storage->Print();
  // Starts waiting downloads first, so that they come before any that the handlers start, and even if a handler throws.
  ServePending();
  for (const DownloadHandler& handler : handlers) {
    if (handler.action) handler.action->Do(texture);
  }
}

void ImageDownloader::ServePending() {
  // Checked anew for each request, because StartLoad may raise the count, or leave it alone if the
  // request joins a running load.
  while (!pendingDownloads.empty() && networkDownloadCount < maxDownloadLimit) {
    auto [key, handler] = std::move(pendingDownloads.front());
    pendingDownloads.pop_front();
    // If the target is gone, the download is saved and the action gets null.
    handler.action->target ? StartLoad(key, handler) : handler.action->Do(nullptr);
  }
}

// Takes away the target's handlers for this key. A load that has started goes on, and its picture
// still gets into the caches.
void ImageDownloader::Cancel(std::int64_t key, const engine::SceneObject* target) {
  std::erase_if(pendingDownloads, [=](auto& each) { return each.first == key && each.second.IsOf(target); });
  if (auto running = downloadHandlers.find(key); running != downloadHandlers.end()) {
    std::erase_if(running->second, [=](auto& each) { return each.IsOf(target); });
  }
}

void ImageDownloader::Cancel(const engine::SceneObject* target) {
  std::erase_if(pendingDownloads, [=](auto& each) { return each.second.IsOf(target); });
  for (auto& [key, handlers] : downloadHandlers) std::erase_if(handlers, [=](auto& each) { return each.IsOf(target); });
}

// Replaces the picture of a key in memory. The old file and URL are removed and the new texture
// isn't written to the disk, so once it leaves the memory, the picture is loaded from the web
// again.
void ImageDownloader::UpdateCache(std::int64_t key, std::shared_ptr<engine::Texture> texture) {
  DeleteCache(key);
  if (memoryCache) memoryCache->Add(key, std::move(texture));
}

void ImageDownloader::DeleteCache(std::int64_t key) {
  if (memoryCache) memoryCache->Remove(key);
  if (urlFetcher) urlFetcher->RemoveUrl(key);
  storage->RemoveImage(std::to_string(key));
}

// Null is allowed, because a picture that wasn't stored before has no file to release.
void ImageDownloader::ReleaseCachedImage(const std::shared_ptr<CachedImage>& image) {
  if (image) image->refCount--;
}
