#pragma once

#include "game/world/ranches/LivestockObject.h"
#include "schema/design/Forward.h"

#include <string_view>

// How one kind of livestock looks and moves.
struct LivestockKind {
  static constexpr int kAsItIs = -1;
  struct Look {
    int outfit = kAsItIs, eye = kAsItIs;
  };

  Look idle, walk, hungry, produced, harvest;
  engine::Vector2 shadowSize;
  // It never rests, but its walk has a halt in each round; and nothing hurries its harvest.
  bool plods = false;
  bool runs = false;
  bool blinksAtHarvest = false;
};

// The call of the animals that such a ranch keeps.
std::string_view CallOfRanch(Kivra::Blueprint::RanchType type);

class ChickenObject final : public LivestockObject {
 public:
  const LivestockKind& Kind() const override;
};

class CowObject final : public LivestockObject {
 public:
  const LivestockKind& Kind() const override;
};

class PigObject final : public LivestockObject {
 public:
  const LivestockKind& Kind() const override;
};

// No ranch keeps sheep so far. Their outfit is the wool.
class SheepObject final : public LivestockObject {
 public:
  const LivestockKind& Kind() const override;
  void SetOutfit(int outfitType) override;
};
