#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "game/foundation/LockableBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

// A place at the foot of the ladder: a reward, and the player who will get it.
class LadderGameSlot {
 public:
  std::int16_t SlotNo = 0;  // the rail at whose bottom the reward stands
  Kivra::Blueprint::LadderGameRewardType ItemType{};
  std::shared_ptr<Kivra::RewardItem> RewardItem;
  engine::ReactiveValue<std::int64_t> PlayerID;  // 0: it is free
  engine::ReactiveValue<bool> Rewarded;          // and the player has it
};

// The ladder game of a town, a lottery that its owner opens: others pay the fee to take a place at the top of the
// ladder, without knowing to which reward it leads. (LadderData is the ladder itself.) When the game is closed the
// players collect their rewards, and the owner a share of the fees.
class LadderGameData final : public LockableBase {
 public:
  // The town may have no game yet.
  explicit LadderGameData(const std::shared_ptr<Kivra::LadderGame>& game);

  void Set(const Kivra::LadderGame& game);

  // From now on CanJoin, CanReward and CanRenew follow what changes, for the player with that number.
  void Install(std::int64_t myAvatarID, std::function<bool()> hasJoinPermission);
  void Uninstall();
  // Whether the owner of the town that is shown lets the player join, who visits it. Whom the owner has for a friend
  // has them for a follower.
  bool HasPermission() const;
  bool Invites(Kivra::LadderGamePlayerTarget whom) const;
  // Ends with the next Install or Uninstall.
  void AddTo(engine::Subscription subscription) { disposables.Add(std::move(subscription)); }

  engine::Stamp GameCreatedAt;
  engine::ReactiveValue<std::int32_t> GameSeed;
  engine::ReactiveValue<Kivra::LadderGameState> GameState;
  engine::ReactiveValue<engine::DateTime> CanOpenAt;  // the owner's next game
  engine::ReactiveValue<std::int32_t> MaxSlotCount;   // that the owner has unlocked
  std::int32_t SlotCount = 0;
  std::vector<std::shared_ptr<LadderGameSlot>> Slots;
  engine::ReactiveValue<Kivra::LadderGamePlayerTarget> PlayerTarget;  // who may join, in bits
  std::shared_ptr<Kivra::Blueprint::LadderGameFee> FeeRef;
  std::int32_t FeeItemCount = 0;
  engine::ReactiveValue<bool> CommissionCollected;
  engine::ReactiveValue<engine::DateTime> NoticeCanSendAt;
  // The owner may open the next game; the player may join; there is something to collect.
  engine::ReactiveValue<bool> CanRenew, CanJoin, CanReward;
  engine::ReactiveValue<bool> CanJoinIsDirty, CanRewardIsDirty;
  // What the owner chose last: the settings screen begins with it.
  std::int32_t LastSlotCount = 0;
  std::int32_t LastFeeItemCount = 0;

 private:
  void UpdateCanJoin(std::int64_t myAvatarID, const std::function<bool()>& hasJoinPermission);
  void UpdateCanReward(std::int64_t myAvatarID);
  void UpdateCanRenew(engine::DateTime canOpenAt);
  bool HasSlot(std::int64_t playerID) const;

  engine::SubscriptionSet disposables, slotSubscriptions_;
  engine::Subscription stateSubscription_, renewTimer_;
};
