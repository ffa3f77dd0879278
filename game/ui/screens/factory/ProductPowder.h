#pragma once

#include "engine/scene/Ref.h"
#include "schema/wire/Forward.h"

namespace engine {
class SceneObject;
}

// A product glitters by how much lucky powder was used on it.
namespace ProductPowder {

// Switches on that one of the effects, which are children of one object, in place of the one that was shown.
void Show(const Kivra::FactoryProduct* product, engine::SceneObject* effects, engine::Ref<engine::SceneObject>& shown);

}  // namespace ProductPowder
