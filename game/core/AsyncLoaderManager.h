#pragma once

#include "game/core/ManagerBase.h"

#include <cstdint>

// Loads assets while the game goes on. (The beginning of it.)
class AsyncLoaderManager final : public ManagerBase<AsyncLoaderManager> {
 public:
  // Forgets a load that is under way, and its number.
  void CancelAsyncOperation(std::int64_t& operation);
};
