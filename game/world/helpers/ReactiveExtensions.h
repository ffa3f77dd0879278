/*
 * Converts a path's target position to an engine vector, keeping x and y.
 */
#pragma once

#include "engine/math/Vector.h"
#include "game/world/paths/TargetPos.h"

namespace ReactiveExtensions {

inline engine::Vector2 ToEngineVector2(const Reactive::TargetPos& targetPos) { return {targetPos.x, targetPos.y}; }

}  // namespace ReactiveExtensions
