#pragma once

#include <string>
#include <string_view>

// What players type is shown in the colours of the place where it stands: "[00ff00]Hello" is "Hello". A tag that only
// comes together when another is taken out from between its halves goes too.
std::string WithoutColourTags(std::string_view text);
