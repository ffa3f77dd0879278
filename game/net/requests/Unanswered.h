#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

namespace NetworkHelper {

// For who is called back with an answer and would wait for ever without one: an error came in its place, or nothing, or
// the line was cut. The action is a job then.
//
//   WhenUnanswered(SendTreePickFruit(numbers, onAnswer), Ending());
void WhenUnanswered(const Context& request, Core::Action<> action);

}  // namespace NetworkHelper
