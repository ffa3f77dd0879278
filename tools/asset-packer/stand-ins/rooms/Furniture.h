#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

namespace standins {
class Row;
}

namespace standins::rooms {

// A row of the furniture table that is a model: what stands, lies or hangs in a home, and partitions. The last word of
// its name tells what it is; a name that tells nothing gives a chest, a rug, a picture or a screen, as it is placed.
Figure MakeFurniture(const Row& row);
// A carpet as a shop shows it.
Figure MakeCarpetForSale(const Row& row);
// A piece that is too large for a display, as a shop shows it: smaller.
Figure MakeShowpiece(const Row& row);
bool IsCarpet(const Row& row);
// Wide enough for a piece of two by two cells, which stands on it at height 0.
Figure MakePreviewStand();

// A place for one to sit or lie in, facing along z: "Socket" for the body, and on the floor "Front", "Left" and "Right"
// to get on and off from, beside the cells of the piece.
Figure PlaceToRest(Cells cells);

}  // namespace standins::rooms
