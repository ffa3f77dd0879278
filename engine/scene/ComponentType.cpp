/*
 * Keeps one description for each component type and answers questions about it. Of() creates
 * descriptions by C++ type, while Declared() lists the declared ones by name. The searches for
 * fields, operations and kinship follow the base_ links from a type up to its bases, and
 * FindBase() sets that link by testing a component against the declared types.
 */
#include "engine/scene/ComponentType.h"

#include "engine/scene/Declarations.h"

#include <cxxabi.h>
#include <cstdlib>
#include <map>
#include <memory>
#include <typeindex>

namespace engine {

std::string ReadableName(const std::type_info& type) {
  std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                   &std::free);
  if (type == typeid(std::string)) return "string";
  std::string text = name ? name.get() : type.name();
  // Searching backwards from the first '<' leaves template arguments alone:
  // "engine::Box<engine::Item>" becomes "Box<engine::Item>". Without a '<' the whole text is
  // searched.
  auto lastColon = text.rfind("::", text.find('<'));
  return lastColon == text.npos ? text : text.substr(lastColon + 2);
}

std::map<std::string, ComponentType*, std::less<>>& ComponentType::Declared() {
  // Never deleted, so the map stays usable while other static objects are created or destroyed.
  static auto& declared = *new std::map<std::string, ComponentType*, std::less<>>;
  return declared;
}

void ComponentType::FindBase(const Component& component) const {
  isBaseKnown_ = true;
  for (auto& [name, declared] : Declared()) {
    // A candidate replaces the current base only if it derives from it, so the order of names does
    // not matter. If B derives from A and both cover the component, B replaces A, but A never
    // replaces B.
    if (declared != this && declared->covers_(component) && (!base_ || declared->Is(*base_))) base_ = declared;
  }
}

void ComponentType::RememberPart(std::size_t number, int begin) const {
  // Grows to all numbers given out so far. With five given, storing number 2 in an empty list
  // makes five entries, of which four still read kNotAsked.
  if (number >= parts_.size()) parts_.resize(partNumbers_, kNotAsked);
  parts_[number] = begin;
}

bool ComponentType::Is(const ComponentType& other) const {
  for (const ComponentType* type = this; type; type = type->base_) {
    if (type == &other) return true;
  }
  return false;
}

// Starts at the type itself, so its own field hides one of the same name in a base.
const FieldDeclaration* ComponentType::FindField(std::string_view name) const {
  for (const ComponentType* type = this; type; type = type->base_) {
    for (const FieldDeclaration* field : type->fields_) {
      if (field->Name == name) return field;
    }
  }
  return nullptr;
}

const OperationDeclaration* ComponentType::FindOperation(std::string_view name) const {
  for (const ComponentType* type = this; type; type = type->base_) {
    for (const OperationDeclaration* operation : type->operations_) {
      if (operation->Name == name) return operation;
    }
  }
  return nullptr;
}

std::vector<const FieldDeclaration*> ComponentType::Fields() const {
  // Unlike FindField(), this keeps a base's field even if a derived type declares the same name.
  std::vector<const FieldDeclaration*> fields = base_ ? base_->Fields() : std::vector<const FieldDeclaration*>();
  fields.insert(fields.end(), fields_.begin(), fields_.end());
  return fields;
}

const ComponentType* ComponentType::Find(std::string_view name) {
  auto found = Declared().find(name);
  return found == Declared().end() ? nullptr : found->second;
}

ComponentType& ComponentType::Of(const std::type_info& type, std::size_t size, Component* (*make)(void* place),
                                 Calls calls) {
  // Found by type, because each library may have its own copy of the static in ComponentTypeOf().
  static auto& types = *new std::map<std::type_index, ComponentType*>;
  // A new type gets a null entry here, which is filled through the reference. Later calls ignore
  // their other arguments.
  ComponentType*& found = types[type];
  if (!found) {
    found = new ComponentType;
    found->name_ = ReadableName(type);
    found->size_ = size;
    found->make_ = make;
    found->calls_ = calls;
  }
  return *found;
}

}  // namespace engine
