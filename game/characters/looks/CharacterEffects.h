#pragma once

namespace engine {
class SceneObject;
}
struct QualitySetting;

// Functions that the small effects at a character's feet share.
namespace CharacterEffects {

// Returns the child "_FX", which is created if there is none.
engine::SceneObject* GroupOf(engine::SceneObject& character);
// Returns the quality setting. If the scene has no QualityController, all effects are allowed.
const QualitySetting& Quality();

}  // namespace CharacterEffects
