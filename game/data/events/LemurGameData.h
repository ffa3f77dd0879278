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
  engine::ReactiveValue<std::int32_t> Rank, PrevRank;  // counted from 1; 0 without a rank
  engine::ReactiveValue<std::string> Nickname;
  engine::ReactiveList<std::int16_t> SmashedGems;
  engine::ReactiveValue<std::int32_t> TotalScore;
  engine::ReactiveValue<bool> Rewarded;
};

// A gem that lies on the field for a limited time.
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
  std::int32_t SlotIndex;  // the number of the gem's cell within the field
  engine::DateTime SpawnAt, DespawnAt;
  bool IsBroken;  // whether the player had smashed the gem before the field was set up
};

// The lemur game of a town. While the lemur dances, gems appear around it, and each player smashes as many as possible.
// The servers set the times and check the hits. The gems are at the same places for all players.
class LemurGameData final : public LockableBase {
 public:
  // A change in the rank of a player who is or was among the first three. -1 is a rank below the third.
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
  // Whether the score panels are shown in this state of the game. Only players who have joined see them, until the game
  // ends.
  bool HasUIState(LemurGameState state) const;
  void CancelSubscriptions();
  void PrintState() const {}

  std::int32_t MinJoinCount() const;
  std::int32_t MaxJoinCount() const;
  // Position of the lemur, and centre and size of the field, in cells.
  engine::Vector2 LemurPos() const;
  engine::Vector2 GemFieldPos() const;
  engine::Vector2 GemFieldSize() const;
  std::int32_t PlayTimeInSec() const;

  engine::ReactiveValue<LemurGameState> State;
  engine::ReactiveValue<engine::DateTime> JoinStartAt, JoinEndAt, PlayStartAt, PlayEndAt, RewardStartAt, RewardEndAt;
  engine::ReactiveValue<std::int32_t> JoinedCount;
  engine::ReactiveValue<bool> CanStart, CanJoin;  // both follow from JoinedCount

  // The player's own state and scores.
  engine::ReactiveValue<bool> IsJoined;
  engine::ReactiveValue<std::int32_t> MyScore, MyRank;
  engine::ReactiveValue<std::int32_t> MyGem1Qty, MyGem2Qty, MyGem3Qty, MyGem4Qty;
  // Sent when a gem that the player smashed has reached its counter, or when another player has smashed one.
  engine::Stream<> MyGem1FxFire, MyGem2FxFire, MyGem3FxFire, MyGem4FxFire, OthersGemFxFire;
  engine::Observable<engine::Unit> AnyGemFxFire;

  engine::ReactiveValue<std::int32_t> TotalScore;  // the sum of all players' scores
  std::vector<Player> Players;
  engine::ReactiveValue<engine::DateTime> LastPlayerAddedAt;  // by this device's clock
  std::vector<std::shared_ptr<RankChange>> TopRankChanges;    // the rank board empties this list
  engine::OrderedMap<InstanceID, std::shared_ptr<LemurGemData>> Gems;
  engine::Subscription StateUpdateDisposable, StateTimer;
  // While true, the servers' data does not replace the game when a town is loaded.
  engine::ReactiveValue<bool> SimulationMode;
  std::vector<std::shared_ptr<Kivra::LemurGem>> ScheduledGems;
  // The result of the last game, for the result screen.
  std::shared_ptr<Kivra::LemurGameResultInfo> Result;
  engine::ReactiveValue<engine::DateTime> NoticeCanSendAt;

 private:
  Player FindMyRecord() const;

  engine::SubscriptionSet myRecord_;  // subscriptions to the player's own record
  engine::Subscription joinedCount_;
};
