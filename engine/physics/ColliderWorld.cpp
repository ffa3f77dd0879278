/*
 * Keeps the colliders of a world in one tree per layer, answers casts and overlaps, and in each
 * fixed step moves the bodies and tells objects about contacts. Changes are lazy: Follow() only
 * lists a collider as moved, and its shape is measured when a query or step catches up. From there
 * it goes to the layer's `young` list and later into the tree. Code that reads `shape_` or visits
 * a tree must therefore catch up first. Contacts of successive steps are compared to tell which
 * began, lasted or ended.
 */
#include "engine/physics/ColliderWorld.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collider2D.h"
#include "engine/scene/Scene.h"

#include <algorithm>
#include <optional>
#include <span>

namespace engine {

namespace {

constexpr float kGravity = -9.81f;
// How deep a body stays inside of what it rests on, so that the two keep touching.
constexpr float kSkin = 0.005f;
// Hits whose distances differ by less than this count as equal. Of these, the collider that was enabled first wins,
// whatever the tree looks like.
constexpr float kSame = 1e-5f;
// Up to this many new colliders are tested one by one, which is quicker than putting them into the tree.
constexpr std::size_t kMostYoung = 8;
constexpr int kYoungLeaf = -2;  // value of `leaf_` while a new collider is not in the tree

// The position of an object in the world, and the largest and smallest factor by which it is scaled. Does not use the
// matrices of the object's parents, which would often be calculated for this alone.
struct Stand {
  explicit Stand(const SceneObject& object) {
    for (const SceneObject* level = &object; level; level = level->Parent()) {
      const Vector3& size = level->LocalScale();
      const Quaternion& turn = level->LocalRotation();
      // Each level scales, turns and then shifts the point, which starts at the object's own
      // origin and ends in world space.
      place = size * place;
      if (turn.w != 1) place = turn * place;  // most objects are not rotated
      place += level->LocalPosition();
      auto [least, most] = std::minmax({std::abs(size.x), std::abs(size.y), std::abs(size.z)});
      // The products are bounds, not exact factors: scale (1, 3, 1) inside a parent of scale (2,
      // 1, 1) gives a most of 6, though no axis grows more than threefold.
      leastScale *= least;
      mostScale *= most;
    }
  }
  Vector3 place;
  float leastScale = 1, mostScale = 1;
};

bool IsWanted(const ColliderBase& collider, Triggers triggers) {
  return triggers == Triggers::Hit || !collider.isTrigger;
}

// The value itself does not matter: initialising it at program start hooks both worlds into the
// fixed step and the reset.
const bool joinedFrame = [] {
  Scenes::AddToFrame(Scenes::Phase::FixedStep, [] {
    ColliderWorld::Solid().Step(Scenes::kFixedStep);
    ColliderWorld::Flat().Step(Scenes::kFixedStep);
  });
  Scenes::AddToReset([] {
    ColliderWorld::Solid().ForgetContacts();
    ColliderWorld::Flat().ForgetContacts();
  });
  return true;
}();

}  // namespace

ColliderWorld& ColliderWorld::Solid() {
  // Created at the first call and never destroyed, so static objects can use it while the program
  // starts or ends, whatever their order.
  static ColliderWorld& world = *new ColliderWorld(false);
  return world;
}

ColliderWorld& ColliderWorld::Flat() {
  static ColliderWorld& world = *new ColliderWorld(true);
  return world;
}

void ColliderWorld::Add(ColliderBase& collider) {
  // The number must be set before anything else, since a collider with number 0 counts as
  // disabled. One that is enabled again gets a higher number and so loses its old rank among equal
  // hits.
  collider.number_ = ++lastNumber_;
  Follow(collider);
}

void ColliderWorld::Remove(ColliderBase& collider) {
  TakeOut(collider);
  collider.number_ = 0;
}

void ColliderWorld::TakeOut(ColliderBase& collider) {
  // Uses the layer noted in the collider, not the object's present one, because the lists and the
  // tree that hold it belong to the noted layer.
  Layer& layer = layers_[collider.layer_];
  layer.news++;
  if (collider.moved_ >= 0) {
    // The last entry fills the gap, which keeps removal quick but changes the order. If the
    // collider is itself the last, these lines write its own index back, so `moved_` may be
    // cleared only afterwards.
    layer.moved[collider.moved_] = layer.moved.back();
    layer.moved[collider.moved_]->moved_ = collider.moved_;
    layer.moved.pop_back();
    collider.moved_ = -1;
  }
  TakeOutOfTree(layer, collider);
}

void ColliderWorld::TakeOutOfTree(Layer& layer, ColliderBase& collider) {
  // Three cases: 0 or more is a leaf in the tree, kYoungLeaf means the `young` list, and -1 means
  // neither, so nothing is left to do.
  int leaf = std::exchange(collider.leaf_, -1);
  if (leaf >= 0) {
    layer.tree.Remove(leaf);
    layer.changes++;
  }
  if (leaf == kYoungLeaf) std::erase(layer.young, &collider);
}

void ColliderWorld::Follow(ColliderBase& collider) {
  // A changed layer takes the collider out of the old layer at once, so that queries there no
  // longer find it. In the new layer it waits in the `moved` list like a new one.
  int number = collider.object->Layer();
  if (collider.layer_ != number) {
    TakeOut(collider);
    collider.layer_ = number;
  }
  Layer& layer = layers_[number];
  // Counted even if the collider is already listed, so that ChangesOn() shows each further move.
  // The list itself holds a collider once, however often it moves between two queries.
  layer.news++;
  if (collider.moved_ >= 0) return;
  collider.moved_ = static_cast<int>(layer.moved.size());
  layer.moved.push_back(&collider);
  usedLayers_ |= std::uint32_t{1} << number;
}

void ColliderWorld::FollowMoved(Layer& layer) {
  for (ColliderBase* collider : layer.moved) FollowNow(layer, *collider);
  layer.moved.clear();
}

void ColliderWorld::FollowNow(Layer& layer, ColliderBase& collider) {
  collider.moved_ = -1;
  collider.shape_ = collider.Shape();
  Bounds bounds = collider.shape_.WorldBounds();
  // One NaN or infinity makes the whole sum not finite, as squares cannot cancel each other. Such
  // a collider leaves the tree, and comes back as a young one when it moves to a valid position.
  if (!std::isfinite(bounds.center.SquareLength() + bounds.extents.SquareLength())) {  // not at any valid position
    TakeOutOfTree(layer, collider);
  } else if (collider.leaf_ >= 0) {
    // Adds 1 only if the leaf got another box. A cell stores boxes and pointers but no shapes, so
    // a small move within the roomy box leaves it valid.
    layer.changes += layer.tree.Move(collider.leaf_, bounds);
  } else if (collider.leaf_ != kYoungLeaf) {
    collider.leaf_ = kYoungLeaf;
    layer.young.push_back(&collider);
  }
}

// Contacts need a body on one side, so moved colliders far from the box around all bodies can
// wait. They stay in the `moved` list until a later step or query needs them.
void ColliderWorld::CatchUpNearBodies() {
  std::optional<Bounds> bodies;
  for (const Body* body : bodies_) {
    for (const ColliderBase* collider : body->colliders_) {
      // For a listed collider `shape_` is out of date, so its bounds are measured afresh.
      Bounds bounds = collider->moved_ < 0 ? collider->shape_.WorldBounds() : collider->WorldBounds();
      if (!bodies) bodies = bounds;
      bodies->Encapsulate(bounds);
    }
  }
  if (!bodies) return;
  ForEachLayer(Physics::kAllLayers, [&](Layer& layer) {
    std::size_t remaining = 0;
    for (std::size_t i = 0; i < layer.moved.size(); i++) {
      ColliderBase& collider = *layer.moved[i];
      // The first collider is updated wherever it is, so that colliders that have come to rest leave the list one by
      // one.
      if (i > 0 && IsFarFrom(*bodies, collider)) {
        // Waiting colliders close ranks at the front of the list. `remaining` never passes `i`, so
        // no entry is overwritten before it has been read, and `moved_` must follow the new index.
        collider.moved_ = static_cast<int>(remaining);
        layer.moved[remaining++] = &collider;
        continue;
      }
      // Must be read before FollowNow(), which may change `leaf_`. The reach is measured only once
      // a collider in the tree moves, so those that stay put never cost this.
      bool isNew = collider.leaf_ < 0;
      FollowNow(layer, collider);
      if (!isNew && collider.reach_ < 0) collider.reach_ = ReachOf(collider);
    }
    layer.moved.resize(remaining);
    // FindContacts() visits only the trees, so no collider may be left in `young`.
    if (!layer.young.empty()) SettleYoung(layer, 0);
  });
}

// Tests both the present position and the one in the tree, so that a collider that has moved away also ends its
// contacts.
bool ColliderWorld::IsFarFrom(const Bounds& bodies, const ColliderBase& collider) const {
  // In the flat world, a shape that is turned aside looks shorter than it is, so its reach is not known.
  if (flat_ || collider.leaf_ < 0 || collider.reach_ < 0) return false;
  Stand stand(*collider.object);
  // The shape lies within this distance of the object however it is turned. With reach 2 and scale
  // 3, an object 7 away from the bodies is far, as 49 > 36.
  float reach = collider.reach_ * stand.mostScale;
  return (bodies.ClosestPoint(stand.place) - stand.place).SquareLength() > reach * reach &&
         !bodies.Intersects(collider.shape_.WorldBounds());
}

// Returns the distance from the object's position to the farthest point that the shape could have, at scale 1. Returns
// -1 if the scale is too small.
float ColliderWorld::ReachOf(const ColliderBase& collider) {
  constexpr float kSmallest = 0.01f;  // a smaller scale cannot be measured well, and the object may just begin to grow
  Stand stand(*collider.object);
  if (stand.leastScale < kSmallest) return -1;
  Bounds bounds = collider.shape_.WorldBounds();
  Vector3 apart = bounds.center - stand.place;
  // The corner of the box farthest from the object: a centre 1 aside along x with extents of 1
  // gives (2, 1, 1), a length of about 2.45. At a least scale of 0.5 the reach is about 4.9,
  // rather too long than too short.
  Vector3 farthest = Vector3(std::abs(apart.x), std::abs(apart.y), std::abs(apart.z)) + bounds.extents;
  return farthest.Length() / stand.leastScale;
}

// Not inlined, so that the queries, which seldom need this, stay short.
[[gnu::noinline]] void ColliderWorld::SettleYoung(Layer& layer, std::size_t remaining) {
  auto& young = layer.young;
  // New colliders are added at the end, so the oldest go into the tree and the newest `remaining`
  // stay. `remaining` must not exceed the size of the list.
  auto settled = young.end() - static_cast<std::ptrdiff_t>(remaining);
  std::for_each(young.begin(), settled, [&](ColliderBase* collider) {
    collider->leaf_ = layer.tree.Add(*collider, collider->shape_.WorldBounds());
  });
  young.erase(young.begin(), settled);
  layer.changes++;
}

void ColliderWorld::CatchUp(int layers) {
  ForEachLayer(layers, [](Layer& layer) { CatchUp(layer); });
}

// Finds the nearest hit in two passes that share `nearest` and `reach`: first the young colliders,
// then those in the trees or in a cell. Each better hit shortens `reach`, which lets the tree skip
// whatever begins farther away.
ColliderWorld::Hit ColliderWorld::Cast(const Ray& ray, float radius, float distance, Wanted wanted) {
  Hit nearest;
  float reach = distance;
  auto ask = [&](ColliderBase& collider) {
    RoundedBox::Touch touch;
    if (!IsWanted(collider, wanted.triggers) || !collider.shape_.Cast(ray, radius, reach, touch)) return reach;
    // After a hit at 5 by collider 9, one at 5.000005 by collider 3 still wins, as the two count
    // as equal and 3 was enabled first.
    if (!nearest.collider || touch.distance < nearest.touch.distance - kSame ||
        (touch.distance <= nearest.touch.distance + kSame && collider.number_ < nearest.collider->number_)) {
      nearest = {&collider, touch};
      // The small addition keeps equal hits within reach, but never beyond the distance asked for.
      reach = std::min(distance, touch.distance + kSame);
    }
    return reach;
  };
  BoundsTree::Way way(ray, radius, distance);
  std::uint32_t changes = 0;
  ForEachLayer(wanted.layers, [&](Layer& layer) {
    CatchUp(layer, kMostYoung);
    for (ColliderBase* collider : layer.young) ask(*collider);
    // Read after catching up, which may itself change the tree. The sum tells CellOf() whether a
    // stored cell still matches the trees.
    changes += layer.changes;
  });
  if (const Cell* cell = CellOf(way, wanted.layers, changes)) {
    for (const Cell::Item& item : std::span(cell->items, cell->count)) {
      if (item.box.Meets(way.Around())) ask(*item.collider);
    }
  } else {
    ForEachLayer(wanted.layers, [&](Layer& layer) { layer.tree.Visit(way, reach, ask); });
  }
  return nearest;
}

// Remembers which colliders stand in a column over one square of the ground, for the many short or
// steep queries that fall there. Returns nullptr if the caller must visit the trees instead.
const ColliderWorld::Cell* ColliderWorld::CellOf(const BoundsTree::Way& way, int layers, std::uint32_t changes) {
  constexpr float kMargin = 0.5f, kAnyHeight = std::numeric_limits<float>::infinity(), kFarthest = 1e6f;
  constexpr int kFewQuestions = 4;  // fewer queries are answered sooner without a cell
  if (flat_ || !way.IsNarrow()) return nullptr;
  const BoundsTree::Box& around = way.Around();
  float x = std::floor((around.low[0] + around.high[0]) / 2), z = std::floor((around.low[2] + around.high[2]) / 2);
  // A way from x 3.2 to 3.6 has its middle in square 3, whose area goes from 2.5 to 4.5. A way at
  // most 1 wide fits in the area of its square.
  BoundsTree::Box area({x - kMargin, -kAnyHeight, z - kMargin}, {x + 1 + kMargin, kAnyHeight, z + 1 + kMargin});
  bool isWithin = around.low[0] >= area.low[0] && around.high[0] <= area.high[0] && around.low[2] >= area.low[2] &&
                  around.high[2] <= area.high[2];
  // The limit keeps the conversions to int below within range. NaN fails the comparisons of
  // `isWithin`.
  if (!isWithin || std::abs(x) > kFarthest || std::abs(z) > kFarthest) return nullptr;

  int column = static_cast<int>(x), row = static_cast<int>(z);
  // Unsigned, so that negative columns wrap around instead of overflowing. Different squares may
  // share a place; the newcomer then takes it over and its count starts again.
  auto place = static_cast<std::uint32_t>(column) * 73 + static_cast<std::uint32_t>(row) * 179 +
               static_cast<std::uint32_t>(layers) % 251;
  Cell& cell = cells_[place % std::size(cells_)];
  if (cell.x != column || cell.z != row || cell.layers != layers || cell.changes != changes) {
    cell.x = column;
    cell.z = row;
    cell.layers = layers;
    cell.changes = changes;
    cell.questions = 0;
  }
  if (cell.questions < kFewQuestions) {
    // The first three queries go to the tree, and the fourth fills the cell. From then on
    // `questions` stays at 4 and the cell is used as it is until `changes` differs.
    if (++cell.questions < kFewQuestions) return nullptr;
    cell.count = 0;
    ForEachLayer(layers, [&](Layer& layer) {
      layer.tree.Visit(area, [&](ColliderBase& collider) {
        if (cell.count < std::size(cell.items)) {
          cell.items[cell.count] = {layer.tree.BoxOf(collider.leaf_), &collider};
        }
        // Goes on counting when the items are full, so that the last line can tell an incomplete
        // cell. Its queries go to the trees, without another attempt to fill it.
        cell.count++;
      });
    });
  }
  return cell.count <= std::size(cell.items) ? &cell : nullptr;
}

const std::vector<ColliderWorld::Hit>& ColliderWorld::CastAll(const Ray& ray, float radius, float distance,
                                                              Wanted wanted) {
  // The result is a member that the next call overwrites, so a caller must be done with it or copy
  // it by then.
  hits_.clear();
  auto ask = [&](ColliderBase& collider) {
    RoundedBox::Touch touch;
    if (IsWanted(collider, wanted.triggers) && collider.shape_.Cast(ray, radius, distance, touch)) {
      hits_.push_back({&collider, touch});
    }
    // Unlike in Cast(), a hit does not shorten the way, because those behind it are wanted too.
    return distance;
  };
  BoundsTree::Way way(ray, radius, distance);
  ForEachLayer(wanted.layers, [&](Layer& layer) {
    CatchUp(layer);
    layer.tree.Visit(way, distance, ask);
  });
  std::sort(hits_.begin(), hits_.end(), [](const Hit& a, const Hit& b) {
    return std::tie(a.touch.distance, a.collider->number_) < std::tie(b.touch.distance, b.collider->number_);
  });
  return hits_;
}

const std::vector<ColliderBase*>& ColliderWorld::Overlap(const RoundedBox& shape, Wanted wanted) {
  CatchUp(wanted.layers);
  found_.clear();
  Visit(shape.WorldBounds(), wanted.layers, [&](ColliderBase& collider) {
    if (IsWanted(collider, wanted.triggers) && collider.shape_.Overlaps(shape)) found_.push_back(&collider);
  });
  // The tree's order depends on how it was balanced; sorting by number gives the same result for
  // the same colliders.
  std::sort(found_.begin(), found_.end(),
            [](const ColliderBase* a, const ColliderBase* b) { return a->number_ < b->number_; });
  return found_;
}

ColliderWorld::Hit ColliderWorld::Cast(ColliderBase& collider, const Ray& ray, float radius, float distance) {
  Hit hit;
  // Measures the shape now instead of reading `shape_`, so no catching up is needed.
  if (collider.number_ && collider.Shape().Cast(ray, radius, distance, hit.touch)) hit.collider = &collider;
  return hit;
}

std::uint32_t ColliderWorld::ChangesOn(int layers) {
  std::uint32_t changes = 0;
  // Sums `news`, not `changes`, because moves still waiting in the lists must count as well.
  ForEachLayer(layers, [&](const Layer& layer) { changes += layer.news; });
  return changes;
}

void ColliderWorld::Step(float seconds) {
  // Even without bodies, contacts left from the last step must still get their exit messages.
  if (bodies_.empty() && contacts_.empty()) return;
  for (std::size_t i = 0; i < bodies_.size(); i++) {
    if (!bodies_[i]->isKinematic) Drive(*bodies_[i], seconds);
  }
  TellContacts();
}

// Applies gravity and moves the body, in steps so short that it does not jump through obstacles.
void ColliderWorld::Drive(Body& body, float seconds) {
  if (body.useGravity) body.velocity_.y += kGravity * seconds;
  Vector3 way = body.velocity_ * seconds;
  float thickness = std::numeric_limits<float>::infinity();
  for (const ColliderBase* collider : body.colliders_) {
    Vector3 extents = collider->WorldBounds().extents;
    // Flat shapes have no extent along z, which would make the thickness 0, so x stands in for it.
    if (!collider->isTrigger) thickness = std::min({thickness, extents.x, extents.y, flat_ ? extents.x : extents.z});
  }
  // Speed 10 for 0.02 seconds is a way of 0.2; with a thickness of 0.06 that makes 4 pieces. A
  // body without solid colliders has infinite thickness and moves in one piece. Beyond 50 pieces,
  // the pieces get longer.
  int pieces = static_cast<int>(std::clamp(std::ceil(way.Length() / std::max(thickness, 1e-4f)), 1.0f, 50.0f));
  for (int i = 0; i < pieces; i++) {
    // Reads the velocity anew for each piece, since PushOut() may have changed it at an obstacle.
    body.object->SetPosition(body.object->Position() + body.velocity_ * (seconds / static_cast<float>(pieces)));
    PushOut(body);
  }
}

// Each round solves only the deepest overlap and then looks again, because that push may end other
// overlaps or cause new ones. Four rounds limit the work where a body is wedged in.
void ColliderWorld::PushOut(Body& body) {
  for (int round = 0; round < 4; round++) {
    CatchUp(Physics::kAllLayers);
    RoundedBox::Push deepest;
    Body* other = nullptr;
    for (const ColliderBase* collider : body.colliders_) {
      if (collider->isTrigger || collider->leaf_ < 0) continue;
      Visit(collider->shape_.WorldBounds(), Physics::kAllLayers, [&](const ColliderBase& solid) {
        RoundedBox::Push push;
        if (solid.isTrigger || solid.object == body.object || !collider->shape_.Overlaps(solid.shape_, push)) return;
        if (push.depth <= deepest.depth) return;
        deepest = push;
        // A kinematic body counts as immovable here, like a collider without a body.
        other = solid.body_ && !solid.body_->isKinematic ? solid.body_ : nullptr;
      });
    }
    if (deepest.depth <= 0) return;
    // If both are bodies that can move, they share the change; the heavier one changes less.
    float share = other ? other->mass / std::max(body.mass + other->mass, 1e-6f) : 1;
    float meeting = Dot(body.velocity_ - (other ? other->velocity_ : Vector3{}), deepest.normal);
    // Negative means that the two approach. A fall at -2 onto ground with an upward normal gives
    // -2, and subtracting it leaves 0; movement along the ground is kept.
    if (meeting < 0) {
      body.velocity_ -= deepest.normal * (meeting * share);
      if (other) other->velocity_ += deepest.normal * (meeting * (1 - share));
    }
    float depth = deepest.depth - kSkin;
    // The velocity is corrected before this return, so gravity does not pile up in a body that
    // rests within the skin.
    if (depth <= 0) return;
    body.object->SetPosition(body.object->Position() + deepest.normal * (depth * share));
    if (other) other->object->SetPosition(other->object->Position() - deepest.normal * (depth * (1 - share)));
  }
}

void ColliderWorld::FindContacts(std::vector<Contact>& found) {
  CatchUpNearBodies();
  found.clear();
  for (const Body* body : bodies_) {
    for (ColliderBase* collider : body->colliders_) {
      if (collider->leaf_ < 0) continue;
      Visit(collider->shape_.WorldBounds(), Layers::NoticedFrom(collider->layer_), [&](ColliderBase& other) {
        if (other.object == collider->object || !collider->shape_.Overlaps(other.shape_)) return;
        ColliderBase *first = collider, *second = &other;
        // Two bodies find each other from both sides. Ordering the pair by number gives both finds
        // the same key, and the duplicate is erased below.
        if (first->number_ > second->number_) std::swap(first, second);
        bool solid = !first->isTrigger && !second->isTrigger;
        // Numbers 3 and 5, both solid, give 3 in the bits from 33 up and 5 * 2 + 1 = 11 below. If
        // one becomes a trigger the key changes, so the collision ends and a trigger contact
        // begins.
        std::uint64_t key =
            static_cast<std::uint64_t>(first->number_) << 33 | std::uint64_t{second->number_} << 1 | solid;
        found.push_back({key, first, second, solid});
      });
    }
  }
  std::sort(found.begin(), found.end(), [](const Contact& a, const Contact& b) { return a.key < b.key; });
  found.erase(
      std::unique(found.begin(), found.end(), [](const Contact& a, const Contact& b) { return a.key == b.key; }),
      found.end());
}

void ColliderWorld::TellContacts() {
  contactsBefore_.swap(contacts_);
  FindContacts(contacts_);
  // A copy, because the objects that get the messages may change the list.
  contactsToTell_ = contacts_;
  // Walks through both sorted lists side by side. With keys 1 and 3 before and 3 and 4 now, 1 gets
  // Exit, 3 gets Stay and 4 gets Enter.
  auto was = contactsBefore_.begin(), end = contactsBefore_.end();
  for (const Contact& contact : contactsToTell_) {
    for (; was != end && was->key < contact.key; ++was) Tell(*was, What::Exit);
    bool known = was != end && was->key == contact.key;
    Tell(contact, known ? What::Stay : What::Enter);
    if (known) ++was;
  }
  for (; was != end; ++was) Tell(*was, What::Exit);
}

void ColliderWorld::Tell(const Contact& contact, What what) {
  constexpr std::string_view kMessages[][3] = {
      {"OnTriggerEnter", "OnTriggerStay", "OnTriggerExit"},
      {"OnCollisionEnter", "OnCollisionStay", "OnCollisionExit"},
      {"OnTriggerEnter2D", "OnTriggerStay2D", "OnTriggerExit2D"},
      {"OnCollisionEnter2D", "OnCollisionStay2D", "OnCollisionExit2D"},
  };
  // Two rows for each world, with the solid pair second: a trigger contact in the flat world takes
  // row 2.
  std::string_view message = kMessages[2 * flat_ + contact.solid][static_cast<int>(what)];
  auto tell = [&](const Ref<ColliderBase>& collider, const Ref<ColliderBase>& other) {
    if (!collider || !other) return;  // destroyed meanwhile
    if (flat_) {
      collider->object->SendMessage(message, static_cast<Collider2D*>(other.Get()));
    } else {
      collider->object->SendMessage(message, static_cast<Collider*>(other.Get()));
    }
  };
  tell(contact.first, contact.second);
  // Both references are tested again here, since the first message may have destroyed either
  // collider.
  tell(contact.second, contact.first);
}

}  // namespace engine
