/*
 * Keeps one object's links, local place and components consistent, and leaves linking, activation
 * and destruction to SceneWorld. A new object or copy is first linked into the tree and then
 * refreshed, because only a linked object can become active. Only the local position, rotation and
 * scale are set directly. The matrix to the world is derived from them and from the parent on
 * demand: a change marks the object and everything below it, and the next read calculates the
 * matrix again.
 */
#include "engine/scene/SceneObject.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Copies.h"
#include "engine/scene/Declarations.h"
#include "engine/scene/SceneWorld.h"

#include <stdexcept>

namespace engine {
namespace {

// A parent scaled to 0 on an axis hides any world scale there, so no local scale can restore it.
// The result is then 0 instead of infinity.
float Quotient(float a, float b) { return b == 0 ? 0 : a / b; }

// Returns a copy in its place below `parent`. It is not active yet.
SceneObject* CopyInto(const SceneObject& original, SceneObject* parent) {
  SceneWorld& world = SceneWorld::The();
  // Checked before anything is copied, so that a refused parent leaves no stray copy behind.
  world.CheckParent(parent);
  Copies copies;
  SceneObject* copy = copies.Add(original, parent && parent->IsTemplate());
  // Needs the complete copy, because a reference may point to a part that is copied later than the
  // one holding it.
  copies.RedirectReferences();
  world.Link(*copy, parent, &world.Active);
  return copy;
}

}  // namespace

SceneObject* SceneObject::New(std::string name, SceneObject* parent) {
  SceneWorld& world = SceneWorld::The();
  world.CheckParent(parent);
  SceneObject* object = world.NewFreeObject(std::move(name), parent && parent->isTemplate_);
  world.Link(*object, parent, &world.Active);
  // Comes after Link(), because an object with neither a parent nor a scene counts as inactive.
  world.Refresh(*object);
  return object;
}

SceneObject* SceneObject::Instantiate(const SceneObject& original, SceneObject* parent) {
  SceneObject* copy = CopyInto(original, parent);
  SceneWorld::The().Refresh(*copy);
  return copy;
}

SceneObject* SceneObject::Instantiate(const SceneObject& original, const Vector3& position, const Quaternion& rotation,
                                      SceneObject* parent) {
  SceneObject* copy = CopyInto(original, parent);
  // The copy is already linked, so world values can be converted to the parent's space, but it is
  // not yet active. Its components therefore find the final place in their Awake.
  copy->SetPosition(position);
  copy->SetRotation(rotation);
  SceneWorld::The().Refresh(*copy);
  return copy;
}

void SceneObject::Destroy(float seconds) { SceneWorld::The().Destroy(*this, seconds); }
void SceneObject::DestroyNow() { SceneWorld::The().DestroyNow(*this); }
void SceneObject::Destroy(Component* component) {
  if (component) SceneWorld::The().Destroy(*component);
}
void SceneObject::DestroyNow(Component* component) {
  if (component) SceneWorld::The().DestroyNow(*component);
}

void SceneObject::KeepAcrossScenes() {
  SceneWorld& world = SceneWorld::The();
  if (destroyed_ || isTemplate_) throw std::logic_error(name_ + " cannot be kept: it does not live in a scene");
  // Detaching first keeps the place in the world. The object is then a root of its scene, and the
  // next two lines move it to the end of the kept roots.
  SetParent(nullptr);
  world.Unlink(*this);
  world.Link(*this, nullptr, &world.Kept);
}

void SceneObject::SetLayer(int layer) {
  // Watchers hear only of a real change: std::exchange returns the old layer for the comparison.
  if (std::exchange(layer_, layer) != layer) TellWatchers();
}

Scene* SceneObject::GetScene() const {
  const SceneObject* root = this;
  while (root->parent_) root = root->parent_;
  return root->scene_;
}

void SceneObject::SetActive(bool active) {
  activeSelf_ = active;
  if (!isTemplate_) SceneWorld::The().Refresh(*this);
}

// The tree.

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPlace) {
  if (parent == parent_) return;
  if (destroyed_ || (parent && parent->destroyed_)) throw std::logic_error(name_ + " or its new parent is gone");
  // Prevents a cycle, in which the loops that climb to the root would not end. It also refuses the
  // object itself as its parent.
  if (parent && parent->IsChildOf(this)) throw std::logic_error(name_ + " cannot come below itself");
  if (isTemplate_ != (parent && parent->isTemplate_)) {
    throw std::logic_error(name_ + ": parts of templates stay in their template, and living objects outside");
  }
  Vector3 position, scale;
  Quaternion rotation;
  if (keepWorldPlace) {
    // Read while the old parent is still linked, since these values are calculated through it.
    position = Position();
    rotation = Rotation();
    scale = WorldScale();
  }
  SceneWorld& world = SceneWorld::The();
  // Must be fetched before Unlink(), which clears the links that lead to the scene. Link() uses it
  // only if the object becomes a root.
  Scene* scene = GetScene();
  world.Unlink(*this);
  world.Link(*this, parent, scene);
  PlaceChanged();
  if (keepWorldPlace) {
    SetPosition(position);
    SetRotation(rotation);
    Vector3 above = parent ? parent->WorldScale() : Vector3::One();
    // Divides out the new parent's scale. A world scale of 6 below a parent scaled by 2 gives a
    // local scale of 3.
    SetLocalScale({Quotient(scale.x, above.x), Quotient(scale.y, above.y), Quotient(scale.z, above.z)});
  }
  // Comes last, so that components that wake up or are disabled by the move see the object in its
  // final place.
  world.Refresh(*this);
}

