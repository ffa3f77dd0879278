#pragma once

#include "tools/table-compiler/LinedJson.h"

#include <string>

namespace events {

// What would keep an event of the sandbox's world from coming again, or its goods from being sold: a line
// "file:line: what is wrong" for each.
std::string FaultsOf(const LinedJson& file);

}  // namespace events
