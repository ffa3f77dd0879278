#pragma once

#include "game/interaction/work/WorkStateBase.h"
#include "game/net/requests/LivestockRequests.h"

class LivestockController;

// The player sweeps over animals of the ranches; one request goes out for all of them.
class LivestockWorkState : public WorkStateBase {
 public:
  using WorkStateBase::WorkStateBase;

  void TryAllTargets() final;
  void Leave() override;

 protected:
  // Nothing when it is no animal, or one that cannot be selected now.
  std::shared_ptr<LivestockController> FindFree(const engine::SceneObject* target) const;
  // Locks it until the state is left.
  std::shared_ptr<LivestockController> Take(const Selection& selection);
  // One of the workers may have done it since the animal was selected.
  virtual bool IsStillDue(const LivestockController& animal) const = 0;
  virtual void Send(NetworkHelper::LivestockList targets) = 0;

  std::vector<std::shared_ptr<LivestockController>> animals_;

 private:
  bool isSent_ = false;
};

// With one kind of feed, over those that are hungry for it.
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

// Over those whose product is ready.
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
