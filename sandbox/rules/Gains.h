#pragma once

#include "sandbox/Act.h"

// Effects that make work faster, more productive or cheaper. They come from the player's energy, rank, lands and elf,
// and from the skills of the workers.
namespace sandbox {

// Updates the list of effects in the player's bag, which the client uses for its previews.
void RenewGains(Design& design, Player& player);
// Updates the list of effects after a change, and sends it to the client.
void TellGains(Act& act);

// Returns the row of the player's rank among the patrons, or an empty object if they have none or it has expired.
Json RankOf(Design& design, const Json& bag);

struct Job {
  const char* Kind;  // kind of work, as in the name of the town's list: "Farm"
  const Json& Thing;
  const Json* Worker = nullptr;  // nullptr if the player does the work
  int What = 0;                  // the crop or the product
};
// Returns the strength of an effect, such as "LuckPoint", for this job in hundredths of a percent.
int ShareOf(Act& act, const Job& job, const std::string& effect);
engine::TimeSpan TimeFor(Act& act, const Job& job, int seconds);
// Draws whether an effect that needs luck, such as "ExemptVitPlant", happens this time.
bool HasLuck(Act& act, const Job& job, const char* effect);
// Returns what luck adds to `count` pieces of stuff, as {ItemRef, Count}.
Json MoreOf(Act& act, const Job& job, int stuff, int count);
// Draws whether luck saves the materials of a finished product. Returns them, or an empty list. They are paid at the
// start all the same, because a product taken out of the queue returns them.
Json SparedMaterials(Act& act, const Job& job, const Json& recipe);
// Gives the player as many of these items, {ItemRef, Count}, as fit into their stores. Call this after all other goods
// are given, because the player has made sure of room only for those.
void GiveWhatFits(Act& act, const Json& items);

}  // namespace sandbox
