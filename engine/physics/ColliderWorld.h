#pragma once

#include "engine/physics/BoundsTree.h"
#include "engine/physics/ColliderBase.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Layers.h"

#include <bit>
#include <vector>

namespace engine {

class Body;

// All colliders of one of the two worlds, the solid (3D) one and the flat (2D) one. Use it through Physics and
// Physics2D. Each layer is searched and updated by itself: nearly all colliders of a town are only there to be touched
// by the player, and characters that walk should not have to search or update those.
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

  // Returns the first collider that a sphere meets, or a ray if the radius is 0. `collider` is nullptr if nothing is
  // met.
  Hit Cast(const Ray& ray, float radius, float distance, Wanted wanted);
  // Returns all hits, the nearest first. Valid until the next query.
  const std::vector<Hit>& CastAll(const Ray& ray, float radius, float distance, Wanted wanted);
  // Returns the colliders that touch the shape, in the order in which they were enabled. Valid until the next query.
  const std::vector<ColliderBase*>& Overlap(const RoundedBox& shape, Wanted wanted);
  // Tests one collider alone, whatever its layer. `collider` is nullptr in the result if there is no hit, or if the
  // collider is not active and enabled.
  Hit Cast(ColliderBase& collider, const Ray& ray, float radius, float distance);

  // Returns a number that changes whenever a collider on these layers is added, moved or removed.
  std::uint32_t ChangesOn(int layers);

  void Step(float seconds);
  void ForgetContacts() { contacts_.clear(); }

 private:
  struct Contact {
    std::uint64_t key = 0;  // the numbers of the two colliders, the smaller one first, and whether both are solid
    Ref<ColliderBase> first, second;
    bool solid = false;
  };

  struct Layer {
    BoundsTree tree;
    std::vector<ColliderBase*> moved;  // since the last query on this layer
    // New colliders that are not in the tree yet, because most are moved to their place after they were created.
    std::vector<ColliderBase*> young;
    std::uint32_t changes = 0;  // increases when the tree changes
    std::uint32_t news = 0;     // number of times that a collider was noted as moved or removed
  };

  // The colliders around one square of the ground, at any height. Stored because characters that walk there ask for
  // them in each frame, while the colliders seldom change.
  struct Cell {
    struct Item {
      BoundsTree::Box box;
      ColliderBase* collider = nullptr;
    };
    int x = 0, z = 0, layers = 0;
    std::uint32_t changes = 0;  // sum of the layers' changes for which this cell is valid
    int questions = 0;          // counts the first few queries since `changes` was set
    std::size_t count = 0;      // number of colliders found, which may be more than fit into `items`
    Item items[8];
  };

  explicit ColliderWorld(bool flat) : flat_(flat) {}
  // Calls f with each of `layers` that has ever had a collider.
  template <class F>
  void ForEachLayer(int layers, F&& f) {
    for (std::uint32_t left = static_cast<std::uint32_t>(layers) & usedLayers_; left; left &= left - 1) {
      f(layers_[std::countr_zero(left)]);
    }
  }
  // Updates the colliders that have moved. If there are more than `mostYoung` new ones, puts the oldest of them into
  // the tree.
  static void CatchUp(Layer& layer, std::size_t mostYoung = 0) {
    if (!layer.moved.empty()) FollowMoved(layer);
    if (layer.young.size() > mostYoung) SettleYoung(layer, mostYoung / 2);
  }
  static void FollowMoved(Layer& layer);
  static void FollowNow(Layer& layer, ColliderBase& collider);
  // Like CatchUp for all layers, but may leave out colliders that are far from every body.
  void CatchUpNearBodies();
  bool IsFarFrom(const Bounds& bodies, const ColliderBase& collider) const;
  static float ReachOf(const ColliderBase& collider);
  static void SettleYoung(Layer& layer, std::size_t remaining);
  void CatchUp(int layers);
  // Returns the cell with all colliders near the way, or nullptr if there is no such cell. A cell is filled only after
  // a few queries, and only if it has few colliders.
  const Cell* CellOf(const BoundsTree::Way& way, int layers, std::uint32_t changes);
  // Calls f with each collider that may be in the area.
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
  std::uint32_t usedLayers_ = 0;  // one bit for each layer
  Cell cells_[256];               // indexed by a hash of the cell's position and layers
  std::uint32_t lastNumber_ = 0;
  std::vector<Body*> bodies_;
  std::vector<Contact> contacts_;
  std::vector<Contact> contactsBefore_, contactsToTell_;  // used during a step only, and kept to reuse their memory
  std::vector<Hit> hits_;
  std::vector<ColliderBase*> found_;
};

}  // namespace engine
