/*
 * Collects what a request has to do after its answer: each call stores an action or sets a flag
 * and returns the same object, and nothing stored runs before the request ends.
 */
#include "game/net/requests/Outcome.h"

namespace NetworkHelper {

// A second call replaces the first action, whereas OnFailure() and Then() add to their lists.
Outcome& Outcome::Otherwise(Core::Action<std::string> action) {
  otherwise_ = std::move(action);
  return *this;
}

Outcome& Outcome::OnFailure(Core::Action<> action) {
  if (action) onFailure_.push_back(std::move(action));
  return *this;
}

Outcome& Outcome::Then(Core::Action<> action) {
  if (action) followUps_.push_back(std::move(action));
  return *this;
}

Outcome& Outcome::Then(GOAction<>::Pointer action) {
  return action ? Then([action] { action->Do(); }) : *this;
}

// OnFailure() actions run before those of Then(), so `hasFailed` is settled when it is read. If no
// answer comes, `hasSucceeded` is still false when the guard calls the action.
Outcome& Outcome::Then(GOAction<bool>::Pointer action) {
  if (!action) return *this;
  auto hasFailed = std::make_shared<bool>(false), hasSucceeded = std::make_shared<bool>(false);
  OnFailure([hasFailed] { *hasFailed = true; });
  // The guard calls the action also if there is no answer.
  Guard tell([action, hasSucceeded] { action->Do(*hasSucceeded); });
  return Then([hasFailed, hasSucceeded, tell] {
    *hasSucceeded = !*hasFailed;
    tell.Release();
  });
}

Outcome& Outcome::Releasing(Guard guard) {
  return Then([guard] { guard.Release(); });
}

Outcome& Outcome::Silent() {
  isSilent_ = true;
  return *this;
}

Outcome& Outcome::WarnTwice() {
  warnsTwice_ = true;
  return *this;
}

}  // namespace NetworkHelper
