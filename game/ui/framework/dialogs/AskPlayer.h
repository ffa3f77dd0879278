#pragma once

#include "game/foundation/Action.h"

#include <string>

// Shows a message in the middle of the dimmed screen, with a title if there is one. The callbacks may run after the
// caller has been destroyed; engine::Guarded prevents that.
namespace AskPlayer {

// Closing the question with its close button or the back key also calls `onNo`.
void YesOrNo(std::string question, Core::Action<> onYes, Core::Action<> onNo = {}, std::string title = {});
void Okay(std::string message, Core::Action<> onOkay = {}, std::string title = {});
// The player can only continue: `next` is also called after the back key.
void Tell(const std::string& message, const Core::Action<>& next);

}  // namespace AskPlayer
