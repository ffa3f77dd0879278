#pragma once

#include "schema/wire/Forward.h"

namespace engine {
class SceneObject;
}

// Shows a mark for each kind of help that another player wishes for. The mark for pets is hidden if two or more other
// kinds are wished for.
void ShowHelpMarks(engine::SceneObject& marks, Kivra::FriendState wanted);
