/*
 * Takes over a town's ladder game from the servers' message and derives from it what the player
 * may do. Set() replaces the game's values and slots. Changes to the state, the slots or the
 * commission only set the dirty flags; the subscriptions made by Install() then recompute CanJoin
 * and CanReward. CanRenew depends on time instead and is kept by a timer.
 */
#include "game/data/events/LadderGameData.h"

#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Constant.h"
#include "schema/design/MiniGame.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/LadderGame.h"

#include <algorithm>

LadderGameData::LadderGameData(const std::shared_ptr<Kivra::LadderGame>& game) {
  if (game) {
    Set(*game);
    // Set() does not read this time, because separate messages change it later.
    NoticeCanSendAt = game->NoticeCanSendAt();
  }
  stateSubscription_ = GameState.Subscribe([this] {
    CanJoinIsDirty = true;
    CanRewardIsDirty = true;
  });
}

void LadderGameData::Set(const Kivra::LadderGame& game) {
  // Folds the 64-bit seed into 32 bits by XOR of its halves: 0x100000002 has the halves 1 and 2
  // and gives 3. The unsigned type keeps the shift from copying the sign bit.
  auto seed = static_cast<std::uint64_t>(game.GameSeed());
  GameSeed = static_cast<std::int32_t>(static_cast<std::uint32_t>(seed ^ seed >> 32));
  GameState = game.GameState();

  auto& storage = BlueprintStorage::Instance();
  std::int32_t fewest = storage.GetConstantInt(Kivra::Blueprint::ConstantType::LadderGameSlotCountDefault);
  // MaxSlotCount is raised to the default first, because std::clamp needs a lower bound that is
  // not above the upper one. With a default of 4, a message with 0 for both gives 4 and 4.
  MaxSlotCount = std::max<std::int32_t>(game.MaxSlotCount(), fewest);
  SlotCount = std::clamp<std::int32_t>(game.SlotCount(), fewest, MaxSlotCount.Value());

  auto& fees = *storage.Tables.LadderGameFee;
  // A fee number of 0 selects the last entry of the table. An empty table is ruled out first, as
  // std::prev would have no entry to go back to.
  FeeRef =
      game.FeeRef() != 0 || fees.Records().empty() ? fees.Item(game.FeeRef()) : std::prev(fees.Records().end())->second;
  FeeItemCount = game.FeeItemCount();
  // QtyMin is applied last and wins if it exceeds QtyMax, a case that std::clamp does not allow.
  if (FeeRef)
    FeeItemCount = std::max<std::int32_t>(std::min<std::int32_t>(FeeItemCount, FeeRef->QtyMax()), FeeRef->QtyMin());
  CommissionCollected = game.CommissionCollected();

  // CommissionCollected outlives the single game, so without this each Set() would add another
  // subscription to it.
  slotSubscriptions_.Clear();
  Slots.clear();
  for (auto& record : game.SlotList()) {
    auto slot = std::make_shared<LadderGameSlot>();
    slot->SlotNo = record->SlotNo();
    slot->ItemType = record->ItemType();
    slot->RewardItem = record->RewardItem();
    slot->PlayerID = record->PlayerId();
    slot->Rewarded = record->RewardCollected();
    Slots.push_back(slot);
  }
  CanOpenAt = game.CanOpenAt();
  PlayerTarget = game.PlayerTarget();

  for (auto& slot : Slots) {
    slot->PlayerID.Subscribe([this] { CanJoinIsDirty = true; }).EndWith(slotSubscriptions_);
    slot->Rewarded.Subscribe([this] { CanRewardIsDirty = true; }).EndWith(slotSubscriptions_);
  }
  CommissionCollected.Subscribe([this] { CanRewardIsDirty = true; }).EndWith(slotSubscriptions_);
  // Replacing the slots or PlayerTarget does not set the flags by itself.
  CanJoinIsDirty = true;
  CanRewardIsDirty = true;

  LastSlotCount = SlotCount;
  LastFeeItemCount = FeeItemCount;
  GameCreatedAt.Touch();
}

