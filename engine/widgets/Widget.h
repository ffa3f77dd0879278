#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/render/interface/InterfaceBatch.h"
#include "engine/scene/Property.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tinted.h"
#include "engine/widgets/Pivot.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

class Material;
class Panel;
class Texture;

// Base of everything that a panel shows, such as texts and pictures. A plain Widget shows nothing, but has a size that
// other widgets can be anchored to. Sizes and places are in interface points.
//
// Fields can be changed at any time: the panel shows the change in the next picture.
class Widget : public Component, public Tinted, private PlaceWatcher {
 public:
  Widget();
  ~Widget() override;

  // Multiplied with the colours of what the widget shows. The opacity also applies to all widgets inside this one.
  Property<engine::Color> color{this};
  // Within a panel, widgets with a higher depth cover those with a lower one, and are touched first.
  Property<int> depth{this};
  // The point of the widget that lies at the object's position.
  Property<engine::Pivot> pivot{this, engine::Pivot::Center};
  // The material to draw the widget with, or nullptr for the usual one.
  Property<std::shared_ptr<engine::Material>> material{this};

  virtual Vector2 Size() const { return size_; }
  float Width() const { return Size().x; }
  float Height() const { return Size().y; }
  // Adapts the width or the height if keptAspect is not Free.
  void SetSize(Vector2 size);
  void SetWidth(float width) { SetSize({width, Height()}); }
  void SetHeight(float height) { SetSize({Width(), height}); }
  // Sets the size to that of the content: the pixels of a picture, the letters of a text.
  virtual void FitToContent() {}

  // Keeps the width at aspectRatio times the height: BasedOnWidth adapts the height, BasedOnHeight the width.
  enum class Aspect { Free, BasedOnWidth, BasedOnHeight };
  Aspect keptAspect = Aspect::Free;
  float aspectRatio = 1;

  // Whether the box collider on the object always covers the widget.
  bool fitsCollider = false;

  // Keeps an edge of the widget at a distance from another object, also when that object moves or grows.
  struct Edge {
    Ref<SceneObject> to;  // a widget, a panel, or an object in one; if empty, `anchor` is used
    float part = 0;       // the place on that object, from its left (lower) edge at 0 to its right (upper) edge at 1
    float offset = 0;     // distance from that place, in points to the right (up)
    bool isFree = false;  // the edge does not follow `anchor`
    bool operator==(const Edge&) const = default;
  };
  // The object that all four edges of the widget follow, unless `left`, `right`, `bottom` or `top` say otherwise.
  Property<Ref<SceneObject>> anchor{this};
  Property<Edge> left{this}, right{this, {.part = 1}}, bottom{this}, top{this, {.part = 1}};
  // Makes all four edges lie exactly on those of `target`.
  void AnchorTo(SceneObject* target);
  // Keeps the upper and the lower edge at these heights above the upper edge of the parent.
  void AnchorRow(float upper, float lower);

  // Returns the area of the widget in the space of its object.
  Rect Area() const;
  // Returns the box around the widget in the space of another object.
  Bounds BoundsIn(const SceneObject& space) const;
  // Returns the opacity multiplied by that of all widgets and panels that this widget lies in.
  float FinalAlpha() const;
  // Returns the panel that shows the widget. nullptr if there is none or the widget is not active.
  engine::Panel* GetPanel() const { return panel_; }

  // Quads in the space of the widget's object, with four corners each.
  using Corners = std::vector<InterfaceVertex>;
  // Called each time after the widget has made its quads. The hook can change them or add others.
  using FillHook = std::function<void(Corners&)>;
  std::shared_ptr<FillHook> AddFillHook(FillHook hook);
  void RemoveFillHook(const std::shared_ptr<FillHook>& hook);
  // Makes new quads for the next frame. Call this when a fill hook would change them.
  void Redraw() {
    isFilled_ = false;
    AskForRefresh();
  }
  // Returns the latest quads. Empty before the first picture.
  const Corners& Shown() const { return shape_; }

  const engine::Color& Color() const override { return color; }
  void SetColor(const engine::Color& newColor) override { color = newColor; }

  // If you override one of these functions, call the original in it.
  void OnEnable() override;
  void OnDisable() override;
  void FieldChanged() override { Redraw(); }

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  // Makes the quads. Their colours are final, except for the opacity of the widgets and panels above.
  virtual void Fill(Corners& /*corners*/) {}
  // Returns the texture that the quads show parts of.
  virtual const std::shared_ptr<Texture>& Picture() const;
  virtual const std::shared_ptr<engine::Material>& DrawnMaterial() const { return material; }
  // Returns whether the widget's place in the panel is rounded to whole pixels, as letters need it.
  virtual bool IsSharp() const { return false; }
  Vector2 GivenSize() const { return size_; }

 private:
  friend class Panel;
  friend class WidgetWorld;

  struct Anchors;
  bool HasAnchors() const;
  // FollowAnchors() moves the edges to their anchors. It returns false if nothing has changed since its last call.
  bool FollowAnchors();
  void FitCollider() const;
  void PlaceChanged() override { AskForRefresh(); }
  void AskForRefresh();
  // If the area has changed, fits the collider to it and lets other widgets that are anchored to it follow.
  void CheckArea();
  // Refresh() updates the quads after changes of the fields or the place. It returns false if there was nothing to do.
  bool Refresh();
  void PlaceCorners();
  // The opacity of the widgets above this one in the same panel; AlphaInPanel() includes the widget's own.
  float AlphaAbove() const { return above_ ? above_->AlphaInPanel() : 1; }
  float AlphaInPanel() const { return color->a * AlphaAbove(); }

  Vector2 size_{100, 100};
  std::vector<std::shared_ptr<FillHook>> hooks_;

  // The panel that shows the widget.
  engine::Panel* panel_ = nullptr;
  const Widget* above_ = nullptr;  // the nearest widget above it in the same panel
  std::uint32_t number_;           // number in the order of creation
  std::uint32_t structure_ = 0;    // WidgetWorld's structure_ when panel_ and above_ were found
  int slot_ = -1;                  // position in the panel's list; -1 if in none

  // Whether something may have changed since the last update, and the area, depth and place as of that update.
  bool isDue_ = true;
  Rect area_;
  int drawnDepth_ = 0;
  std::uint32_t placeVersion_ = 0;
  std::unique_ptr<Anchors> anchors_;  // created when the widget first has anchors
  float alphaAbove_ = 1;
  Matrix place_;    // in the panel's space
  Corners shape_;   // the quads in the object's space
  Corners placed_;  // the quads in the panel's space
  bool isFilled_ = false;
};

}  // namespace engine
