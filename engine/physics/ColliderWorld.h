#pragma once

#include "engine/physics/BoundsTree.h"
#include "engine/physics/ColliderBase.h"
#include "engine/physics/Physics.h"

#include <vector>

namespace engine {

class Body;

// All colliders of one of the two worlds, the solid one and the flat one. Follows whatever moved since the last
// question before it answers the next. Physics and Physics2D are its doors.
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

  void Step(float seconds);
  void ForgetContacts() { contacts_.clear(); }

 private:
  struct Contact {
    std::uint64_t key = 0;  // the numbers of the two, the smaller one first, and whether they are solid
    Ref<ColliderBase> first, second;
    bool solid = false;
  };

  explicit ColliderWorld(bool flat) : flat_(flat) {}
  // With more young ones than that, the oldest of them settle.
  void CatchUp(std::size_t mostYoung = 0);
  void TakeOut(ColliderBase& collider);
  void Drive(Body& body, float seconds);
  void PushOut(Body& body);
  void TellContacts();
  void FindContacts(std::vector<Contact>& found);
  void Tell(const Contact& contact, const char* what);

  const bool flat_;
  BoundsTree tree_;
  std::uint32_t lastNumber_ = 0;
  std::vector<ColliderBase*> moved_;
  // New ones, not yet in the tree: most are put where they belong only after they were made.
  std::vector<ColliderBase*> young_;
  std::vector<Body*> bodies_;
  std::vector<Contact> contacts_;
  std::vector<Contact> contactsBefore_, contactsToTell_;  // only for a step, and kept for their memory
  std::vector<Hit> hits_;
  std::vector<ColliderBase*> found_;
};

}  // namespace engine