void LadderGameData::Install(std::int64_t myAvatarID, std::function<bool()> hasJoinPermission) {
  Uninstall();
  AddTo(CanJoinIsDirty.SampleFrame().Subscribe([this, myAvatarID, hasJoinPermission](bool isDirty) {
    if (isDirty) UpdateCanJoin(myAvatarID, hasJoinPermission);
  }));
  AddTo(CanRewardIsDirty.SampleFrame().Subscribe([this, myAvatarID](bool isDirty) {
    if (isDirty) UpdateCanReward(myAvatarID);
  }));
  if (DataManager::Instance().IsInMyTown()) {
    AddTo(CanOpenAt.SampleFrame().Subscribe([this](engine::DateTime canOpenAt) { UpdateCanRenew(canOpenAt); }));
  }
}

void LadderGameData::Uninstall() {
  disposables.Clear();
  renewTimer_.End();
}

bool LadderGameData::Invites(Kivra::LadderGamePlayerTarget whom) const {
  return (static_cast<int>(PlayerTarget.Value()) & static_cast<int>(whom)) != 0;
}

bool LadderGameData::HasPermission() const {
  using Target = Kivra::LadderGamePlayerTarget;
  // A game aimed at neither friends nor guild is open to everyone. If it is aimed at both, one of
  // the two is enough.
  if (!Invites(Target::Friend) && !Invites(Target::Guild)) return true;
  const DataManager& data = DataManager::Instance();
  int relation = static_cast<int>(data.Town->AvatarRelation.Value());
  // Follower means that the owner has added the player as a friend.
  bool isFriend = (relation & static_cast<int>(Kivra::AvatarRelation::Follower)) != 0;
  return (Invites(Target::Friend) && isFriend) ||
         (Invites(Target::Guild) && data.AssoicationData->HasMember(data.Town->ID));
}

bool LadderGameData::HasSlot(std::int64_t playerID) const {
  return std::ranges::any_of(Slots, [=](auto& slot) { return slot->PlayerID.Value() == playerID; });
}

void LadderGameData::UpdateCanJoin(std::int64_t myAvatarID, const std::function<bool()>& hasJoinPermission) {
  constexpr int kMultiple = static_cast<int>(Kivra::LadderGamePlayerTarget::Multiple);
  // Cleared before the computation, so that a change during it can mark the result dirty again.
  CanJoinIsDirty = false;
  bool mayHaveSeveral = (static_cast<int>(PlayerTarget.Value()) & kMultiple) != 0;
  // Player ID 0 finds a free slot. An empty hasJoinPermission counts as permission; otherwise it
  // is asked last, only if everything else allows joining.
  CanJoin = GameState.Value() == Kivra::LadderGameState::Opened && HasSlot(0) &&
            (mayHaveSeveral || !HasSlot(myAvatarID)) && (!hasJoinPermission || hasJoinPermission());
}

void LadderGameData::UpdateCanReward(std::int64_t myAvatarID) {
  CanRewardIsDirty = false;
  bool ownerCanCollect = DataManager::Instance().IsInMyTown() && !CommissionCollected.Value();
  bool playerCanCollect = std::ranges::any_of(
      Slots, [=](auto& slot) { return slot->PlayerID.Value() == myAvatarID && !slot->Rewarded.Value(); });
  CanReward = GameState.Value() == Kivra::LadderGameState::Closed && (ownerCanCollect || playerCanCollect);
}

void LadderGameData::UpdateCanRenew(engine::DateTime canOpenAt) {
  engine::TimeSpan wait = canOpenAt - ServerNow();
  CanRenew = wait.Ticks <= 0;
  // Ends the wait for an earlier CanOpenAt, so that at most one timer is pending.
  renewTimer_.End();
  if (CanRenew.Value()) return;
  // The timer uses another clock than the servers and may end a little early, so this checks again.
  renewTimer_ = engine::Timer(wait.TotalSeconds()).Subscribe([this, canOpenAt] { UpdateCanRenew(canOpenAt); });
}
