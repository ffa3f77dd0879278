/*
 * Registers the pond with its spawn point field and gives its object the pond identity at start.
 */
#include "game/world/fish/Pond.h"

#include "engine/scene/Declare.h"
#include "game/world/props/FixedProp.h"

static const engine::Declares<Pond> declaredPond("Pond", [](auto& type) {
  type.Field("pondFishSpawnPoint", &Pond::pondFishSpawnPoint);
});

void Pond::Start() { FixedProp::SetIdentity(object, IdentifierType::Pond); }
