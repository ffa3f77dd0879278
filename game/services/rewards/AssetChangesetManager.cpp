/*
 * Brings the shown values up to date by applying queued deltas once the effects they wait for have
 * ended. Enqueue() stores a change in `changes` under a rising id and puts the id into waitingQ.
 * Update() passes the ids to Look(), which either applies the change through ApplyFX() or parks
 * the id in deltasInProgress for the next update. AssignFX() and UnassignFX() mark the span in
 * which an effect holds its changes back. Flush() skips the waiting and finishes with ResetFX(),
 * while Clear() drops the queue unapplied.
 */
#include "game/services/rewards/AssetChangesetManager.h"

#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/SaturatedSum.h"
#include "game/services/rewards/AssetChangeBase.h"
#include "schema/design/Level.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Guild.h"
#include "schema/wire/GuildRace.h"
#include "schema/wire/Level.h"
#include "schema/wire/Money.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Specialty.h"
#include "schema/wire/Ticket.h"

#include <algorithm>
#include <utility>

// Callbacks that watch the shown values may call Enqueue() or Flush() while this runs.
void AssetChangesetManager::Update() {
  // Parked ids are older than the waiting ones, so they go first. The list is swapped out because
  // Look() parks ids in it again, which would otherwise grow the vector under the loop.
  for (std::int64_t id : std::exchange(deltasInProgress, {})) Look(id);
  while (!waitingQ.empty()) {
    std::int64_t id = waitingQ.front();
    // Popped before Look(), since a callback may add to the queue or clear it. A change added that
    // way is still looked at in this update.
    waitingQ.pop_front();
    Look(id);
  }
}

static bool IsExperience(const AssetChangeBase& change) {
  return change.changeType == AssetChangeTypes::Exp || change.changeType == AssetChangeTypes::Level;
}

// Raises the shown experience to the real one. It can be too low after a new level has reset the gauge.
static void FillGauge() {
  auto me = DataManager::Instance().MyAvatar;
  // Works only once the shown level has caught up, as experience of different levels cannot be
  // compared. The gauge is never lowered: shown 20 and real 35 give 35, but shown 40 and real 35
  // stay 40.
  if (me && me->FXLevel == me->Level) me->Stat->FxExp = std::max(me->Stat->FxExp, me->Stat->Exp());
}

void AssetChangesetManager::Look(std::int64_t id) {
  auto found = changes.find(id);
  // An id can outlive its change: a Flush() from a callback empties `changes` while Update() still
  // walks its own list of ids.
  if (found == changes.end()) return;
  // A new level resets the gauge when it is shown. What was queued after it has to wait: experience would be lost, and
  // the next level would be replaced by this lower one.
  auto isLevel = [](const auto& earlier) { return earlier.second->changeType == AssetChangeTypes::Level; };
  // The map is sorted by id, so the range before `found` holds what was queued earlier. If level
  // change 4 waits for an effect and experience change 5 does not, 5 is still parked until 4 has
  // been shown.
  bool isBehindALevel = IsExperience(*found->second) && std::any_of(changes.begin(), found, isLevel);
  if (isBehindALevel || IsInProgress(found->second->fxID)) return deltasInProgress.push_back(id);
  // Taken out of the map before it is applied, so that a Flush() from a callback cannot apply it a
  // second time.
  auto landed = std::move(changes.extract(found).mapped());
  ApplyFX(*landed);
  auto isOnItsWay = [](const auto& change) { return IsExperience(*change.second); };
  if (IsExperience(*landed) && std::ranges::none_of(changes, isOnItsWay)) FillGauge();
}

// Kind must match the changeType that the caller has switched on, as the static_cast checks
// nothing at run time.
template <class Kind>
static const auto& SourceOf(const AssetChangeBase& change) {
  return *static_cast<const Kind&>(change).changeSrc;
}

static void CountOn(engine::ReactiveValue<std::int32_t>& shown, std::int32_t delta) {
  shown = SaturatedSum(shown.Value(), delta);
}

static void CountOn(StorageStuffData& storage, std::int64_t delta) {
  storage.FxTotalCount = SaturatedSum(storage.FxTotalCount, delta);
  storage.FxChangedAt.Touch();
}

