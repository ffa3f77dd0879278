#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Panel.h"
#include "tests/support/EngineTest.h"

#include <string>
#include <string_view>

namespace engine {

// A test with an empty interface on a screen of 1280 by 720 pixels: a root, a camera that takes touches, and a panel.
// Nothing is drawn.
class InterfaceTest : public EngineTest {
 protected:
  InterfaceTest();
  ~InterfaceTest() override;

  // Makes an object with a widget of type T, on the panel or below `parent`.
  template <class T>
  T* Make(std::string name, Vector2 place = {}, Vector2 size = {100, 100}, SceneObject* parent = nullptr) {
    T* widget = MakeObject(std::move(name), place, parent)->AddComponent<T>();
    widget->SetSize(size);
    return widget;
  }
  // Makes an object with a collider of this size.
  SceneObject* MakeTouchable(std::string name, Vector2 place = {}, Vector2 size = {100, 100},
                             SceneObject* parent = nullptr);
  SceneObject* MakeObject(std::string name, Vector2 place = {}, SceneObject* parent = nullptr);
  // Makes an object on the panel from the text of a template.
  SceneObject* MakeFrom(std::string_view xml);

  InterfaceRoot* root;
  Panel* panel;
};

}  // namespace engine
