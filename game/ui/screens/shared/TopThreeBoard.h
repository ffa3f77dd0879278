#pragma once

#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <cstdint>
#include <deque>
#include <memory>
#include <string>
#include <vector>

// Who leads in a game: the first three, each on a slot of their own that moves with them when they change places.
class TopThreeBoard : public PopupBaseType0 {
 public:
  void Start() override;

 protected:
  struct Player {
    std::int64_t avatarID = 0;
    std::int32_t rank = 0, score = 0;  // who has no score yet is not shown
    std::string name;
  };
  // From one place to another; anything but 1 to 3 is off the board.
  struct Move {
    std::int64_t avatarID = 0;
    std::int32_t from = 0, to = 0;
  };

  // The notes that the game's data keep for the board; they are used up.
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

  // All of the game, the first one first.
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
