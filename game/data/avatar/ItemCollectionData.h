#pragma once

#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The collections for whose number of items the player has been rewarded.
class ItemCollectionData final : public LockableBase {
 public:
  using List = std::vector<std::shared_ptr<Kivra::ItemCountCollection>>;

  explicit ItemCollectionData(List counts) : Counts(std::move(counts)) {}

  List Counts;
};
