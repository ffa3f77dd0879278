/*
 * Shows or hides the listed parts of a factory's model together, skipping entries without an
 * object.
 */
#include "game/world/traits/marks/TraitFactoryParts.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TraitFactoryParts> declaredTraitFactoryParts("TraitFactoryParts", [](auto& type) {
  type.Field("parts", &TraitFactoryParts::parts);
});

void TraitFactoryParts::SetActive(bool active) {
  for (const auto& part : parts) {
    if (part) part->SetActive(active);
  }
}
