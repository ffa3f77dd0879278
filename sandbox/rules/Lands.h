#pragma once

#include "sandbox/Act.h"

// Things that happen by themselves when a player arrives in a town, or some time later.
namespace sandbox {

// PlanWeather() lets the weather for golden seeds change after the "WeatherSeconds" of Operators.json, even if the
// player has left by then.
void PlanWeather(Act& act);
void TurnWeather(Act& act);
// Lets the neighbour fill the boxes for which the player's boats ask for help. While a person plays the neighbour, the
// boxes wait for that person, or until the player next comes home.
void PlanHelpWithBoats(Act& act);
void LetNeighbourHelpWithBoats(Act& act);
// Lets the neighbour give up his last land, or take it back, "NeighbourLandSeconds" after a player has come to visit
// him.
void PlanNeighboursLandChange(Act& act);
// Called when a player arrives. If it is the neighbour, gives him back the lands that he has given up, unless he has
// the level at which players choose their lands.
void ReturnNeighboursLands(Design& design, Player& player);

}  // namespace sandbox
