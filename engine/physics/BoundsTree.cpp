#include "engine/physics/BoundsTree.h"

namespace engine {

namespace {

Vector3 Least(const Vector3& a, const Vector3& b) {
  return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)};
}
Vector3 Most(const Vector3& a, const Vector3& b) {
  return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)};
}

// The heights of a node's two sides may differ by this many levels. Small boxes matter far more than balance; the limit
// only keeps the tree from becoming a list.
constexpr int kMostTilt = 20;

float Surface(const Vector3& size) { return size.x * size.y + size.y * size.z + size.z * size.x; }
// Returns what a box costs in searches: the larger its surface, the more often a search meets it.
template <class Node>
float Cost(const Node& node) {
  return Surface(node.box.High() - node.box.Low());
}
template <class Node>
float Cost(const Node& a, const Node& b) {
  return Surface(Most(a.box.High(), b.box.High()) - Least(a.box.Low(), b.box.Low()));
}

float Inverse(float step) { return std::abs(step) < 1e-30f ? 1e30f : 1 / step; }

}  // namespace

BoundsTree::Way::Way(const Ray& ray, float radius, float distance)
    : from_(ray.origin),
      inverse_(Inverse(ray.direction.x), Inverse(ray.direction.y), Inverse(ray.direction.z)),
      margin_(radius, radius, radius) {
  constexpr float kStep = 0.5f;
  auto reach = [distance](float direction) { return direction == 0 ? 0 : direction * distance; };
  Vector3 way{reach(ray.direction.x), reach(ray.direction.y), reach(ray.direction.z)};
  isNarrow_ = std::abs(way.x) <= kStep && std::abs(way.z) <= kStep;
  around_ = {from_ + Least(way, {}) - margin_, from_ + Most(way, {}) + margin_};
}

int BoundsTree::Add(ColliderBase& item, const Bounds& bounds) {
  int leaf = free_;
  if (leaf >= 0) {
    free_ = nodes_[leaf].parent;
  } else {
    leaf = static_cast<int>(nodes_.size());
    nodes_.emplace_back();
  }
  nodes_[leaf] = {};
  nodes_[leaf].item = &item;
  nodes_[leaf].box = {bounds.Min(), bounds.Max()};
  Insert(leaf);
  return leaf;
}

bool BoundsTree::Move(int leaf, const Bounds& bounds) {
  Node& node = nodes_[leaf];
  Vector3 low = bounds.Min(), high = bounds.Max();
  bool inside = Least(low, node.box.Low()) == node.box.Low() && Most(high, node.box.High()) == node.box.High();
  // A collider that has shrunk to a fraction of its box gets a new box.
  if (inside && Cost(node) <= 9 * Surface(high - low)) return false;
  Detach(leaf);
  SetRoomy(nodes_[leaf], bounds);
  Insert(leaf);
  return true;
}

void BoundsTree::Remove(int leaf) {
  Detach(leaf);
  nodes_[leaf].item = nullptr;
  nodes_[leaf].parent = free_;
  free_ = leaf;
}

// Leaves some room on all sides, and more in the direction in which the collider moves, because it will probably move
// on.
void BoundsTree::SetRoomy(Node& leaf, const Bounds& bounds) {
  float largest = std::max({bounds.extents.x, bounds.extents.y, bounds.extents.z});
  Vector3 most = Vector3::One() * largest, reach = bounds.extents + most * 0.2f;
  Vector3 ahead = Most(-most, Least(most, bounds.center - (leaf.box.Low() + leaf.box.High()) * 0.5f));
  leaf.box = {bounds.center - reach + Least(ahead, {}), bounds.center + reach + Most(ahead, {})};
}

