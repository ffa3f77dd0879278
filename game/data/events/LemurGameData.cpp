/*
 * Holds one round of the gem game as the servers describe it. NewGame() takes the times, players
 * and gem schedule, and GenerateGems() must follow it, since it works out the cells from that
 * schedule and PlayStartAt. NewPlayer() subscribes to the player's own record, so that its rank,
 * score and gems flow into the My fields. GetStateFromTime() derives the phase from the stored
 * times and the server clock, without storing it.
 */
#include "game/data/events/LemurGameData.h"

#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/events/TopRanks.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/containers/FindBy.h"
#include "game/foundation/containers/Sequence.h"
#include "schema/design/Constant.h"
#include "schema/design/MiniGame.h"
#include "schema/wire/Common.h"
#include "schema/wire/LemurGame.h"

#include <algorithm>
#include <deque>
#include <map>

using Kivra::Blueprint::ConstantType;

namespace {

engine::Vector2 ConstantPos(ConstantType x, ConstantType y) {
  return {static_cast<float>(ConstantOf(x)), static_cast<float>(ConstantOf(y))};
}

InstanceID GemID(std::int32_t gemNo) { return {IdentifierType::LemurGem, gemNo, 0}; }

}  // namespace

LemurGamePlayerData::LemurGamePlayerData(const Kivra::LemurGamePlayer& player)
    : PlayerID(player.PlayerId()),
      Nickname(player.Nickname()),
      SmashedGems(player.GemNoList()),
      TotalScore(player.PlayerScore()),
      Rewarded(player.Rewarded()) {}

// DespawnAt is computed from LemurGemRef and SpawnAt, so both must stay declared before it in the
// class. An unknown kind of gem lasts 0 seconds.
LemurGemData::LemurGemData(std::int32_t gemNo, std::int32_t gemRefID, ::GridPos pos, std::int32_t slotIndex,
                           engine::DateTime gameStartAt, engine::TimeSpan spawnOffset, bool isBroken)
    : InstanceID(GemID(gemNo)),
      LemurGemRef(Designs().LemurGem->Item(gemRefID)),
      GridPos(pos),
      SlotIndex(slotIndex),
      SpawnAt(gameStartAt + spawnOffset),
      DespawnAt(SpawnAt.AddSeconds(LemurGemRef ? LemurGemRef->DurationSec() : 0)),
      IsBroken(isBroken) {}

std::shared_ptr<Kivra::GrSize> LemurGemData::Area() const { return ToProtocolSize(1, 1); }
std::shared_ptr<Kivra::Vector2f> LemurGemData::PivotOffset() const { return std::make_shared<Kivra::Vector2f>(); }

// More than one second must be left: a gem that goes at 12:00:10 no longer qualifies from 12:00:09
// on.
bool LemurGemData::HasEnoughTimeToSpawn() const { return DespawnAt.AddSeconds(-1) > ServerNow(); }

LemurGameData::LemurGameData()
    : AnyGemFxFire(MyGem1FxFire.Merge(MyGem2FxFire, MyGem3FxFire, MyGem4FxFire, OthersGemFxFire)) {
  joinedCount_ = JoinedCount.Subscribe([this](std::int32_t count) {
    CanStart = count >= MinJoinCount();
    CanJoin = count < MaxJoinCount();
  });
}

std::int32_t LemurGameData::MinJoinCount() const { return ConstantOf(ConstantType::LemurPlayerMin); }

std::int32_t LemurGameData::MaxJoinCount() const { return ConstantOf(ConstantType::LemurPlayerMax); }

engine::Vector2 LemurGameData::LemurPos() const {
  return ConstantPos(ConstantType::LemurCloverPosX, ConstantType::LemurCloverPosY);
}

engine::Vector2 LemurGameData::GemFieldPos() const {
  return ConstantPos(ConstantType::LemurGemFieldPosX, ConstantType::LemurGemFieldPosY);
}

engine::Vector2 LemurGameData::GemFieldSize() const {
  return ConstantPos(ConstantType::LemurGemFieldSizeX, ConstantType::LemurGemFieldSizeY);
}

std::int32_t LemurGameData::PlayTimeInSec() const {
  return static_cast<std::int32_t>((PlayEndAt.Value() - PlayStartAt.Value()).TotalSeconds());
}

