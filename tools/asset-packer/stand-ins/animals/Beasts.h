#pragma once

#include "tools/asset-packer/stand-ins/animals/Body.h"

// Animals on four legs.
namespace standins::animals {

// The bones that animals on four legs have beside those of Body.h. Each of them is paired.
inline constexpr const char *kEar = "Ear", *kForeleg = "Foreleg", *kHindLeg = "Hindleg";

Body Cow();
Body Pig();
Body Fox();
Body Otter();
Body Puppy();
Body Kitten();
Body Zovovu();

std::vector<Move> CowMoves(const Body& body);
std::vector<Move> PigMoves(const Body& body);
std::vector<Move> FoxMoves(const Body& body);
std::vector<Move> OtterMoves(const Body& body);
std::vector<Move> PetMoves(const Body& body);

}  // namespace standins::animals
