#include "game/characters/camera/ClearView.h"

#include "engine/render/camera/Camera.h"
#include "engine/render/camera/OcclusionBuffer.h"
#include "game/characters/camera/CameraController.h"

#include <algorithm>
#include <cmath>
#include <limits>

using engine::Matrix;
using engine::Vector3;

CameraSetting ClearView::Choose(std::span<const float> yaws) const {
  constexpr float kNearer = 0.7f;
  CameraSetting candidate = framing;
  candidate.yaw.value = yaws.front();
  CameraSetting best = candidate;
  // Everything that can stand between the camera and the point, from any side.
  const float reachOfEye = Distance(controller.ViewOf(point, candidate).eye, point);
  engine::OcclusionBuffer occluders = controller.targetCamera->OccludersIn({point, Vector3::One() * reachOfEye});
  float least = std::numeric_limits<float>::max();
  for (bool isNearer : {false, true}) {
    if (isNearer && !mayGoNearer) break;
    if (isNearer) candidate.distanceRange.min *= kNearer, candidate.heightRange.min *= kNearer;
    for (float yaw : yaws) {
      candidate.yaw.value = yaw;
      float blocked = Blocked(candidate, occluders, least);
      if (blocked <= 1) return candidate;
      if (blocked < least) best = candidate;
      least = std::min(least, blocked);
    }
  }
  return best;
}

float ClearView::Blocked(const CameraSetting& from, engine::OcclusionBuffer& occluders, float limit) const {
  constexpr float kMostOfPicture = 0.06f, kMostOfFigure = 0.3f;
  constexpr float kOwn = 0.7f;   // what is nearer to people than this, such as their hats and hands, does not count
  constexpr float kLow = 0.4f;   // anything lower, such as paths, carpets and flowers, does not count
  constexpr float kLens = 0.1f;  // what is nearer to the camera than this does not count
  const engine::Camera& camera = *controller.targetCamera;
  const CameraController::View view = controller.ViewOf(point, from);
  const Matrix toView =
      Matrix::FromParts(view.eye, engine::Quaternion::LookRotation(view.aim - view.eye), Vector3::One()).Inverse();

  // Returns how much of a part of the picture is filled by things that are nearer than `depth`. `middle` and `half`,
  // half the size of the part, are in clip space.
  auto filled = [&](engine::Vector2 middle, engine::Vector2 half, float depth, float floor) {
    Matrix cut;
    cut.m[0][0] = 1 / half.x;
    cut.m[1][1] = 1 / half.y;
    cut.m[3][0] = -middle.x / half.x;
    cut.m[3][1] = -middle.y / half.y;
    depth = std::max(depth, 2 * kLens);
    return occluders.Filled(cut * Matrix::Perspective(view.fieldOfView, camera.Aspect(), kLens, depth) * toView, floor);
  };
  Vector3 figure = toView.Point(seen);
  float height = std::tan(view.fieldOfView / 2 / engine::kDegrees) * figure.z, width = height * camera.Aspect();
  float hidden = filled({figure.x / width, figure.y / height}, {radius / width, radius / height}, figure.z - kOwn,
                        std::numeric_limits<float>::lowest());
  // If too much of the figure is hidden, the hidden part counts as much as the same part of the whole picture.
  hidden /= hidden > kMostOfFigure ? kMostOfPicture : kMostOfFigure;
  if (hidden >= limit) return hidden;
  float picture = filled(free.Center() * 2 - engine::Vector2{1, 1}, free.Size(), toView.Point(point).z - reach - kOwn,
                         point.y + kLow);
  return std::max(picture / kMostOfPicture, hidden);
}
