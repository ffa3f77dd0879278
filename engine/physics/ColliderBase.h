#pragma once

#include "engine/physics/RoundedBox.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Body;
class ColliderWorld;

// What Collider and Collider2D have in common: a shape that moves with its object, on the object's layer, while the
// object is active and the component enabled.
//
// When two colliders begin to touch, go on touching or part, the objects of both get a message by name, with the other
// collider as the argument: OnTriggerEnter, OnTriggerStay and OnTriggerExit if one of the two is a trigger, else
// OnCollisionEnter, OnCollisionStay and OnCollisionExit; in the flat world with "2D" at the end. This needs a body on
// at least one of the two objects.
class ColliderBase : public Component, private PlaceWatcher {
 public:
  // Bodies pass through a trigger. Rays hit it unless they ignore triggers.
  bool isTrigger = false;

  // Returns the box around the collider in the world at this moment, even if it is not active.
  Bounds WorldBounds() const { return Shape().WorldBounds(); }

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

 protected:
  explicit ColliderBase(ColliderWorld& world) : world_(world) {}
  // Returns the shape in the world, where the object is at this moment.
  virtual RoundedBox Shape() const = 0;
  // Call this after every change of the shape's own measures.
  void ShapeChanged();

  ColliderWorld& world_;

 private:
  friend class Body;
  friend class ColliderWorld;

  void PlaceChanged() override;

  RoundedBox shape_;          // as of the world's last update
  float reach_ = -1;          // from the object's position to the farthest point, at scale 1; -1 if not measured
  Body* body_ = nullptr;      // the body on the same object
  std::uint32_t number_ = 0;  // increases in the order in which colliders were enabled; 0 while disabled
  int layer_ = 0;             // the layer on which the world has this collider
  int leaf_ = -1;             // its index in that layer's tree
  int moved_ = -1;            // its index in that layer's list of moved colliders
};

}  // namespace engine
