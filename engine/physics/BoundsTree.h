#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Ray.h"

#include <algorithm>
#include <vector>

namespace engine {

class ColliderBase;

// Finds what may lie in a part of the world without looking at the rest: boxes within boxes, two by two. Each
// collider that has moved has a box with some room to spare, so that moving on a little costs nothing.
class BoundsTree {
 public:
  // Gives the number by which it is moved and removed.
  int Add(ColliderBase& item, const Bounds& bounds);
  void Move(int leaf, const Bounds& bounds);
  void Remove(int leaf);
  int Height() const { return root_ < 0 ? 0 : nodes_[root_].height; }

  // Calls f with each item whose box may meet the area.
  template <class F>
  void Visit(const Bounds& area, F&& f) const {
    Visit(area.Min(), area.Max(), f);
  }

  // Calls f with each item whose box a sphere may meet on its way along the ray, roughly the near ones first. f gives
  // back how far it is still worth looking.
  template <class F>
  void Visit(const Ray& ray, float radius, float distance, F&& f) const {
    if (root_ < 0) return;
    // Most look for the ground straight below, or a step ahead. There the way itself is a box in which little lies.
    auto way = [distance](float direction) { return direction == 0 ? 0 : direction * distance; };
    const Vector3& from = ray.origin;
    Vector3 to = from + Vector3(way(ray.direction.x), way(ray.direction.y), way(ray.direction.z));
    if (std::abs(to.x - from.x) <= kStep && std::abs(to.z - from.z) <= kStep) {
      Vector3 margin{radius, radius, radius};
      return Visit(Vector3{std::min(from.x, to.x), std::min(from.y, to.y), std::min(from.z, to.z)} - margin,
                   Vector3{std::max(from.x, to.x), std::max(from.y, to.y), std::max(from.z, to.z)} + margin, f);
    }
    Passage passage(ray, radius);
    struct Waiting {
      int node;
      float entry;
    } waiting[kDeepest];
    int count = 0;
    float entry = passage.Entry(nodes_[root_], distance);
    if (entry >= 0) waiting[count++] = {root_, entry};
    while (count) {
      auto [index, begin] = waiting[--count];
      if (begin > distance) continue;
      const Node& node = nodes_[index];
      if (node.item) {
        distance = f(*node.item);
        continue;
      }
      float left = passage.Entry(nodes_[node.left], distance), right = passage.Entry(nodes_[node.right], distance);
      if (left >= 0 && right >= 0 && left <= right) {
        waiting[count++] = {node.right, right};
        waiting[count++] = {node.left, left};
      } else {
        if (left >= 0) waiting[count++] = {node.left, left};
        if (right >= 0) waiting[count++] = {node.right, right};
      }
    }
  }

 private:
  static constexpr float kStep = 0.5f;
  static constexpr int kDeepest = 256;  // far more levels than the tree can have

  struct Node {
    Vector3 low, high;
    ColliderBase* item = nullptr;  // only leaves have one
    int parent = -1, left = -1, right = -1, height = 0;
  };

  class Passage {
   public:
    Passage(const Ray& ray, float radius)
        : from_(ray.origin),
          inverse_(Inverse(ray.direction.x), Inverse(ray.direction.y), Inverse(ray.direction.z)),
          margin_(radius, radius, radius) {}
    // How far along the ray the box begins; -1 when it is not met within the distance.
    float Entry(const Node& node, float distance) const {
      Vector3 a = (node.low - margin_ - from_) * inverse_, b = (node.high + margin_ - from_) * inverse_;
      float begin = std::max({std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z), 0.0f});
      float end = std::min({std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z), distance});
      return begin <= end ? begin : -1;
    }

   private:
    static float Inverse(float step) { return std::abs(step) < 1e-30f ? 1e30f : 1 / step; }
    Vector3 from_, inverse_, margin_;
  };

  template <class F>
  void Visit(const Vector3& low, const Vector3& high, F&& f) const {
    if (root_ < 0) return;
    int waiting[kDeepest], count = 0;
    waiting[count++] = root_;
    while (count) {
      const Node& node = nodes_[waiting[--count]];
      if (node.low.x > high.x || node.high.x < low.x || node.low.z > high.z || node.high.z < low.z ||
          node.low.y > high.y || node.high.y < low.y) {
        continue;
      }
      if (node.item) {
        f(*node.item);
      } else {
        waiting[count++] = node.right;
        waiting[count++] = node.left;
      }
    }
  }

  void Insert(int leaf);
  void Detach(int leaf);
  // Puts boxes and heights right from here upwards, and the tree in better order.
  void Repair(int node);
  void Balance(int node);
  void Improve(int node);
  void Measure(int node);
  void Replace(int parent, int child, int by);
  static void SetRoomy(Node& leaf, const Bounds& bounds);

  std::vector<Node> nodes_;
  int root_ = -1, free_ = -1;  // free nodes are linked by `parent`
};

}  // namespace engine
