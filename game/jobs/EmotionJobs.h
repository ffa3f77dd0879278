#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

class CharacterBase;

// Emotions of the players in the town.
namespace Jobs {

// Goes to whom it is meant for, or to the place, and plays it there; with a word to it when it speaks.
engine::Routine SyncEmotion(std::int64_t avatarID, std::shared_ptr<Kivra::Blueprint::Emotion> emotion, float angle,
                            engine::Ref<CharacterBase> actee, engine::Vector2 targetPos, bool speak);

}  // namespace Jobs
