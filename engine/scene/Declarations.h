#pragma once

#include <any>
#include <memory>
#include <string>
#include <utility>

namespace engine {

class Component;
class Copies;
class TemplateValue;

// Reads values of one type from templates and copies them. In a copied value, references to the originals can be
// redirected to their copies.
class ValueKind {
 public:
  virtual ~ValueKind() = default;
  virtual void Read(void* value, const TemplateValue& written) const = 0;
  virtual void Copy(void* to, const void* from) const = 0;
  virtual bool HasReferences() const { return false; }
  virtual void Redirect(void* /*value*/, const Copies& /*copies*/) const {}
};

// A field of a component, or of a record within one.
class FieldDeclaration {
 public:
  FieldDeclaration(std::string name, const ValueKind& kind) : Name(std::move(name)), Kind(kind) {}
  virtual ~FieldDeclaration() = default;
  // Returns the address of the value. After writing to the value of a living component, call Component::FieldChanged().
  virtual void* In(void* owner) const = 0;

  const std::string Name;
  const ValueKind& Kind;
};

// An operation of a component that can be called by name.
class OperationDeclaration {
 public:
  explicit OperationDeclaration(std::string name) : Name(std::move(name)) {}
  virtual ~OperationDeclaration() = default;
  // Throws if the operation needs an argument and `argument` cannot be converted to its type.
  virtual void Call(Component& component, const std::any& argument) const = 0;
  // Reads the operation's argument from a template.
  virtual std::any ReadArgument(const TemplateValue& written) const = 0;

  const std::string Name;
};

}  // namespace engine
