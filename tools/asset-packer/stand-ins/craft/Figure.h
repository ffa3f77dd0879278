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

// A template under construction: objects within objects, some with a shape of their own.
struct Figure {
  std::string Name;
  Clay Shape;
  // One of assets/resources/Materials, or the whole names of others: "Faces/Plain, Materials/Prop".
  std::string Material = "Prop";
  bool CastsShadows = true;
  bool ReceivesShadows = true;
  Vector3 Position, Rotation, Scale = Vector3::One();
  bool IsActive = true;
  std::string Layer, Tag;
  // Further components, as a template writes them.
  std::string Components;
  // The ground that it takes, from which footprints and the cells of rooms are made.
  std::optional<engine::Bounds> Bulk = {};

  // With clips it has an animation, which plays the first clip at once if told so.
  std::vector<Clip> Clips = {};
  bool PlaysAtOnce = false;

  // With a skeleton the shape moves with the bones that it follows. They stand below the object at this path; without
  // a path the shape is worn, and knows its bones by their names only.
  std::optional<Skeleton> Bones = {};
  std::string BonesBelow;

  std::vector<Figure> Parts = {};

  // The part stays where it is until the next one is added.
  Figure& Add(Figure part) { return Parts.emplace_back(std::move(part)); }
  // By its path, "DRT/Door". Throws std::invalid_argument when there is none.
  Figure& Part(std::string_view path);
  // Everything that it shows at first and by day, in one.
  Clay Whole() const;
};

// Colliders for a figure's components; each stands on the ground around the given place.
std::string BoxCollider(const Vector3& size, const Vector3& at = {});
std::string CapsuleCollider(float radius, float height, const Vector3& at = {});

// The template below this folder, and the shapes and clips that it refers to. Those are named after their content, so
// that all figures which have the same one share it.
std::vector<engine::ArchiveFile> FilesOf(const Figure& figure, const std::string& folder = {});

}  // namespace standins
