#include "engine/widgets/Panel.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetWorld.h"

#include <algorithm>
#include <tuple>
#include <utility>

namespace engine {
namespace {

std::uint32_t awoken = 0;

// Returns how far the stretch from `low` to `high` has to move to lie between `from` and `to`, or to cover all between
// them if it is too long for that.
float Constrain(float low, float high, float from, float to) {
  float atStart = from - low, atEnd = to - high;
  return std::clamp(0.0f, std::min(atStart, atEnd), std::max(atStart, atEnd));
}

}  // namespace

template <class Declaration>
void Panel::Declare(Declaration& type) {
  type.Field("depth", &Panel::depth);
  type.Field("alpha", &Panel::alpha);
  type.Field("renderQueue", &Panel::renderQueue);
  type.Field("clips", &Panel::clips);
  type.Field("clipCenter", &Panel::clipCenter);
  type.Field("clipSize", &Panel::clipSize);
  type.Field("clipSoftness", &Panel::clipSoftness);
  type.Field("clipOffset", &Panel::clipOffset_);
}

static const Declares<Panel> declaredPanel("Panel", [](auto& type) { Panel::Declare(type); });

Panel* Panel::Of(const SceneObject& object) { return WidgetWorld::The().PanelOf(object); }

std::vector<Panel*> Panel::All() {
  WidgetWorld::The().SortPanels();
  return WidgetWorld::The().Panels();
}

void Panel::OnEnable() {
  object->WatchPlace(*this);
  if (number_ == 0) number_ = ++awoken;
  isDrawn_ = false;
  isDue_ = true;
  pixelsPerPoint_ = FindPixelsPerPoint();
  WidgetWorld::The().Add(*this);
}

void Panel::Start() {
  hasStarted_ = true;
  WidgetWorld::The().AskForPanels();
}

void Panel::OnDisable() {
  object->UnwatchPlace(*this);
  WidgetWorld::The().Remove(*this);
  above_ = nullptr;
  widgetAbove_ = nullptr;
  batch_.isShown = false;
  batch_.Clear();
}

void Panel::FieldChanged() { WidgetWorld::The().AskForAnchors(); }
void Panel::PlaceChanged() { WidgetWorld::The().AskForPanels(); }

// -- The visible area.

void Panel::SetClipOffset(Vector2 offset) {
  if (offset == clipOffset_) return;
  clipOffset_ = offset;
  FieldChanged();
  if (auto handler = onClipMove) handler(*this);
}

Rect Panel::ClipArea() const {
  if (clips) {
    Vector2 low = *clipCenter + clipOffset_ - *clipSize * 0.5f;
    return {low.x, low.y, clipSize->x, clipSize->y};
  }
  return ScreenArea();
}

const InterfaceRoot* Panel::Root() const {
  std::uint32_t version = object->PlaceVersion();
  if (!seat_.root || seat_.placeVersion != version) seat_ = {InterfaceRoot::Of(*object), version, {}, {}};
  return seat_.root.Get();
}

Rect Panel::ScreenArea() const {
  const InterfaceRoot* root = Root();
  if (!root) return {};
  Vector2 screen = root->ScreenSize();
  if (std::exchange(seat_.screen, screen) == screen) return seat_.area;
  Matrix place = WidgetWorld::PlaceIn(*object, *root->object).Inverse();
  Vector2 low = place.Point(Vector3(screen * -0.5f)).XY(), high = place.Point(Vector3(screen * 0.5f)).XY();
  return seat_.area = {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vector3 Panel::ConstrainOffset(Vector2 lowerLeft, Vector2 upperRight) const {
  Rect view = ClipArea();
  Vector2 low = view.Min() + clipSoftness, high = view.Max() - clipSoftness;
  return {Constrain(lowerLeft.x, upperRight.x, low.x, high.x), Constrain(lowerLeft.y, upperRight.y, low.y, high.y)};
}

bool Panel::Shows(const Vector3& world) const {
  for (const Panel* panel = this; panel;) {
    if (panel->clips && !panel->ClipArea().Contains(panel->object->PointToLocal(world).XY())) return false;
    const SceneObject* parent = panel->object->Parent();
    panel = parent ? Of(*parent) : nullptr;
  }
  return true;
}

float Panel::FinalAlpha() const {
  const SceneObject* parent = object->Parent();
  if (!parent) return alpha;
  const WidgetWorld& world = WidgetWorld::The();
  float all = alpha;
  for (auto* widget = world.WidgetAbovePanel(*object); widget; widget = world.WidgetAbove(*widget->object)) {
    all *= widget->color->a;
  }
  const Panel* above = Of(*parent);
  return above ? all * above->FinalAlpha() : all;
}

float Panel::DrawnAlpha() const {
  float all = widgetAbove_ ? alpha * widgetAbove_->AlphaInPanel() : alpha;
  return above_ ? all * above_->DrawnAlpha() : all;
}

float Panel::FindPixelsPerPoint() const {
  const InterfaceRoot* root = Root();
  return root ? root->PixelsPerPoint() : InterfaceRoot::PixelsPerPoint(*object);
}

// -- The panel's widgets.

int Panel::NextFreeDepth() const {
  int highest = -1;
  for (const Widget* widget : object->GetComponentsInChildren<Widget>(true)) {
    const Panel* nearest = widget->object->GetComponentInParent<Panel>(true);
    if (nearest == this) highest = std::max(highest, *widget->depth);
  }
  return highest + 1;
}

void Panel::Redraw() {
  for (Widget* widget : widgets_) {
    if (widget) widget->Redraw();
  }
}

void Panel::AskForRefresh() {
  isDue_ = true;
  WidgetWorld::The().AskForWidgets();
}

void Panel::Add(Widget& widget) {
  widget.slot_ = static_cast<int>(widgets_.size());
  widget.placeVersion_ = 0;
  widget.isDue_ = true;
  widgets_.push_back(&widget);
  isArranged_ = false;
  AskForRefresh();
}

void Panel::Remove(Widget& widget) {
  if (widget.slot_ < 0) return;
  widgets_[static_cast<std::size_t>(widget.slot_)] = nullptr;
  widget.slot_ = -1;
  isArranged_ = false;
  AskForRefresh();
}

void Panel::Arrange() {
  std::erase(widgets_, nullptr);
  std::ranges::sort(widgets_, {}, [](const Widget* widget) { return std::tuple(*widget->depth, widget->number_); });
  for (std::size_t i = 0; i < widgets_.size(); i++) widgets_[i]->slot_ = static_cast<int>(i);
  isArranged_ = true;
  isDrawn_ = false;
}

void Panel::Refresh() {
  if (!isArranged_) Arrange();
  if (!std::exchange(isDue_, false)) return;
  for (Widget* widget : widgets_) {
    if (!widget || (!widget->isDue_ && widget->alphaAbove_ == widget->AlphaAbove())) continue;
    if (std::exchange(widget->drawnDepth_, *widget->depth) != widget->depth) isArranged_ = false;
    if (widget->Refresh()) isDrawn_ = false;
  }
  if (!isArranged_) Arrange();
  if (isDrawn_) return;
  isDrawn_ = true;
  contentVersion_++;
  batch_.Clear();
  for (const Widget* widget : widgets_) batch_.Add(widget->Picture(), widget->placed_, widget->DrawnMaterial());
}

void Panel::PlaceBatch(int order) {
  batch_.isShown = hasStarted_;
  batch_.layer = object->Layer();
  batch_.queue = renderQueue;
  batch_.order = order;
  batch_.alpha = DrawnAlpha();
  batch_.place = object->ToWorld();
  batch_.clips.clear();
  for (const Panel* panel = this; panel && batch_.clips.size() < InterfaceBatch::kMaxClips; panel = panel->above_) {
    if (!panel->clips) continue;
    Rect area = panel->ClipArea();
    Vector2 softness = panel->clipSoftness;
    if (panel != this) {
      Matrix place = WidgetWorld::PlaceIn(*object, *panel->object).Inverse();
      Vector2 low = place.Point(Vector3(area.Min())).XY(), high = place.Point(Vector3(area.Max())).XY();
      area = {low.x, low.y, high.x - low.x, high.y - low.y};
    }
    batch_.clips.push_back({area, softness});
  }
}

}  // namespace engine
