#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// A fruit tree of the town. It bears fruit several times and then dies.
class TreeData {
 public:
  enum class TreeState { Growing, HasFruit, Dead };

  void Set(std::int32_t treeNo, std::int32_t treeRefID, std::int32_t townRefID);
  void SetGridPos(const Kivra::GrPos& pos);
  void SetTreeState(Kivra::TreeState state, engine::DateTime fruitAt, std::int16_t remainCount, std::int64_t helperID);
  void SetElement(std::int32_t element) { Element = element; }
  void SetLuckyPowder(std::int32_t luckyPowder, std::int32_t count);
  void SetPlayUseEffect(bool play) { PlayUseEffect = play; }

  TreeState State() const;
  bool IsWilted() const { return isDead_; }

  std::int32_t ID = 0;
  std::shared_ptr<Kivra::Blueprint::Tree> TreeRef;
  std::int32_t TownRefID = 0;
  ::GridPos GridPos;
  engine::DateTime FruitAt;
  std::int16_t RemainCount = 0;  // harvests left
  std::int64_t HelperID = 0;     // the avatar who has watered the tree, 0 if none
  std::int32_t Element = 0;
  std::int32_t LuckyPowder = 0;
  std::int32_t LuckyPowderCount = 0;
  bool PlayUseEffect = false;  // whether to show that stardust has just been used

 private:
  bool isDead_ = false;
};
