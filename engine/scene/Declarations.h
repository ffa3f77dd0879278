#pragma once

#include <any>
#include <memory>
#include <string>
#include <utility>

namespace engine {

class Component;
class Copies;
class Written;

// How the values of one type are read from a template, copied, and pointed at the parts of a copy.
class ValueKind {
 public:
  virtual ~ValueKind() = default;
  virtual void Read(void* value, const Written& written) const = 0;
  virtual void Copy(void* to, const void* from) const = 0;
  virtual bool HasReferences() const { return false; }
  virtual void Redirect(void* /*value*/, const Copies& /*copies*/) const {}
};

// A field of a component, or of a record within one.
class FieldDeclaration {
 public:
  FieldDeclaration(std::string name, const ValueKind& kind) : Name(std::move(name)), Kind(kind) {}
  virtual ~FieldDeclaration() = default;
  // The value's place. Who writes there while the component lives tells it (Component::FieldChanged).
  virtual void* In(void* owner) const = 0;

  const std::string Name;
  const ValueKind& Kind;
};

// An operation of a component that is called by name.
class OperationDeclaration {
 public:
  explicit OperationDeclaration(std::string name) : Name(std::move(name)) {}
  virtual ~OperationDeclaration() = default;
  // Throws when the operation takes an argument and this is none of that type.
  virtual void Call(Component& component, const std::any& argument) const = 0;
  // The argument as a template writes it.
  virtual std::any ReadArgument(const Written& written) const = 0;

  const std::string Name;
};

}  // namespace engine
