/*
 * Logs both kinds of report, but keeps only the event tokens, in order, until TakeTracked empties
 * the list.
 */
#include "engine/platform/services/Attribution.h"

#include "engine/platform/log/Log.h"

#include <utility>

namespace engine::Attribution {

static std::vector<std::string> tracked;

void TrackEvent(std::string token) {
  // Comes before the move, after which the content of `token` is unspecified.
  Log("Attribution: {}", token);
  tracked.push_back(std::move(token));
}

void TrackAdRevenue(const AdRevenue& advert) {
  Log("Attribution: {} {} from {}/{} at '{}'", advert.Revenue, advert.Currency, advert.Network, advert.Unit,
      advert.Placement);
}

std::vector<std::string> TakeTracked() { return std::exchange(tracked, {}); }

}  // namespace engine::Attribution
