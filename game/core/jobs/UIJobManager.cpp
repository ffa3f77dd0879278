/*
 * Takes a job only once the interface is free, so that a waiting job stays in the queue, where
 * Clear() can still drop it.
 */
#include "game/core/jobs/UIJobManager.h"

#include "game/ui/framework/UIManager.h"

engine::Routine UIJobManager::Drain(int drain) {
  while (IsCurrent(drain)) {
    busy_ = HasNext();
    if (!busy_) {
      SwapQueues();
      co_yield nullptr;
      continue;
    }
    while (!UIManager::Instance().IsFreeUIState()) co_yield nullptr;
    std::shared_ptr<IJob> job = Take();
    if (!job) continue;  // the queue was cleared meanwhile
    engine::Routine routine = Begin(*job);
    while (Step(routine)) {
      co_yield engine::SamePause(routine);
      while (IsPaused()) co_yield nullptr;
    }
  }
}
