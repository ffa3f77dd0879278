/*
 * Keeps a small pool of slots and lends them to the players in the first places. A slot is either
 * in freeSlots or tied to a player in leaders_, and it returns to the pool when that player
 * leaves. ShowAll() rebuilds everything from Players(), while Follow() applies single moves and
 * animates slots that are already shown. ShowAll() fills the pool from the children of
 * viewTransform, so it must run before Follow() can show anyone.
 */
#include "game/ui/screens/shared/TopThreeBoard.h"

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

#include <algorithm>

namespace {

constexpr std::size_t kLeaders = 3;

bool IsOnBoard(std::int32_t rank) { return rank >= 1 && rank <= static_cast<std::int32_t>(kLeaders); }
// Ranks are 35 apart, downwards from 0: rank 1 is at 0, rank 2 at -35 and rank 3 at -70.
float HeightOfRank(std::int32_t rank) { return static_cast<float>(35 - 35 * rank); }
void PutAtRank(engine::SceneObject& slot, std::int32_t rank) { slot.SetLocalPosition({0, HeightOfRank(rank), 0}); }

}  // namespace

void TopThreeBoard::Start() { SetupViewTransform(object->At("Child")); }

void TopThreeBoard::ShowAll() {
  // Every child goes back to the pool below, so the old ties must be cleared first, or two players
  // could hold one slot.
  leaders_.clear();
  freeSlots.clear();
  for (engine::SceneObject* slot : viewTransform->Children()) FreeSlot(*slot);
  std::vector<Player> players = Players();
  // Relies on the players being sorted by rank: the loop ends at the first one without a score.
  for (std::size_t i = 0; i < std::min(kLeaders, players.size()) && players[i].score > 0; i++) {
    Slot slot = IsOnBoard(players[i].rank) ? GetNewSlot(players[i].avatarID) : nullptr;
    if (!slot) continue;
    UpdateSlot(*slot, players[i]);
    PutAtRank(*slot, players[i].rank);
  }
}

// The changes may come one by one, so that two players share a place for a moment. Therefore a slot belongs to a player
// and not to a place.
void TopThreeBoard::Follow(const std::vector<Move>& moves) {
  if (moves.empty()) return;
  // Those who leave go first, in a pass of their own, so that their slots are free for newcomers.
  // If the move to rank 3 is listed before the one to rank 4, the newcomer would otherwise find no
  // slot.
  for (const Move& move : moves) {
    if (!IsOnBoard(move.to)) Leave(move.avatarID);
  }
  std::vector<Player> players = Players();
  for (const Move& move : moves) {
    auto player = std::ranges::find(players, move.avatarID, &Player::avatarID);
    if (!IsOnBoard(move.to) || player == players.end() || player->score <= 0) continue;
    if (Slot shown = SlotOf(move.avatarID)) {
      UpdateSlot(*shown, *player);
      if (move.from == move.to) {
        // UpdateSlot() has just cancelled a movement that may have been half done, so the slot is
        // set to its place even though the rank is the same.
        PutAtRank(*shown, move.to);
      } else {
        engine::Tweens::MoveLocalY(shown.Get(), HeightOfRank(move.to), 0.2f);
      }
    } else if (Slot slot = GetNewSlot(move.avatarID)) {
      UpdateSlot(*slot, *player);
      PutAtRank(*slot, move.to);
    }
  }
}

TopThreeBoard::Slot TopThreeBoard::SlotOf(std::int64_t avatarID) const {
  auto leader = std::ranges::find(leaders_, avatarID, &Leader::avatarID);
  return leader == leaders_.end() ? nullptr : leader->slot;
}

TopThreeBoard::Slot TopThreeBoard::GetNewSlot(std::int64_t avatarID) {
  // With all slots lent out the caller gets nullptr and must skip the player.
  if (freeSlots.empty()) return nullptr;
  Slot slot = freeSlots.front();
  freeSlots.pop_front();
  leaders_.push_back({avatarID, slot});
  return slot;
}

void TopThreeBoard::UpdateSlot(engine::SceneObject& slot, const Player& player) const {
  engine::Tweens::Cancel(&slot);
  Write(slot, player);
  slot.SetActive(true);
}

void TopThreeBoard::FreeSlot(engine::SceneObject& slot) {
  engine::Tweens::Cancel(&slot);
  slot.SetActive(false);
  freeSlots.emplace_back(&slot);
}

void TopThreeBoard::Leave(std::int64_t avatarID) {
  // The slot must be freed before the entry is erased, because SlotOf() finds it through leaders_.
  if (Slot slot = SlotOf(avatarID)) FreeSlot(*slot);
  std::erase_if(leaders_, [avatarID](const Leader& leader) { return leader.avatarID == avatarID; });
}
