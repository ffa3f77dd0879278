#pragma once

#include "engine/math/Bounds.h"
#include "engine/render/interface/InterfaceBatch.h"
#include "engine/scene/Noticed.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tinted.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace engine {

class InterfaceRoot;
class Widget;

// A sheet of the interface that shows the widgets below it, up to the next panel: a pop-up, a list that scrolls. It can
// move, fade and scroll without anything being made anew.
class Panel : public Component, public Fadable, private PlaceWatcher {
 public:
  // The higher ones cover the lower ones, and are touched first.
  Noticed<int> depth{this};
  // Holds for the panels below it, too.
  Noticed<float> alpha{this, 1};
  // Among the scene's render queues: an effect with a higher one is seen over the panel.
  Noticed<int> renderQueue{this, 3000};

  // Shows only what lies in a rectangle, and fades towards its edges over the softness. The offset moves the rectangle
  // within the panel; a list scrolls by moving its object one way and the offset the other.
  Noticed<bool> clips{this};
  Noticed<Vector2> clipCenter{this}, clipSize{this, {200, 200}}, clipSoftness{this};
  Vector2 ClipOffset() const { return clipOffset_; }
  void SetClipOffset(Vector2 offset);
  // Told at once when the offset has changed.
  std::function<void(Panel&)> onClipMove;

  // What is seen of the panel, in its own space: the clipped rectangle where it is now, or else the whole screen.
  Rect ClipArea() const;
  Vector2 Size() const { return ClipArea().Size(); }
  // By how much something has to move so that it lies in the view; what is longer than the view has to cover it.
  Vector3 ConstrainOffset(Vector2 lowerLeft, Vector2 upperRight) const;
  // Whether a point of the world lies where this panel and those above it show something.
  bool Shows(const Vector3& world) const;

  // One above the highest depth of all widgets in this panel, active or not.
  int NextFreeDepth() const;
  // The widgets that it shows, the lowest first.
  const std::vector<Widget*>& Widgets() const { return widgets_; }
  // All of them are made anew for the next picture.
  void Redraw();
  // Counts up when a widget in it has changed, come or gone. Stands still while the panel moves, fades or scrolls.
  std::uint32_t ContentVersion() const { return contentVersion_; }

  // Together with the opacity of everything above it.
  float FinalAlpha() const;
  float PixelsPerPoint() const { return pixelsPerPoint_; }
  // The nearest one above this one.
  Panel* PanelAbove() const { return above_; }
  // The active one that shows an object, or would show it.
  static Panel* Of(const SceneObject& object);
  // All active ones, the lowest first.
  static std::vector<Panel*> All();

  float Alpha() const override { return alpha; }
  void SetAlpha(float newAlpha) override { alpha = newAlpha; }

  // Those who override these call them, too.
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
  // Of a widget in it.
  void AskForRefresh();
  void Arrange();
  // Brings the picture in line with the widgets.
  void Refresh();
  void PlaceBatch(int order);
  // Where it is in the interface, and what the whole screen is in its own space.
  const InterfaceRoot* Root() const;
  Rect ScreenArea() const;
  // As FinalAlpha, by what the frame has found above.
  float DrawnAlpha() const;

  struct Seat {
    Ref<InterfaceRoot> root;
    std::uint32_t placeVersion = 0;
    Vector2 screen;
    Rect area;
  };
  mutable Seat seat_;  // as of the last time that it was asked for

  Vector2 clipOffset_;
  Panel* above_ = nullptr;
  const Widget* widgetAbove_ = nullptr;                 // in that panel
  std::uint32_t structure_ = 0, structureVersion_ = 0;  // when the two were looked up
  std::uint32_t number_ = 0;                            // in the order of coming to life
  std::vector<Widget*> widgets_;
  bool isArranged_ = true;  // the list is in order and has no gaps
  bool isDue_ = true;       // a widget in it may have changed
  bool isDrawn_ = false;
  bool hasStarted_ = false;  // until then what is on it has not found its place, and none of it is seen
  std::uint32_t contentVersion_ = 0;
  float pixelsPerPoint_ = 1;
  InterfaceBatch batch_;
};

}  // namespace engine
