/*
 * Stores what the servers report about a tree and derives its present state from that and the
 * server time.
 */
#include "game/data/town/production/TreeData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "schema/design/Crop.h"
#include "schema/wire/Tree.h"

void TreeData::Set(std::int32_t treeNo, std::int32_t treeRefID, std::int32_t townRefID) {
  ID = treeNo;
  TreeRef = Designs().Tree->Item(treeRefID);
  TownRefID = townRefID;
}

void TreeData::SetGridPos(const Kivra::GrPos& pos) { GridPos = ToGridPos(pos); }

void TreeData::SetTreeState(Kivra::TreeState state, engine::DateTime fruitAt, std::int16_t remainCount,
                            std::int64_t helperID) {
  // Other states leave isDead_ as it is, since whether there is fruit follows from FruitAt.
  if (state == Kivra::TreeState::Growing) isDead_ = false;
  if (state == Kivra::TreeState::Dead) isDead_ = true;
  FruitAt = fruitAt;
  RemainCount = remainCount;
  HelperID = helperID;
}

void TreeData::SetLuckyPowder(std::int32_t luckyPowder, std::int32_t count) {
  LuckyPowder = luckyPowder;
  LuckyPowderCount = count;
}

TreeData::TreeState TreeData::State() const {
  // Death has to be tested first, because a dead tree's FruitAt may well have passed. Fruit is
  // there from the exact moment of FruitAt on.
  if (isDead_) return TreeState::Dead;
  return FruitAt <= ServerNow() ? TreeState::HasFruit : TreeState::Growing;
}
