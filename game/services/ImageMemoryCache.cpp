/*
 * Maps each key to a picture and the local time it was added, while a queue remembers the order of
 * additions. Add() drops the oldest entry of a full queue first, and a picture goes once its last
 * entry in the queue is gone.
 */
#include "game/services/ImageMemoryCache.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"

#include <utility>

static const engine::Declares<ImageMemoryCache> declaredImageMemoryCache("ImageMemoryCache", [](auto& type) {
  type.Field("keyRingBufferSize", &ImageMemoryCache::keyRingBufferSize);
});

void ImageMemoryCache::Add(std::int64_t key, std::shared_ptr<engine::Texture> texture) {
  if (!imageKeys.empty() && std::ssize(imageKeys) >= keyRingBufferSize) {
    auto oldest = images.find(imageKeys.front());
    imageKeys.pop_front();
    // A key added twice is twice in the queue. With a size of 2 and additions 5, 5, 8, the first 5
    // leaves, its count falls from 2 to 1, and picture 5 stays.
    if (oldest != images.end() && --oldest->second.refCount == 0) images.erase(oldest);
  }
  imageKeys.push_back(key);
  CacheInfo& image = images[key];
  image = {image.refCount + 1, std::move(texture), engine::Clock::LocalNow()};
}

const ImageMemoryCache::CacheInfo* ImageMemoryCache::Get(std::int64_t key) const {
  auto found = images.find(key);
  return found == images.end() ? nullptr : &found->second;
}

std::shared_ptr<engine::Texture> ImageMemoryCache::Load(std::int64_t key) const {
  const CacheInfo* image = Get(key);
  return image ? image->texture : nullptr;
}

void ImageMemoryCache::TrashAll() {
  imageKeys.clear();
  images.clear();
}
