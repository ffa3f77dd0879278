#pragma once

#include "sandbox/Act.h"

#include <string>

// The collections, which show all clothes, furniture and decorations that a player has ever had.
namespace sandbox {

// Adds a piece that the player gets, if it is new to the collection. `kind` is "Cloth", "Furniture" or "Artifact".
void EnterInCollection(Act& act, const std::string& kind, int ref);
// Enters all furniture and decorations that the player has now, also those that stand in their rooms and in their town.
void EnterPossessions(const Player& player);

}  // namespace sandbox