SceneObject* SceneObject::Child(int index) const {
  if (index < 0 || index >= childCount_) {
    throw std::out_of_range(fmt::format("{} has {} children, there is no number {}", name_, childCount_, index));
  }
  SceneObject* child;
  // Walks from the nearer end. With 5 children, index 3 is not below 2, so it becomes 5 - 1 - 3 =
  // 1, one step back from the last child.
  if (index < childCount_ / 2) {
    for (child = firstChild_; index > 0; index--) child = child->next_;
  } else {
    for (child = lastChild_, index = childCount_ - 1 - index; index > 0; index--) child = child->previous_;
  }
  return child;
}

std::vector<SceneObject*> SceneObject::Children() const {
  std::vector<SceneObject*> children;
  children.reserve(static_cast<std::size_t>(childCount_));
  for (SceneObject* child = firstChild_; child; child = child->next_) children.push_back(child);
  return children;
}

int SceneObject::SiblingIndex() const {
  int index = 0;
  for (const SceneObject* before = previous_; before; before = before->previous_) index++;
  return index;
}

void SceneObject::SetSiblingIndex(int index) { SceneWorld::The().Move(*this, index); }

bool SceneObject::IsChildOf(const SceneObject* other) const {
  for (const SceneObject* level = this; level; level = level->parent_) {
    if (level == other) return true;
  }
  return false;
}

SceneObject* SceneObject::Root() {
  SceneObject* root = this;
  while (root->parent_) root = root->parent_;
  return root;
}

