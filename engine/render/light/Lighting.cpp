/*
 * Gathers the light values for one camera's picture. ViewUniformsOf first fills in the lamps, the
 * surroundings and a default preview sun, then overwrites sun values if Light::SunFor finds a sun.
 * LampsFor reduces the scene's lamps to those whose light can reach the view.
 */
#include "engine/render/light/Lighting.h"

#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Frustum.h"
#include "engine/render/light/Light.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// The sun of previews shines over the camera's left shoulder.
constexpr Vector3 kPreviewSunAngles{35, 25, 0};

Color Shine(const Color& color, float intensity) {
  return {color.r * intensity, color.g * intensity, color.b * intensity, 1};
}

std::vector<LampMap::Lamp> LampsFor(const Matrix& toClip) {
  std::vector<LampMap::Lamp> lamps;
  Frustum frustum(toClip);
  for (Light* lamp : Light::Lamps()) {
    Vector3 position = lamp->object->Position();
    // The box reaches `range` to each side of the lamp, so a lamp outside the picture still counts
    // if its light may fall into it.
    if (!frustum.Sees({position, Vector3::One() * lamp->range})) continue;
    lamps.push_back({position, Shine(lamp->color, lamp->intensity), lamp->range});
  }
  return lamps;
}

}  // namespace

gl::ViewUniforms ViewUniformsOf(const Camera& camera) {
  gl::ViewUniforms uniforms;
  uniforms.toClip = camera.Projection() * camera.View();
  uniforms.eye = camera.object->Position();
  uniforms.forward = camera.object->Forward();
  uniforms.isPreview = camera.target != nullptr;
  if (!uniforms.isPreview) uniforms.lamps = LampsFor(uniforms.toClip);
  uniforms.town.around = Surroundings::Current();
  uniforms.previews.sunDirection =
      camera.object->Rotation() * Quaternion::FromAngles(kPreviewSunAngles) * Vector3::Forward();
  uniforms.previews.sun = Shine(Light::kDaylight, Light::kDayIntensity);

  Light* sun = Light::SunFor(camera);
  if (!sun) return uniforms;
  uniforms.town.sunDirection = sun->object->Forward();
  uniforms.town.sun = Shine(sun->color, sun->intensity);
  // Only a sun below the camera's own root replaces the preview sun; any other sun changes just
  // the town values.
  if (sun->object->IsChildOf(camera.object->Root())) {
    uniforms.previews.sunDirection = uniforms.town.sunDirection;
    uniforms.previews.sun = uniforms.town.sun;
  }
  return uniforms;
}

}  // namespace engine
