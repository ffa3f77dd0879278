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
  // With `plods`, the animal does not rest between its walks, but stands still during a part of its walk clip. It also
  // finishes its harvest clip.
  bool plods = false;
  bool runs = false;
  bool blinksAtHarvest = false;
};

// Returns the name of the sound that the animals in a ranch of this type make.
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

// No ranch keeps sheep so far. The outfit of a sheep is its wool.
class SheepObject final : public LivestockObject {
 public:
  const LivestockKind& Kind() const override;
  void SetOutfit(int outfitType) override;
};
