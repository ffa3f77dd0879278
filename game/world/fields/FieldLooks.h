#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"

#include <cstdint>
#include <string_view>

namespace engine {
class SceneObject;
}
class ElementStencil;

// What plots, crops and trees show alike. Each does nothing for a part that is missing.
namespace FieldLooks {

using engine::SceneObject;

void SetActive(SceneObject* part, bool active);
// Opaque and of its full height, whatever a fade has left of it.
void Restore(SceneObject* part);
// A line around it in the colour of the element.
void Outline(ElementStencil* stencil, std::int32_t element, bool isShown);

// The glitter of that number, and the puff of powder that has just been strewn.
SceneObject* PowderNode(const SceneObject* model, std::int32_t number);
void PlayUsePowder(const SceneObject* model);

// Makes the sign that asks visitors for water, and has it updated whenever the player turns to something else.
void SpawnHelpCue(engine::Ref<SceneObject>& cue, std::string_view name, SceneObject* parent, Core::Action<> update);
// It is hidden while the player looks at the town from above.
void ShowHelpCue(SceneObject* cue, bool isWanted);
// The picture of the player who has helped: it comes once, and goes when there is nobody.
void ShowHelper(engine::Ref<SceneObject>& icon, std::int64_t helperID, SceneObject* target, float height,
                std::int32_t guildFarmNo = 0);
void Discard(engine::Ref<SceneObject>& object);

}  // namespace FieldLooks
