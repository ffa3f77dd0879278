#pragma once

#include "game/interaction/work/WorkStateBase.h"
#include "game/net/requests/LivestockRequests.h"

class LivestockController;

// The player drags over animals of the ranches. One request is sent for all of them.
class LivestockWorkState : public WorkStateBase {
 public:
  using WorkStateBase::WorkStateBase;

  void TryAllTargets() final;
  void Leave() override;

 protected:
  // Returns the animal of `target`, or nullptr if it is no animal or cannot be selected now.
  std::shared_ptr<LivestockController> FindFree(const engine::SceneObject* target) const;
  // Locks the selected animal until the state ends. Returns nullptr if it cannot be locked.
  std::shared_ptr<LivestockController> Take(const Selection& selection);
  // Returns whether the animal still needs the work. A hired worker may have done it since the animal was selected.
  virtual bool IsStillDue(const LivestockController& animal) const = 0;
  virtual void Send(NetworkHelper::LivestockList targets) = 0;

  std::vector<std::shared_ptr<LivestockController>> animals_;

 private:
  bool isSent_ = false;
};

// Feeds hungry animals with one kind of feed.
class UIStateLivestockFeed final : public LivestockWorkState {
 public:
  explicit UIStateLivestockFeed(std::int32_t stuffRefID)
      : LivestockWorkState(UIState::LivestockFeed), stuffRefID(stuffRefID) {}

  std::int16_t GetReservedItemCount(std::int32_t stuff) const { return stuff == stuffRefID ? -1 : 0; }

 protected:
  bool OnCheckTarget(engine::SceneObject* target) override;
  bool OnCheckStuff(engine::SceneObject* target) override;
  void OnAddTarget(const Selection& selection) override;
  bool IsStillDue(const LivestockController& animal) const override;
  void Send(NetworkHelper::LivestockList targets) override;

 private:
  std::int32_t stuffRefID;
};

// Collects the products that are ready.
class UIStateLivestockGather final : public LivestockWorkState {
 public:
  UIStateLivestockGather() : LivestockWorkState(UIState::LivestockGather) {}

  static std::int32_t GetReservedBarnStorage(const LivestockController& animal);

 protected:
  bool OnCheckTarget(engine::SceneObject* target) override;
  bool OnCheckStorage(engine::SceneObject* target, Kivra::Blueprint::StuffType& storageType) override;
  void OnAddTarget(const Selection& selection) override;
  bool IsStillDue(const LivestockController& animal) const override;
  void Send(NetworkHelper::LivestockList targets) override;
};
