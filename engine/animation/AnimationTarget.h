#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

#include <string>
#include <string_view>
#include <utility>

namespace engine {

// A property of an object that clips change, such as its position, its opacity or a number of one of its components.
// Collects the values of all clips that are playing and applies their weighted mean.
class AnimationTarget {
 public:
  // Splits a field into its name and the index of its part: "position.y" gives "position" and 1. The index is -1 if the
  // field cannot be animated.
  static std::pair<std::string_view, int> Split(std::string_view field);

  AnimationTarget(std::string path, std::string name) : path_(std::move(path)), name_(std::move(name)) {}
  bool Is(std::string_view path, std::string_view name) const { return path_ == path && name_ == name; }

  void Add(int part, float value, float weight);
  // Applies the collected values. Does nothing if `root` lacks the child or the component.
  void Apply(SceneObject& root);

 private:
  void Bind(SceneObject& root);

  std::string path_, name_;
  const struct AnimatedProperty* property_ = nullptr;  // nullptr for a number of a component
  Ref<Component> component_;                           // the component that has the number
  float* number_ = nullptr;
  Ref<SceneObject> object_;
  float values_[4] = {}, sums_[4] = {}, weights_[4] = {};
};

}  // namespace engine
