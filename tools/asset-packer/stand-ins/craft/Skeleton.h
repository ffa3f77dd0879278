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

// How a body holds itself at one moment. A bone that it does not name is at rest.
class Pose {
 public:
  // Both add to what was said of the bone before. Pitch, yaw and roll in degrees: a positive pitch bends what stands
  // forwards and swings what hangs backwards, a positive roll lifts what points along x.
  Pose& Turn(std::string_view bone, const Vector3& angles);
  Pose& Shift(std::string_view bone, const Vector3& by);
  // On top of this one.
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

// The joints of a body. At rest none of them is turned: a bone's axes are those of the whole body.
class Skeleton {
 public:
  struct Bone {
    std::string Name, Parent;
    Vector3 Place;  // of the joint, in the whole body's space
    // Whether poses may shift it; the first bone they always may.
    bool Slides = false;
  };
  struct Key {
    float time;
    Pose pose;
  };

  // The first bone carries all others, and each stands after its parent.
  explicit Skeleton(std::vector<Bone> bones) : bones_(std::move(bones)) {}

  const std::vector<Bone>& Bones() const { return bones_; }
  // Both throw std::invalid_argument when there is no such bone.
  Vector3 PlaceOf(std::string_view bone) const { return Find(bone).Place; }
  std::string PathOf(std::string_view bone) const;  // from above the first bone: "Hips/Spine/Neck"

  // The first bone as an object, with all others below it.
  Figure Objects() const;
  // A clip for the object above the first bone, which lasts until the last key. It holds every bone, so that nothing
  // stays as the clip before has left it.
  Clip Animate(std::string name, Clip::Wrap wrap, const std::vector<Key>& keys) const;

 private:
  const Bone& Find(std::string_view bone) const;
  Vector3 LocalPlaceOf(const Bone& bone) const;
  Figure ObjectsFrom(const Bone& bone) const;

  std::vector<Bone> bones_;
};

}  // namespace standins
