#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Ray.h"

#include <algorithm>
#include <vector>

namespace engine {

class ColliderBase;

// A tree of boxes within boxes that quickly finds the colliders in a part of the world. A collider that has moved gets
// a box with some room to spare, so that further small moves do not change the tree.
class BoundsTree {
 public:
  // A box from the lowest to the highest x, y and z. The fourth numbers are always 0: comparing four is as quick as
  // comparing one.
  struct Box {
    Box() = default;
    Box(const Vector3& lowest, const Vector3& highest)
        : low{lowest.x, lowest.y, lowest.z}, high{highest.x, highest.y, highest.z} {}
    Vector3 Low() const { return {low[0], low[1], low[2]}; }
    Vector3 High() const { return {high[0], high[1], high[2]}; }
    // Compares all sides together: a branch for each side could not be predicted and would cost more than the
    // comparing.
    bool Meets(const Box& other) const {
      bool isApart = false;
      for (int i = 0; i < 4; i++) isApart |= (low[i] > other.high[i]) | (high[i] < other.low[i]);
      return !isApart;
    }

    alignas(16) float low[4] = {}, high[4] = {};
  };

  // The way of a sphere along a ray, or of a point if the radius is 0. One Way can be used for several trees.
  class Way {
   public:
    Way(const Ray& ray, float radius, float distance);
    // Whether the way hardly leads sideways. Most ways look for the ground straight below or a step ahead. Few
    // colliders lie in the box around such a way, so all of them are visited.
    bool IsNarrow() const { return isNarrow_; }
    const Box& Around() const { return around_; }

   private:
    friend class BoundsTree;
    // Returns how far along the ray the box begins, or -1 if the ray does not meet it within `distance`.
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

  // Returns the number of the new leaf, for Move() and Remove().
  int Add(ColliderBase& item, const Bounds& bounds);
  // Updates the leaf of an item that has moved. Returns true if the leaf has got another box.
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

  // Calls f with each item whose box the way may meet. f returns the distance beyond which no further items are needed.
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
    ColliderBase* item = nullptr;  // nullptr unless the node is a leaf
    int parent = -1, left = -1, right = -1;
  };

  void Insert(int leaf);
  void Detach(int leaf);
  // Updates the boxes and heights from this node upwards, and balances the tree.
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
