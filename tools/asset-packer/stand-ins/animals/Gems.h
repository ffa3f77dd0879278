#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string>

namespace standins::animals {

// A rock of the lemur game with a gem in it, which the words of its name choose. "DRT/unbroken" is shown until the
// player's first blow; "DRT/broken" looks the same, trembles with "hited" and falls open with "action01".
Figure MakeGem(const std::string& name);

}  // namespace standins::animals
