#pragma once

#include "engine/math/Vector.h"

#include <functional>
#include <string>
#include <vector>

// What the command line does in the player's place, one step after the other.
struct ScriptStep {
  enum class Kind { Touch, Tap, Hold, Drag, Wait };

  Kind kind = Kind::Wait;
  std::string button;
  engine::Vector2 from, to;  // pixels from the upper left corner, as in a picture
  float seconds = 0;
};

// A frame of the game, at the pace of a screen.
void RunScriptFrame();

// These let the game's frames pass, and return early when the game ends. They throw std::runtime_error when a button
// does not come, or the game does not come to rest.
void PlayScript(const std::vector<ScriptStep>& steps, const std::function<void()>& frame = RunScriptFrame);
// Until nothing has been loaded for so many seconds.
void RunToRest(double quietSeconds, const std::function<void()>& frame = RunScriptFrame);
