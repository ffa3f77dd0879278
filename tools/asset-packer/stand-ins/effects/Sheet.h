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

// Up to 16 small pictures in one texture: whatever shows any of them is drawn at one go.
struct Sheet {
  struct Cell {
    const char* name;
    void (*paint)(painting::Picture&);
  };

  const char* Folder;
  int Points;     // the side of a cell
  int EdgeColor;  // what is clear has it too, or outlines would change their colour from afar
  std::span<const Cell> Cells;

  void AddPicture(Filler& filler) const;
  // One for each cell, in the folder and under the cell's name with this ending.
  void AddMaterials(Filler& filler, const char* shader, const char* ending = "") const;
};

}  // namespace standins::effects
