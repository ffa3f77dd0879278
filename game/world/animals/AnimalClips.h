#pragma once

#include <string>

namespace engine {
class Animation;
}

// Animation functions that wild animals, livestock, creatures and fish share.
namespace AnimalClips {

// Adds the clips of a set if the animation `player` has no clips. Animals of the same build share a set. Returns
// whether clips were added.
bool AddSet(engine::Animation& player, int bundleNumber, const std::string& setName);
// Fades over to the clip, or starts it at once if `reset` is true. Returns the seconds after which the next clip should
// start, or 0 if there is no such clip.
float Change(engine::Animation& player, const std::string& clip, bool reset, float normalizedTime, float crossFadeTime);

}  // namespace AnimalClips
