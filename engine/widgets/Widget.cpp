/*
 * Gives a rectangle of the interface its size, its place and the corners that are drawn. Refresh()
 * lets Fill() and the hooks write shape_ in the object's own space, and PlaceCorners() turns it
 * into placed_ in the panel's space, so a widget that only moves is not filled again.
 * FollowAnchors() derives size and position from the edges of other objects. Changes merely ask
 * the panel or WidgetWorld for an update, which comes later.
 */
#include "engine/widgets/Widget.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetWorld.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <optional>
#include <utility>

namespace engine {
namespace {

// Only counts up, so a destroyed widget's number is not handed out again before the counter wraps.
std::uint32_t created = 0;

const DeclaresRecord<Widget::Edge> edge("WidgetEdge", [](auto& type) {
  type.Field("to", &Widget::Edge::to);
  type.Field("part", &Widget::Edge::part);
  type.Field("offset", &Widget::Edge::offset);
  type.Field("isFree", &Widget::Edge::isFree);
});

// Compares bytes, so 0 and -0 count as different. That costs no more than a needless update or the
// general way of placing corners.
bool IsSame(const Matrix& a, const Matrix& b) { return std::memcmp(a.m, b.m, sizeof a.m) == 0; }

// Clears the move in the fourth row. What is left must be the identity, so a turned or scaled
// place fails.
bool IsMoveOnly(const Matrix& place) {
  Matrix still = place;
  std::fill_n(still.m[3], 3, 0.0f);
  return IsSame(still, Matrix());
}

}  // namespace

ENUM_NAMES(Widget::Aspect, Free, BasedOnWidth, BasedOnHeight)

template <class Declaration>
void Widget::Declare(Declaration& type) {
  type.Field("size", &Widget::size_);
  type.Field("color", &Widget::color);
  type.Field("depth", &Widget::depth);
  type.Field("pivot", &Widget::pivot);
  type.Field("material", &Widget::material);
  type.Field("keptAspect", &Widget::keptAspect);
  type.Field("aspectRatio", &Widget::aspectRatio);
  type.Field("fitsCollider", &Widget::fitsCollider);
  type.Field("anchor", &Widget::anchor);
  type.Field("left", &Widget::left);
  type.Field("right", &Widget::right);
  type.Field("bottom", &Widget::bottom);
  type.Field("top", &Widget::top);
}

static const Declares<Widget> declaredWidget("Widget", [](auto& type) { Widget::Declare(type); });

// The objects that the four edges follow. They are watched for changes of their place.
struct Widget::Anchors {
  // Cannot be copied, because the watched object is given this very frame and Forget() has to take
  // the same one back.
  class Frame final : private PlaceWatcher {
   public:
    Frame() = default;
    Frame(const Frame&) = delete;
    Frame& operator=(const Frame&) = delete;
    ~Frame() { Forget(); }

    Ref<SceneObject> object;  // the target, or the nearest object above it that has a size
    // The edge's target at the last update.
    struct Aim {
      Rect area;
      float part = 0, offset = 0;
      std::uint32_t placeVersion = 0;  // the object's PlaceVersion(); 0 if the edge follows no object
      bool operator==(const Aim&) const = default;
    } aim;

    // Searches upwards from the target for something with an area. If nothing is found, the target
    // itself is followed as a single point, since Area() is then empty and lies at its origin.
    void Find(SceneObject& target) {
      if (asked_ == &target && object) return;
      Forget();
      asked_ = &target;
      for (SceneObject* level = &target; level && !object; level = level->Parent()) {
        widget_ = level->GetComponent<Widget>();
        panel_ = level->GetComponent<engine::Panel>();
        root_ = level->GetComponent<InterfaceRoot>();
        if (widget_ || panel_ || root_) object = level;
      }
      if (!object) object = &target;
      object->WatchPlace(*this);
    }
    // Clearing the aim sets its placeVersion to 0, by which FollowAnchors() knows that the edge
    // follows nothing.
    void Forget() {
      if (object) object->UnwatchPlace(*this);
      object = nullptr;
      aim = {};
    }
    Rect Area() const {
      if (widget_) return widget_->Area();
      if (panel_) return panel_->ClipArea();
      Vector2 size = root_ ? root_->ScreenSize() : Vector2{};
      return {-size.x / 2, -size.y / 2, size.x, size.y};
    }

