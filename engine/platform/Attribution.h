#pragma once

#include <string>
#include <vector>

// The service that tells from which advert a player came, and how far they got. A phone passes this on to it; a
// computer, which has none, writes it down.
namespace engine::Attribution {

// The service has given each event a token.
void TrackEvent(std::string token);

// The tokens of what was tracked on this machine, and forgets them.
std::vector<std::string> TakeTracked();

}  // namespace engine::Attribution
