#pragma once

#include "sandbox/Act.h"

#include <string>

// The collections show whatever a player has ever had.
namespace sandbox {

// A piece that the player gets: "Cloth", "Furniture" or "Artifact".
void EnterInCollection(Act& act, const std::string& kind, int ref);
// The furniture and decorations that they have by now, also those that stand in their rooms and in their town.
void EnterPossessions(const Player& player);

}  // namespace sandbox
