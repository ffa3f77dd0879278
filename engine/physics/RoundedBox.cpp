#include "engine/physics/RoundedBox.h"

#include "engine/math/Matrix.h"

#include <algorithm>

namespace engine {

namespace {

// A point that moves past a box, in the box's own space. Its squared distance from the box is a curve of at most seven
// parabolas, one for each set of sides that the point is beyond.
class Passage {
 public:
  Passage(const RoundedBox& box, const Vector3& start, const Vector3& direction) : half_(box.half) {
    Vector3 offset = start - box.center;
    for (int i = 0; i < 3; i++) {
      start_[i] = Dot(offset, box.axes[i]);
      step_[i] = Dot(direction, box.axes[i]);
    }
    if (box.flat) start_[2] = step_[2] = 0;
  }

  // Narrows `from` and `to` to the time in which the point is inside the box, enlarged by `margin` on every side.
  // Returns false if it never is.
  bool Clip(float margin, double& from, double& to, int* side = nullptr) const {
    for (int i = 0; i < 3; i++) {
      double reach = static_cast<double>(half_[i]) + margin;
      if (step_[i] == 0) {
        if (std::abs(start_[i]) > reach) return false;
        continue;
      }
      double in = (-reach - start_[i]) / step_[i], out = (reach - start_[i]) / step_[i];
      if (in > out) std::swap(in, out);
      if (in > from) {
        from = in;
        if (side) *side = i;
      }
      to = std::min(to, out);
      if (from > to) return false;
    }
    return true;
  }

  double SquareDistance(double t) const {
    double sum = 0;
    for (int i = 0; i < 3; i++) {
      double beyond = Beyond(i, t);
      sum += beyond * beyond;
    }
    return sum;
  }

  // Finds the first moment from `from` to `to` at which the point is within `radius` of the box. Returns false if there
  // is none.
  bool FirstWithin(float radius, double from, double to, double& moment) const {
    return Walk(from, to, [&](double begin, double end, double a, double b, double c) {
      c -= static_cast<double>(radius) * radius;
      double root = b * b - a * c;
      if (a <= 0 || root < 0) return false;
      double t = (-b - std::sqrt(root)) / a;
      if (t < begin - 1e-9 || t > end + 1e-9) return false;
      moment = std::clamp(t, begin, end);
      return true;
    });
  }

  double NearestMoment(double from, double to) const {
    double best = from, least = SquareDistance(from);
    Walk(from, to, [&](double begin, double end, double a, double b, double) {
      double t = a > 0 ? std::clamp(-b / a, begin, end) : begin;
      if (double distance = SquareDistance(t); distance < least) {
        best = t;
        least = distance;
      }
      return least <= 0;
    });
    return best;
  }

  // Returns the vector from the nearest point of the box to the moving point, in world space.
  Vector3 FromBox(const RoundedBox& box, double t) const {
    Vector3 sum;
    for (int i = 0; i < 3; i++) sum += box.axes[i] * static_cast<float>(Beyond(i, t));
    return sum;
  }

 private:
  // Returns how far the point is beyond the box along one axis; 0 between the box's sides.
  double Beyond(int i, double t) const {
    double place = start_[i] + step_[i] * t;
    return place > half_[i] ? place - half_[i] : place < -half_[i] ? place + half_[i] : 0;
  }

  // Calls f(begin, end, a, b, c) for each parabola: from `begin` to `end`, the squared distance is a t² + 2 b t + c.
  // Ends when f returns true.
  template <class F>
  bool Walk(double from, double to, F&& f) const {
    double cuts[8] = {from};
    int count = 1;
    for (int i = 0; i < 3; i++) {
      if (step_[i] == 0) continue;
      for (double side : {-half_[i], half_[i]}) {
        double t = (side - start_[i]) / step_[i];
        if (t > from && t < to) cuts[count++] = t;
      }
    }
    std::sort(cuts + 1, cuts + count);
    cuts[count] = to;
    for (int piece = 0; piece < count; piece++) {
      double begin = cuts[piece], end = cuts[piece + 1];
      double middle = std::isinf(end) ? begin + 1 : (begin + end) / 2;
      double a = 0, b = 0, c = 0;
      for (int i = 0; i < 3; i++) {
        double beyond = Beyond(i, middle);
        if (beyond == 0) continue;
        double offset = start_[i] - (beyond > 0 ? half_[i] : -half_[i]);
        a += step_[i] * step_[i];
        b += step_[i] * offset;
        c += offset * offset;
      }
      if (f(begin, end, a, b, c)) return true;
    }
    return false;
  }

