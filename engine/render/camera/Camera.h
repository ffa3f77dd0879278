#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/math/Ray.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class OcclusionBuffer;
class RenderTexture;

// Looks along the forward axis of its object. The enabled cameras draw one after the other, the lowest `depth` first.
// Screen points are in pixels from the lower left corner, viewport points go from 0 to 1; their z is the distance along
// the forward axis.
class Camera final : public Component {
 public:
  Camera() = default;
  ~Camera() override;

  enum class Clear { Sky, Color, Depth, Nothing };

  // Returns the enabled camera of the active object with the tag "MainCamera"; nullptr if there is none.
  static Camera* Main();
  // Returns all enabled cameras, in the order in which they draw.
  static std::vector<Camera*> All();

  float fieldOfView = 60;  // vertical, in degrees
  bool isOrthographic = false;
  float orthographicSize = 5;  // half the height that the camera sees
  float nearClip = 0.3f, farClip = 1000;
  float depth = 0;
  float focus = 0;  // distance of the thing that must stay visible: large particles in front of it fade; 0 for none
  Clear clear = Clear::Sky;
  Color background{0.55f, 0.75f, 0.9f, 1};
  // The camera only sees objects on these layers. Templates list the layers' names in `layers` instead; `layerMask`
  // counts if that list is empty.
  std::uint32_t layerMask = ~0u;
  std::vector<std::string> layers;
  Rect viewport{0, 0, 1, 1};              // the part of the picture to which the camera draws
  std::shared_ptr<RenderTexture> target;  // the camera draws to this picture instead of the screen

  // Draws at once, even if the camera is disabled.
  void Draw();
  // Returns the things on the camera's layers that reach into `place`.
  OcclusionBuffer OccludersIn(const Bounds& place) const;

  int PixelWidth() const;
  int PixelHeight() const;
  float Aspect() const;
  Matrix View() const;        // from world space to camera space
  Matrix Projection() const;  // from camera space to clip space

  Vector3 WorldToViewport(const Vector3& world) const;
  Vector3 ViewportToWorld(const Vector3& view) const;
  Vector3 WorldToScreen(const Vector3& world) const;
  Vector3 ScreenToWorld(const Vector3& screen) const;
  Ray ViewportRay(Vector2 view) const;
  Ray ScreenRay(Vector2 screen) const;

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
