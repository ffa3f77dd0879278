#pragma once

#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Guard.h"

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace NetworkHelper {

// What a request does after its answer, besides its success handler:
//
//   Outcome().Catch(FarmResult::OverflowStorage, OpenSilo).Then(nextFun).Releasing(Guard(farm))
//
// First the success handler runs or, after a failure, its Catch() action, or else the Otherwise() action or the
// warning. Then the OnFailure() actions run, and at last those of Then() and Releasing(), in the order of the calls.
// Catch() actions run at once, like the success handler, and queue jobs for what they change.
class Outcome {
 public:
  // Runs the action after this failure, instead of the request's own warning. With an empty action, the player is not
  // told.
  template <class Result>
  Outcome& Catch(Result result, Core::Action<> action = {}) {
    catches_.emplace_back(static_cast<std::int32_t>(result), std::move(action));
    return *this;
  }
  // Runs the action, with the result's name, after all failures that have no Catch().
  Outcome& Otherwise(Core::Action<std::string> action);
  // Runs the action after every failure, also after one with a Catch().
  Outcome& OnFailure(Core::Action<> action);
  // Runs the action in a job after every answer.
  Outcome& Then(Core::Action<> action);
  Outcome& Then(GOAction<>::Pointer action);
  // Runs the action when the request ends, and tells it whether the request has succeeded.
  Outcome& Then(GOAction<bool>::Pointer action);
  Outcome& Releasing(Guard guard);

  // The player is not warned of failures. Catch() actions still run.
  Outcome& Silent();
  // For Ask(): the request itself warns the player of a failure, before its callers' handlers run. Its context may then
  // show a second warning.
  Outcome& WarnTwice();

 private:
  friend class AnswerCode;

  std::vector<std::pair<std::int32_t, Core::Action<>>> catches_;
  Core::Action<std::string> otherwise_;
  std::vector<Core::Action<>> onFailure_, followUps_;
  bool isSilent_ = false;
  bool warnsTwice_ = false;
};

}  // namespace NetworkHelper
