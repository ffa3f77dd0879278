#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveList.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stream.h"
#include "engine/thrift/OrderedMap.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

enum class LemurGameState : std::int32_t { None, Idle, Joinable, Ready, Playing, Finished, Rewardable };

// A player of the lemur game.
class LemurGamePlayerData {
 public:
  explicit LemurGamePlayerData(const Kivra::LemurGamePlayer& player);

  engine::ReactiveValue<std::int64_t> PlayerID;
  engine::ReactiveValue<std::int32_t> Rank, PrevRank;  // from 1; 0 before the first hit
  engine::ReactiveValue<std::string> Nickname;
  engine::ReactiveList<std::int16_t> SmashedGems;
  engine::ReactiveValue<std::int32_t> TotalScore;
  engine::ReactiveValue<bool> Rewarded;
};

// A gem that lies on the field for a while.
class LemurGemData {
 public:
  LemurGemData(std::int32_t gemNo, std::int32_t gemRefID, GridPos pos, std::int32_t slotIndex,
               engine::DateTime gameStartAt, engine::TimeSpan spawnOffset, bool isBroken);

  std::shared_ptr<Kivra::GrSize> Area() const;
  std::shared_ptr<Kivra::Vector2f> PivotOffset() const;
  bool HasEnoughTimeToSpawn() const;

  ::InstanceID InstanceID;
  std::shared_ptr<Kivra::Blueprint::LemurGem> LemurGemRef;
  ::GridPos GridPos;
  std::int32_t SlotIndex;  // of the cell, within the field
  engine::DateTime SpawnAt, DespawnAt;
  bool IsBroken;  // by the player, before the field was laid out
};

// The lemur game of a town: while the lemur dances, gems appear around it, and the players smash as many as they can.
// The servers time the game and judge the hits; the gems lie at the same places for everybody.
class LemurGameData final : public LockableBase {
 public:
  // What happened to somebody who is or was among the first three; -1 for a place beyond them.
  struct RankChange {
    std::int64_t AvatarID = 0;
    std::int32_t PrevRank = 0, FinalRank = 0;
  };
  using Player = std::shared_ptr<LemurGamePlayerData>;

  LemurGameData();

  void NewGame(const std::shared_ptr<Kivra::LemurGame>& game);
  void NewPlayer(const Player& player);
  void UpdateMyGemQtys();
  void SortRecord(bool trackTopRankChanges);
  static bool IsBrokenGem(std::int32_t gemNo, const Player& player);
  void GenerateGems();
  LemurGameState GetStateFromTime() const;
  // Whether the player sees the score panels.
  bool HasUIState(LemurGameState state) const;
  void CancelSubscriptions();
  void PrintState() const {}

  std::int32_t MinJoinCount() const;
  std::int32_t MaxJoinCount() const;
  // In cells: the lemur's, and the middle and the size of the field.
  engine::Vector2 LemurPos() const;
  engine::Vector2 GemFieldPos() const;
  engine::Vector2 GemFieldSize() const;
  std::int32_t PlayTimeInSec() const;

  engine::ReactiveValue<LemurGameState> State;
  engine::ReactiveValue<engine::DateTime> JoinStartAt, JoinEndAt, PlayStartAt, PlayEndAt, RewardStartAt, RewardEndAt;
  engine::ReactiveValue<std::int32_t> JoinedCount;
  engine::ReactiveValue<bool> CanStart, CanJoin;  // they follow JoinedCount

  // The player's own.
  engine::ReactiveValue<bool> IsJoined;
  engine::ReactiveValue<std::int32_t> MyScore, MyRank;
  engine::ReactiveValue<std::int32_t> MyGem1Qty, MyGem2Qty, MyGem3Qty, MyGem4Qty;
  // A gem that was hit has flown to its counter.
  engine::Stream<> MyGem1FxFire, MyGem2FxFire, MyGem3FxFire, MyGem4FxFire, OthersGemFxFire;
  engine::Observable<engine::Unit> AnyGemFxFire;

  engine::ReactiveValue<std::int32_t> TotalScore;  // of all players together
  std::vector<Player> Players;
  engine::ReactiveValue<engine::DateTime> LastPlayerAddedAt;  // by this device's clock
  std::vector<std::shared_ptr<RankChange>> TopRankChanges;    // since the game began
  engine::OrderedMap<InstanceID, std::shared_ptr<LemurGemData>> Gems;
  engine::Subscription StateUpdateDisposable, StateTimer;
  engine::ReactiveValue<bool> SimulationMode;  // loading a town leaves the game alone
  std::vector<std::shared_ptr<Kivra::LemurGem>> ScheduledGems;
  std::shared_ptr<Kivra::LemurGameResultInfo> Result;  // of the last game, while the player may collect their reward
  engine::ReactiveValue<engine::DateTime> NoticeCanSendAt;

 private:
  Player FindMyRecord() const;

  engine::SubscriptionSet myRecord_;  // what follows the player's own record
  engine::Subscription joinedCount_;
};
