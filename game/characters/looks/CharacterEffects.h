#pragma once

namespace engine {
class SceneObject;
}
struct QualitySetting;

// What the small effects at a character's feet have in common.
namespace CharacterEffects {

// The child "_FX", which is made when there is none.
engine::SceneObject* GroupOf(engine::SceneObject& character);
// Where there is no controller, everything is allowed.
const QualitySetting& Quality();

}  // namespace CharacterEffects
