#pragma once

#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// For each type of item, the last reward that the player has collected for having many of them.
class ItemCollectionData final : public LockableBase {
 public:
  using List = std::vector<std::shared_ptr<Kivra::ItemCountCollection>>;

  explicit ItemCollectionData(List counts) : Counts(std::move(counts)) {}

  List Counts;
};