  const float* half_;
  double start_[3], step_[3];
};

}  // namespace

RoundedBox RoundedBox::FromLocal(const Matrix& toWorld, const Vector3& center, const Vector3& size) {
  RoundedBox box;
  box.center = toWorld.Point(center);
  const float sizes[3] = {size.x, size.y, size.z};
  for (int i = 0; i < 3; i++) {
    Vector3 column{toWorld.m[i][0], toWorld.m[i][1], toWorld.m[i][2]};
    float length = column.Length();
    box.half[i] = std::abs(sizes[i]) * length / 2;
    if (length > 0) box.axes[i] = column / length;
  }
  return box;
}

RoundedBox RoundedBox::Sphere(const Vector3& center, float radius) {
  RoundedBox sphere;
  sphere.center = center;
  sphere.radius = radius;
  return sphere;
}

RoundedBox RoundedBox::Capsule(const Vector3& from, const Vector3& to, float radius) {
  RoundedBox capsule = Sphere((from + to) * 0.5f, radius);
  Quaternion turn = Quaternion::LookRotation(to - from);
  capsule.axes[0] = turn * Vector3::Right();
  capsule.axes[1] = turn * Vector3::Up();
  capsule.axes[2] = turn * Vector3::Forward();
  capsule.half[2] = Distance(from, to) / 2;
  return capsule;
}

Bounds RoundedBox::WorldBounds() const {
  Vector3 reach{Reach({1, 0, 0}), Reach({0, 1, 0}), flat ? 0 : Reach({0, 0, 1})};
  return {center, reach};
}

float RoundedBox::Reach(const Vector3& direction) const {
  return radius + std::abs(Dot(axes[0], direction)) * half[0] + std::abs(Dot(axes[1], direction)) * half[1] +
         std::abs(Dot(axes[2], direction)) * half[2];
}

bool RoundedBox::Cast(const Ray& ray, float sphereRadius, float maxDistance, Touch& touch) const {
  float reach = radius + sphereRadius;
  Passage passage(*this, ray.origin, ray.direction);
  double from = 0, to = maxDistance;
  int side = -1;
  if (!passage.Clip(reach, from, to, &side)) return false;
  if (reach == 0) {
    if (side < 0) return false;
    float along = Dot(ray.direction, axes[side]);
    touch.normal = axes[side] * (along > 0 ? -1.0f : 1.0f);
    touch.distance = static_cast<float>(from);
    touch.point = ray.At(touch.distance);
    return true;
  }
  double start = passage.SquareDistance(0);
  if (start <= static_cast<double>(reach) * reach || !passage.FirstWithin(reach, from, to, from)) return false;
  touch.distance = static_cast<float>(from);
  touch.normal = passage.FromBox(*this, from) / reach;
  touch.point = ray.At(touch.distance) - touch.normal * sphereRadius;
  return true;
}

int RoundedBox::LineAxis() const {
  int axis = 0;
  for (int i = 0; i < 3; i++) {
    if (half[i] == 0) continue;
    if (half[axis] != 0 && axis != i) return -1;
    axis = i;
  }
  return axis;
}

bool RoundedBox::Measure(const RoundedBox& other, Push* push) const {
  if (LineAxis() >= 0) return MeasureLine(other, push);
  if (other.LineAxis() < 0) return MeasureBoxes(other, push);
  bool touches = other.MeasureLine(*this, push);
  if (push) push->normal = -push->normal;
  return touches;
}

// Measures a sphere or a capsule, which is a line with a radius, against any shape.
bool RoundedBox::MeasureLine(const RoundedBox& box, Push* push) const {
  int axis = LineAxis();
  Vector3 end = center - axes[axis] * half[axis];
  Passage passage(box, end, axes[axis]);
  double nearest = passage.NearestMoment(0, 2.0 * half[axis]);
  double apart = std::sqrt(passage.SquareDistance(nearest));
  float reach = radius + box.radius;
  if (apart > reach) return false;
  if (!push) return true;
  if (apart < 1e-6) {  // the line itself runs through the box
    MeasureBoxes(box, push);
    return true;
  }
  push->normal = passage.FromBox(box, nearest).Normalized();
  push->depth = reach - static_cast<float>(apart);
  return true;
}

// Two boxes are apart if they are so along one of their axes or, in 3D, along a direction at right angles to an edge of
// each.
bool RoundedBox::MeasureBoxes(const RoundedBox& other, Push* push) const {
  Vector3 apart = center - other.center;
  float least = std::numeric_limits<float>::infinity();
  Vector3 normal;
  // An edge wins only if its depth is smaller by more than `favour`: edges and sides are nearly equal when boxes lie
  // flat.
  auto separates = [&](const Vector3& direction, float favour) {
    float distance = Dot(apart, direction);
    float depth = Reach(direction) + other.Reach(direction) - std::abs(distance);
    if (depth < 0) return true;
    if (depth + favour < least) {
      least = depth;
      normal = distance < 0 ? -direction : direction;
    }
    return false;
  };
  int sides = flat ? 2 : 3;
  for (int i = 0; i < sides; i++) {
    if (separates(axes[i], 0) || separates(other.axes[i], 0)) return false;
  }
  for (int i = 0; i < 3 && !flat; i++) {
    for (int j = 0; j < 3; j++) {
      Vector3 edge = Cross(axes[i], other.axes[j]);
      float length = edge.Length();
      if (length > 1e-3f && separates(edge / length, least * 0.05f)) return false;
    }
  }
  if (push) *push = {normal, least};
  return true;
}

}  // namespace engine
