#pragma once

#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <cstdint>
#include <deque>
#include <memory>
#include <string>
#include <vector>

// Shows the first three players of a game. Each has a slot that moves when the players change places.
class TopThreeBoard : public PopupBaseType0 {
 public:
  void Start() override;

 protected:
  struct Player {
    std::int64_t avatarID = 0;
    std::int32_t rank = 0, score = 0;  // players without a score are not shown
    std::string name;
  };
  // A player's change from one place to another. Only places 1 to 3 are on the board.
  struct Move {
    std::int64_t avatarID = 0;
    std::int32_t from = 0, to = 0;
  };

  // Returns the changes that the game's data has collected for the board, and empties `changes`.
  template <class Change>
  static std::vector<Move> TakeMoves(std::vector<std::shared_ptr<Change>>& changes) {
    std::vector<Move> moves;
    for (const auto& change : changes) {
      const auto& [avatarID, from, to] = *change;
      moves.push_back({avatarID, from, to});
    }
    changes.clear();
    return moves;
  }

  // Returns all players of the game, sorted by rank.
  virtual std::vector<Player> Players() const = 0;
  virtual void Write(engine::SceneObject& slot, const Player& player) const = 0;

  void ShowAll();
  void Follow(const std::vector<Move>& moves);

 private:
  using Slot = engine::Ref<engine::SceneObject>;
  struct Leader {
    std::int64_t avatarID = 0;
    Slot slot;
  };

  Slot SlotOf(std::int64_t avatarID) const;
  Slot GetNewSlot(std::int64_t avatarID);
  void UpdateSlot(engine::SceneObject& slot, const Player& player) const;
  void FreeSlot(engine::SceneObject& slot);
  void Leave(std::int64_t avatarID);

  std::deque<Slot> freeSlots;
  std::vector<Leader> leaders_;
};
