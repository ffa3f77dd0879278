#pragma once

#include "engine/scene/Ref.h"

#include <any>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {

class Component;
class OperationDeclaration;

// What happens when something occurs: when a button is clicked, a tween has finished. A list of callbacks, and of
// operations of components that a template or code names. Whoever copies an event shares its list; a copied object gets
// a list of its own, with the operations and without the callbacks.
class Event {
 public:
  struct Call {
    std::function<void(const std::any&)> callback;
    // Or this operation.
    Ref<Component> component;
    const OperationDeclaration* operation = nullptr;
    // Empty: what the event is raised with.
    std::any argument;
    bool isRemoved = false;
  };

  Event() = default;
  Event(const Event& other) : calls_(other.Shared()) {}
  Event& operator=(const Event& other) {
    calls_ = other.Shared();
    return *this;
  }

  // The callback takes nothing, or what the event is raised with. The call that is returned can be changed and removed.
  std::shared_ptr<Call> Add(std::function<void(const std::any&)> callback);
  std::shared_ptr<Call> Add(std::function<void()> callback);
  // Throws when the component has no such operation.
  std::shared_ptr<Call> Add(Component* component, std::string_view operation, std::any argument = {});
  void Remove(const std::shared_ptr<Call>& call);
  void Clear();

  const std::vector<std::shared_ptr<Call>>& Calls() const { return *Shared(); }
  bool IsEmpty() const { return !calls_ || calls_->empty(); }

  // Runs all calls in order. One that is removed meanwhile is left out; one that is added has its turn the next time.
  // What a call throws is logged, and the others run.
  void Raise(const std::any& argument = {}) const;

  // With a list of its own, without the callbacks.
  Event CopyOperations() const;

 private:
  using List = std::vector<std::shared_ptr<Call>>;
  const std::shared_ptr<List>& Shared() const;
  std::shared_ptr<Call> Add(Call call);

  mutable std::shared_ptr<List> calls_;
};

}  // namespace engine
