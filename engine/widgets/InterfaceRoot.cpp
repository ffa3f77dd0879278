/*
 * Works out how many points the screen has and fits the first camera below a root to that height.
 * The size in points, the pixels of a point and the camera's view all follow from ActiveHeight().
 * Enabled roots stand in one shared list, in which Of() looks first for the root of an object.
 */
#include "engine/widgets/InterfaceRoot.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/WidgetWorld.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

std::vector<InterfaceRoot*>& Roots() {
  static auto& roots = *new std::vector<InterfaceRoot*>;
  return roots;
}

}  // namespace

static const Declares<InterfaceRoot> declaredInterfaceRoot("InterfaceRoot", [](auto& type) {
  type.Field("height", &InterfaceRoot::height);
  type.Field("leastWidth", &InterfaceRoot::leastWidth);
});

int InterfaceRoot::ActiveHeight() const {
  if (height <= 0) return Screen::Height();
  // Rounds up: with leastWidth 960 on 1080 by 1920 pixels, the screen has to be 1707 points high
  // to be 960 wide. On 1920 by 1080 pixels 540 would do, so a height of 720 stays.
  int needed = (leastWidth * Screen::Height() + Screen::Width() - 1) / Screen::Width();
  return std::max(height, needed);
}

Vector2 InterfaceRoot::ScreenSize() const {
  float high = static_cast<float>(ActiveHeight());
  return {high * static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height()), high};
}

float InterfaceRoot::PixelsPerPoint() const {
  return static_cast<float>(Screen::Height()) / static_cast<float>(ActiveHeight());
}

engine::Camera* InterfaceRoot::Camera() const {
  if (!camera_) camera_ = object->GetComponentInChildren<engine::Camera>(true);
  return camera_.Get();
}

void InterfaceRoot::FitCamera() const {
  engine::Camera* camera = Camera();
  if (!camera) return;
  camera->isOrthographic = true;
  camera->orthographicSize = static_cast<float>(ActiveHeight()) / 2 * object->WorldScale().y;
}

bool InterfaceRoot::TakeResize() {
  Vector2 size = ScreenSize();
  // Compares points, not pixels: with a height of 720, going from 1280 by 720 to 1920 by 1080
  // pixels is no change.
  return std::exchange(knownSize_, size) != size;
}

Event& InterfaceRoot::OnScreenResize() {
  static auto& event = *new Event;
  return event;
}

InterfaceRoot* InterfaceRoot::Of(const SceneObject& object) {
  for (InterfaceRoot* root : Roots()) {
    if (object.IsChildOf(root->object)) return root;
  }
  // Roots that are not enabled are missing from the list, so they are sought among the parents.
  return object.GetComponentInParent<InterfaceRoot>(true);
}

const std::vector<InterfaceRoot*>& InterfaceRoot::All() { return Roots(); }

float InterfaceRoot::PixelsPerPoint(const SceneObject& object) {
  constexpr float kUsualHeight = 720;
  const InterfaceRoot* root = Of(object);
  return root ? root->PixelsPerPoint() : static_cast<float>(Screen::Height()) / kUsualHeight;
}

void InterfaceRoot::OnEnable() {
  // Comes before the request for anchors, so that Of() already finds this root when they are
  // worked out.
  Roots().push_back(this);
  FitCamera();
  WidgetWorld::The().AskForAnchors();
}

void InterfaceRoot::OnDisable() {
  std::erase(Roots(), this);
  WidgetWorld::The().AskForAnchors();
}

}  // namespace engine
