#pragma once

#include "engine/math/Vector.h"
#include "tools/asset-packer/stand-ins/craft/Clip.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace standins {

using engine::Vector3;

struct Figure;

// The turns and shifts of a body's bones at one moment. Bones that it does not name are at rest.
class Pose {
 public:
  // Turn() and Shift() add to the bone's earlier turns and shifts. Angles are pitch, yaw and roll in degrees. A
  // positive pitch bends upright parts forwards and swings hanging parts backwards; a positive roll lifts what points
  // along x.
  Pose& Turn(std::string_view bone, const Vector3& angles);
  Pose& Shift(std::string_view bone, const Vector3& by);
  // Adds the turns and shifts of another pose, multiplied by `part`.
  Pose& Add(const Pose& other, float part = 1);

  Vector3 AnglesOf(std::string_view bone) const;
  Vector3 ShiftOf(std::string_view bone) const;

 private:
  friend class Skeleton;
  struct Change {
    Vector3 angles, shift;
  };
  std::map<std::string, Change, std::less<>> changes_;
};

// The joints of a body. At rest no bone is turned, so all have the axes of the whole body.
class Skeleton {
 public:
  struct Bone {
    std::string Name, Parent;
    Vector3 Place;  // the joint's place in the body's space
    // Whether poses may shift this bone. They may always shift the first one.
    bool Slides = false;
  };
  struct Key {
    float time;
    Pose pose;
  };

  // All other bones hang on the first one. Each must come after its parent.
  explicit Skeleton(std::vector<Bone> bones) : bones_(std::move(bones)) {}

  const std::vector<Bone>& Bones() const { return bones_; }
  // PlaceOf() and PathOf() throw std::invalid_argument if there is no such bone.
  Vector3 PlaceOf(std::string_view bone) const { return Find(bone).Place; }
  std::string PathOf(std::string_view bone) const;  // from the first bone on: "Hips/Spine/Neck"

  // Returns the first bone as an object, with all others below it.
  Figure Objects() const;
  // Returns a clip for the parent of the first bone's object. It ends with the last key. It sets every bone, so that
  // none stays as the clip before has left it.
  Clip Animate(std::string name, Clip::Wrap wrap, const std::vector<Key>& keys) const;

 private:
  const Bone& Find(std::string_view bone) const;
  Vector3 LocalPlaceOf(const Bone& bone) const;
  Figure ObjectsFrom(const Bone& bone) const;

  std::vector<Bone> bones_;
};

}  // namespace standins
