#pragma once

#include "game/foundation/ManagerBase.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>

namespace engine {
class Asset;
class AssetRequest;
}  // namespace engine

// Loads assets while the game goes on. Hands over at most one asset in each frame, in the order in which they were
// requested.
class AsyncLoaderManager final : public ManagerBase<AsyncLoaderManager>, public IUpdatable {
 public:
  using LoadAction = std::function<std::shared_ptr<engine::AssetRequest>()>;
  using PostLoadAction = std::function<void(std::int64_t, const std::shared_ptr<engine::Asset>&)>;

  // Before this is called, nothing is loaded.
  void Activate() { active_ = true; }
  // While paused, Update() begins no queued load and hands over no asset.
  void Pause() { paused_ = true; }
  void Resume() { paused_ = false; }
  std::int64_t GetNewID() { return asyncOpID_++; }

  // Begins a load, or queues it if the loader is busy. Returns the number of the load, or 0 if nothing is loaded.
  std::int64_t Load(LoadAction loadAction, PostLoadAction postLoadAction);
  // Adds a load that has already begun.
  std::int64_t AddAsyncOperation(std::int64_t id, std::shared_ptr<engine::AssetRequest> asyncOp,
                                 PostLoadAction postLoadAction);
  std::int64_t AddAsyncOperation(std::shared_ptr<engine::AssetRequest> asyncOp, PostLoadAction postLoadAction);
  // Cancels the load with this number, even if it is still queued, and sets `operation` to 0.
  void CancelAsyncOperation(std::int64_t& operation);
  // Drops the loads that have begun. Queued loads stay.
  void Clear() { asyncProgressList_.clear(); }

  bool IsBusy() const { return !asyncReqList_.empty() || !asyncProgressList_.empty(); }

  void Update() override;
  void UnloadTown(bool switchTown) override;
  void UnloadGame() override;

 private:
  struct AsyncRequestInfo {
    std::int64_t id;
    LoadAction loadAction;
    PostLoadAction postLoadAction;
  };
  struct AsyncProgressInfo {
    std::int64_t id;
    std::shared_ptr<engine::AssetRequest> asyncOp;
    PostLoadAction postLoadAction;
  };

  void BeginWaiting();
  void DeliverOldest();

  bool active_ = false;
  bool paused_ = false;
  std::int64_t asyncOpID_ = 1;
  std::deque<AsyncRequestInfo> asyncReqList_;
  std::deque<AsyncProgressInfo> asyncProgressList_;
};
