/*
 * Begins all delayed models at once, then runs frames until the asynchronous loader has nothing
 * left or the limit is reached. Without an active town it does nothing.
 */
#include "game/core/assets/CatchUpLoading.h"

#include "game/core/GameManager.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/assets/DelayLoaderManager.h"

void CatchUpLoading(void (*letFramePass)()) {
  constexpr int kMostFrames = 3000;  // a limit, because the loader may be paused
  if (!GameManager::IsTownActive()) return;
  DelayLoaderManager::Instance().Flush();
  for (int frame = 0; frame < kMostFrames && AsyncLoaderManager::Instance().IsBusy(); ++frame) {
    letFramePass();
  }
}
