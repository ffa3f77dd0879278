#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string>

namespace standins::animals {

// Returns a rock of the lemur game with a gem in it. The words in its name choose the kind of gem. "DRT/unbroken" is
// shown until the player's first blow. "DRT/broken" looks the same, but trembles with the clip "hited" and falls open
// with "action01".
Figure MakeGem(const std::string& name);

}  // namespace standins::animals
