#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <deque>
#include <memory>
#include <unordered_map>

namespace engine {
class Texture;
}

// Keeps the latest pictures in memory.
class ImageMemoryCache final : public engine::Component {
 public:
  struct CacheInfo {
    int refCount = 0;  // how often the key is in `imageKeys`
    std::shared_ptr<engine::Texture> texture;
    engine::DateTime updatedAt;
  };

  void Add(std::int64_t key, std::shared_ptr<engine::Texture> texture);
  const CacheInfo* Get(std::int64_t key) const;
  std::shared_ptr<engine::Texture> Load(std::int64_t key) const;
  void Remove(std::int64_t key) { images.erase(key); }
  void TrashAll();

  int keyRingBufferSize = 1;  // number of the latest additions that are kept

 private:
  std::deque<std::int64_t> imageKeys;
  std::unordered_map<std::int64_t, CacheInfo> images;
};
