#pragma once

#include "game/foundation/Action.h"

#include <string>

// A message in the middle of the dimmed screen. The action runs only if the player agrees, and perhaps when whoever
// asked has gone.
namespace AskPlayer {

void YesOrNo(std::string question, Core::Action<> onYes);
void Okay(std::string message, Core::Action<> onOkay);

}  // namespace AskPlayer
