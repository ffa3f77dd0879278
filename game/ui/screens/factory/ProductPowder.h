#pragma once

#include "engine/scene/Ref.h"
#include "schema/wire/Forward.h"

namespace engine {
class SceneObject;
}

// The glitter of a product, which depends on how much lucky powder was used on it.
namespace ProductPowder {

// Shows the effect for the product instead of `shown`, the previous one. All effects are children of `effects`.
void Show(const Kivra::FactoryProduct* product, engine::SceneObject* effects, engine::Ref<engine::SceneObject>& shown);

}  // namespace ProductPowder
