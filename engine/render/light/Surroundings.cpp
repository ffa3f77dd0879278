/*
 * Keeps the one shared Surroundings value and registers a reset that restores its defaults in
 * place.
 */
#include "engine/render/light/Surroundings.h"

#include "engine/scene/Scene.h"

namespace engine {

Surroundings& Surroundings::Current() {
  static auto& current = *new Surroundings;
  [[maybe_unused]] static const bool isReset = Scenes::AddToReset([] { current = {}; });
  return current;
}

}  // namespace engine
