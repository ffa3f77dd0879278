#pragma once

#include <algorithm>
#include <memory>
#include <vector>

// Adds to `changes` which players enter or leave the first three ranks of a game, for the rank board. Call this before
// the players are sorted, and again with `inOrder` after it. A change holds the player's number, the rank before all
// changes and the present rank.
template <class Player, class Change>
void NoteTopRanks(const std::vector<std::shared_ptr<Player>>& players, std::vector<std::shared_ptr<Change>>& changes,
                  bool inOrder) {
  constexpr int kBeyond = -1;
  for (std::size_t i = 0; i < std::min<std::size_t>(3, players.size()); ++i) {
    Player& player = *players[i];
    int rankNow = inOrder ? player.Rank.Value() : kBeyond;
    auto known = std::ranges::find_if(changes, [&](const auto& change) {
      const auto& [avatarID, rankBefore, finalRank] = *change;
      return avatarID == player.PlayerID.Value();
    });
    if (known != changes.end()) {
      auto& [avatarID, rankBefore, finalRank] = **known;
      finalRank = rankNow;
    } else {
      int rankBefore = inOrder ? kBeyond : player.PrevRank.Value();
      changes.push_back(std::make_shared<Change>(Change{player.PlayerID.Value(), rankBefore, rankNow}));
    }
    player.PrevRank = player.Rank.Value();
  }
}
