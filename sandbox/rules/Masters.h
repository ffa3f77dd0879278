#pragma once

#include "sandbox/Act.h"

#include <string>

// The player's hired workers, and the work that they do unasked.
namespace sandbox {

bool IsWorking(const Json& master);
// Until its hire is over.
bool IsHired(const Json& master);
const Json& RarityOf(Act& act, const Json& master);
// Books the strength that it has got back by resting.
void Rest(Act& act, Json& master);
void Eat(Act& act, Json& master, int food);
void EndWork(Json& master, const std::string& status);
// How much of it lies in the silo or the barn, and how much more would fit there.
int StockOf(Act& act, int stuff);
int RoomFor(Act& act, int stuff);

// From now on, and for as long as the player stays at home, each master who works does one thing every few seconds.
void LetMastersWork(Act& act);
// What they would have done by then, had the player been at home or the clock not leapt.
void MakeUpForChores(Servers& servers, Player& player, engine::DateTime until);

// Does something whose changes go into the lists of that notification, which the player gets at once. Nothing is sent
// when the work gives false. It must not be refused.
void ActAndTell(Servers& servers, Player& player, const std::string& notification,
                const std::function<bool(Act&)>& work);

}  // namespace sandbox
