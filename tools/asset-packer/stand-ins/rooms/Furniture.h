#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

namespace standins {
class Row;
}

namespace standins::rooms {

// Makes the model for a row of the furniture table: a partition, or a piece that stands, lies or hangs in a home. The
// last word of its name tells what it is. A name without a known word gives a chest, a table, a rug, a picture or a
// screen, which depends on how the piece is placed.
Figure MakeFurniture(const Row& row);
// Makes the rolled-up carpet that a shop shows.
Figure MakeCarpetForSale(const Row& row);
// Makes what a shop shows instead of a piece that does not fit its display: a smaller copy, or one on an easel.
Figure MakeShowpiece(const Row& row);
bool IsCarpet(const Row& row);
// Makes the stand on which a screen shows a piece of furniture. A piece of two by two cells fits on it and stands at
// height 0.
Figure MakePreviewStand();

// A place where one person sits or lies, facing along z. It has a "Socket" for the body, and "Front", "Left" and
// "Right" on the floor beside the piece's cells, to get on and off from.
Figure PlaceToRest(Cells cells);

}  // namespace standins::rooms
