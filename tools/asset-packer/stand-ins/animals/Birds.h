#pragma once

#include "tools/asset-packer/stand-ins/animals/Body.h"

// What has two legs and two wings: birds, and the elves.
namespace standins::animals {

// Their further bones; wings and legs are paired.
inline constexpr const char *kNeck = "Bip001 Neck", *kWing = "Wing", *kLeg = "Leg";

Body Hen();
Body Heron();
// Sits on a shop that has something to tell.
Body NestBird();
Body FireElf();
Body LeafElf();

std::vector<Move> HenMoves(const Body& body);
std::vector<Move> HeronMoves(const Body& body);
std::vector<Move> NestBirdMoves(const Body& body);
std::vector<Move> ElfMoves(const Body& body);

}  // namespace standins::animals
