#pragma once

#include "sandbox/Act.h"

#include <string>

// The player's hired workers, and the work that they do by themselves.
namespace sandbox {

bool IsWorking(const Json& master);
// Returns false once the worker's hire is over.
bool IsHired(const Json& master);
const Json& RarityOf(Act& act, const Json& master);
// Adds the strength that the worker has got back by resting.
void Rest(Act& act, Json& master);
void Eat(Act& act, Json& master, int food);
void EndWork(Json& master, const std::string& status);
// How much of this stuff lies in the silo or the barn, and how much more would fit there.
int StockOf(Act& act, int stuff);
int RoomFor(Act& act, int stuff);

// From now on each worker who is at work does one thing every few seconds, for as long as the player stays at home.
void LetMastersWork(Act& act);
// Does the work that the workers have missed before `until` because the player was away or the clock has leapt.
void MakeUpForChores(Servers& servers, Player& player, engine::DateTime until);

// Runs `work` and sends the player its changes at once, in the lists of this notification. The notification is not sent
// if `work` returns false. `work` must not be refused.
void ActAndTell(Servers& servers, Player& player, const std::string& notification,
                const std::function<bool(Act&)>& work);

}  // namespace sandbox