void BoundsTree::Insert(int leaf) {
  if (root_ < 0) {
    root_ = leaf;
    nodes_[leaf].parent = -1;
    return;
  }
  // Goes down to the node beside which the new leaf enlarges the boxes above it the least.
  int beside = root_;
  while (!nodes_[beside].item) {
    const Node& node = nodes_[beside];
    float joined = Cost(node, nodes_[leaf]), growth = joined - Cost(node);
    auto below = [&](int child) {
      const Node& c = nodes_[child];
      return 2 * growth + Cost(c, nodes_[leaf]) - (c.item ? 0 : Cost(c));
    };
    float left = below(node.left), right = below(node.right);
    if (2 * joined < std::min(left, right)) break;
    // If both sides cost the same, takes the one with fewer levels: many things may stand in one place.
    bool goLeft = left == right ? nodes_[node.left].height <= nodes_[node.right].height : left < right;
    beside = goLeft ? node.left : node.right;
  }
  int parent = free_;
  if (parent >= 0) {
    free_ = nodes_[parent].parent;
    nodes_[parent] = {};
  } else {
    parent = static_cast<int>(nodes_.size());
    nodes_.emplace_back();
  }
  int above = nodes_[beside].parent;
  Replace(above, beside, parent);
  nodes_[parent].parent = above;
  nodes_[parent].left = beside;
  nodes_[parent].right = leaf;
  nodes_[beside].parent = nodes_[leaf].parent = parent;
  Repair(parent);
}

void BoundsTree::Detach(int leaf) {
  int parent = nodes_[leaf].parent;
  if (parent < 0) {
    root_ = -1;
    return;
  }
  int sibling = nodes_[parent].left == leaf ? nodes_[parent].right : nodes_[parent].left;
  int above = nodes_[parent].parent;
  Replace(above, parent, sibling);
  nodes_[sibling].parent = above;
  nodes_[parent].parent = free_;
  free_ = parent;
  Repair(above);
}

void BoundsTree::Replace(int parent, int child, int by) {
  if (parent < 0) {
    root_ = by;
  } else {
    (nodes_[parent].left == child ? nodes_[parent].left : nodes_[parent].right) = by;
  }
}

void BoundsTree::Repair(int node) {
  while (node >= 0) {
    int above = nodes_[node].parent;
    Balance(node);
    node = above;
  }
}

void BoundsTree::Balance(int node) {
  int left = nodes_[node].left, right = nodes_[node].right;
  int tilt = nodes_[right].height - nodes_[left].height;
  if (std::abs(tilt) <= kMostTilt) {
    Improve(node);
    return Measure(node);
  }
  // The higher child takes this node's place, and gives this node its own lower child.
  int up = tilt > 0 ? right : left;
  int keep = nodes_[up].left, give = nodes_[up].right;
  if (nodes_[keep].height < nodes_[give].height) std::swap(keep, give);
  Replace(nodes_[node].parent, node, up);
  nodes_[up].parent = nodes_[node].parent;
  nodes_[up].left = node;
  nodes_[up].right = keep;
  nodes_[node].parent = up;
  (tilt > 0 ? nodes_[node].right : nodes_[node].left) = give;
  nodes_[give].parent = node;
  Measure(node);
  Measure(up);
}

// Exchanges a child of the node with a child of its other child, if that makes the other child's box smaller.
void BoundsTree::Improve(int node) {
  float most = 0;
  int rises = -1, sinks = -1, into = -1;
  auto consider = [&](int child, int other) {
    if (nodes_[other].item) return;
    auto exchange = [&](int goes, int remains) {
      float gain = Cost(nodes_[other]) - Cost(nodes_[child], nodes_[remains]);
      if (gain <= most || std::abs(nodes_[child].height - nodes_[remains].height) > kMostTilt) return;
      most = gain;
      rises = goes;
      sinks = child;
      into = other;
    };
    exchange(nodes_[other].left, nodes_[other].right);
    exchange(nodes_[other].right, nodes_[other].left);
  };
  consider(nodes_[node].left, nodes_[node].right);
  consider(nodes_[node].right, nodes_[node].left);
  if (rises < 0) return;
  Replace(node, sinks, rises);
  Replace(into, rises, sinks);
  nodes_[rises].parent = node;
  nodes_[sinks].parent = into;
  Measure(into);
}

void BoundsTree::Measure(int index) {
  Node& node = nodes_[index];
  const Node &left = nodes_[node.left], &right = nodes_[node.right];
  node.box = {Least(left.box.Low(), right.box.Low()), Most(left.box.High(), right.box.High())};
  node.height = 1 + std::max(left.height, right.height);
}

}  // namespace engine
