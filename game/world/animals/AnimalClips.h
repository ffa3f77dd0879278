#pragma once

#include <string>

namespace engine {
class Animation;
}

// What wild animals, livestock, creatures and fish do alike with their clips.
namespace AnimalClips {

// Animals of one build share their clips. A player that has none gets those of the set; whether it did.
bool AddSet(engine::Animation& player, int bundleNumber, const std::string& setName);
// Turns to the clip, or with `reset` jumps to it. Gives the seconds after which the next one should be asked for; 0
// when there is no such clip.
float Change(engine::Animation& player, const std::string& clip, bool reset, float normalizedTime, float crossFadeTime);

}  // namespace AnimalClips
