/*
 * Keeps the active panels, the widgets that are in none, and a map from objects to their panel and
 * widget, and updates the interface in the render phase of the frame. Changes set due flags, and
 * Update() works them off in a fixed order: screen and pictures, places, anchors, quads, then the
 * order of the panels. Each step uses the results of those before it. The counter structure_ tells
 * widgets and panels that what they remember about the objects above them may be out of date.
 */
#include "engine/widgets/WidgetWorld.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/text/Font.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

#include <algorithm>
#include <tuple>
#include <utility>

namespace engine {
namespace {

// Registers the update during static initialisation. The world itself is created when The() is
// first called.
const bool joinedFrame = Scenes::AddToFrame(Scenes::Phase::Render, [] { WidgetWorld::The().Update(); });

bool IsPlain(const SceneObject& object) {
  return object.LocalRotation() == Quaternion() && object.LocalScale() == Vector3::One();
}

}  // namespace

WidgetWorld::WidgetWorld() = default;

WidgetWorld& WidgetWorld::The() {
  // The world is never destroyed, so objects that go away at program exit can still take
  // themselves out of it.
  static auto& world = *new WidgetWorld;
  return world;
}

// Walks up from the object and puts the transform of each level in front of the result, leaving
// out that of `above`. An object at (5, 0) in a parent at (10, 20) with scale 2 ends up at (10 + 2
// * 5, 20) = (20, 20).
Matrix WidgetWorld::PlaceIn(const SceneObject& object, const SceneObject& above) {
  Matrix place;
  for (const SceneObject* level = &object; level && level != &above; level = level->Parent()) {
    const Vector3& position = level->LocalPosition();
    if (IsPlain(*level)) {
      // Without rotation and scale, the full product would change nothing but the translation, so
      // adding the position gives the same matrix.
      place.m[3][0] += position.x;
      place.m[3][1] += position.y;
      place.m[3][2] += position.z;
    } else {
      place = Matrix::FromParts(position, level->LocalRotation(), level->LocalScale()) * place;
    }
  }
  return place;
}

void WidgetWorld::Add(Widget& widget) {
  Node& node = nodes_[widget.object];
  // If an object has several widgets, the first one added stands for it in the map.
  if (!node.widget) node.widget = &widget;
  if (widget.object->ChildCount() > 0) structure_++;
  // structure_ starts at 1, so 0 makes the next FindPlace() look for the widget above this one.
  widget.structure_ = 0;
  JoinPanel(widget);
  AskForAnchors();
}

void WidgetWorld::Remove(Widget& widget) {
  auto node = nodes_.find(widget.object);
  if (node != nodes_.end() && node->second.widget == &widget) {
    node->second.widget = nullptr;
    if (!node->second.panel) nodes_.erase(node);
    if (widget.object->ChildCount() > 0) {
      structure_++;
      AskForPanels();
    }
  }
  LeavePanel(widget);
  widget.above_ = nullptr;
}

void WidgetWorld::JoinPanel(Widget& widget) {
  widget.panel_ = PanelOf(*widget.object);
  if (widget.panel_) {
    widget.panel_->Add(widget);
  } else {
    homeless_.push_back(&widget);
  }
}

// panel_ tells which list holds the widget: that of the panel, or homeless_ if it is nullptr.
// Whoever changes panel_ has to move the widget between the lists as well.
void WidgetWorld::LeavePanel(Widget& widget) {
  if (Panel* panel = std::exchange(widget.panel_, nullptr)) {
    panel->Remove(widget);
  } else {
    std::erase(homeless_, &widget);
  }
}

void WidgetWorld::Add(Panel& panel) {
  nodes_[panel.object].panel = &panel;
  panels_.push_back(&panel);
  // The new count makes all widgets look for their panel again, so those below the new panel join
  // it in the next FindPlaces().
  structure_++;
  AskForAnchors();
}

void WidgetWorld::Remove(Panel& panel) {
  auto node = nodes_.find(panel.object);
  if (node != nodes_.end() && node->second.panel == &panel) {
    node->second.panel = nullptr;
    if (!node->second.widget) nodes_.erase(node);
  }
  std::erase(panels_, &panel);
  // The panel's widgets have to find another panel.
  for (Widget* widget : panel.widgets_) {
    if (!widget) continue;
    widget->panel_ = nullptr;
    widget->above_ = nullptr;
    homeless_.push_back(widget);
  }
  panel.widgets_.clear();
  structure_++;
  AskForAnchors();
}

Panel* WidgetWorld::PanelOf(const SceneObject& object) const {
  for (const SceneObject* level = &object; level; level = level->Parent()) {
    auto node = nodes_.find(level);
    if (node != nodes_.end() && node->second.panel) return node->second.panel;
  }
  return nullptr;
}

const Widget* WidgetWorld::WidgetAbove(const SceneObject& object) const {
  auto own = nodes_.find(&object);
  return own != nodes_.end() && own->second.panel ? nullptr : WidgetAbovePanel(object);
}

const Widget* WidgetWorld::WidgetAbovePanel(const SceneObject& panel) const {
  for (const SceneObject* level = panel.Parent(); level; level = level->Parent()) {
    auto node = nodes_.find(level);
    if (node == nodes_.end()) continue;
    // The widget is checked before the panel, because a widget on the same object as a panel lies
    // in that panel.
    if (node->second.widget) return node->second.widget;
    if (node->second.panel) return nullptr;
  }
  return nullptr;
}

void WidgetWorld::SortPanels() {
  // The queue counts first, then the depth, then the panel's number: queue 1 with depth 9 comes
  // before queue 2 with depth 0. The number keeps the order of equal panels from changing between
  // frames.
  auto order = [](const Panel* panel) { return std::tuple(*panel->renderQueue, *panel->depth, panel->number_); };
  if (!std::ranges::is_sorted(panels_, {}, order)) std::ranges::sort(panels_, {}, order);
}

void WidgetWorld::CheckScreen() {
  for (InterfaceRoot* root : InterfaceRoot::All()) {
    root->FitCamera();
    if (root->TakeResize()) AskForAnchors();
  }
  int width = Screen::Width(), height = Screen::Height();
  // The first measurement is not a resize, so it raises no event.
  bool isFirst = screenWidth_ == 0;
  if (std::exchange(screenWidth_, width) == width && std::exchange(screenHeight_, height) == height) return;
  // If the width differs, && skips the second exchange, so the height has to be stored here.
  screenHeight_ = height;
  AskForAnchors();
  if (!isFirst) InterfaceRoot::OnScreenResize().Raise();
}

bool WidgetWorld::CheckPictures() {
  std::uint32_t changes = Font::AtlasVersion() + Texture::Resizes();
  if (std::exchange(pictureChanges_, changes) == changes) return false;
  for (Panel* panel : panels_) panel->Redraw();
  return true;
}

void WidgetWorld::FindPlace(Widget& widget) {
  const SceneObject& object = *widget.object;
  // This comes before the early return, because the area can change while the object stays in its
  // place.
  widget.CheckArea();
  if (widget.HasAnchors()) areAnchorsDue_ = true;
  if (widget.structure_ == structure_ && widget.placeVersion_ == object.PlaceVersion()) return;
  widget.structure_ = structure_;
  widget.above_ = WidgetAbove(object);
  // The widget is only noted here, because the caller is still looping over the list that it would
  // have to leave.
  if (PanelOf(object) != widget.panel_) moved_.push_back(&widget);
}

bool WidgetWorld::FindPlace(Panel& panel) {
  std::uint32_t version = panel.object->PlaceVersion();
  bool isRearranged = panel.structure_ != structure_;
  bool isElsewhere = isRearranged || panel.structureVersion_ != version;
  if (isElsewhere) {
    panel.structure_ = structure_;
    panel.structureVersion_ = version;
    const SceneObject* parent = panel.object->Parent();
    panel.above_ = parent ? PanelOf(*parent) : nullptr;
    panel.widgetAbove_ = WidgetAbovePanel(*panel.object);
  }
  if (isElsewhere || areAnchorsDue_) {  // areAnchorsDue_ is also set when the screen has changed
    float pixels = panel.FindPixelsPerPoint();
    if (std::exchange(panel.pixelsPerPoint_, pixels) != pixels) panel.Redraw();
  }
  // A panel that has merely moved keeps its widgets, so only a change in structure makes the
  // caller visit all of them.
  return isRearranged;
}

void WidgetWorld::FindPlaces(bool havePanelsChanged) {
  for (Panel* panel : panels_) {
    bool isRearranged = havePanelsChanged && FindPlace(*panel);
    if (!panel->isDue_ && !isRearranged) continue;
    for (Widget* widget : panel->widgets_) {
      if (widget && (widget->isDue_ || isRearranged)) FindPlace(*widget);
    }
  }
  for (Widget* widget : homeless_) FindPlace(*widget);
  for (Widget* widget : moved_) {
    // Leaving has to come first, because JoinPanel() overwrites panel_, which names the old list.
    LeavePanel(*widget);
    JoinPanel(*widget);
  }
  moved_.clear();
}

// Widgets follow their anchors in the order of their creation, so that a widget usually comes after the one that it
// lies in. This is repeated in case an edge follows a widget that was created later.
void WidgetWorld::FollowAnchors() {
  auto visit = [&](Widget* widget) {
    if (widget && widget->HasAnchors()) anchored_.push_back(widget);
  };
  for (Panel* panel : panels_) std::ranges::for_each(panel->widgets_, visit);
  std::ranges::for_each(homeless_, visit);
  std::ranges::sort(anchored_, {}, [](const Widget* widget) { return widget->number_; });
  // Suppose widget 5 follows 7, and 7 follows 9, which has just moved. The first round moves 9,
  // the second 7 and the third 5; the fourth finds nothing to do. The limit also ends the loop
  // when widgets are anchored to each other in a circle.
  constexpr int kRounds = 4;
  bool isChanged = true;
  for (int round = 0; round < kRounds && isChanged; round++) {
    isChanged = false;
    for (Widget* widget : anchored_) {
      if (widget->FollowAnchors()) isChanged = true;
    }
  }
  anchored_.clear();
}

// Returns whether the panel lies in a widget that may have changed its opacity.
bool WidgetWorld::MayFadeWithWidget(const Panel* panel) {
  return panel->widgetAbove_ && panel->above_ && panel->above_->isDue_;
}

void WidgetWorld::PlacePanels() {
  SortPanels();
  int order = 0;
  for (Panel* panel : panels_) panel->PlaceBatch(order++);
}

void WidgetWorld::Update() {
  // An update can run foreign code, such as handlers of the resize event. If that calls Update()
  // again, the inner call does nothing.
  if (isUpdating_) return;
  isUpdating_ = true;
  CheckScreen();
  CheckPictures();
  // The flag is cleared before the work, so that a change reported during the update is still due
  // in the next frame.
  if (std::exchange(isDue_, false)) {
    bool havePanelsChanged = std::exchange(arePanelsDue_, false) || std::ranges::any_of(panels_, MayFadeWithWidget);
    FindPlaces(havePanelsChanged);
    // Read only after FindPlaces(), which sets the flag when it comes across a widget with
    // anchors.
    if (std::exchange(areAnchorsDue_, false)) FollowAnchors();
    // If the atlas of letters gets full during this loop, it starts anew, and all widgets have to be drawn again.
    do {
      for (Panel* panel : panels_) panel->Refresh();
    } while (CheckPictures());
    // arePanelsDue_ is checked again, because the steps above may have set it anew.
    if (havePanelsChanged || arePanelsDue_) PlacePanels();
  }
  isUpdating_ = false;
}

}  // namespace engine