void LemurGameData::NewGame(const std::shared_ptr<Kivra::LemurGame>& game) {
  if (!game) return;
  JoinEndAt = game->JoinEndAt();
  PlayStartAt = game->PlayStartAt();
  PlayEndAt = game->PlayEndAt();
  RewardStartAt = game->RewardStartAt();
  RewardEndAt = game->RewardEndAt();
  TotalScore = game->TotalScore();

  // The old record must be let go before the fields are reset, or a later change to it would write
  // into the new game.
  myRecord_.Clear();
  for (auto* mine : {&MyRank, &MyScore, &MyGem1Qty, &MyGem2Qty, &MyGem3Qty, &MyGem4Qty}) *mine = 0;
  IsJoined = false;
  Players.clear();
  for (auto& player : game->PlayerList()) NewPlayer(std::make_shared<LemurGamePlayerData>(*player));
  // Needed for an empty list, for which NewPlayer() does not run.
  JoinedCount = static_cast<std::int32_t>(Players.size());

  TopRankChanges.clear();
  ScheduledGems = game->GemList();
  Gems.clear();
  NoticeCanSendAt = game->NoticeSendStartAt();
}

void LemurGameData::NewPlayer(const Player& player) {
  Players.push_back(player);
  JoinedCount = static_cast<std::int32_t>(Players.size());
  if (player->PlayerID.Value() == DataManager::Instance().MyAvatarID) {
    player->Rank.Subscribe([this](std::int32_t rank) { MyRank = rank; }).EndWith(myRecord_);
    player->TotalScore.Subscribe([this](std::int32_t score) { MyScore = score; }).EndWith(myRecord_);
    player->SmashedGems.CountChanged().Subscribe([this] { UpdateMyGemQtys(); }).EndWith(myRecord_);
    IsJoined = true;
  }
  LastPlayerAddedAt = engine::Clock::LocalNow();
}

LemurGameData::Player LemurGameData::FindMyRecord() const {
  return FirstWhere(Players,
                    [](const auto& player) { return player.PlayerID.Value() == DataManager::Instance().MyAvatarID; });
}

void LemurGameData::UpdateMyGemQtys() {
  Player mine = FindMyRecord();
  if (!mine) return;
  std::map<std::int32_t, std::int32_t> counts;  // number of gems by kind
  // Only gems found in Gems count, so this yields nothing before GenerateGems().
  for (std::int16_t gemNo : mine->SmashedGems) {
    auto gem = GetOrNull(Gems, GemID(gemNo));
    if (gem && gem->LemurGemRef) ++counts[gem->LemurGemRef->ID()];
  }
  engine::ReactiveValue<std::int32_t>* quantities[] = {&MyGem1Qty, &MyGem2Qty, &MyGem3Qty, &MyGem4Qty};
  // Kinds 1 to 4 have a counter. Smashed gems of kinds 1, 1 and 3 set the first counter to 2 and
  // the third to 1. The others keep their values, which is why NewGame() zeroes them.
  for (auto [kind, count] : counts) {
    if (kind >= 1 && kind <= std::ssize(quantities)) *quantities[kind - 1] = count;
  }
}

void LemurGameData::SortRecord(bool trackTopRankChanges) {
  // The ranks are noted once before they change and once after, so this call must stay ahead of
  // the sort.
  if (trackTopRankChanges) NoteTopRanks(Players, TopRankChanges, false);
  // Equal scores keep their order and still get different ranks: 30, 50, 50 becomes 50, 50, 30
  // with ranks 1, 2 and 3. A player without points keeps the rank from before.
  std::ranges::stable_sort(Players, std::greater(), [](const Player& player) { return player->TotalScore.Value(); });
  for (std::size_t i = 0; i < Players.size(); ++i) {
    if (Players[i]->TotalScore.Value() > 0) Players[i]->Rank = static_cast<std::int32_t>(i) + 1;
  }
  if (trackTopRankChanges) NoteTopRanks(Players, TopRankChanges, true);
}

bool LemurGameData::IsBrokenGem(std::int32_t gemNo, const Player& player) {
  return player && std::ranges::find(player->SmashedGems.Items(), gemNo) != player->SmashedGems.end();
}

