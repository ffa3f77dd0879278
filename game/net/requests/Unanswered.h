#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

namespace NetworkHelper {

// Queues the action if the request ends without an answer: after an error or a timeout, or when the connection is lost.
// For callers that wait for a callback with the answer:
//
//   WhenUnanswered(SendTreePickFruit(numbers, onAnswer), Ending());
void WhenUnanswered(const Context& request, Core::Action<> action);

}  // namespace NetworkHelper
