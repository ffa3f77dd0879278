#pragma once

#include "game/core/ManagerBase.h"

#include <string_view>

namespace engine {
class Component;
}

// Opens screens and pop-ups by their names. (The beginning of it.)
class WidgetManager final : public ManagerBase<WidgetManager> {
 public:
  // Nothing when the widget of that name is of another kind.
  template <class T>
  T* Show(std::string_view name) {
    return dynamic_cast<T*>(Open(name));
  }
  // Nothing when it is not there.
  template <class T>
  T* Get(std::string_view name) {
    return dynamic_cast<T*>(Find(name));
  }
  void Hide(std::string_view name);

 private:
  engine::Component* Open(std::string_view name);
  engine::Component* Find(std::string_view name);
};
