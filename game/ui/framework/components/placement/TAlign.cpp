/*
 * Lays the active elements out one after another along one axis and records the box around them.
 * Noticed changes set Dirty, and the next Update runs Align, which lets Measure collect the sizes
 * and Place move the objects. If the box has changed, Align sends, and a TAlign that watches this
 * one becomes dirty in turn. In this way a change travels from the inner objects to the outer
 * ones.
 */
#include "game/ui/framework/components/placement/TAlign.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/framework/components/content/TLocalizedString.h"

#include <algorithm>
#include <utility>

using engine::Rect;
using engine::SceneObject;
using engine::Vector2;

static const engine::DeclaresRecord<TAlign::Element> declaredElement("TAlignElement", [](auto& type) {
  type.Field("target", &TAlign::Element::target);
  type.Field("padding", &TAlign::Element::padding);
});

ENUM_NAMES(TAlign::Alignment, Center, Left, Right, Middle, Top, Bottom, None)

static const engine::Declares<TAlign> declaredTAlign("TAlign", [](auto& type) {
  type.Field("elements", &TAlign::elements);
  type.Field("spacing", &TAlign::spacing);
  type.Field("offset", &TAlign::offset);
  type.Field("alignment", &TAlign::alignment);
  type.Operation("AlignNow", &TAlign::AlignNow);
});

namespace {

// Sends when its object is enabled or disabled.
class ActivityWatch final : public engine::Component {
 public:
  void OnEnable() override { onChange.Send(); }
  void OnDisable() override { onChange.Send(); }
  engine::Stream<> onChange;
};

}  // namespace

// An element as it takes part in one alignment. The paddings are copies, so Place can change them
// without touching the elements.
struct TAlign::Measured {
  SceneObject* target;
  Vector2 size;
  Vector2 pivotPart;  // from the lower left corner of the element to its position
  float before, after;

  Vector2 LowerLeft() const { return target->LocalPosition().XY() - pivotPart; }
};

void TAlign::Start() {
  Dirty = true;
  for (const Element& element : elements) {
    if (element.target) Watch(element.target.Get());
  }
}

// Subscribes to whatever can change the room that the element needs: the box of a nested TAlign, a
// newly written text, and being shown or hidden. Each of them only sets Dirty, so several changes
// in one frame lead to one alignment.
void TAlign::Watch(SceneObject* element) {
  if (auto* nested = element->GetComponent<TAlign>()) {
    nested->OnDimensionChangedAsObservable().Subscribe([this] { SetDirty(); }).EndWith(this);
  }
  if (auto* text = element->GetComponent<TLocalizedString>()) {
    // This is an assignment, so it replaces an action that was set on the text before.
    text->onUpdateText = GOAction<>::New(object)->OnLive([this] { SetDirty(); });
  }
  auto* watch = GOHelper::GetOrAddComponent<ActivityWatch>(element);
  watch->onChange.Subscribe([this] { SetDirty(); }).EndWith(this);
}

void TAlign::Update() {
  if (Dirty) Align();
}

std::vector<TAlign::Measured> TAlign::Measure() const {
  std::vector<Measured> measured;
  for (const Element& element : elements) {
    // Hidden elements take no room, and the others close up. Objects with neither a widget nor a
    // TAlign are left out as well.
    if (!element.target || !element.target->IsActiveSelf()) continue;
    Measured one{element.target.Get(), {}, {}, element.padding.x, element.padding.y};
    if (auto* widget = one.target->GetComponent<engine::Widget>()) {
      auto* label = dynamic_cast<engine::Label*>(widget);
      // A label counts with the size of its printed text, not with that of its widget.
      one.size = label ? label->PrintedSize() : widget->Size();
      one.pivotPart = one.size * engine::PivotOffset(widget->pivot);
    } else if (auto* nested = one.target->GetComponent<TAlign>()) {
      one.size = nested->Dimension.Size();
      // The nested box is relative to the nested object's position. If it begins at -30, the
      // position lies 30 to the right of its left edge.
      one.pivotPart = -nested->Dimension.Min();
    } else {
      continue;
    }
    measured.push_back(one);
  }
  return measured;
}

