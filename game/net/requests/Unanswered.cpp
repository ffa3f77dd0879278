#include "game/net/requests/Unanswered.h"

#include "game/core/jobs/JobHelper.h"

#include <utility>

void NetworkHelper::WhenUnanswered(const Context& request, Core::Action<> action) {
  // The guard keeps the request alive, and the request the guard, until the request ends and releases its guards.
  request->Releasing(Guard([request, action = std::move(action)] {
    if (!request->Payload) JobHelper::Push(action);
  }));
}
