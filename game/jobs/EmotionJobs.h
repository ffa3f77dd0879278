#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

class CharacterBase;

// Jobs for the emotions that the players in the town show.
namespace Jobs {

// Makes the avatar walk to `actee`, or to `targetPos` if `actee` is nullptr, and play the emotion there. If `speak` is
// true, the avatar also says the emotion's line.
engine::Routine SyncEmotion(std::int64_t avatarID, std::shared_ptr<Kivra::Blueprint::Emotion> emotion, float angle,
                            engine::Ref<CharacterBase> actee, engine::Vector2 targetPos, bool speak);

}  // namespace Jobs
