#pragma once

#include "tools/asset-packer/stand-ins/craft/Clip.h"

#include <vector>

// All that people can do. A name that begins with "m_" is for men and one with "w_" for women, who both ask for it
// without that beginning. Whoever waits for a clip goes on 0.2 seconds before its end, to fade into the next.
namespace standins::motions {

using Clips = std::vector<Clip>;

// Standing, walking and running: with empty hands, and with a rod held upright.
Clips Gaits();
Clips Poses();  // of mannequins
Clips GaitsWithRod();
// On and off seats and beds, and resting there.
Clips Postures();
// Talking, giving and taking, changing clothes, being glad of a new level.
Clips Manners();
// How somebody who is being made shows off.
Clips Welcomes();
// With the tools of field, wood, beach and mine.
Clips Work();
Clips Fishing();
// One for each emotion, named after it.
Clips Emotions();
Clips Dances();
// For the villagers in cut scenes.
Clips Acting();

}  // namespace standins::motions
