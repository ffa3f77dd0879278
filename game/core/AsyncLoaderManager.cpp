/*
 * Sets the caller's number to 0, which stands for no load.
 */
#include "game/core/AsyncLoaderManager.h"

#include "engine/platform/Log.h"

void AsyncLoaderManager::CancelAsyncOperation(std::int64_t& operation) {
  if (operation != 0) engine::Pending("AsyncLoaderManager.CancelAsyncOperation");
  operation = 0;
}
