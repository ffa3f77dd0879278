#pragma once

#include "engine/reactive/ReactiveValue.h"

#include <functional>

namespace engine {
class Component;
}

// What the signs that float over things share, be they widgets or models.
namespace FloatingSign {

// For as long as the sign lives, it grows in or shrinks away by the UIPropTweenShowHide beside it, a frame after the
// player has turned to something else or gone through a door, or after its own flag was set.
void ShowWhile(engine::Component* sign, engine::ReactiveValue<bool>& viewIsDirty, std::function<bool()> isSeen);
// The player is on that side of the door, and not in the bird's-eye view.
bool IsInView(bool isOutdoor);

}  // namespace FloatingSign
