#pragma once

#include "engine/math/Bounds.h"
#include "engine/render/interface/InterfaceBatch.h"
#include "engine/scene/Property.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tinted.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace engine {

class InterfaceRoot;
class Widget;

// A part of the interface, such as a pop-up or a scrolling list. It shows the widgets on its object and on the objects
// below that. Each widget belongs to the nearest panel above it. A panel can move, fade and scroll without redrawing
// its widgets.
class Panel : public Component, public Fadable, private PlaceWatcher {
 public:
  // Among panels with the same renderQueue, those with a higher depth cover those with a lower one, and are touched
  // first.
  Property<int> depth{this};
  // The opacity. It also applies to the panels inside this one.
  Property<float> alpha{this, 1};
  // The panel's place in the order in which the scene is drawn: an effect or a panel with a higher number is drawn over
  // this one.
  Property<int> renderQueue{this, 3000};

  // With `clips`, the panel shows only what lies in a rectangle, and fades it out towards the edges over `clipSoftness`
  // points. The offset moves the rectangle within the panel: a list scrolls by moving its object one way and the offset
  // the other way.
  Property<bool> clips{this};
  Property<Vector2> clipCenter{this}, clipSize{this, {200, 200}}, clipSoftness{this};
  Vector2 ClipOffset() const { return clipOffset_; }
  void SetClipOffset(Vector2 offset);
  // Called at once when the clip offset has changed.
  std::function<void(Panel&)> onClipMove;

  // Returns the visible area in the panel's own space: the rectangle at its present offset, or the whole screen if the
  // panel does not clip.
  Rect ClipArea() const;
  Vector2 Size() const { return ClipArea().Size(); }
  // Returns how far a rectangle has to move to lie in the visible area without its soft edges. A rectangle that is
  // longer than the area has to cover it instead.
  Vector3 ConstrainOffset(Vector2 lowerLeft, Vector2 upperRight) const;
  // Returns whether a point in the world is inside the rectangles of this panel and of all panels above it that clip.
  bool Shows(const Vector3& world) const;

  // Returns the highest depth of the panel's widgets plus 1. Inactive widgets count, too.
  int NextFreeDepth() const;
  // Returns the panel's widgets, sorted by depth in each update. An entry is nullptr if its widget has left since then.
  const std::vector<Widget*>& Widgets() const { return widgets_; }
  // Redraws all widgets for the next picture.
  void Redraw();
  // Counts up when a widget in the panel changes, is added or is removed, but not when the panel moves, fades or
  // scrolls.
  std::uint32_t ContentVersion() const { return contentVersion_; }

  // Returns the opacity multiplied by that of all widgets and panels that this panel lies in.
  float FinalAlpha() const;
  float PixelsPerPoint() const { return pixelsPerPoint_; }
  // Returns the panel that this one lies in, or nullptr.
  Panel* PanelAbove() const { return above_; }
  // Returns the nearest active panel on an object or above it, or nullptr.
  static Panel* Of(const SceneObject& object);
  // Returns all active panels in the order in which they are drawn.
  static std::vector<Panel*> All();

  float Alpha() const override { return alpha; }
  void SetAlpha(float newAlpha) override { alpha = newAlpha; }

  // If you override one of these functions, call the original in it.
  void OnEnable() override;
  void Start() override;
  void OnDisable() override;
  void FieldChanged() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  virtual float FindPixelsPerPoint() const;

 private:
  friend class Widget;
  friend class WidgetWorld;

  void Add(Widget& widget);
  void Remove(Widget& widget);
  void PlaceChanged() override;
  // AskForRefresh() is called when a widget in the panel has changed.
  void AskForRefresh();
  void Arrange();
  // Refresh() redraws the widgets that have changed. PlaceBatch() passes the panel's place, opacity and clipping on to
  // the graphics.
  void Refresh();
  void PlaceBatch(int order);
  // Return the root above the panel, and the area of the whole screen in the panel's own space.
  const InterfaceRoot* Root() const;
  Rect ScreenArea() const;
  // Returns the same as FinalAlpha(), but faster, because it uses what this frame's update has found above the panel.
  float DrawnAlpha() const;

  struct Seat {
    Ref<InterfaceRoot> root;
    std::uint32_t placeVersion = 0;
    Vector2 screen;
    Rect area;
  };
  mutable Seat seat_;  // what Root() and ScreenArea() found last

  Vector2 clipOffset_;
  Panel* above_ = nullptr;
  const Widget* widgetAbove_ = nullptr;  // the nearest widget above, if it belongs to above_
  // WidgetWorld's structure_ and the object's PlaceVersion() when above_ and widgetAbove_ were found.
  std::uint32_t structure_ = 0, structureVersion_ = 0;
  std::uint32_t number_ = 0;  // number in the order of first activation
  std::vector<Widget*> widgets_;
  bool isArranged_ = true;  // whether widgets_ is sorted and has no gaps
  bool isDue_ = true;       // whether a widget in the panel may have changed
  bool isDrawn_ = false;
  bool hasStarted_ = false;  // before Start its widgets have no places yet, so the panel is not drawn
  std::uint32_t contentVersion_ = 0;
  float pixelsPerPoint_ = 1;
  InterfaceBatch batch_;
};

}  // namespace engine