void AssetChangesetManager::ApplyFX(const AssetChangeBase& change) {
  auto me = DataManager::Instance().MyAvatar;
  if (!me) return;
  switch (change.changeType) {
    case AssetChangeTypes::Exp:
      // Compares with the real level. Experience queued at level 4 is dropped once the player is
      // at level 5, where the level change sets the gauge instead.
      if (me->Level != static_cast<const AssetChangeExp&>(change).level) return;
      me->Stat->FxExp = SaturatedSum(me->Stat->FxExp, SourceOf<AssetChangeExp>(change).DeltaExp());
      return;
    case AssetChangeTypes::Level: {
      // A level change carries its own starting experience, so FxExp is set and not added to.
      // Without a design row the gauge keeps its old maximum.
      const auto& level = SourceOf<AssetChangeLevel>(change);
      me->FXLevel = level.NewLevel();
      if (auto row = Designs().UserLevel->Item(level.NewLevel())) me->Stat->FxMaxExp = row->Exp();
      me->Stat->FxExp = level.NewExp();
      return;
    }
    case AssetChangeTypes::LevelAction:
      if (const auto& action = static_cast<const AssetChangeLevelAction&>(change).action) action();
      return;
    case AssetChangeTypes::Coin:
      return CountOn(me->Money->FxCoin, SourceOf<AssetChangeCoin>(change).DeltaCoin());
    case AssetChangeTypes::Crystal:
      return CountOn(me->Money->FxCrystal, SourceOf<AssetChangeCrystal>(change).DeltaCrystal());
    case AssetChangeTypes::Heart:
      return CountOn(me->Money->FxHeart, SourceOf<AssetChangeHeart>(change).DeltaHeart());
    case AssetChangeTypes::StorageSiloCount:
      return CountOn(*me->Seed, SourceOf<AssetChangeSiloCount>(change).DeltaItemCount());
    case AssetChangeTypes::StorageBarnCount:
      return CountOn(*me->Stuff, SourceOf<AssetChangeBarnCount>(change).DeltaItemCount());
    case AssetChangeTypes::TicketItemCount:
      // No count is changed for tickets; the touch alone reports the change.
      me->Ticket->FxChangedAt.Touch();
      return;
    case AssetChangeTypes::SpecialtyItemCount:
      me->Specialty->FxChangedAt.Touch();
      return;
    case AssetChangeTypes::Equip:
      return;
    default:
      DCon::LogWarning("No support change type");
  }
}

std::int64_t AssetChangesetManager::AssignFX() {
  // Ids start at 1, so a change with fxID 0 is never held back.
  fxInProgress.insert(++lastFxID);
  return lastFxID;
}

void AssetChangesetManager::UnassignFX(std::int64_t fxID) { fxInProgress.erase(fxID); }

bool AssetChangesetManager::IsInProgress(std::int64_t fxID) const { return fxInProgress.contains(fxID); }

std::int64_t AssetChangesetManager::Enqueue(std::shared_ptr<AssetChangeBase> change) {
  changes[++lastID] = std::move(change);
  waitingQ.push_back(lastID);
  return lastID;
}

void AssetChangesetManager::Flush() {
  // Raised first, so that a basket noted before this call already fails IsShown() for callbacks
  // that run in the loop below.
  flushes_++;
  // Swapped out so that a callback can enqueue without disturbing the loop. What it adds is
  // discarded below, and ResetFX() has the last word.
  auto waiting = std::exchange(changes, {});
  for (const auto& [id, change] : waiting) ApplyFX(*change);
  changes.clear();
  waitingQ.clear();
  deltasInProgress.clear();
  if (auto me = DataManager::Instance().MyAvatar) me->ResetFX();
}

// The basket carries the flush count of its last Note(). Noted at 2, it counts as shown until a
// Flush() makes the count 3.
bool AssetChangesetManager::IsShown(const AssetBasketData& basket) const { return basket.shownAfterFlush == flushes_; }

AssetBasketData& AssetChangesetManager::Note(AssetBasketData& basket) const {
  basket.shownAfterFlush = flushes_;
  return basket;
}

void AssetChangesetManager::Clear() {
  lastID = 0;
  deltasInProgress.clear();
  waitingQ.clear();
  changes.clear();
  fxInProgress.clear();
}

// Each entry yields at most one change: the first of coin, crystal and heart that is set. Separate
// effect ids let each currency wait for its own effect.
void AssetChangesetManager::EnqueueMoneyFX(const List<Kivra::AvatarMoneyChangeBase>& list, std::int64_t coinFxID,
                                           std::int64_t crystalFxID, std::int64_t heartFxID) {
  for (const auto& change : list) {
    if (const auto& coin = change->AvatarMoneyChangeCoin()) {
      Enqueue(std::make_shared<AssetChangeCoin>(coinFxID, coin));
    } else if (const auto& crystal = change->AvatarMoneyChangeCrystal()) {
      Enqueue(std::make_shared<AssetChangeCrystal>(crystalFxID, crystal));
    } else if (const auto& heart = change->AvatarMoneyChangeHeart()) {
      Enqueue(std::make_shared<AssetChangeHeart>(heartFxID, heart));
    }
  }
}

void AssetChangesetManager::EnqueueExpFX(const std::shared_ptr<Kivra::AvatarLevelChangeExp>& exp, std::int32_t level,
                                         std::int64_t fxID) {
  if (!exp) return;
  auto change = std::make_shared<AssetChangeExp>(fxID, exp);
  change->level = level;
  Enqueue(change);
}

