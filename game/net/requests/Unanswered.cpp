#include "game/net/requests/Unanswered.h"

#include "game/core/jobs/JobHelper.h"

#include <utility>

void NetworkHelper::WhenUnanswered(const Context& request, Core::Action<> action) {
  // It lets go of its guards, and with them of itself, when it ends.
  request->Releasing(Guard([request, action = std::move(action)] {
    if (!request->Payload) JobHelper::Push(action);
  }));
}
