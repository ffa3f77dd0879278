#pragma once

#include "engine/physics/BoundsTree.h"
#include "engine/physics/ColliderBase.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Layers.h"

#include <bit>
#include <vector>

namespace engine {

class Body;

// All colliders of one of the two worlds, the solid one and the flat one. Each layer stands by itself, for nearly all
// of a town's colliders are there for the finger alone: who walks neither searches among them nor waits until the world
// has followed those that moved. Physics and Physics2D are its doors.
class ColliderWorld {
 public:
  struct Hit {
    ColliderBase* collider = nullptr;
    RoundedBox::Touch touch;
  };
  struct Wanted {
    int layers;
    Triggers triggers;
  };

  static ColliderWorld& Solid();
  static ColliderWorld& Flat();

  void Add(ColliderBase& collider);
  void Remove(ColliderBase& collider);
  void Follow(ColliderBase& collider);
  void Add(Body& body) { bodies_.push_back(&body); }
  void Remove(Body& body) { std::erase(bodies_, &body); }

  // What a sphere, or with radius 0 a ray, meets first; no collider when it meets none.
  Hit Cast(const Ray& ray, float radius, float distance, Wanted wanted);
  // All of it, the nearest first. Valid until the next question.
  const std::vector<Hit>& CastAll(const Ray& ray, float radius, float distance, Wanted wanted);
  // In the order in which they came to life. Valid until the next question.
  const std::vector<ColliderBase*>& Overlap(const RoundedBox& shape, Wanted wanted);
  // One collider alone, whatever its layer; nothing when it is not active and enabled.
  Hit Cast(ColliderBase& collider, const Ray& ray, float radius, float distance);

  // Another number whenever a collider on these layers has come, moved or gone.
  std::uint32_t ChangesOn(int layers);

  void Step(float seconds);
  void ForgetContacts() { contacts_.clear(); }

 private:
  struct Contact {
    std::uint64_t key = 0;  // the numbers of the two, the smaller one first, and whether they are solid
    Ref<ColliderBase> first, second;
    bool solid = false;
  };

  struct Layer {
    BoundsTree tree;
    std::vector<ColliderBase*> moved;  // since the last question about this layer
    // New ones, not yet in the tree: most are put where they belong only after they were made.
    std::vector<ColliderBase*> young;
    std::uint32_t changes = 0;  // of what the tree tells
    std::uint32_t news = 0;     // of its colliders, each time that one was to be followed or taken out
  };

  // What may be met around a cell of the ground, at any height. Who walks there asks in each frame, and seldom does any
  // of it change.
  struct Cell {
    struct Item {
      BoundsTree::Box box;
      ColliderBase* collider = nullptr;
    };
    int x = 0, z = 0, layers = 0;
    std::uint32_t changes = 0;  // of those layers together, when it was looked at
    int questions = 0;          // since then
    std::size_t count = 0;      // of the items, or more than there is room for
    Item items[8];
  };

  explicit ColliderWorld(bool flat) : flat_(flat) {}
  // Calls f with those of the layers on which anything has ever been.
  template <class F>
  void ForEachLayer(int layers, F&& f) {
    for (std::uint32_t left = static_cast<std::uint32_t>(layers) & usedLayers_; left; left &= left - 1) {
      f(layers_[std::countr_zero(left)]);
    }
  }
  // Follows what has moved. With more young ones than that, the oldest of them settle.
  static void CatchUp(Layer& layer, std::size_t mostYoung = 0) {
    if (!layer.moved.empty()) FollowMoved(layer);
    if (layer.young.size() > mostYoung) SettleYoung(layer, mostYoung / 2);
  }
  static void FollowMoved(Layer& layer);
  static void FollowNow(Layer& layer, ColliderBase& collider);
  // As CatchUp for all layers, save for those that wander about far from every body.
  void CatchUpNearBodies();
  bool IsFarFrom(const Bounds& bodies, const ColliderBase& collider) const;
  static float ReachOf(const ColliderBase& collider);
  static void SettleYoung(Layer& layer, std::size_t remaining);
  void CatchUp(int layers);
  // Nothing when the way leads elsewhere, too, or when it is not worth it yet.
  const Cell* CellOf(const BoundsTree::Way& way, int layers, std::uint32_t changes);
  // Calls f with all that may be in the area.
  template <class F>
  void Visit(const Bounds& area, int layers, F&& f) {
    ForEachLayer(layers, [&](Layer& layer) { layer.tree.Visit(area, f); });
  }
  void TakeOut(ColliderBase& collider);
  static void TakeOutOfTree(Layer& layer, ColliderBase& collider);
  void Drive(Body& body, float seconds);
  void PushOut(Body& body);
  void TellContacts();
  void FindContacts(std::vector<Contact>& found);
  enum class What { Enter, Stay, Exit };
  void Tell(const Contact& contact, What what);

  const bool flat_;
  Layer layers_[Layers::kCount];
  std::uint32_t usedLayers_ = 0;  // as bits
  Cell cells_[256];               // each in the one place that its numbers give
  std::uint32_t lastNumber_ = 0;
  std::vector<Body*> bodies_;
  std::vector<Contact> contacts_;
  std::vector<Contact> contactsBefore_, contactsToTell_;  // only for a step, and kept for their memory
  std::vector<Hit> hits_;
  std::vector<ColliderBase*> found_;
};

}  // namespace engine
