#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "game/foundation/LockableBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The mixer: the player puts decorations in, and gets another item after a while. Each visitor can help once, which
// shortens the wait.
class ArtifactMixerData final : public LockableBase {
 public:
  ArtifactMixerData();

  void Set(std::int64_t artifactMixerNo, std::int32_t townRefID);
  void SetSlotCount(std::int16_t count) { SlotCount = count; }
  void SetMixerState(Kivra::ArtifactMixerState state) { State = state; }
  void SetRewardType(Kivra::ArtifactMixerRewardType type) { RewardType = type; }
  void SetRewardItem(std::shared_ptr<Kivra::RewardItem> item) { RewardItem.swap(item); }
  void SetFinishAt(engine::DateTime finishAt) { FinishAt = finishAt; }
  void SetHelperList(std::vector<std::int64_t> helpers) { HelperIdList.swap(helpers); }
  void AddHelperID(std::int64_t avatarID) { HelperIdList.push_back(avatarID); }

  bool IsProcessComplete() const;
  bool IsItemProcessing() const;

  // Keeps CanHelp, CanReward and IsProcessing up to date until Uninstall().
  void Install(std::int64_t myAvatarID);
  void Uninstall();
  // Keeps the subscription until the next Install() or Uninstall().
  void AddTo(engine::Subscription subscription) { disposables.Add(std::move(subscription)); }

  std::int64_t ArtifactMixerNo = 0;
  std::shared_ptr<Kivra::Blueprint::ArtifactMixer> ArtifactMixerRef;
  std::int32_t TownRefID = 0;
  std::int16_t SlotCount = 0;
  Kivra::ArtifactMixerState State{};
  Kivra::ArtifactMixerRewardType RewardType{};
  std::shared_ptr<Kivra::RewardItem> RewardItem;
  std::vector<std::int64_t> HelperIdList;
  engine::SubscriptionSet disposables;
  engine::ReactiveValue<engine::DateTime> FinishAt;
  engine::Stamp UpdatedAt;
  engine::Stamp HelpedAt;  // changes when a visitor has helped, which shortens the wait
  // Whether the player can help at this mixer, can take the reward from it, and whether something is being mixed.
  engine::ReactiveValue<bool> CanHelp, CanReward, IsProcessing;

 private:
  bool CanBeHelpedBy(std::int64_t avatarID) const;
  void WaitForEnd();

  engine::Subscription finishTimer_;
};
