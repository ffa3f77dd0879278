/*
 * Runs loads in two stages: actions that wait in `asyncReqList_` and begun loads in
 * `asyncProgressList_`. Load() begins one directly only if nothing is in progress and no purge is
 * pending. Otherwise Update() begins it later, and then hands over the front load once it is done.
 * A purge of unused assets waits until no load is in progress, and new loads queue up behind it.
 */
#include "game/core/assets/AsyncLoaderManager.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Resources.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"

#include <algorithm>

std::int64_t AsyncLoaderManager::Load(LoadAction loadAction, PostLoadAction postLoadAction) {
  if (asyncProgressList_.empty() && !ResourceHelper::HasPendingPurgeUnusedAssets()) {
    if (!active_) return 0;
    auto asyncOp = loadAction();
    return asyncOp ? AddAsyncOperation(std::move(asyncOp), std::move(postLoadAction)) : 0;
  }
  // Numbers only grow and are added at the end, which keeps the queue sorted for the search in
  // CancelAsyncOperation().
  std::int64_t id = GetNewID();
  asyncReqList_.push_back({id, std::move(loadAction), std::move(postLoadAction)});
  return id;
}

std::int64_t AsyncLoaderManager::AddAsyncOperation(std::int64_t id, std::shared_ptr<engine::AssetRequest> asyncOp,
                                                   PostLoadAction postLoadAction) {
  if (!active_) return 0;
  asyncProgressList_.push_back({id, std::move(asyncOp), std::move(postLoadAction)});
  return id;
}

std::int64_t AsyncLoaderManager::AddAsyncOperation(std::shared_ptr<engine::AssetRequest> asyncOp,
                                                   PostLoadAction postLoadAction) {
  return active_ ? AddAsyncOperation(GetNewID(), std::move(asyncOp), std::move(postLoadAction)) : 0;
}

void AsyncLoaderManager::CancelAsyncOperation(std::int64_t& operation) {
  // Clears the caller's number even if the load was already handed over. Then neither list has it
  // and nothing is removed.
  std::int64_t id = std::exchange(operation, 0);
  if (id == 0) return;
  std::erase_if(asyncProgressList_, [id](auto& info) { return info.id == id; });
  // Uses a binary search, because hundreds of loads are queued while a town is built. They are sorted by their numbers.
  auto waiting = std::ranges::lower_bound(asyncReqList_, id, {}, &AsyncRequestInfo::id);
  if (waiting != asyncReqList_.end() && waiting->id == id) asyncReqList_.erase(waiting);
}

void AsyncLoaderManager::Update() {
  // Comes before the checks below, so a purge goes on even while the loader is paused or the town
  // is unloaded.
  if (asyncProgressList_.empty() && ResourceHelper::HasPendingPurgeUnusedAssets()) {
    ResourceHelper::ContinueToPurgeUnusedAssets();
    return;
  }
  if (GameManager::IsTownUnloaded() || !active_ || paused_) return;
  BeginWaiting();
  DeliverOldest();
}

// Begins half of the queued loads, so that many of them are spread over several frames.
void AsyncLoaderManager::BeginWaiting() {
  // `begun` rises while the queue shrinks, so the half is rounded up: of 5 waiting loads 3 are
  // begun and 2 stay, and a single one is begun at once.
  for (std::size_t begun = 0; begun < asyncReqList_.size(); begun++) {
    AsyncRequestInfo request = std::move(asyncReqList_.front());
    asyncReqList_.pop_front();
    // A load that cannot begin is dropped, and its `postLoadAction` is not called.
    if (auto asyncOp = request.loadAction()) {
      AddAsyncOperation(request.id, std::move(asyncOp), std::move(request.postLoadAction));
    }
  }
}

void AsyncLoaderManager::DeliverOldest() {
  // Looks only at the front, so a slow load holds back finished ones behind it. This keeps the
  // order.
  if (asyncProgressList_.empty() || !asyncProgressList_.front().asyncOp->isDone) return;
  // Removes the load first, because its action may begin or cancel loads.
  AsyncProgressInfo info = std::move(asyncProgressList_.front());
  asyncProgressList_.pop_front();
  if (info.asyncOp->asset) {
    info.postLoadAction(info.id, info.asyncOp->asset);
  } else {
    engine::LogWarning("AsyncOp asset is null. ID={}", info.id);
  }
}

void AsyncLoaderManager::UnloadTown(bool /*switchTown*/) { Clear(); }

void AsyncLoaderManager::UnloadGame() {
  Clear();
  active_ = false;
}
