/*
 * Copies a tree of objects in two passes. Add() goes through the originals depth first, copies
 * each object with its components field by field, and lists every original with its copy.
 * RedirectReferences() then looks originals up in those lists and points the copied fields at the
 * copies. The second pass has to wait, because a field may refer to an object that is copied
 * later.
 */
#include "engine/scene/Copies.h"

#include "engine/scene/Declarations.h"
#include "engine/scene/SceneWorld.h"

namespace engine {
namespace {

// Up to this number of copies, searching the lists is faster than filling a table first.
constexpr std::size_t kFew = 64;

template <class Kind>
Kind* FindAmong(const std::pmr::vector<std::pair<const Kind*, Kind*>>& copies, Kind* original) {
  for (auto& [from, copy] : copies) {
    if (from == original) return copy;
  }
  return original;
}

}  // namespace

SceneObject* Copies::Add(const SceneObject& original, bool asTemplate) {
  // Only the first call finds the list empty. With 8-byte pointers this takes 256 + 512 + 512 =
  // 1280 of the 2048 bytes in room_. Growing step by step would use up more, as the buffer does
  // not reuse memory.
  if (objects_.empty()) {
    objects_.reserve(16);
    components_.reserve(32);
    references_.reserve(32);
  }
  SceneWorld& world = SceneWorld::The();
  SceneObject* copy = world.NewFreeObject(original.name_, asTemplate);
  copy->tag_ = original.tag_;
  copy->layer_ = original.layer_;
  copy->activeSelf_ = original.activeSelf_;
  copy->localPosition_ = original.localPosition_;
  copy->localRotation_ = original.localRotation_;
  copy->localScale_ = original.localScale_;
  objects_.emplace_back(&original, copy);
  for (Component* component = original.components_; component; component = component->next_) {
    CopyComponent(*component, *copy);
  }
  for (SceneObject* child = original.firstChild_; child; child = child->next_) {
    world.Link(*Add(*child, asTemplate), copy, nullptr);
  }
  return copy;
}

void Copies::CopyComponent(const Component& original, SceneObject& to) {
  Component* copy = SceneWorld::The().NewComponent(original.Type(), to);
  copy->enabled_ = original.enabled_;
  components_.emplace_back(&original, copy);
  // Each type lists only the fields declared for itself, so inherited ones are found by going up
  // through the bases.
  for (const ComponentType* type = &original.Type(); type; type = type->Base()) {
    for (const FieldDeclaration* field : type->fields_) {
      field->Kind.Copy(field->In(copy), field->In(const_cast<Component*>(&original)));
      if (field->Kind.HasReferences()) references_.emplace_back(copy, field);
    }
  }
}

void Copies::RedirectReferences() {
  if (references_.empty()) return;
  // With 64 entries the table stays empty and Of() searches the lists; from 65 on it is filled.
  if (objects_.size() + components_.size() > kFew) {
    for (auto& [original, copy] : objects_) found_.emplace(original, copy);
    for (auto& [original, copy] : components_) found_.emplace(original, copy);
  }
  for (auto& [component, field] : references_) field->Kind.Redirect(field->In(component), *this);
}

// Null is never listed as an original, so it comes back as null.
SceneObject* Copies::Of(SceneObject* original) const {
  if (found_.empty()) return FindAmong(objects_, original);
  auto copy = found_.find(original);
  return copy == found_.end() ? original : static_cast<SceneObject*>(copy->second);
}

Component* Copies::Of(Component* original) const {
  if (found_.empty()) return FindAmong(components_, original);
  auto copy = found_.find(original);
  return copy == found_.end() ? original : static_cast<Component*>(copy->second);
}

}  // namespace engine
