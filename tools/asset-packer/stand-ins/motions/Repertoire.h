#pragma once

#include "tools/asset-packer/stand-ins/craft/Clip.h"

#include <vector>

// All clips that people can play. A name that begins with "m_" is for men and one with "w_" for women; the game leaves
// this beginning out when it asks for a clip. Code that waits for a clip goes on 0.2 seconds before the clip ends, to
// fade into the next.
namespace standins::motions {

using Clips = std::vector<Clip>;

// Standing, walking and running: Gaits with empty hands, GaitsWithRod with a fishing rod held upright.
Clips Gaits();
Clips Poses();  // for mannequins
Clips GaitsWithRod();
// Getting on and off seats and beds, and resting there.
Clips Postures();
// Talking, giving and taking, opening doors, being glad of a new level.
Clips Manners();
// How an avatar shows off while the player creates it.
Clips Welcomes();
// Working with the tools for fields, trees, the beach and the mine.
Clips Work();
Clips Fishing();
// One clip for each emotion, named after the emotion.
Clips Emotions();
Clips Dances();
// Clips for the villagers in cut scenes.
Clips Acting();

}  // namespace standins::motions
