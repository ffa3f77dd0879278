#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"

#include <string>
#include <string_view>

namespace engine {
class SceneObject;
}

// The shows with which something is put down or finished. Buildings, workshops and ranches differ in the numbers only.
namespace Construction {

using Object = engine::Ref<engine::SceneObject>;

// One of the effects, in the town; nothing when there is no such effect.
engine::SceneObject* SpawnEffect(std::string_view name, const engine::Vector3& position);
void PlayDust(std::string_view name, const engine::Vector3& position);
void PlayFireworks(std::string_view name, const engine::Vector3& position);
// The dust for something so many cells wide: when it is put down, and while its scaffold rises.
std::string_view PlaceEffectByWidth(int width);
std::string RisingEffectByWidth(int width);
void PlayCompleteSound(engine::SceneObject* target);

// A finished model grows from half its size, which it has from the first step on, while its scaffold sinks so deep or
// shrinks away. All speeds are a second's.
struct Unveiling {
  float depth, heightSpeed;
  float scaleUpSpeed, scaleDownSpeed;
};
engine::Routine Sink(Object scaffold, Object model, Unveiling numbers);
engine::Routine Shrink(Object scaffold, Object model, Unveiling numbers);
// Undoes what these have done, however far they came, before the two go back to their pools. Either may be absent.
void Restore(engine::SceneObject* scaffold, engine::SceneObject* model);

// Of a part that may be absent.
void SetLocalHeight(engine::SceneObject* part, float height);

}  // namespace Construction
