#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/render/interface/InterfaceBatch.h"
#include "engine/scene/Noticed.h"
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

// Whatever an interface panel shows: a text, a picture. By itself it shows nothing, but has a size for others to go by.
// Sizes and places are in interface points.
//
// Change its fields whenever you like: it notices, and its panel takes the change over before it draws the next time.
// What has not changed costs nothing.
class Widget : public Component, public Tinted, private PlaceWatcher {
 public:
  Widget();
  ~Widget() override;

  // Multiplied with what it shows. Its opacity holds for all widgets below it, too.
  Noticed<engine::Color> color{this};
  // Within a panel the higher ones cover the lower ones, and are touched first.
  Noticed<int> depth{this};
  // The point of it that lies on its object.
  Noticed<engine::Pivot> pivot{this, engine::Pivot::Center};
  // How it is drawn, when that is not as usual.
  Noticed<std::shared_ptr<engine::Material>> material{this};

  virtual Vector2 Size() const { return size_; }
  float Width() const { return Size().x; }
  float Height() const { return Size().y; }
  // With a kept aspect the other side follows.
  void SetSize(Vector2 size);
  void SetWidth(float width) { SetSize({width, Height()}); }
  void SetHeight(float height) { SetSize({Width(), height}); }
  // As large as what it shows is by itself: a picture by its pixels, a text by its letters.
  virtual void FitToContent() {}

  // Keeps the width to aspectRatio times the height, whichever of the two is set.
  enum class Aspect { Free, BasedOnWidth, BasedOnHeight };
  Aspect keptAspect = Aspect::Free;
  float aspectRatio = 1;

  // The box collider on its object always covers it.
  bool fitsCollider = false;

  // An edge that keeps its distance to something else, also when that moves or grows.
  struct Edge {
    Ref<SceneObject> to;  // a widget, a panel, or what lies in one; without it the widget's `anchor`
    float part = 0;       // where, from its left (lower) edge at 0 to its right (upper) edge at 1
    float offset = 0;     // so many points further right (up)
    bool isFree = false;  // does not keep to the `anchor`
    bool operator==(const Edge&) const = default;
  };
  // All four edges keep to those of this object, save where the single edges say otherwise.
  Noticed<Ref<SceneObject>> anchor{this};
  Noticed<Edge> left{this}, right{this, {.part = 1}}, bottom{this}, top{this, {.part = 1}};
  // Lies on the other object exactly, with all four edges.
  void AnchorTo(SceneObject* target);
  // Holds the upper and the lower edge at these heights over the upper edge of what the widget lies in.
  void AnchorRow(float upper, float lower);

  // Where it is, in the space of its own object.
  Rect Area() const;
  // The box around it as another object sees it.
  Bounds BoundsIn(const SceneObject& space) const;
  // Together with the opacity of all widgets and panels above it.
  float FinalAlpha() const;
  // The panel that shows it: the nearest one above. Nothing while it is not active.
  engine::Panel* GetPanel() const { return panel_; }

  // Quads in the space of its object, four corners each.
  using Corners = std::vector<InterfaceVertex>;
  // Adds to or changes what a widget shows, each time after it was made anew.
  using FillHook = std::function<void(Corners&)>;
  std::shared_ptr<FillHook> AddFillHook(FillHook hook);
  void RemoveFillHook(const std::shared_ptr<FillHook>& hook);
  // What it shows is made anew for the next picture. Only hooks need to say so.
  void Redraw() {
    isFilled_ = false;
    AskForRefresh();
  }
  // What it showed last. Empty before the first time.
  const Corners& Shown() const { return shape_; }

  const engine::Color& Color() const override { return color; }
  void SetColor(const engine::Color& newColor) override { color = newColor; }

  // Those who override these call them, too.
  void OnEnable() override;
  void OnDisable() override;
  void FieldChanged() override { Redraw(); }

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  // Makes the quads. Their colours are final, save for the opacity of what is above.
  virtual void Fill(Corners& /*corners*/) {}
  // Whose parts the quads show.
  virtual const std::shared_ptr<Texture>& Picture() const;
  virtual const std::shared_ptr<engine::Material>& DrawnMaterial() const { return material; }
  // Its place in the panel is rounded to whole pixels, as letters need it.
  virtual bool IsSharp() const { return false; }
  Vector2 GivenSize() const { return size_; }

 private:
  friend class Panel;
  friend class WidgetWorld;

  struct Anchors;
  bool HasAnchors() const;
  // False when nothing was to be done.
  bool FollowAnchors();
  void FitCollider() const;
  void PlaceChanged() override { AskForRefresh(); }
  void AskForRefresh();
  // Tells whoever goes by its area that it has another one.
  void CheckArea();
  // Brings what it shows in line with its fields and its place. False when nothing was to be done.
  bool Refresh();
  void PlaceCorners();
  // Of those above it in the panel, without and with its own.
  float AlphaAbove() const { return above_ ? above_->AlphaInPanel() : 1; }
  float AlphaInPanel() const { return color->a * AlphaAbove(); }

  Vector2 size_{100, 100};
  std::vector<std::shared_ptr<FillHook>> hooks_;

  // Its place in the interface.
  engine::Panel* panel_ = nullptr;
  const Widget* above_ = nullptr;  // the nearest widget above it in the same panel
  std::uint32_t number_;           // in the order of creation
  std::uint32_t structure_ = 0;    // when the two were looked up
  int slot_ = -1;                  // in the panel's list

  // Something of it may have changed since it was brought in line last. What follows is as of then.
  bool isDue_ = true;
  Rect area_;
  int drawnDepth_ = 0;
  std::uint32_t placeVersion_ = 0;
  std::unique_ptr<Anchors> anchors_;  // for those that have any
  float alphaAbove_ = 1;
  Matrix place_;    // in the panel
  Corners shape_;   // in its own space
  Corners placed_;  // in the panel's
  bool isFilled_ = false;
};

}  // namespace engine
