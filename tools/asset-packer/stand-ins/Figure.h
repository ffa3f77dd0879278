#pragma once

#include "tools/asset-packer/stand-ins/Clay.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {
struct ArchiveFile;
}

namespace standins {

// A template under construction: objects within objects, some with a shape of their own.
struct Figure {
  std::string Name;
  Clay Shape;
  // Drawn with a material of assets/resources/Materials.
  std::string_view Material = "Prop";
  Vector3 Position;
  bool IsActive = true;
  // Further components and attributes, as a template writes them.
  std::string Components, Attributes;
  std::vector<Figure> Parts = {};

  Figure& Add(Figure part) { return Parts.emplace_back(std::move(part)); }
  // Everything that it shows at first, in one.
  Clay Whole() const;
};

// The files of the template and of its shapes below this folder: "House.prefab", "Shapes/House.mesh", "Shapes/House
// DRT.mesh".
void WriteFigure(const Figure& figure, const std::string& folder, std::vector<engine::ArchiveFile>& files);

}  // namespace standins
