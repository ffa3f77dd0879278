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

// Loads assets while the game goes on. Each frame hands over one at most, in the order in which they were asked for.
class AsyncLoaderManager final : public ManagerBase<AsyncLoaderManager>, public IUpdatable {
 public:
  using LoadAction = std::function<std::shared_ptr<engine::AssetRequest>()>;
  using PostLoadAction = std::function<void(std::int64_t, const std::shared_ptr<engine::Asset>&)>;

  // Until then nothing is loaded.
  void Activate() { active_ = true; }
  // While paused nothing new is begun.
  void Pause() { paused_ = true; }
  void Resume() { paused_ = false; }
  std::int64_t GetNewID() { return asyncOpID_++; }

  // Begins a load, or lets it wait while others are under way. The number of the load; 0 when nothing is loaded.
  std::int64_t Load(LoadAction loadAction, PostLoadAction postLoadAction);
  // Watches a load that has begun.
  std::int64_t AddAsyncOperation(std::int64_t id, std::shared_ptr<engine::AssetRequest> asyncOp,
                                 PostLoadAction postLoadAction);
  std::int64_t AddAsyncOperation(std::shared_ptr<engine::AssetRequest> asyncOp, PostLoadAction postLoadAction);
  // Forgets a load, whether it is under way or waits, and its number.
  void CancelAsyncOperation(std::int64_t& operation);
  // Forgets the loads that are under way.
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
