#pragma once

#include <cstdint>

// A level of the lucky system: the experience that it takes, and the odds of the grades of what is harvested.
struct LuckySystemTable {
  std::int32_t LuckyLevel, LuckyExp, CopperProbability, SliverProbability, GoldenProbability;
};

// A lucky powder: the ticket that it is kept as, and what it adds to the odds.
struct LuckyPowderTable {
  std::int32_t ID, TicketID, AddCopper, AddSliver, Effects;
};
