/*
 * Keeps the list of enabled cameras and converts points between the world, a camera's viewport and
 * the pixels of its target. The screen versions and the rays build on WorldToViewport and
 * ViewportToWorld, which are each other's reverse. A viewport point runs from 0 to 1 across the
 * picture, and its z is the distance straight ahead. The object's position and rotation count for
 * the view, its scale doesn't. Drawing is left to the painter.
 */
#include "engine/render/camera/Camera.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/painter/Painter.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// In the order of enabling; never destroyed, so cameras that go late at exit can still leave it.
std::vector<Camera*>& Enabled() {
  static auto& cameras = *new std::vector<Camera*>;
  return cameras;
}

}  // namespace

// The painter keeps data under the camera's address, which a later camera could get again.
Camera::~Camera() { Painter::The().Forget(*this); }

void Camera::Awake() {
  // Without names layerMask stays as it was set; unknown names are skipped. Layers 0 and 5 give
  // 33.
  if (layers.empty()) return;
  layerMask = 0;
  for (const std::string& name : layers) {
    if (int layer = Layers::Find(name); layer >= 0) layerMask |= 1u << layer;
  }
}

void Camera::OnEnable() { Enabled().push_back(this); }
void Camera::OnDisable() { std::erase(Enabled(), this); }

Camera* Camera::Main() {
  auto found = std::ranges::find(Enabled(), "MainCamera", [](Camera* camera) { return camera->object->Tag(); });
  return found == Enabled().end() ? nullptr : *found;
}

std::vector<Camera*> Camera::All() {
  std::vector<Camera*> cameras = Enabled();
  // Cameras of equal depth keep the order of enabling.
  std::ranges::stable_sort(cameras, {}, &Camera::depth);
  return cameras;
}

void Camera::Draw() { Painter::The().Draw(*this); }
OcclusionBuffer Camera::OccludersIn(const Bounds& place) const { return Painter::The().OccludersIn(*this, place); }

int Camera::PixelWidth() const {
  int width = target ? target->Width : Screen::Width();
  // At least 1, so that Aspect doesn't divide by 0.
  return std::max(static_cast<int>(std::lround(viewport.width * static_cast<float>(width))), 1);
}
int Camera::PixelHeight() const {
  int height = target ? target->Height : Screen::Height();
  return std::max(static_cast<int>(std::lround(viewport.height * static_cast<float>(height))), 1);
}
float Camera::Aspect() const { return static_cast<float>(PixelWidth()) / static_cast<float>(PixelHeight()); }

Matrix Camera::View() const {
  return Matrix::FromParts(object->Position(), object->Rotation(), Vector3::One()).Inverse();
}

Matrix Camera::Projection() const {
  return isOrthographic ? Matrix::Orthographic(orthographicSize, Aspect(), nearClip, farClip)
                        : Matrix::Perspective(fieldOfView, Aspect(), nearClip, farClip);
}

Vector3 Camera::WorldToViewport(const Vector3& world) const {
  Vector3 inView = object->Rotation().Inverse() * (world - object->Position());
  // Half the height that the camera sees at the point's distance. It is 0 for a point right beside the camera.
  float half = isOrthographic ? orthographicSize : std::tan(fieldOfView / 2 / kDegrees) * inView.z;
  if (half == 0) half = 1e-6f;
  // With a field of view of 90, a z of 10 and an aspect of 2, a point 10 to the right gives 0.75.
  // Behind a perspective camera half is negative and mirrors x and y, so callers must look at z.
  return {0.5f + inView.x / (half * Aspect()) / 2, 0.5f + inView.y / half / 2, inView.z};
}

Vector3 Camera::ViewportToWorld(const Vector3& view) const {
  float half = isOrthographic ? orthographicSize : std::tan(fieldOfView / 2 / kDegrees) * view.z;
  Vector3 inView((view.x - 0.5f) * 2 * half * Aspect(), (view.y - 0.5f) * 2 * half, view.z);
  return object->Position() + object->Rotation() * inView;
}

Vector3 Camera::WorldToScreen(const Vector3& world) const {
  Vector3 view = WorldToViewport(world);
  float width = static_cast<float>(PixelWidth()), height = static_cast<float>(PixelHeight());
  // The offset is counted in widths of the viewport: the right half of 1000 pixels begins at 0.5 /
  // 0.5 * 500 = 500.
  return {(viewport.x / viewport.width + view.x) * width, (viewport.y / viewport.height + view.y) * height, view.z};
}

Vector3 Camera::ScreenToWorld(const Vector3& screen) const {
  float width = static_cast<float>(PixelWidth()), height = static_cast<float>(PixelHeight());
  return ViewportToWorld(
      {screen.x / width - viewport.x / viewport.width, screen.y / height - viewport.y / viewport.height, screen.z});
}

Ray Camera::ViewportRay(Vector2 view) const {
  Vector3 from = ViewportToWorld({view.x, view.y, nearClip}), to = ViewportToWorld({view.x, view.y, farClip});
  // The direction isn't brought to length 1 here: it spans from the near to the far plane.
  return {from, to - from};
}

Ray Camera::ScreenRay(Vector2 screen) const {
  Vector3 from = ScreenToWorld({screen.x, screen.y, nearClip}), to = ScreenToWorld({screen.x, screen.y, farClip});
  return {from, to - from};
}

}  // namespace engine
