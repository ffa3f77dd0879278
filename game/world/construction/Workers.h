#pragma once

#include "engine/math/Vector.h"

#include <array>
#include <memory>
#include <vector>

class CreatureController;

// The lemurs that work at one building site. They belong to its controller, and stay while its looks change.
class Workers {
 public:
  using List = std::vector<std::shared_ptr<CreatureController>>;

  // What a worker has and does. The one on the roof rides up with it.
  enum Kit { kMason, kCarpenter, kRoofer, kCarrier };

  // 0 to 3 in a random order: sides of the site, or kits, of which no two workers have the same.
  static std::array<int, 4> Deal();
  // From the middle of the site to one of its four sides.
  static engine::Vector3 Side(int side);
  // It appears, runs to its post and sets to work. Nothing happens to one that is there already.
  static void Send(CreatureController& worker, const engine::Vector3& from, const engine::Vector3& post, int kit);

  // So many, not yet to be seen. False, and nothing changes, while there are some.
  bool Hire(int count);
  void Dismiss();
  const List& All() const { return lemurs_; }

 private:
  List lemurs_;
};
