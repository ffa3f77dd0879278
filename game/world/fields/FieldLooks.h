#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"

#include <cstdint>
#include <string_view>

namespace engine {
class SceneObject;
}

// Functions for the looks of plots, crops and trees. They accept nullptr for the part or the model.
namespace FieldLooks {

using engine::SceneObject;

void SetActive(SceneObject* part, bool active);
// Makes the part opaque and gives it its full height again, after a fade that may have been interrupted.
void Restore(SceneObject* part);

// PowderNode() returns the glitter with this number, or nullptr. PlayUsePowder() plays the puff of stardust that was
// just strewn.
SceneObject* PowderNode(const SceneObject* model, std::int32_t number);
void PlayUsePowder(const SceneObject* model);

// Creates the sign that asks for water, and calls `update` whenever the state of the interface changes.
void SpawnHelpCue(engine::Ref<SceneObject>& cue, std::string_view name, SceneObject* parent, Core::Action<> update);
// Shows the sign if it is wanted and the player is not in the bird's-eye view.
void ShowHelpCue(SceneObject* cue, bool isWanted);
// Shows the picture of the player who has helped, unless `icon` exists already. Removes it if helperID is 0.
void ShowHelper(engine::Ref<SceneObject>& icon, std::int64_t helperID, SceneObject* target, float height,
                std::int32_t guildFarmNo = 0);

}  // namespace FieldLooks
