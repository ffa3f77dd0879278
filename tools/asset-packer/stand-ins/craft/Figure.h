#pragma once

#include "engine/math/Bounds.h"
#include "tools/asset-packer/stand-ins/craft/Clay.h"
#include "tools/asset-packer/stand-ins/craft/Clip.h"
#include "tools/asset-packer/stand-ins/craft/Skeleton.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
struct ArchiveFile;
}

namespace standins {

// How many cells a thing covers.
struct Cells {
  float Width = 1, Depth = 1;
};

// A template under construction: objects within objects, some of them with a shape.
struct Figure {
  std::string Name;
  Clay Shape;
  // The name of a material in assets/resources/Materials, or the full names of others: "Faces/Plain, Materials/Prop".
  std::string Material = "Prop";
  bool CastsShadows = true;
  bool ReceivesShadows = true;
  Vector3 Position, Rotation, Scale = Vector3::One();
  bool IsActive = true;
  std::string Layer, Tag;
  // The XML of further components, as in a template.
  std::string Components;
  // The space that the object takes up on the ground. Footprints and the cells of rooms are made from it.
  std::optional<engine::Bounds> Bulk = {};

  // If there are clips, the object gets an animation. With PlaysAtOnce it starts with the first clip.
  std::vector<Clip> Clips = {};
  bool PlaysAtOnce = false;

  // If there is a skeleton, the shape moves with its bones, which are below the object at the path BonesBelow. With an
  // empty path, the shape is something to wear: it finds the wearer's bones by their names.
  std::optional<Skeleton> Bones = {};
  std::string BonesBelow;

  std::vector<Figure> Parts = {};

  // Adds a part. The returned reference is valid until the next part is added.
  Figure& Add(Figure part) { return Parts.emplace_back(std::move(part)); }
  // Returns the part at this path, such as "DRT/Door". Throws std::invalid_argument if there is none.
  Figure& Part(std::string_view path);
  // Returns all shapes that are visible at first and by day, joined in one.
  Clay Whole() const;
};

// Return the XML of a collider that stands on the ground around `at`.
std::string BoxCollider(const Vector3& size, const Vector3& at = {});
std::string CapsuleCollider(float radius, float height, const Vector3& at = {});

// Returns the figure's template, which is placed below `folder`, and the files of its shapes and clips. These are named
// after their content, so that all figures with the same shape or clip share its file.
std::vector<engine::ArchiveFile> FilesOf(const Figure& figure, const std::string& folder = {});

}  // namespace standins
