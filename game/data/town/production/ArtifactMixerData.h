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

// The mixer: the player throws decorations in, and gets something else out after a time. Others can help to make it
// faster, each once.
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

  // From now on the three flags follow what changes, and the time.
  void Install(std::int64_t myAvatarID);
  void Uninstall();
  // Ends with the next Install or Uninstall.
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
  engine::Stamp HelpedAt;  // by somebody, who has shortened the wait
  // The player can help here; the player can take the reward; something is being mixed.
  engine::ReactiveValue<bool> CanHelp, CanReward, IsProcessing;

 private:
  bool CanBeHelpedBy(std::int64_t avatarID) const;
  void WaitForEnd();

  engine::Subscription finishTimer_;
};
