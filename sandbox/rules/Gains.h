#pragma once

#include "sandbox/Act.h"

// What lets work go faster, bring more or cost less: the player's energy and rank, their lands, the elf that follows
// them, and what their workers can do.
namespace sandbox {

// Writes down what the player has of it, for the client, whose previews go by that list.
void RenewGains(Design& design, Player& player);
// The same after a change, of which the client is told.
void TellGains(Act& act);

// The row of the player's rank among the patrons, which is empty when it is over.
Json RankOf(Design& design, const Json& bag);

struct Job {
  const char* Kind;  // after which the town's list of such things is named: "Farm"
  const Json& Thing;
  const Json* Worker = nullptr;  // who does it, if it is not the player
  int What = 0;                  // the crop, or what is made
};
// How much of an effect there is for it, in hundredths of a percent: "LuckPoint".
int ShareOf(Act& act, const Job& job, const std::string& effect);
engine::TimeSpan TimeFor(Act& act, const Job& job, int seconds);
// Whether a chance comes true this time: "ExemptVitPlant".
bool HasLuck(Act& act, const Job& job, const char* effect);
// What luck adds to so much, as {ItemRef, Count}.
Json MoreOf(Act& act, const Job& job, int stuff, int count);
// The materials of a product that has needed none. They are paid before and come back after: one that is taken out of
// the queue gives back what was paid for it.
Json SparedMaterials(Act& act, const Job& job, const Json& recipe);
// A list of such. It comes last: the player has made sure of room for the rest only.
void GiveWhatFits(Act& act, const Json& items);

}  // namespace sandbox
