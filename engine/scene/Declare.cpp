/*
 * Does the part of declaring that needs no knowledge of the concrete types. It enters component
 * types under their names, keeps one RecordType for each struct and applies a record's operations
 * to its declared fields one after another, which may lead into further records. The Take
 * functions convert a std::any by trying one exact type after another, and Redirect() moves the
 * calls of a copied event over to the copied objects and components.
 */
#include "engine/scene/Declare.h"

#include "engine/scene/SceneObject.h"

#include <fmt/format.h>

#include <cmath>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

namespace engine {

void TypeDeclaration::Declare(ComponentType& type, std::string name, const ComponentType* base,
                              bool (*covers)(const Component&)) {
  // The name is entered before anything is written to `type`, so a name that is already taken
  // throws and leaves `type` unchanged.
  auto [found, isNew] = ComponentType::Declared().emplace(name, &type);
  if (!isNew) throw std::logic_error("Two components declare themselves as " + name);
  type.name_ = std::move(name);
  type.base_ = base;
  type.isBaseKnown_ = base != nullptr;
  type.covers_ = covers;
}

RecordType& RecordType::Of(const std::type_info& type) {
  // Never destroyed, so it can still be used while other static objects are being destroyed. An
  // unordered_map does not move its elements when it grows, so the references handed out stay
  // valid.
  static auto& types = *new std::unordered_map<std::type_index, RecordType>;
  return types[type];
}

void RecordType::Read(void* record, const TemplateValue& written) const {
  for (auto& [name, value] : written.Fields()) {
    const FieldDeclaration* found = nullptr;
    for (const FieldDeclaration* field : Fields) {
      if (field->Name == name) found = field;
    }
    if (!found) value.Fail(fmt::format("is given for '{}', which {} does not have", name, Name));
    found->Kind.Read(found->In(record), value);
  }
}

void RecordType::Copy(void* to, const void* from) const {
  for (const FieldDeclaration* field : Fields) {
    field->Kind.Copy(field->In(to), field->In(const_cast<void*>(from)));
  }
}

bool RecordType::HasReferences() const {
  return std::any_of(Fields.begin(), Fields.end(), [](auto* field) { return field->Kind.HasReferences(); });
}

void RecordType::Redirect(void* record, const Copies& copies) const {
  for (const FieldDeclaration* field : Fields) field->Kind.Redirect(field->In(record), copies);
}

namespace declare {
namespace {

// Calls `take` with the value of the argument if it is of one of these types. Returns whether it is.
template <class... Types, class Taker>
bool TakeAnyOf(const std::any& argument, const Taker& take) {
  // any_cast gives null unless the type matches exactly. The comma makes the result true whatever
  // `take` returns, and the fold stops at the first match.
  auto one = [&](auto* value) { return value && (take(*value), true); };
  return (one(std::any_cast<Types>(&argument)) || ...);
}

}  // namespace

bool TakeInteger(const std::any& argument, std::int64_t& value) {
  if (TakeAnyOf<int, std::int64_t, short, unsigned, std::uint64_t, unsigned char, long long, signed char,
                unsigned short>(argument, [&](auto number) { value = static_cast<std::int64_t>(number); })) {
    return true;
  }
  double number = 0;
  if (!TakeAnyOf<float, double>(argument, [&](auto given) { number = given; })) return false;
  // Accepts 3.0 but not 3.5. NaN fails the first test and infinity the second. Up to 9e15, which
  // is less than 2^53, a double holds each whole number exactly.
  if (number != std::trunc(number) || std::abs(number) > 9e15) return false;
  value = static_cast<std::int64_t>(number);
  return true;
}

bool TakeNumber(const std::any& argument, double& value) {
  if (TakeAnyOf<float, double>(argument, [&](auto number) { value = number; })) return true;
  std::int64_t whole = 0;
  if (!TakeInteger(argument, whole)) return false;
  value = static_cast<double>(whole);
  return true;
}

bool TakeText(const std::any& argument, std::string& value) {
  return TakeAnyOf<const char*, std::string_view>(argument, [&](auto text) { value = text; });
}

// A null pointer of a matching type counts as taken and gives null.
bool TakeObject(const std::any& argument, SceneObject*& value) {
  return TakeAnyOf<SceneObject*>(argument, [&](auto* object) { value = object; }) ||
         TakeAnyOf<Ref<SceneObject>>(argument, [&](auto& object) { value = object.Get(); });
}

bool TakeComponent(const std::any& argument, Component*& value) {
  return TakeAnyOf<Component*>(argument, [&](auto* component) { value = component; }) ||
         TakeAnyOf<Ref<Component>>(argument, [&](auto& component) { value = component.Get(); });
}

void FailArgument(const std::any& argument, const std::type_info& wanted) {
  if (!argument.has_value()) throw std::invalid_argument(fmt::format("needs an argument ({})", ReadableName(wanted)));
  throw std::invalid_argument(fmt::format("takes {}, not {}", ReadableName(wanted), ReadableName(argument.type())));
}

void Redirect(Event& event, const Copies& copies) {
  // CopyOperations() gave the copied event calls of its own, so changing them here leaves the
  // original event alone.
  for (auto& call : event.Calls()) {
    call->component = copies.Of(call->component.Get());
    if (auto* object = std::any_cast<Ref<SceneObject>>(&call->argument)) *object = copies.Of(object->Get());
    if (auto* component = std::any_cast<Ref<Component>>(&call->argument)) *component = copies.Of(component->Get());
  }
}

}  // namespace declare
}  // namespace engine
