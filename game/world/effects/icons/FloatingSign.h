#pragma once

#include "engine/reactive/ReactiveValue.h"

#include <functional>

namespace engine {
class Component;
}

// Functions for signs that float over things, both widgets and models.
namespace FloatingSign {

// Shows the sign while `isSeen` returns true, through the UIPropTweenShowHide on the same object. `isSeen` is called
// one frame after the state of the interface or the scene has changed, or `viewIsDirty` was set. Ends with the sign.
void ShowWhile(engine::Component* sign, engine::ReactiveValue<bool>& viewIsDirty, std::function<bool()> isSeen);
// Whether the player is outdoors (or indoors, if `isOutdoor` is false) and not in the bird's-eye view.
bool IsInView(bool isOutdoor);

}  // namespace FloatingSign
