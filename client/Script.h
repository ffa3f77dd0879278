#pragma once

#include "engine/math/Vector.h"

#include <functional>
#include <string>
#include <vector>

// One step of the script on the command line: touches the screen as a player would, or waits.
struct ScriptStep {
  enum class Kind { Touch, Tap, Hold, Drag, Wait };

  Kind kind = Kind::Wait;
  std::string button;
  engine::Vector2 from, to;  // pixels from the upper left corner of the picture
  float seconds = 0;
};

// Runs one frame of the game and waits until the next one may begin.
void RunScriptFrame();

// PlayScript() and RunToRest() call `frame` for each frame of the game and return early when the game ends. They throw
// std::runtime_error if a button cannot be touched or the game is still loading after a minute.
void PlayScript(const std::vector<ScriptStep>& steps, const std::function<void()>& frame = RunScriptFrame);
// Runs frames until `quietSeconds` have passed without any loading.
void RunToRest(double quietSeconds, const std::function<void()>& frame = RunScriptFrame);
