#pragma once

#include "tools/table-compiler/LinedJson.h"

#include <string>

namespace events {

// Returns a line "file:line: what is wrong" for each event of the sandbox's world that could not come again, and for
// each of its offers that nobody could buy.
std::string FaultsOf(const LinedJson& file);

}  // namespace events
