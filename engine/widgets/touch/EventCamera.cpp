/*
 * Keeps a list of the enabled components, from which All() picks those with an active Camera and
 * sorts them anew at each call. Current() prefers the camera that the TouchRouter reports and
 * otherwise takes the first of All().
 */
#include "engine/widgets/touch/EventCamera.h"

#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/touch/TouchRouter.h"

#include <algorithm>

namespace engine {
namespace {

std::vector<EventCamera*>& Enabled() {
  static auto& cameras = *new std::vector<EventCamera*>;
  return cameras;
}

}  // namespace

static const Declares<EventCamera> declaredEventCamera("EventCamera", [](auto& type) {
  type.Field("useMouse", &EventCamera::useMouse);
  type.Field("useTouch", &EventCamera::useTouch);
  type.Field("useKeyboard", &EventCamera::useKeyboard);
  type.Field("useController", &EventCamera::useController);
});

engine::Camera* EventCamera::Camera() const { return GetComponent<engine::Camera>(); }

std::vector<EventCamera*> EventCamera::All() {
  std::vector<EventCamera*> cameras;
  for (EventCamera* one : Enabled()) {
    auto* camera = one->Camera();
    // Leaving out objects without a Camera also lets the sort below read the depth without a
    // check.
    if (camera && camera->IsActiveAndEnabled()) cameras.push_back(one);
  }
  // Depths 0, 5, 2 become 5, 2, 0. Cameras of equal depth keep the order in which they were
  // enabled.
  std::ranges::stable_sort(cameras, std::greater(), [](EventCamera* one) { return one->Camera()->depth; });
  return cameras;
}

EventCamera* EventCamera::Current() {
  if (EventCamera* latest = TouchRouter::The().LatestCamera()) return latest;
  auto all = All();
  return all.empty() ? nullptr : all.front();
}

void EventCamera::OnEnable() {
  Enabled().push_back(this);
  TouchRouter::The();  // creates the router, which delivers touches from now on
}

void EventCamera::OnDisable() { std::erase(Enabled(), this); }

}  // namespace engine
