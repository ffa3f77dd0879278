#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

#include <string>
#include <string_view>
#include <utility>

namespace engine {

// Something of an object that clips change: its position, an opacity, a number of one of its components. Takes what all
// clips that play make of it, and gives the object the mean.
class AnimationTarget {
 public:
  // The name without the part, and which part it is: "position.y" is part 1 of "position". -1 when nothing of the kind
  // can be animated.
  static std::pair<std::string_view, int> Split(std::string_view field);

  AnimationTarget(std::string path, std::string name) : path_(std::move(path)), name_(std::move(name)) {}
  bool Is(std::string_view path, std::string_view name) const { return path_ == path && name_ == name; }

  void Add(int part, float value, float weight);
  // Does nothing when there is no such thing below the object.
  void Apply(SceneObject& root);

 private:
  void Bind(SceneObject& root);

  std::string path_, name_;
  const struct AnimatedProperty* property_ = nullptr;  // of the object, or else
  Ref<Component> component_;                           // a number of this one
  float* number_ = nullptr;
  Ref<SceneObject> object_;
  float values_[4] = {}, sums_[4] = {}, weights_[4] = {};
};

}  // namespace engine