void TAlign::Align() {
  // Cleared before the work, so that a change reported while onDimensionChanged sends is still
  // handled in the next Update.
  Dirty = false;
  std::vector<Measured> measured = Measure();
  // Without measurable elements, the old Dimension stays and nothing is sent.
  if (measured.empty()) return;
  Rect dimension = Place(std::move(measured));
  if (Dimension == dimension) return;
  Dimension = dimension;
  if (onDimensionChanged) onDimensionChanged->Send();
}

// Positions grow along a row and up a column, so a column begins with its last element.
Rect TAlign::Place(std::vector<Measured> measured) const {
  // The list must not be empty, which Align ensures: front() and back() need an element, and
  // size() - 1 would wrap around.
  bool isColumn = alignment == Alignment::Middle || alignment == Alignment::Top || alignment == Alignment::Bottom;
  float Vector2::* along = isColumn ? &Vector2::y : &Vector2::x;
  if (isColumn) {
    std::ranges::reverse(measured);
    // The first element is at the top, so the room before it lies above it. Counted upwards, that
    // is the room after it.
    for (Measured& one : measured) std::swap(one.before, one.after);
  }
  // Padding counts only between elements, not at the two ends.
  measured.front().before = measured.back().after = 0;

  if (alignment != Alignment::None) {
    float total = spacing * static_cast<float>(measured.size() - 1);
    for (const Measured& one : measured) total += one.before + one.size.*along + one.after;
    // Two widths of 40 and 60 with a spacing of 10 make 110. Center then starts at -55 and puts
    // the second element at -5; Left starts at 0, and Right at -110.
    float cursor = offset.*along - total * GetPivotOffset(alignment).*along;
    for (const Measured& one : measured) {
      // Only the coordinate along the row or column changes; the others stay as they are.
      engine::Vector3 place = one.target->LocalPosition();
      (isColumn ? place.y : place.x) = cursor + one.before + one.pivotPart.*along;
      one.target->SetLocalPosition(place);
      cursor += one.before + one.size.*along + one.after + spacing;
    }
  }

  // LowerLeft reads the positions again, so the box includes the moves made above. With None, it
  // describes the elements where they already are.
  Vector2 low = measured.front().LowerLeft(), high = low;
  for (const Measured& one : measured) {
    Vector2 corner = one.LowerLeft(), other = corner + one.size;
    low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
    high = {std::max(high.x, other.x), std::max(high.y, other.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void TAlign::AlignNow() {
  bool hasNested = false;
  for (const Element& element : elements) {
    auto* nested = element.target ? element.target->GetComponent<TAlign>() : nullptr;
    if (!nested) continue;
    hasNested = true;
    // The calls go down to the TAligns that contain no others, and only these align at once.
    nested->AlignNow();
  }
  if (!hasNested) Align();
}

engine::Observable<engine::Unit> TAlign::OnDimensionChangedAsObservable() {
  // Created at the first request; until then, Align has nothing to send to.
  if (!onDimensionChanged) onDimensionChanged.emplace();
  return *onDimensionChanged;
}

void TAlign::InsertAll() {
  std::vector<Element> all;
  for (SceneObject* child : object->Children()) {
    // Children that are not yet elements get no padding, and elements that are not children drop
    // out.
    auto known = std::ranges::find_if(elements, [&](const Element& element) { return element.target == child; });
    all.push_back(known == elements.end() ? Element{child, {}} : *known);
  }
  elements = std::move(all);
}

void TAlign::Reverse() {
  std::ranges::reverse(elements);
  AlignNow();
}

// Place uses only the part along its axis, so the 0.5 for the other one has no effect there.
Vector2 TAlign::GetPivotOffset(Alignment alignment) {
  return {alignment == Alignment::Right  ? 1.0f
          : alignment == Alignment::Left ? 0.0f
                                         : 0.5f,
          alignment == Alignment::Top      ? 1.0f
          : alignment == Alignment::Bottom ? 0.0f
                                           : 0.5f};
}
