#pragma once

#include <string>
#include <string_view>

namespace standins {

// Returns everything that stand-ins are drawn from, as one JSON text: what the design tables say of looks, the pictures
// that are listed for drawing, and the names of the files that somebody has made. Prices and texts are not in it, so
// the build keeps the stand-ins when one of them changes.
std::string GatherMotifs(const std::string& assets);

// Returns whether the motifs include this column of the design tables.
bool IsMotif(std::string_view column);

}  // namespace standins
