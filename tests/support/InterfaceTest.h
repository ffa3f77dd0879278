#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Panel.h"
#include "tests/support/EngineTest.h"

#include <string>
#include <string_view>

namespace engine {

// A test with an interface on an empty screen of 1280 by 720 pixels: a root with a camera that can be touched through,
// and a panel. Nothing is drawn.
class InterfaceTest : public EngineTest {
 protected:
  InterfaceTest();
  ~InterfaceTest() override;

  // An object on the panel, or below another one, with a widget of that kind.
  template <class T>
  T* Make(std::string name, Vector2 place = {}, Vector2 size = {100, 100}, SceneObject* parent = nullptr) {
    T* widget = MakeObject(std::move(name), place, parent)->AddComponent<T>();
    widget->SetSize(size);
    return widget;
  }
  // With a collider of that size.
  SceneObject* MakeTouchable(std::string name, Vector2 place = {}, Vector2 size = {100, 100},
                             SceneObject* parent = nullptr);
  SceneObject* MakeObject(std::string name, Vector2 place = {}, SceneObject* parent = nullptr);
  // From the text of a template, below the panel.
  SceneObject* MakeFrom(std::string_view xml);

  InterfaceRoot* root;
  Panel* panel;
};

}  // namespace engine