// The level is carried along the list, so that experience is tagged with the level it belongs to.
// Starting at level 4, the entries +10, level 5, +20 queue the first experience with 4 and the
// second with 5.
void AssetChangesetManager::EnqueueLevelFX(std::int32_t currentLevel, const List<Kivra::AvatarLevelChangeBase>& list,
                                           std::int64_t fxID) {
  for (const auto& change : list) {
    if (const auto& level = change->AvatarLevelChangeLevel()) {
      Enqueue(std::make_shared<AssetChangeLevel>(fxID, level));
      currentLevel = level->NewLevel();
    } else {
      EnqueueExpFX(change->AvatarLevelChangeExp(), currentLevel, fxID);
    }
  }
}

// Only a count change is queued; other silo changes add nothing.
void AssetChangesetManager::EnqueueSiloFX(const Kivra::SiloChangeBase& change, std::int64_t fxID) {
  if (const auto& count = change.SiloItemChangeCount()) Enqueue(std::make_shared<AssetChangeSiloCount>(fxID, count));
}

void AssetChangesetManager::EnqueueSiloFX(const List<Kivra::SiloChangeBase>& list, std::int64_t fxID) {
  for (const auto& change : list) EnqueueSiloFX(*change, fxID);
}

void AssetChangesetManager::EnqueueBarnFX(const Kivra::BarnChangeBase& change, std::int64_t fxID) {
  if (const auto& count = change.BarnItemChangeCount()) Enqueue(std::make_shared<AssetChangeBarnCount>(fxID, count));
}

void AssetChangesetManager::EnqueueBarnFX(const List<Kivra::BarnChangeBase>& list, std::int64_t fxID) {
  for (const auto& change : list) EnqueueBarnFX(*change, fxID);
}

void AssetChangesetManager::EnqueueTicketFX(const Kivra::TicketChangeBase& change, std::int64_t fxID) {
  if (const auto& count = change.TicketItemChangeCount())
    Enqueue(std::make_shared<AssetChangeTicketItemCount>(fxID, count));
}

void AssetChangesetManager::EnqueueTicketFX(const List<Kivra::TicketChangeBase>& list, std::int64_t fxID) {
  for (const auto& change : list) EnqueueTicketFX(*change, fxID);
}

void AssetChangesetManager::EnqueueSpecialtyFX(const Kivra::SpecialtyChangeBase& change, std::int64_t fxID) {
  if (const auto& count = change.SpecialtyItemChangeCount())
    Enqueue(std::make_shared<AssetChangeSpecialtyItemCount>(fxID, count));
}

void AssetChangesetManager::EnqueueSpecialtyFX(const List<Kivra::SpecialtyChangeBase>& list, std::int64_t fxID) {
  for (const auto& change : list) EnqueueSpecialtyFX(*change, fxID);
}

void AssetChangesetManager::EnqueueGuildFX(const List<Kivra::GuildChangeBase>& list, std::int64_t fxID) {
  for (const auto& change : list) {
    if (const auto& exp = change->GuildChangeExp()) Enqueue(std::make_shared<AssetChangeGuildExp>(fxID, exp));
  }
}

void AssetChangesetManager::EnqueueGuildRaceFX(const List<Kivra::GuildRaceChangeBase>& list, std::int64_t fxID) {
  for (const auto& change : list) {
    if (const auto& score = change->GuildRaceChangeScore()) {
      Enqueue(std::make_shared<AssetChangeGuildRaceScore>(fxID, score));
    }
  }
}

void AssetChangesetManager::EnqueueEquiptFX(const std::shared_ptr<Kivra::EquipItem>& item, std::int64_t fxID) {
  if (item) Enqueue(std::make_shared<AssetChangeEquip>(fxID, item));
}

// The delta is added as it comes, so spending 5 crystals takes -5. The basket and the queue get
// the same amount, and effect id 0 means that no effect delays it.
void AssetChangesetManager::EnqueueConsumeCrystal(AssetBasketData& basket, std::int32_t delta) {
  if (delta == 0) return;
  Note(basket).AddCrystal(delta);
  auto spent = std::make_shared<Kivra::AvatarMoneyChangeCrystal>();
  spent->SetDeltaCrystal(delta);
  Enqueue(std::make_shared<AssetChangeCrystal>(0, spent));
}

void AssetChangesetManager::EnqueueConsumeHeart(AssetBasketData& basket, std::int32_t delta) {
  if (delta == 0) return;
  Note(basket).AddHeart(delta);
  auto spent = std::make_shared<Kivra::AvatarMoneyChangeHeart>();
  spent->SetDeltaHeart(delta);
  Enqueue(std::make_shared<AssetChangeHeart>(0, spent));
}