// All players have to see each gem in the same cell. So the cells are assigned in an order that depends only on the
// start time of the game, and a cell that becomes free goes to the end of the queue.
void LemurGameData::GenerateGems() {
  struct Event {
    std::int32_t second;
    bool isSpawn;
    const Kivra::LemurGem* gem;
  };
  std::vector<Event> events;
  auto scheduled = ScheduledGems;
  // Sorting by start first settles ties in the second sort: a gem from second 5 to 10 comes before
  // one that starts at 10, so its cell is free again before the new gem needs one.
  std::ranges::stable_sort(scheduled, {}, [](const auto& gem) { return gem->CreateOffset(); });
  for (const auto& gem : scheduled) {
    auto kind = Designs().LemurGem->Item(gem->GemRef());
    if (!kind) continue;
    events.push_back({gem->CreateOffset(), true, gem.get()});
    events.push_back({gem->CreateOffset() + kind->DurationSec(), false, gem.get()});
  }
  std::ranges::stable_sort(events, {}, &Event::second);

  const int width = static_cast<int>(GemFieldSize().x), height = static_cast<int>(GemFieldSize().y);
  // The field lies around its centre: with x = 10 and width 5, 5 / -2 is -2, so the columns run
  // from 8 to 12.
  const int left = static_cast<int>(GemFieldPos().x) + width / -2;
  const int bottom = static_cast<int>(GemFieldPos().y) + height / -2;
  const GridPos lemur(static_cast<int>(LemurPos().x), static_cast<int>(LemurPos().y));
  // Cells are numbered row by row: with width 5, index 7 is column 2 of row 1, both counted from
  // 0.
  auto cellOf = [=](int index) { return GridPos(left + index % width, bottom + index / width); };

  std::vector<int> cells;
  for (int index = 0; index < width * height; ++index) {
    if (cellOf(index) != lemur) cells.push_back(index);
  }
  Shuffle(cells, static_cast<std::int32_t>(static_cast<std::uint32_t>(PlayStartAt.Value().Ticks)));
  std::deque<int> free(cells.begin(), cells.end());

  Player mine = FindMyRecord();
  // Plays through the whole schedule at once, so Gems also holds gems that appear later. With the
  // cells 4, 9 and 2 queued, two gems take 4 and 9; when the first goes, the queue is 2, 4.
  for (const Event& event : events) {
    std::int32_t gemNo = event.gem->GemNo();
    if (!event.isSpawn) {
      // A gem skipped at its spawn has no entry and so returns no cell. This relies on Gems being
      // empty at the start, as NewGame() leaves it.
      if (auto gem = GetOrNull(Gems, GemID(gemNo))) free.push_back(gem->SlotIndex);
    } else if (!free.empty()) {  // a gem is skipped if no cell is free
      int index = free.front();
      free.pop_front();
      Gems[GemID(gemNo)] =
          std::make_shared<LemurGemData>(gemNo, event.gem->GemRef(), cellOf(index), index, PlayStartAt.Value(),
                                         engine::TimeSpan::FromSeconds(event.second), IsBrokenGem(gemNo, mine));
    }
  }
}

LemurGameState LemurGameData::GetStateFromTime() const {
  engine::DateTime now = ServerNow();
  // The game has not been started yet.
  if (PlayStartAt.Value() == engine::DateTime()) {
    return JoinEndAt.Value() > now ? LemurGameState::Joinable : LemurGameState::Idle;
  }
  // The end is exclusive, so phases that meet do not overlap: when play ends at 12:01:00, that
  // instant is no longer Playing.
  auto isBetween = [now](const auto& start, const auto& end) { return start.Value() <= now && now < end.Value(); };
  // The later phases are tested first and win if their times overlap.
  if (isBetween(RewardStartAt, RewardEndAt)) return LemurGameState::Rewardable;
  if (isBetween(PlayEndAt, RewardStartAt)) return LemurGameState::Finished;
  if (isBetween(PlayStartAt, PlayEndAt)) return LemurGameState::Playing;
  return PlayStartAt.Value() > now ? LemurGameState::Ready : LemurGameState::Idle;
}

bool LemurGameData::HasUIState(LemurGameState state) const {
  return (state == LemurGameState::Ready || state == LemurGameState::Playing) && IsJoined.Value();
}

void LemurGameData::CancelSubscriptions() {
  StateUpdateDisposable.End();
  StateTimer.End();
  // GetStateFromTime() never returns None, so the next state taken from it is a change.
  State = LemurGameState::None;
}