SceneObject* SceneObject::Find(std::string_view path) const {
  auto slash = path.find('/');
  std::string_view name = path.substr(0, slash);
  for (SceneObject* child = firstChild_; child; child = child->next_) {
    if (child->name_ != name) continue;
    if (slash == path.npos) return child;
    // Siblings may share a name, so a dead end below one child does not end the search among the
    // others.
    if (SceneObject* found = child->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

void SceneObject::ThrowMissing(std::string_view path, const std::type_info* component) const {
  std::string what = component ? ReadableName(*component) : "object";
  throw std::logic_error("There is no " + what + " at \"" + std::string(path) + "\" below \"" + name_ + "\".");
}

void SceneObject::EndGuardsOfTree() {
  EndGuards();
  for (Component* component = components_; component; component = Next(component)) component->EndGuards();
  for (SceneObject* child = firstChild_; child; child = child->next_) child->EndGuardsOfTree();
}

// The place in the world. When it changes for an object, it changes for all objects below, too. It is calculated when
// it is next read.

void SceneObject::PlaceChanged() {
  // An object that is marked has only marked objects below it, because ToWorld() always clears the
  // mark of the parent first. Stopping here therefore misses nothing, and moving an object many
  // times between two reads walks its tree only once.
  if (placeChanged_) return;
  placeChanged_ = true;
  TellWatchers();
  for (SceneObject* child = firstChild_; child; child = child->next_) child->PlaceChanged();
}

void SceneObject::TellWatchers() {
  for (PlaceWatcher* watcher = placeWatchers_; watcher; watcher = watcher->next_) watcher->PlaceChanged();
}

void SceneObject::SetLocalPosition(const Vector3& position) {
  if (position == localPosition_) return;
  localPosition_ = position;
  PlaceChanged();
}

void SceneObject::SetLocalRotation(const Quaternion& rotation) {
  if (rotation == localRotation_) return;
  localRotation_ = rotation;
  PlaceChanged();
}

void SceneObject::SetLocalScale(const Vector3& scale) {
  if (scale == localScale_) return;
  localScale_ = scale;
  PlaceChanged();
}

const Matrix& SceneObject::ToWorld() const {
  if (placeChanged_) {
    Matrix local = Matrix::FromParts(localPosition_, localRotation_, localScale_);
    // The recursion brings all objects above up to date first. The version goes up with each new
    // calculation, not with each change.
    toWorld_ = parent_ ? parent_->ToWorld() * local : local;
    placeVersion_++;
    placeChanged_ = false;
  }
  return toWorld_;
}

std::uint32_t SceneObject::PlaceVersion() const {
  // A pending change is not yet counted in the version, so it is calculated first.
  if (placeChanged_) ToWorld();
  return placeVersion_;
}

void SceneObject::WatchPlace(PlaceWatcher& watcher) {
  watcher.next_ = placeWatchers_;
  placeWatchers_ = &watcher;
}

void SceneObject::UnwatchPlace(PlaceWatcher& watcher) {
  // Follows the links themselves and not the watchers, so removing the first one needs no special
  // case. A watcher that is not in the list is ignored.
  for (PlaceWatcher** link = &placeWatchers_; *link; link = &(*link)->next_) {
    if (*link != &watcher) continue;
    *link = watcher.next_;
    return;
  }
}

Vector3 SceneObject::Position() const { return parent_ ? parent_->PointToWorld(localPosition_) : localPosition_; }

Quaternion SceneObject::Rotation() const { return parent_ ? parent_->Rotation() * localRotation_ : localRotation_; }

Vector3 SceneObject::WorldScale() const { return parent_ ? parent_->WorldScale() * localScale_ : localScale_; }

void SceneObject::SetPosition(const Vector3& position) {
  SetLocalPosition(parent_ ? parent_->PointToLocal(position) : position);
}

void SceneObject::SetRotation(const Quaternion& rotation) {
  // Takes the parent's rotation off on the left, the side on which Rotation() puts it on.
  SetLocalRotation(parent_ ? parent_->Rotation().Inverse() * rotation : rotation);
}

Vector3 SceneObject::PointToLocal(const Vector3& world) const {
  // Cramer's rule: each coordinate is the volume that the point spans with the two other axes, divided by the volume
  // that all three axes span.
  const auto& m = ToWorld().m;
  Vector3 x{m[0][0], m[0][1], m[0][2]}, y{m[1][0], m[1][1], m[1][2]}, z{m[2][0], m[2][1], m[2][2]};
  Vector3 point = world - Vector3{m[3][0], m[3][1], m[3][2]};
  Vector3 yz = Cross(y, z);
  float volume = Dot(x, yz);
  // Axes that lie in one plane, as with a scale of 0, span no volume and have no inverse, so the
  // result is the zero point. Otherwise, with the x axis scaled by 2 and the origin at x = 10, a
  // world x of 14 gives 4 / 2 = 2.
  if (volume == 0 || !std::isfinite(volume)) return {};
  return Vector3{Dot(point, yz), Dot(point, Cross(z, x)), Dot(point, Cross(x, y))} / volume;
}

void SceneObject::LookAt(const Vector3& worldPoint, const Vector3& up) {
  Vector3 direction = worldPoint - Position();
  // A point at the object's own position gives no direction, so the rotation stays.
  if (direction.SquareLength() > 0) SetRotation(Quaternion::LookRotation(direction, up));
}

void SceneObject::Rotate(const Vector3& degrees) { SetLocalRotation(localRotation_ * Quaternion::FromAngles(degrees)); }

// Components.

Component* SceneObject::AddComponent(const ComponentType& type) {
  SceneWorld& world = SceneWorld::The();
  Component* component = world.NewComponent(type, *this);
  // On an inactive object, the component waits: its Awake comes when the object first becomes
  // active.
  if (active_) world.Refresh(*component);
  return component;
}

void SceneObject::SendMessage(std::string_view operation, const std::any& argument, Receiver receiver) {
  if (isTemplate_)
    throw std::logic_error(name_ + " is a part of a template and takes no messages: " + std::string(operation));
  bool taken = false;
  for (Component* component = components_; component; component = component->next_) {
    // Skips components whose end has already run. They can still turn up here while their object
    // is being destroyed.
    if (component->ended_) continue;
    const OperationDeclaration* found = component->type_->FindOperation(operation);
    if (!found) continue;
    // Counts as taken even if the operation fails, because Call() logs exceptions and returns
    // normally.
    taken = true;
    SceneWorld::Call(*component, *found, argument);
  }
  if (!taken && receiver == Receiver::Required) LogError("Nobody in {} takes the message {}", name_, operation);
}

}  // namespace engine
