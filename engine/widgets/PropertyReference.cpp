#include "engine/widgets/PropertyReference.h"

#include "engine/scene/Declare.h"

#include <fmt/format.h>

#include <optional>

namespace engine {
namespace {

const DeclaresRecord<PropertyReference> declared("PropertyReference", [](auto& type) {
  type.Field("target", &PropertyReference::target);
  type.Field("name", &PropertyReference::name);
});

template <class T>
std::optional<std::string> ReadAs(const FieldDeclaration& field, Component& owner) {
  if (!dynamic_cast<const declare::Kind<T>*>(&field.Kind)) return {};
  return fmt::format("{}", *static_cast<const T*>(field.In(&owner)));
}

template <class... Types>
std::optional<std::string> ReadAsOneOf(const FieldDeclaration& field, Component& owner) {
  std::optional<std::string> text;
  ((text = text ? text : ReadAs<Types>(field, owner)), ...);
  return text;
}

std::optional<std::string> Read(const PropertyReference& property) {
  const FieldDeclaration* field = property.target ? property.target->Type().FindField(property.name) : nullptr;
  if (!field) return {};
  return ReadAsOneOf<std::string, int, std::int64_t, std::int16_t, float, double, bool>(*field, *property.target);
}

}  // namespace

bool PropertyReference::IsValid() const { return Read(*this).has_value(); }
std::string PropertyReference::Value() const { return Read(*this).value_or(""); }

}  // namespace engine
