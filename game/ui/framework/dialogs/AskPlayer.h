#pragma once

#include "game/foundation/Action.h"

#include <string>

// A message in the middle of the dimmed screen, with a title if one is given. The actions run perhaps when whoever
// asked has gone; engine::Guarded ends them with their owner.
namespace AskPlayer {

// Closing the question, or going back, is a "no" too.
void YesOrNo(std::string question, Core::Action<> onYes, Core::Action<> onNo = {}, std::string title = {});
void Okay(std::string message, Core::Action<> onOkay = {}, std::string title = {});
// Leaves no choice: what follows comes by the back key, too.
void Tell(const std::string& message, const Core::Action<>& next);

}  // namespace AskPlayer
