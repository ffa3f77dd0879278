#pragma once

#include "tools/asset-packer/stand-ins/animals/Body.h"

// A fish floats around 0/0/0, on a chain of bones from "bone_fish0" at its head to its tail.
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
