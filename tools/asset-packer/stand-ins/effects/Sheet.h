#pragma once

#include <span>
#include <string>

namespace painting {
class Picture;
}

namespace standins {
class Filler;
}

namespace standins::effects {

// Up to 16 small pictures in one texture. Everything that shows any of them can be drawn in one call.
struct Sheet {
  struct Cell {
    const char* name;
    void (*paint)(painting::Picture&);
  };

  const char* Folder;
  int Points;     // the side of a cell in pixels
  int EdgeColor;  // also given to transparent points, because outlines would change their colour from afar otherwise
  std::span<const Cell> Cells;

  void AddPicture(Filler& filler) const;
  // Adds a material for each cell. It is in the sheet's folder and has the cell's name with this ending.
  void AddMaterials(Filler& filler, const char* shader, const char* ending = "") const;
};

}  // namespace standins::effects
