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
  // From the lowest to the highest x, y and z. The fourth numbers are always 0: four are compared as quickly as one.
  struct Box {
    Box() = default;
    Box(const Vector3& lowest, const Vector3& highest)
        : low{lowest.x, lowest.y, lowest.z}, high{highest.x, highest.y, highest.z} {}
    Vector3 Low() const { return {low[0], low[1], low[2]}; }
    Vector3 High() const { return {high[0], high[1], high[2]}; }
    // All sides together: a branch for each, which nobody can foretell, would cost more than the comparing.
    bool Meets(const Box& other) const {
      bool isApart = false;
      for (int i = 0; i < 4; i++) isApart |= (low[i] > other.high[i]) | (high[i] < other.low[i]);
      return !isApart;
    }

    alignas(16) float low[4] = {}, high[4] = {};
  };

  // The way of a sphere, or with radius 0 of a point, along a ray. One serves for several trees.
  class Way {
   public:
    Way(const Ray& ray, float radius, float distance);
    // Most look for the ground straight below, or a step ahead. There the way itself is a box in which little lies.
    bool IsNarrow() const { return isNarrow_; }
    const Box& Around() const { return around_; }

   private:
    friend class BoundsTree;
    // How far along the ray the box begins; -1 when it is not met within the distance.
    float Entry(const Box& box, float distance) const {
      Vector3 a = (box.Low() - margin_ - from_) * inverse_, b = (box.High() + margin_ - from_) * inverse_;
      float begin = std::max({std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z), 0.0f});
      float end = std::min({std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z), distance});
      return begin <= end ? begin : -1;
    }

    Vector3 from_, inverse_, margin_;
    bool isNarrow_;
    Box around_;
  };

  // Gives the number by which it is moved and removed.
  int Add(ColliderBase& item, const Bounds& bounds);
  // True when it has got another box.
  bool Move(int leaf, const Bounds& bounds);
  void Remove(int leaf);
  const Box& BoxOf(int leaf) const { return nodes_[leaf].box; }
  int Height() const { return root_ < 0 ? 0 : nodes_[root_].height; }

  // Calls f with each item whose box may meet the area.
  template <class F>
  void Visit(const Bounds& area, F&& f) const {
    Visit(Box(area.Min(), area.Max()), f);
  }

  template <class F>
  void Visit(const Box& area, F&& f) const {
    if (root_ < 0) return;
    int waiting[kDeepest], count = 0;
    waiting[count++] = root_;
    while (count) {
      const Node& node = nodes_[waiting[--count]];
      if (!node.box.Meets(area)) continue;
      if (node.item) {
        f(*node.item);
      } else {
        waiting[count++] = node.right;
        waiting[count++] = node.left;
      }
    }
  }

  // Calls f with each item whose box may be met on the way, roughly the near ones first. f gives back how far it is
  // still worth looking.
  template <class F>
  void Visit(const Way& way, float distance, F&& f) const {
    if (root_ < 0) return;
    if (way.isNarrow_) return Visit(way.around_, f);
    struct Waiting {
      int node;
      float entry;
    } waiting[kDeepest];
    int count = 0;
    float entry = way.Entry(nodes_[root_].box, distance);
    if (entry >= 0) waiting[count++] = {root_, entry};
    while (count) {
      auto [index, begin] = waiting[--count];
      if (begin > distance) continue;
      const Node& node = nodes_[index];
      if (node.item) {
        distance = f(*node.item);
        continue;
      }
      float left = way.Entry(nodes_[node.left].box, distance), right = way.Entry(nodes_[node.right].box, distance);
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
  static constexpr int kDeepest = 256;  // far more levels than the tree can have

  struct alignas(64) Node {
    Box box;
    int height = 0;
    ColliderBase* item = nullptr;  // only leaves have one
    int parent = -1, left = -1, right = -1;
  };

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
