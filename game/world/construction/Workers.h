#pragma once

#include "engine/math/Vector.h"

#include <array>
#include <memory>
#include <vector>

class CreatureController;

// The lemurs that work at one building site. They belong to the site's controller, and stay when its model changes.
class Workers {
 public:
  using List = std::vector<std::shared_ptr<CreatureController>>;

  // The tools of a worker and the work that it shows. The roofer is lifted together with the rising roof.
  enum Kit { kMason, kCarpenter, kRoofer, kCarrier };

  // Returns 0 to 3 in a random order. Used for the sides of the site and for kits, so that no two workers get the same.
  static std::array<int, 4> Deal();
  // Returns the direction from the middle of the site to one of its four sides.
  static engine::Vector3 Side(int side);
  // Makes the worker appear at `from`, run to `post` and begin to work. Does nothing if the worker has appeared
  // already.
  static void Send(CreatureController& worker, const engine::Vector3& from, const engine::Vector3& post, int kit);

  // Creates `count` workers, which are not visible yet. Returns false and changes nothing if there are workers already.
  bool Hire(int count);
  void Dismiss();
  const List& All() const { return lemurs_; }

 private:
  List lemurs_;
};
