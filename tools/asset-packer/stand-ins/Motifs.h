#pragma once

#include <string>
#include <string_view>

namespace standins {

// All that stand-ins are drawn from, as one JSON text: what the design tables say of looks, the pictures that are
// listed for drawing, and the names of the files that somebody has made. A price or a text is not among it, so that the
// stand-ins are kept when one changes.
std::string GatherMotifs(const std::string& assets);

// Whether the motifs have that column of the design tables.
bool IsMotif(std::string_view column);

}  // namespace standins
