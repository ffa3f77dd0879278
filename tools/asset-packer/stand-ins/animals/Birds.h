#pragma once

#include "tools/asset-packer/stand-ins/animals/Body.h"

// Animals with two legs and two wings: birds and elves.
namespace standins::animals {

// The bones that birds and elves have beside those of Body.h. Wings and legs are paired.
inline constexpr const char *kNeck = "Bip001 Neck", *kWing = "Wing", *kLeg = "Leg";

Body Hen();
Body Heron();
// A bird that sits on a shop when the shop has something to tell the player.
Body NestBird();
Body FireElf();
Body LeafElf();

std::vector<Move> HenMoves(const Body& body);
std::vector<Move> HeronMoves(const Body& body);
std::vector<Move> NestBirdMoves(const Body& body);
std::vector<Move> ElfMoves(const Body& body);

}  // namespace standins::animals
