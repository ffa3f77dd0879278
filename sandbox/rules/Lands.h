#pragma once

#include "sandbox/Act.h"

// What happens by itself to a player who has arrived in a town, as Operators.json says.
namespace sandbox {

// The weather of golden seeds turns "WeatherSeconds" after somebody has come to look at it, also while they are away.
void PlanWeather(Act& act);
void TurnWeather(Act& act);
// The neighbour fills the boxes for which the player's boats ask for help. While somebody plays him they wait for that
// person, or until the player next comes home.
void PlanHelpWithBoats(Act& act);
void LetNeighbourHelpWithBoats(Act& act);
// The neighbour, when he is visited, gives up his last land after "NeighbourLandSeconds", or takes it up again.
void PlanNeighboursLandChange(Act& act);
// Whoever comes to play him gets back what he has given up, until he has the level to choose his lands himself.
void ReturnNeighboursLands(Design& design, Player& player);

}  // namespace sandbox
