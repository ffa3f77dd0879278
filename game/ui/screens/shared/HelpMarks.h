#pragma once

#include "schema/wire/Forward.h"

namespace engine {
class SceneObject;
}

// A grid of marks in a player's row, one for each kind of help that the player wishes for. The wish for the pets gives
// way to two others.
void ShowHelpMarks(engine::SceneObject& marks, Kivra::FriendState wanted);
