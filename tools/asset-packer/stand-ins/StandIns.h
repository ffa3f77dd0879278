#pragma once

#include "tools/asset-packer/Packer.h"

#include <string>
#include <vector>

// What nobody has drawn yet. For every model, icon and piece of music that the design tables and the program ask for by
// name, and that is not among the assets, a simple one of its kind and size is made: a house looks like a house, a
// carrot like a carrot. StandIns.cpp has the list of what is made for whom.
namespace standins {

// Adds to the sources what they lack for the tables in this folder (assets/data).
void Fill(std::vector<packer::Source>& sources, const std::string& tables);

}  // namespace standins
