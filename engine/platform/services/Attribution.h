#pragma once

#include <string>
#include <vector>

// The service that tells from which advert a player came, and how far they got. A phone passes this on to it; a
// computer, which has none, writes it down.
namespace engine::Attribution {

// The service has given each event a token.
void TrackEvent(std::string token);

// What an advert of the advert service has earned.
struct AdRevenue {
  double Revenue = 0;
  std::string Currency, Network, Unit, Placement;
};
void TrackAdRevenue(const AdRevenue& advert);
// The tokens of what was tracked on this machine, and forgets them.
std::vector<std::string> TakeTracked();

}  // namespace engine::Attribution
