#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"

#include <string>
#include <string_view>

namespace engine {
class SceneObject;
}

// Effects that are shown when something is put down or finished. Buildings, workshops and ranches share them and pass
// different numbers.
namespace Construction {

using Object = engine::Ref<engine::SceneObject>;

// Shows an effect at this place in the town. Returns nullptr if there is no such effect.
engine::SceneObject* SpawnEffect(std::string_view name, const engine::Vector3& position);
void PlayDust(std::string_view name, const engine::Vector3& position);
void PlayFireworks(std::string_view name, const engine::Vector3& position);
// Return the name of the dust effect for something that is `width` cells wide: when it is put down, and while its
// scaffold rises.
std::string_view PlaceEffectByWidth(int width);
std::string RisingEffectByWidth(int width);
void PlayCompleteSound(engine::SceneObject* target);

// Numbers for Sink() and Shrink(). Both show the finished model, which starts at half its size and grows, while its
// scaffold sinks by `depth` or shrinks. All speeds are per second.
struct Unveiling {
  float depth, heightSpeed;
  float scaleUpSpeed, scaleDownSpeed;
};
engine::Routine Sink(Object scaffold, Object model, Unveiling numbers);
engine::Routine Shrink(Object scaffold, Object model, Unveiling numbers);
// Resets scaffold and model before they go back to their pools, also when Sink() or Shrink() was interrupted. Either
// may be nullptr.
void Restore(engine::SceneObject* scaffold, engine::SceneObject* model);

// Does nothing if `part` is nullptr.
void SetLocalHeight(engine::SceneObject* part, float height);

}  // namespace Construction
