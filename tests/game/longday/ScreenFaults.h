#pragma once

#include <string>
#include <vector>

namespace engine {
class SceneObject;
}

// What a player could not read or reach on a screen of the present shape, in words: texts that are cut off, too small
// or written over another one, and texts and buttons that are not wholly on the screen. What lies in a list may scroll.
// Also the buttons that would spend crystals at the first touch, and parts of a list that a finger cannot move it by.
std::vector<std::string> FaultsOf(const engine::SceneObject& screen);