   private:
    void PlaceChanged() override { WidgetWorld::The().AskForAnchors(); }

    Ref<SceneObject> asked_;
    Ref<Widget> widget_;
    Ref<engine::Panel> panel_;
    Ref<InterfaceRoot> root_;
  };
  // In the order left, right, bottom, top. FollowAnchors() relies on it: the first two edges lie
  // along x, the others along y.
  Frame frames[4];
  // The widget's own place and size at the last update.
  std::uint32_t placeVersion = 0;
  Vector2 size;
};

Widget::Widget() : number_(++created) {}
Widget::~Widget() = default;

void Widget::SetSize(Vector2 size) {
  size = {std::max(size.x, 0.0f), std::max(size.y, 0.0f)};
  // A width of 200 with a ratio of 2 gives a height of 100. A ratio of 0 is left out here, because
  // it would divide by zero.
  if (keptAspect == Aspect::BasedOnWidth && aspectRatio > 0) size.y = size.x / aspectRatio;
  if (keptAspect == Aspect::BasedOnHeight) size.x = size.y * aspectRatio;
  if (size == size_) return;
  size_ = size;
  if (fitsCollider) FitCollider();
  Redraw();
}

void Widget::AskForRefresh() {
  isDue_ = true;
  if (panel_) {
    panel_->AskForRefresh();
  } else {
    WidgetWorld::The().AskForAnchors();  // other widgets may be anchored to one that is not shown
  }
}

// Also notices changes that do not pass through SetSize(), such as a new pivot, which shifts the
// area while the size stays the same.
void Widget::CheckArea() {
  Rect area = Area();
  if (std::exchange(area_, area) == area) return;
  if (fitsCollider) FitCollider();
  WidgetWorld::The().AskForAnchors();
}

// A flat collider comes first if the object has both kinds. A solid one keeps its depth and its
// centre along z.
void Widget::FitCollider() const {
  Rect area = Area();
  if (auto* flat = object->GetComponent<BoxCollider2D>()) {
    flat->SetSize(area.Size());
    flat->SetOffset(area.Center());
  } else if (auto* solid = object->GetComponent<BoxCollider>()) {
    solid->SetSize({area.width, area.height, solid->Size().z});
    solid->SetCenter({area.Center().x, area.Center().y, solid->Center().z});
  }
}

// The object's origin lies at the pivot: a size of 100 by 40 with a pivot offset of 0.5 in both
// directions gives an area from (-50, -20) to (50, 20).
Rect Widget::Area() const {
  Vector2 size = Size(), low = -(PivotOffset(pivot) * size);
  return {low.x, low.y, size.x, size.y};
}

// Takes in all four corners, because two opposite ones do not span the area once it is turned.
// Starts with a real corner, so that the origin is not included by mistake.
Bounds Widget::BoundsIn(const SceneObject& space) const {
  Matrix place =
      object->IsChildOf(&space) ? WidgetWorld::PlaceIn(*object, space) : space.ToWorld().Inverse() * object->ToWorld();
  Rect area = Area();
  Vector3 first = place.Point(Vector3(area.Min()));
  Bounds bounds = Bounds::FromMinMax(first, first);
  bounds.Encapsulate(place.Point({area.x, area.y + area.height}));
  bounds.Encapsulate(place.Point(Vector3(area.Max())));
  bounds.Encapsulate(place.Point({area.x + area.width, area.y}));
  return bounds;
}

// Multiplies the alpha of the widgets above and then that of the panel: 0.5 below 0.5 in a panel
// of 0.8 gives 0.2.
float Widget::FinalAlpha() const {
  const WidgetWorld& world = WidgetWorld::The();
  float alpha = color->a;
  for (auto* above = world.WidgetAbove(*object); above; above = world.WidgetAbove(*above->object)) {
    alpha *= above->color->a;
  }
  const engine::Panel* panel = world.PanelOf(*object);
  return panel ? alpha * panel->FinalAlpha() : alpha;
}

const std::shared_ptr<Texture>& Widget::Picture() const {
  // Static, because the caller gets a reference that must outlive this call.
  static const std::shared_ptr<Texture> none;
  return none;
}

// The returned pointer identifies the hook for RemoveFillHook(), so the caller has to keep it to
// remove the hook again.
std::shared_ptr<Widget::FillHook> Widget::AddFillHook(FillHook hook) {
  Redraw();
  return hooks_.emplace_back(std::make_shared<FillHook>(std::move(hook)));
}

void Widget::RemoveFillHook(const std::shared_ptr<FillHook>& hook) {
  if (std::erase(hooks_, hook)) Redraw();
}

void Widget::OnEnable() {
  object->WatchPlace(*this);
  isFilled_ = false;
  // Applies the aspect to a size that may have been set without it. The collider is fitted
  // separately below, because SetSize() returns early if the size stays the same.
  if (keptAspect != Aspect::Free) SetSize(size_);
  if (fitsCollider) FitCollider();
  WidgetWorld::The().Add(*this);
  if (HasAnchors()) FollowAnchors();
}

void Widget::OnDisable() {
  object->UnwatchPlace(*this);
  WidgetWorld::The().Remove(*this);
}

// -- Anchors.

void Widget::AnchorTo(SceneObject* target) {
  anchor = target;
  left = bottom = {};
  right = top = {.part = 1};
}

// Both edges are measured from the parent's top, and y goes up. For a parent whose top is at 100,
// the offsets 0 and -30 give a row from 70 to 100.
void Widget::AnchorRow(float upper, float lower) {
  top = {.to = object->Parent(), .part = 1, .offset = upper};
  bottom = {.to = object->Parent(), .part = 1, .offset = lower};
}

bool Widget::HasAnchors() const { return anchor || left->to || right->to || bottom->to || top->to; }

// First compares each edge's target with the last update and returns false if nothing has changed.
// Otherwise it works out the edges in the parent's space, then the size, then the position, and
// returns true.
bool Widget::FollowAnchors() {
  if (!anchors_) anchors_ = std::make_unique<Anchors>();
  const Edge* edges[] = {&*left, &*right, &*bottom, &*top};
  Vector2 size = Size();
  bool isSame = object->PlaceVersion() == anchors_->placeVersion && size == anchors_->size;
  anchors_->placeVersion = object->PlaceVersion();
  anchors_->size = size;
  for (int i = 0; i < 4; i++) {
    // An edge's own target goes before the shared anchor, which a free edge ignores.
    SceneObject* target = edges[i]->to ? edges[i]->to.Get() : edges[i]->isFree ? nullptr : anchor.Value().Get();
    Anchors::Frame& frame = anchors_->frames[i];
    if (!target) {
      if (frame.aim.placeVersion == 0) continue;
      frame.Forget();
      isSame = false;
      continue;
    }
    frame.Find(*target);
    // Edges often share a target, so the area just found for the edge before is used again.
    bool isAsBefore = i > 0 && anchors_->frames[i - 1].object == frame.object;
    Anchors::Frame::Aim aim{isAsBefore ? anchors_->frames[i - 1].aim.area : frame.Area(), edges[i]->part,
                            edges[i]->offset, frame.object->PlaceVersion()};
    if (aim == frame.aim) continue;
    frame.aim = aim;
    isSame = false;
  }
  if (isSame) return false;

  // The new places of the edges, in the space of the object's parent.
  const SceneObject* parent = object->Parent();
  std::optional<float> at[4];
  for (int i = 0; i < 4; i++) {
    const SceneObject* frame = anchors_->frames[i].object.Get();
    if (!frame) continue;
    Matrix place = !parent                    ? frame->ToWorld()
                   : frame == parent          ? Matrix()
                   : frame->IsChildOf(parent) ? WidgetWorld::PlaceIn(*frame, *parent)
                                              : parent->ToWorld().Inverse() * frame->ToWorld();
    const Rect& area = anchors_->frames[i].aim.area;
    Vector3 low = place.Point(Vector3(area.Min())), high = place.Point(Vector3(area.Max()));
    float from = i < 2 ? low.x : low.y, to = i < 2 ? high.x : high.y;
    // For a target from -100 to 100, a part of 0.5 and an offset of 10 put the edge at 10.
    // Rounding keeps edges on whole units of the parent's space.
    at[i] = std::round(from + (to - from) * edges[i]->part + edges[i]->offset);
  }
  Vector2 offset = PivotOffset(pivot);
  if (at[0] && at[1]) size.x = *at[1] - *at[0];
  if (at[2] && at[3]) size.y = *at[3] - *at[2];
  SetSize(size);
  // Read again, because SetSize() may have changed it to keep the aspect or to avoid a negative
  // length.
  size = Size();
  // Returns where the pivot goes along one direction. Between edges at 0 and 100 a part of 0.5
  // gives 50, even if the aspect made the widget shorter. With only the high edge at 100 and a
  // length of 40 it gives 80, and without edges the position stays.
  auto place = [](std::optional<float> low, std::optional<float> high, float part, float length, float now) {
    if (low && high) return *low + (*high - *low) * part;
    return low ? *low + length * part : high ? *high - length * (1 - part) : now;
  };
  Vector3 position = object->LocalPosition();
  position.x = place(at[0], at[1], offset.x, size.x, position.x);
  position.y = place(at[2], at[3], offset.y, size.y, position.y);
  object->SetLocalPosition(position);
  return true;
}

// -- Drawing.

bool Widget::Refresh() {
  isDue_ = false;  // first, because a hook may ask for another update
  CheckArea();
  bool isPlaced = std::exchange(isFilled_, true);
  if (!isPlaced) {
    shape_.clear();
    Fill(shape_);
    // Goes by index and holds its own pointer to the hook, so a hook may add others or remove
    // itself while it runs.
    for (std::size_t i = 0; i < hooks_.size(); i++) (*std::shared_ptr(hooks_[i]))(shape_);
  }
  if (std::uint32_t version = object->PlaceVersion(); version != placeVersion_) {
    placeVersion_ = version;
    Matrix place = WidgetWorld::PlaceIn(*object, *panel_->object);
    // The version can change while the place within the panel does not, for example if both move
    // together. The corners then stay as they are.
    if (!IsSame(place, place_)) isPlaced = false;
    place_ = place;
  }
  float alphaAbove = AlphaAbove();
  if (std::exchange(alphaAbove_, alphaAbove) != alphaAbove) isPlaced = false;
  if (!isPlaced) PlaceCorners();
  return !isPlaced;
}

void Widget::PlaceCorners() {
  Matrix place = place_;
  bool isMoveOnly = IsMoveOnly(place);
  if (isMoveOnly && IsSharp()) {
    float pixels = panel_->PixelsPerPoint();
    // Moves the widget to whole pixels: at 2 pixels per point, 10.3 becomes 21 / 2 = 10.5. Only x
    // and y are rounded.
    for (int i = 0; i < 2; i++) place.m[3][i] = std::round(place.m[3][i] * pixels) / pixels;
  }
  // Starts from the untouched shape each time, so that moves and alpha do not add up over several
  // updates.
  placed_ = shape_;
  Vector3 move{place.m[3][0], place.m[3][1], place.m[3][2]};
  for (InterfaceVertex& corner : placed_) {
    corner.position = isMoveOnly ? corner.position + move : place.Point(corner.position);
    if (alphaAbove_ != 1) corner.color = Multiply(corner.color, engine::Color{1, 1, 1, alphaAbove_});
  }
}

}  // namespace engine
