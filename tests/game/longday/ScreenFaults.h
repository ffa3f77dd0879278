#pragma once

#include <string>
#include <vector>

namespace engine {
class SceneObject;
}

// Returns a text for each thing that a player could not read or reach on this screen at its present size: texts that
// are cut off, too small or covered by another one, and texts and buttons that are partly off the screen, except in
// lists that scroll. Also buttons that spend crystals at the first touch, and parts of a list that cannot be dragged to
// scroll it.
std::vector<std::string> FaultsOf(const engine::SceneObject& screen);
