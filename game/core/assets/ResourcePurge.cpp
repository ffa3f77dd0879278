/*
 * Decides when unused assets are freed, by comparing the allocated memory with a mark that slowly
 * follows it. UnloadUnusedAssets() only sets a flag; ContinueToPurgeUnusedAssets() does the work
 * later and then moves the mark.
 */
#include "engine/platform/device/Device.h"
#include "engine/scene/Resources.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"

#include <algorithm>

namespace ResourceHelper {
namespace {

bool pendingPurge = false;
std::int64_t lowestAllocatedSize = 0;
std::int64_t allocatedMemSize = 0;  // the size to which growth is compared

std::int64_t Part(std::int64_t size, double rate) {
  return static_cast<std::int64_t>(static_cast<double>(size) * rate);
}

}  // namespace

void UnloadUnusedAssets(bool forced) {
  std::int64_t now = engine::Device::AllocatedMemory();
  if (allocatedMemSize == 0) allocatedMemSize = lowestAllocatedSize = now;
  if (forced || allocatedMemSize + GameConfig::AssetBundle::MemoryIncreaseSizeOnPurgeUnusedAssets < now) {
    pendingPurge = true;
  } else if (lowestAllocatedSize < allocatedMemSize) {
    // Without a request, the mark sinks towards the lowest one, so that later growth is noticed
    // sooner. At a rate of 0.1, a mark of 500 with a lowest of 400 becomes 490.
    allocatedMemSize -= Part(allocatedMemSize - lowestAllocatedSize,
                             GameConfig::AssetBundle::MemoryWatermarkDecRateOnPurgeUnusedAssets);
  }
}

bool HasPendingPurgeUnusedAssets() { return pendingPurge; }

void ContinueToPurgeUnusedAssets() {
  if (!pendingPurge) return;
  pendingPurge = false;
  engine::Resources::UnloadUnused();
  std::int64_t now = engine::Device::AllocatedMemory();
  std::int64_t growth = now - allocatedMemSize;
  // The mark drops to the new size at once but rises by only a part of the growth: at a rate of
  // 0.5, a mark of 400 and a size of 600 give 500.
  allocatedMemSize =
      growth <= 0 ? now
                  : allocatedMemSize + Part(growth, GameConfig::AssetBundle::MemoryWatermarkIncRateOnPurgeUnusedAssets);
  lowestAllocatedSize = std::min(lowestAllocatedSize, allocatedMemSize);
}

}  // namespace ResourceHelper
