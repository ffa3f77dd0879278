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

class RenderTexture;
class Sketch;

// An eye in the scene, which looks along its object's forward axis. In each frame all cameras draw, those with a lower
// depth first. Points of the screen are in pixels from its lower left corner, points of the view go from 0 to 1; their
// z is the distance along the view.
class Camera final : public Component {
 public:
  Camera() = default;
  ~Camera() override;

  enum class Clear { Sky, Color, Depth, Nothing };

  // The enabled camera of the active object that is tagged "MainCamera"; nothing when there is none.
  static Camera* Main();
  // All that are enabled, in the order in which they draw.
  static std::vector<Camera*> All();

  float fieldOfView = 60;  // degrees from the lower to the upper edge
  bool isOrthographic = false;
  float orthographicSize = 5;  // half the height that it sees
  float nearClip = 0.3f, farClip = 1000;
  float depth = 0;
  float focus = 0;  // the distance of what nothing may hide: large particles in front of it fade; 0 for nothing
  Clear clear = Clear::Sky;
  Color background{0.55f, 0.75f, 0.9f, 1};
  // It sees the objects of these layers. Templates write their names instead; without names it is the mask that counts.
  std::uint32_t layerMask = ~0u;
  std::vector<std::string> layers;
  Rect viewport{0, 0, 1, 1};              // the part of the picture that it draws to
  std::shared_ptr<RenderTexture> target;  // instead of the screen

  // Draws at once, whether or not it is enabled.
  void Draw();
  // Of what is near that place, on the camera's layers.
  Sketch SketchOf(const Bounds& place) const;

  int PixelWidth() const;
  int PixelHeight() const;
  float Aspect() const;
  Matrix View() const;        // from the world into the camera's space
  Matrix Projection() const;  // from there to clip space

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
