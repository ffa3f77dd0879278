/*
 * Mixes the values that several clips give for one property and writes the result to the scene. A
 * name is either in the table kProperties or means a declared float field of a component. Split()
 * checks and divides the name, Add() sums up values and weights, and Apply() writes their mean and
 * empties the sums for the next round. The object is looked up by the first Apply() that has
 * something to write.
 */
#include "engine/animation/AnimationTarget.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tinted.h"

#include <algorithm>
#include <array>
#include <utility>

namespace engine {

// `parts` has one letter for each float that `read` and `write` use, in their order. It is empty
// for a property with a single value and no suffix.
struct AnimatedProperty {
  std::string_view name, parts;
  void (*read)(SceneObject& object, float* values);
  void (*write)(SceneObject& object, const float* values);
};

namespace {

void Put(const Vector3& v, float* values) {
  values[0] = v.x;
  values[1] = v.y;
  values[2] = v.z;
}
Vector3 ToVector(const float* values) { return {values[0], values[1], values[2]}; }

// The two empty `read` functions are not called: Apply() reads only if some parts got no value,
// and a single value has no other parts.
constexpr AnimatedProperty kProperties[] = {
    {"position", "xyz", [](SceneObject& o, float* v) { Put(o.LocalPosition(), v); },
     [](SceneObject& o, const float* v) { o.SetLocalPosition(ToVector(v)); }},
    {"rotation", "xyz",
     [](SceneObject& o, float* v) {
       // The same rotation can be written with other angles, which would not fit the part that a clip sets. So `v`
       // stays as it is unless the rotation has changed.
       if (Quaternion::FromAngles(ToVector(v)) != o.LocalRotation()) Put(o.LocalAngles(), v);
     },
     [](SceneObject& o, const float* v) { o.SetLocalAngles(ToVector(v)); }},
    {"scale", "xyz", [](SceneObject& o, float* v) { Put(o.LocalScale(), v); },
     [](SceneObject& o, const float* v) { o.SetLocalScale(ToVector(v)); }},
    {"color", "rgba",
     [](SceneObject& o, float* v) {
       auto* tinted = o.GetComponent<Tinted>();
       Color c = tinted ? tinted->Color() : Color();
       std::copy_n(std::array{c.r, c.g, c.b, c.a}.begin(), 4, v);
     },
     [](SceneObject& o, const float* v) {
       if (auto* tinted = o.GetComponent<Tinted>()) tinted->SetColor({v[0], v[1], v[2], v[3]});
     }},
    {"alpha", "", [](SceneObject&, float*) {},
     [](SceneObject& o, const float* v) {
       if (auto* fadable = o.GetComponent<Fadable>()) fadable->SetAlpha(v[0]);
     }},
    {"active", "", [](SceneObject&, float*) {}, [](SceneObject& o, const float* v) { o.SetActive(v[0] >= 0.5f); }},
};

// Returns the declared float field for a name such as "Component.field", or nullptr.
const FieldDeclaration* FindNumber(std::string_view name) {
  auto dot = name.find('.');
  const ComponentType* type = dot == name.npos ? nullptr : ComponentType::Find(name.substr(0, dot));
  const FieldDeclaration* field = type ? type->FindField(name.substr(dot + 1)) : nullptr;
  // Kinds are compared by address, so a field of another type than float gives nullptr.
  return field && &field->Kind == &declare::Kind<float>::The() ? field : nullptr;
}

}  // namespace

// The name returned is a view of the table or of `field` itself, so in the second case it lives no
// longer than the caller's string. "position" without a part gives -1.
std::pair<std::string_view, int> AnimationTarget::Split(std::string_view field) {
  for (const AnimatedProperty& property : kProperties) {
    if (!field.starts_with(property.name)) continue;
    std::string_view rest = field.substr(property.name.size());
    if (rest.empty() && property.parts.empty()) return {property.name, 0};
    auto part = rest.size() == 2 && rest[0] == '.' ? property.parts.find(rest[1]) : rest.npos;
    if (part != rest.npos) return {property.name, static_cast<int>(part)};
  }
  return {field, FindNumber(field) ? 0 : -1};
}

void AnimationTarget::Add(int part, float value, float weight) {
  // Angles are averaged the shorter way round.
  if (weights_[part] > 0 && name_ == "rotation") {
    float mean = sums_[part] / weights_[part];
    // With a mean of 350 and a value of 10, the remainder of 340 is -20, so the value becomes 370.
    // Equal weights then give 360 and not 180.
    value = mean - std::remainder(mean - value, 360.0f);
  }
  sums_[part] += value * weight;
  weights_[part] += weight;
}

void AnimationTarget::Bind(SceneObject& root) {
  object_ = path_.empty() ? &root : root.Find(path_);
  if (!object_) return;
  for (const AnimatedProperty& property : kProperties) {
    if (property.name != name_) continue;
    property_ = &property;
    return;
  }
  // Relies on a name that Split() has accepted, so that the type and its field exist.
  const ComponentType* type = ComponentType::Find(std::string_view(name_).substr(0, name_.find('.')));
  for (Component* component : object_->GetComponents<Component>()) {
    if (!component->Type().Is(*type)) continue;
    component_ = component;
    // Points into the component, so it may be used only while component_ is still set; Apply()
    // checks that first.
    number_ = static_cast<float*>(FindNumber(name_)->In(component));
    return;
  }
}

void AnimationTarget::Apply(SceneObject& root) {
  auto moved = static_cast<std::size_t>(std::ranges::count_if(weights_, [](float weight) { return weight > 0; }));
  if (moved == 0) return;
  // While the child or the component is missing, each call with new values looks again, so one
  // that is added later is found.
  if (!object_ || (!property_ && !component_)) Bind(root);
  // The parts that no clip changes keep the values that other code has set.
  if (object_ && property_ && moved < property_->parts.size()) property_->read(*object_, values_);
  for (int part = 0; part < 4; ++part) {
    if (weights_[part] <= 0) continue;
    // The value 2 with weight 1 and the value 4 with weight 0.5 give 4 / 1.5, about 2.67.
    values_[part] = sums_[part] / weights_[part];
    // Emptied even if there is no object, or old values would pile up and distort the mean once it
    // appears.
    sums_[part] = weights_[part] = 0;
  }
  if (!object_) return;
  if (property_) {
    property_->write(*object_, values_);
  } else if (component_ && std::exchange(*number_, values_[0]) != values_[0]) {
    component_->FieldChanged();
  }
}

}  // namespace engine
