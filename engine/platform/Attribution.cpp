/*
 * Logs each token and keeps it in a process-wide list until TakeTracked() hands the list over and
 * empties it.
 */
#include "engine/platform/Attribution.h"

#include "engine/platform/Log.h"

#include <utility>

namespace engine::Attribution {

static std::vector<std::string> tracked;

void TrackEvent(std::string token) {
  Log("Attribution: {}", token);
  tracked.push_back(std::move(token));
}

std::vector<std::string> TakeTracked() { return std::exchange(tracked, {}); }

}  // namespace engine::Attribution
