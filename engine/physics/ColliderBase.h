#pragma once

#include "engine/physics/RoundedBox.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Body;
class ColliderWorld;

// What the two kinds of colliders, Collider and Collider2D, have in common: a shape that goes with its object, on the
// object's layer, for as long as it is active and enabled.
//
// A collider told of another one that comes, stays or goes gets it as a message by name, with the other collider as the
// argument: OnTriggerEnter, OnTriggerStay, OnTriggerExit when one of the two is a trigger, else OnCollisionEnter,
// OnCollisionStay, OnCollisionExit; in the flat world with "2D" at the end. One of the two has to have a body on its
// object: what only stands there does not watch what else stands there.
class ColliderBase : public Component, private PlaceWatcher {
 public:
  // Lets everything pass. Rays meet it all the same.
  bool isTrigger = false;

  // The box of the world around it, where it is at this moment, active or not.
  Bounds WorldBounds() const { return Shape().WorldBounds(); }

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

 protected:
  explicit ColliderBase(ColliderWorld& world) : world_(world) {}
  // The shape in the world, where the object is at this moment.
  virtual RoundedBox Shape() const = 0;
  // To be called after every change of the shape's own measures.
  void ShapeChanged();

  ColliderWorld& world_;

 private:
  friend class Body;
  friend class ColliderWorld;

  void PlaceChanged() override;

  RoundedBox shape_;          // as of the last time that the world followed it
  float reach_ = -1;          // from the object's place to the shape's farthest point, at scale 1; -1 if not measured
  Body* body_ = nullptr;      // on the same object
  std::uint32_t number_ = 0;  // in the order of coming to life
  int layer_ = 0;             // on which the world has it
  int leaf_ = -1;             // its place in that layer's tree
  int moved_ = -1;            // its place in the list of what has to be followed there
};

}  // namespace engine
