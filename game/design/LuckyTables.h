#pragma once

#include <cstdint>

// A level of luck: the experience that it takes, and the probabilities of the grades of harvested goods.
struct LuckySystemTable {
  std::int32_t LuckyLevel, LuckyExp, CopperProbability, SliverProbability, GoldenProbability;
};

// A kind of stardust: the ticket with which the player pays for it, and what it adds to the probabilities.
struct LuckyPowderTable {
  std::int32_t ID, TicketID, AddCopper, AddSliver, Effects;
};
