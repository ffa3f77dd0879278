#pragma once

namespace Reactive {

// Where somebody of the townsfolk is to go. (The beginning of it.)
struct TargetPos {
  float x = 0, y = 0;
};

}  // namespace Reactive
