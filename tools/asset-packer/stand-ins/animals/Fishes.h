#pragma once

#include "tools/asset-packer/stand-ins/animals/Body.h"

// Fish float around 0/0/0. Their bones are a chain from "bone_fish0" at the head to the tail.
namespace standins::animals {

Body Minnow();
Body Perch();
Body Trout();
Body Carp();
Body Herring();
Body Bream();
Body Eel();

std::vector<Move> FishMoves(const Body& body);

}  // namespace standins::animals
