/*
 * Builds the smallest interface that can take touches, on top of the empty scene that EngineTest
 * has prepared. The camera and the panel both hang below the root object, and the Make methods put
 * new objects on the panel unless a test names a parent. The scene itself is cleared by the base
 * class.
 */
#include "tests/support/InterfaceTest.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/touch/EventCamera.h"

namespace engine {

InterfaceTest::InterfaceTest() {
  Screen::SetSize(1280, 720);
  Input::Reset();
  SceneObject* top = SceneObject::New("UI Root");
  SceneObject* eye = SceneObject::New("Camera", top);
  eye->SetLocalPosition({0, 0, -500});
  eye->AddComponent<Camera>()->clear = Camera::Clear::Depth;
  eye->AddComponent<EventCamera>();
  root = top->AddComponent<InterfaceRoot>();
  panel = SceneObject::New("Panel", top)->AddComponent<Panel>();
}

InterfaceTest::~InterfaceTest() {
  // Input and screen size outlive the scene, so they are put back for the next test in this
  // process.
  Input::Reset();
  Screen::SetSize(1280, 720);
}

SceneObject* InterfaceTest::MakeObject(std::string name, Vector2 place, SceneObject* parent) {
  SceneObject* object = SceneObject::New(std::move(name), parent ? parent : panel->object);
  object->SetLocalPosition(Vector3(place));
  return object;
}

SceneObject* InterfaceTest::MakeTouchable(std::string name, Vector2 place, Vector2 size, SceneObject* parent) {
  SceneObject* object = MakeObject(std::move(name), place, parent);
  object->AddComponent<BoxCollider2D>()->SetSize(size);
  return object;
}

SceneObject* InterfaceTest::MakeFrom(std::string_view xml) {
  return SceneObject::Instantiate(Template::Read(xml)->Root(), panel->object);
}

}  // namespace engine
