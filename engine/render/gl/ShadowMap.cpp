#include "engine/render/gl/ShadowMap.h"

#include "engine/render/camera/Camera.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

namespace engine::gl {
namespace {

constexpr float kReach = 60;   // farthest distance of shadows from a low camera
constexpr float kHigh = 6;     // most things that cast shadows are lower than this
constexpr float kBehind = 60;  // things this far outside the map, towards the sun, still cast shadows into it
constexpr float kSteps = 8;    // the map moves in steps of its radius divided by this

// Returns how far from the camera there are shadows. A camera close to the ground needs fine shadows nearby more than
// shadows at the horizon; a camera high above needs shadows everywhere.
float ReachOf(const Camera& camera) {
  constexpr float kLeastReach = 24;
  float height = camera.object->Position().y, descent = -camera.object->Forward().y;
  if (height <= 0 || descent <= 0) return kReach;
  return Clamp(1.7f * height / descent, kLeastReach, std::max(kReach, 2.3f * height));
}

}  // namespace

Matrix ShadowMap::Fit(const Camera& camera, const Quaternion& sun) {
  // Puts a ball around the space that the camera sees between the ground and the roofs. A ball looks the same from
  // every side, so its size stays the same when the sun or the camera turns. The closer it fits, the sharper the
  // shadows.
  Vector3 corners[8], center;
  float reach = std::min(ReachOf(camera), camera.farClip);
  for (int i = 0; i < 8; i++) {
    Ray ray = camera.ViewportRay({static_cast<float>(i & 1), static_cast<float>(i >> 1 & 1)});
    float height = i & 4 ? kHigh : 0, way = reach;
    if (ray.origin.y > height && ray.direction.y < 0) way = (height - ray.origin.y) / ray.direction.y;
    if (ray.origin.y <= height && i & 4) way = 0;
    corners[i] = ray.At(std::min(way, reach));
    center += corners[i] / 8;
  }
  float radius = 1;
  for (const Vector3& corner : corners) radius = std::max(radius, Distance(center, corner));
  radius = std::ceil(radius * (1 + 1 / kSteps));

  Vector3 inLight = sun.Inverse() * center;
  float step = radius / kSteps;
  auto snap = [&](float value) { return std::round(value / step) * step; };
  center = sun * Vector3(snap(inLight.x), snap(inLight.y), snap(inLight.z));
  Vector3 from = center - sun * Vector3::Forward() * (radius + kBehind);
  Matrix view = Matrix::FromParts(from, sun, Vector3::One()).Inverse();
  return Matrix::Orthographic(radius, 1, 0, radius * 2 + kBehind) * view;
}

GLuint ShadowMap::Surface() {
  if (framebuffer_.Exists()) return framebuffer_.Get();
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, texture_.Get());
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, kSide, kSide);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_.Get());
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture_.Get(), 0);
  return framebuffer_.Get();
}

void ShadowMap::Clear() {
  glBindFramebuffer(GL_FRAMEBUFFER, Surface());
  glDepthMask(true);
  glClear(GL_DEPTH_BUFFER_BIT);
}

void ShadowMap::Copy(ShadowMap& other, const Rect& part) {
  GLuint from = other.Surface(), to = Surface();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  auto pixel = [](float place, int margin) {
    return std::clamp(static_cast<int>(Clamp01(place) * kSide) + margin, 0, kSide);
  };
  int left = pixel(part.x, -1), bottom = pixel(part.y, -1), right = pixel(part.Max().x, 2),
      top = pixel(part.Max().y, 2);
  glBlitFramebuffer(left, bottom, right, top, left, bottom, right, top, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
}

void ShadowMap::Begin() {
  glBindFramebuffer(GL_FRAMEBUFFER, Surface());
  glViewport(0, 0, kSide, kSide);
  glDepthMask(true);
  glEnable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glEnable(GL_POLYGON_OFFSET_FILL);
  glPolygonOffset(2, 4);
}

void ShadowMap::End() { glDisable(GL_POLYGON_OFFSET_FILL); }

}  // namespace engine::gl
