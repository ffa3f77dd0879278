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

// A list of calls that are made when something happens, such as a click on a button or the end of a tween. Each call
// runs a callback, or an operation of a component that a template or code names. Copies of an event share one list; but
// when an object is copied, its copy gets a list of its own, with the operations and without the callbacks.
class Event {
 public:
  struct Call {
    std::function<void(const std::any&)> callback;
    // If set, this operation is called instead of the callback.
    Ref<Component> component;
    const OperationDeclaration* operation = nullptr;
    // The argument of the call. If it is empty, the call gets the argument of Raise().
    std::any argument;
    bool isRemoved = false;
  };

  Event() = default;
  Event(const Event& other) : calls_(other.Shared()) {}
  Event& operator=(const Event& other) {
    calls_ = other.Shared();
    return *this;
  }

  // `callback` takes no argument or the one of Raise(). The returned call can be changed, and removed with Remove().
  std::shared_ptr<Call> Add(std::function<void(const std::any&)> callback);
  std::shared_ptr<Call> Add(std::function<void()> callback);
  // Throws if the component has no such operation.
  std::shared_ptr<Call> Add(Component* component, std::string_view operation, std::any argument = {});
  void Remove(const std::shared_ptr<Call>& call);
  void Clear();

  const std::vector<std::shared_ptr<Call>>& Calls() const { return *Shared(); }
  bool IsEmpty() const { return !calls_ || calls_->empty(); }

  // Makes all calls in order. A call that is removed meanwhile is skipped; one that is added waits for the next time.
  // An exception in a call is logged, and the other calls are still made.
  void Raise(const std::any& argument = {}) const;

  // Returns an event with its own list, which has the operations but not the callbacks.
  Event CopyOperations() const;

 private:
  using List = std::vector<std::shared_ptr<Call>>;
  const std::shared_ptr<List>& Shared() const;
  std::shared_ptr<Call> Add(Call call);

  mutable std::shared_ptr<List> calls_;
};

}  // namespace engine
