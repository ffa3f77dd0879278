#pragma once

#include <string>
#include <vector>

// The service that tells which advert brought a player to the game, and how far the player got. A phone passes these
// calls on to it; a computer, which has no such service, logs them.
namespace engine::Attribution {

// `token` is the identifier that the service has given to the event.
void TrackEvent(std::string token);

// The revenue from an advert that the advert service has played.
struct AdRevenue {
  double Revenue = 0;
  std::string Currency, Network, Unit, Placement;
};
void TrackAdRevenue(const AdRevenue& advert);
// Returns the tokens of the events tracked on this machine, and forgets them.
std::vector<std::string> TakeTracked();

}  // namespace engine::Attribution
