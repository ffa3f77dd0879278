/*
 * Turns a list of named joints and a row of keyed poses into a tree of objects and a clip that
 * moves it. Bones know their parents only by name, so paths and local places are found by looking
 * the parent up. The clip's paths join the same names that the objects get, which is how curves
 * and objects match. Poses hold only differences from rest, and Animate() adds them to the resting
 * places.
 */
#include "tools/asset-packer/stand-ins/craft/Skeleton.h"

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace standins {
namespace {

// Adds the three curves of a bone's "rotation" or "position". A curve whose value does not change has a single key.
template <class ValueOf>
void AddCurves(Clip& clip, const std::string& path, std::string_view field, const std::vector<Skeleton::Key>& keys,
               ValueOf valueOf) {
  constexpr std::pair<char, float Vector3::*> kAxes[] = {{'x', &Vector3::x}, {'y', &Vector3::y}, {'z', &Vector3::z}};
  for (auto [letter, axis] : kAxes) {
    std::vector<Clip::Key> curve;
    for (const Skeleton::Key& key : keys) curve.push_back({key.time, valueOf(key.pose).*axis});
    // The comparison is exact, so the slightest difference between two keys keeps the whole curve.
    if (std::ranges::all_of(curve, [&](const Clip::Key& key) { return key.value == curve[0].value; })) curve.resize(1);
    clip.Curve(path, fmt::format("{}.{}", field, letter), curve);
  }
}

}  // namespace

Pose& Pose::Turn(std::string_view bone, const Vector3& angles) {
  // Naming a bone creates its entry even if the angles are zero, and Animate() then throws if the
  // skeleton lacks that bone.
  changes_[std::string(bone)].angles += angles;
  return *this;
}

Pose& Pose::Shift(std::string_view bone, const Vector3& by) {
  changes_[std::string(bone)].shift += by;
  return *this;
}

Pose& Pose::Add(const Pose& other, float part) {
  // Changes add up and do not replace each other: a bone at 20 degrees plus another pose's 10
  // degrees at a part of 0.5 ends at 25.
  for (auto& [bone, change] : other.changes_) Turn(bone, change.angles * part).Shift(bone, change.shift * part);
  return *this;
}

Vector3 Pose::AnglesOf(std::string_view bone) const {
  auto found = changes_.find(bone);
  return found == changes_.end() ? Vector3() : found->second.angles;
}

Vector3 Pose::ShiftOf(std::string_view bone) const {
  auto found = changes_.find(bone);
  return found == changes_.end() ? Vector3() : found->second.shift;
}

const Skeleton::Bone& Skeleton::Find(std::string_view bone) const {
  auto found = std::ranges::find(bones_, bone, &Bone::Name);
  if (found == bones_.end()) throw std::invalid_argument(fmt::format("The skeleton has no bone '{}'.", bone));
  return *found;
}

std::string Skeleton::PathOf(std::string_view bone) const {
  const Bone& found = Find(bone);
  // The recursion ends at a bone without a parent, so parents must not form a circle.
  return found.Parent.empty() ? found.Name : PathOf(found.Parent) + "/" + found.Name;
}

Vector3 Skeleton::LocalPlaceOf(const Bone& bone) const {
  // Subtraction is enough because resting bones share the body's axes: a joint at height 1.5 under
  // one at 1.0 gets 0.5.
  return bone.Parent.empty() ? bone.Place : bone.Place - PlaceOf(bone.Parent);
}

Figure Skeleton::Objects() const { return ObjectsFrom(bones_.front()); }

Figure Skeleton::ObjectsFrom(const Bone& bone) const {
  Figure figure{.Name = bone.Name, .Position = LocalPlaceOf(bone)};
  for (const Bone& child : bones_) {
    // Children keep their order in the list. Names must be unique, or two bones of one name would
    // both get the same children.
    if (child.Parent == bone.Name) figure.Add(ObjectsFrom(child));
  }
  return figure;
}

Clip Skeleton::Animate(std::string name, Clip::Wrap wrap, const std::vector<Key>& keys) const {
  auto slides = [](const Bone& bone) { return bone.Slides || bone.Parent.empty(); };
  for (const Key& key : keys) {
    for (auto& [bone, change] : key.pose.changes_) {
      // Find() also rejects bones that do not exist. A zero shift passes, since a bone that was
      // only turned has one too.
      if (!slides(Find(bone)) && change.shift != Vector3()) {
        throw std::invalid_argument(fmt::format("The clip '{}' shifts '{}', which does not slide.", name, bone));
      }
    }
  }
  // There must be at least one key, with the latest at the end. The name is moved only now because
  // the error message above still needs it.
  Clip clip(std::move(name), keys.back().time, wrap);
  for (const Bone& bone : bones_) {
    std::string path = PathOf(bone.Name);
    AddCurves(clip, path, "rotation", keys, [&](const Pose& pose) { return pose.AnglesOf(bone.Name); });
    if (!slides(bone)) continue;
    // The curve sets the local place outright, so without the resting place a shift of zero would
    // pull the joint onto its parent.
    AddCurves(clip, path, "position", keys,
              [&](const Pose& pose) { return LocalPlaceOf(bone) + pose.ShiftOf(bone.Name); });
  }
  return clip;
}

}  // namespace standins
