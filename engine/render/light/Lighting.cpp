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
    if (!frustum.Sees({position, Vector3::One() * lamp->range})) continue;
    lamps.push_back({position, Shine(lamp->color, lamp->intensity), lamp->range});
  }
  return lamps;
}

}  // namespace

gl::Scenery SceneryOf(const Camera& camera) {
  gl::Scenery scenery;
  scenery.toClip = camera.Projection() * camera.View();
  scenery.eye = camera.object->Position();
  scenery.forward = camera.object->Forward();
  scenery.isPreview = camera.target != nullptr;
  if (!scenery.isPreview) scenery.lamps = LampsFor(scenery.toClip);
  scenery.town.around = Surroundings::Current();
  scenery.previews.sunDirection =
      camera.object->Rotation() * Quaternion::FromAngles(kPreviewSunAngles) * Vector3::Forward();
  scenery.previews.sun = Shine(Light::kDaylight, Light::kDayIntensity);

  Light* sun = Light::SunFor(camera);
  if (!sun) return scenery;
  scenery.town.sunDirection = sun->object->Forward();
  scenery.town.sun = Shine(sun->color, sun->intensity);
  if (sun->object->IsChildOf(camera.object->Root())) {
    scenery.previews.sunDirection = scenery.town.sunDirection;
    scenery.previews.sun = scenery.town.sun;
  }
  return scenery;
}

}  // namespace engine
