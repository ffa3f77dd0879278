#pragma once

#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Guard.h"

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace NetworkHelper {

// What a request does about its answer beside the work for success:
//
//   Outcome().Catch(FarmResult::OverflowStorage, OpenSilo).Then(nextFun).Releasing(Guard(farm))
//
// The order is: success, or the failure's catch, or the warning; what any failure asks for; then the follow-ups and
// releases as they were named. Catches run at once, like the work for success, and queue what they want done.
class Outcome {
 public:
  // In place of the request's own warning. An empty action lets the failure pass in silence.
  template <class Result>
  Outcome& Catch(Result result, Core::Action<> action = {}) {
    catches_.emplace_back(static_cast<std::int32_t>(result), std::move(action));
    return *this;
  }
  // The same for all other failures; it gets the result's name.
  Outcome& Otherwise(Core::Action<std::string> action);
  // Also after a catch.
  Outcome& OnFailure(Core::Action<> action);
  // A job for every result.
  Outcome& Then(Core::Action<> action);
  Outcome& Then(GOAction<>::Pointer action);
  // The same for one that is told whether the request has succeeded.
  Outcome& Then(GOAction<bool>::Pointer action);
  Outcome& Releasing(Guard guard);

  // No failure is shown to the player.
  Outcome& Silent();
  // For Ask: the request warns itself, ahead of its callers' handlers, and its context may do so again.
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
