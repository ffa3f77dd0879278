#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/render/InterfaceBatch.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tinted.h"
#include "engine/widgets/Pivot.h"

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

class Material;
class Panel;
class SceneObject;
class Texture;

// Whatever an interface panel shows: a text, a picture. By itself it shows nothing, but has a size for others to go by.
// Sizes and places are in interface points.
//
// Its fields are plain. Change them whenever you like: the panel notices before it draws the next time, and what has
// not changed costs nothing.
class Widget : public Component, public Tinted {
 public:
  Widget();
  ~Widget() override;

  // Multiplied with what it shows. Its opacity holds for all widgets below it, too.
  engine::Color color;
  // Within a panel the higher ones cover the lower ones, and are touched first.
  int depth = 0;
  // The point of it that lies on its object.
  engine::Pivot pivot = engine::Pivot::Center;
  // How it is drawn, when that is not as usual.
  std::shared_ptr<engine::Material> material;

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
  Ref<SceneObject> anchor;
  Edge left, right{.part = 1}, bottom, top{.part = 1};
  // Lies on the other object exactly, with all four edges.
  void AnchorTo(SceneObject* target);
  // Holds the upper and the lower edge at these heights over the upper edge of what the widget lies in.
  void AnchorRow(float upper, float lower);

  // Where it is: in the space of its own object, and its corners in the world from the lower left one, clockwise.
  Rect Area() const;
  std::array<Vector3, 4> WorldCorners() const;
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
  void Redraw() { isFilled_ = false; }
  // What it showed last. Empty before the first time.
  const Corners& Shown() const { return shape_; }

  const engine::Color& Color() const override { return color; }
  void SetColor(const engine::Color& newColor) override { color = newColor; }

  // Those who override these call them, too.
  void OnEnable() override;
  void OnDisable() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  // Makes the quads. Their colours are final, save for the opacity of what is above.
  virtual void Fill(Corners& /*corners*/) {}
  // Whether the fields of the derived type have changed since it was asked last.
  virtual bool TakeChanges() { return false; }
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
  // Brings what it shows in line with its fields and its place. False when nothing was to be done.
  bool Refresh();
  void PlaceCorners();
  // Together with those above it in the panel.
  float AlphaInPanel() const { return above_ ? color.a * above_->AlphaInPanel() : color.a; }

  Vector2 size_{100, 100};
  std::vector<std::shared_ptr<FillHook>> hooks_;

  // Its place in the interface.
  engine::Panel* panel_ = nullptr;
  const Widget* above_ = nullptr;  // the nearest widget above it in the same panel
  std::uint32_t number_;           // in the order of creation
  std::uint32_t structure_ = 0;    // when the two were looked up
  int slot_ = -1;                  // in the panel's list

  // As of the last time that it was brought in line.
  struct Drawn {
    engine::Color color;
    int depth = 0;
    engine::Pivot pivot = engine::Pivot::Center;
    Vector2 size;
    bool operator==(const Drawn&) const = default;
  };
  Drawn drawn_;
  std::shared_ptr<Texture> picture_;
  std::shared_ptr<engine::Material> drawnMaterial_;
  std::uint32_t placeVersion_ = 0;
  std::unique_ptr<Anchors> anchors_;  // for those that have any
  float alphaAbove_ = 1;
  Matrix place_;    // in the panel
  Corners shape_;   // in its own space
  Corners placed_;  // in the panel's
  bool isFilled_ = false;
};

}  // namespace engine
