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

// A place at the bottom of the ladder, with a reward and the player who gets it.
class LadderGameSlot {
 public:
  std::int16_t SlotNo = 0;  // the rail above the reward
  Kivra::Blueprint::LadderGameRewardType ItemType{};
  std::shared_ptr<Kivra::RewardItem> RewardItem;
  engine::ReactiveValue<std::int64_t> PlayerID;  // 0 while the place is free
  engine::ReactiveValue<bool> Rewarded;          // whether the player has collected the reward
};

// The ladder game of a town: a lottery that the town's owner opens. Other players pay a fee for a place at the top of
// the ladder, without knowing to which reward it leads. When the game is closed, the players collect their rewards and
// the owner collects a share of the fees. The ladder itself is a LadderData.
class LadderGameData final : public LockableBase {
 public:
  // `game` is nullptr if the town has had no game yet.
  explicit LadderGameData(const std::shared_ptr<Kivra::LadderGame>& game);

  void Set(const Kivra::LadderGame& game);

  // From this call until Uninstall(), CanJoin and CanReward are kept up to date for the player `myAvatarID`, and in the
  // player's own town also CanRenew.
  void Install(std::int64_t myAvatarID, std::function<bool()> hasJoinPermission);
  void Uninstall();
  // HasPermission() returns whether the town's owner lets the player join as a visitor, Invites() whether the owner has
  // invited this group.
  bool HasPermission() const;
  bool Invites(Kivra::LadderGamePlayerTarget whom) const;
  // The subscription ends with the next Install() or Uninstall().
  void AddTo(engine::Subscription subscription) { disposables.Add(std::move(subscription)); }

  engine::Stamp GameCreatedAt;
  engine::ReactiveValue<std::int32_t> GameSeed;
  engine::ReactiveValue<Kivra::LadderGameState> GameState;
  engine::ReactiveValue<engine::DateTime> CanOpenAt;  // when the owner can open the next game
  engine::ReactiveValue<std::int32_t> MaxSlotCount;   // how many places the owner has unlocked
  std::int32_t SlotCount = 0;
  std::vector<std::shared_ptr<LadderGameSlot>> Slots;
  engine::ReactiveValue<Kivra::LadderGamePlayerTarget> PlayerTarget;  // who may join, as bits
  std::shared_ptr<Kivra::Blueprint::LadderGameFee> FeeRef;
  std::int32_t FeeItemCount = 0;
  engine::ReactiveValue<bool> CommissionCollected;
  engine::ReactiveValue<engine::DateTime> NoticeCanSendAt;
  // Whether the owner can open the next game, whether the player can join, and whether the player has something to
  // collect.
  engine::ReactiveValue<bool> CanRenew, CanJoin, CanReward;
  engine::ReactiveValue<bool> CanJoinIsDirty, CanRewardIsDirty;
  // The owner's last choices, with which the settings screen starts.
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
