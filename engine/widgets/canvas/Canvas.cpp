/*
 * Provides a panel measured in screen pixels, a picture that can have a round hole, and a
 * component that keeps a widget's proportions. The canvas cancels the scale of the interface
 * around it. The picture builds its hole from quads, and so compares the version of its material
 * in each LateUpdate() to know when to build them again. The fitter also works in each
 * LateUpdate(), and thus follows a parent that changes its size.
 */
#include "engine/widgets/canvas/Canvas.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/materials/Material.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr std::string_view kRadius = "_Radius";

}  // namespace

ENUM_NAMES(AspectRatioFitter::Mode, None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent)

static const Declares<Canvas, Panel> declaredCanvas("Canvas");
static const Declares<CanvasImage, TextureWidget> declaredImage("CanvasImage");
static const Declares<AspectRatioFitter> declaredFitter("AspectRatioFitter", [](auto& type) {
  type.Field("aspectMode", &AspectRatioFitter::aspectMode);
  type.Field("aspectRatio", &AspectRatioFitter::aspectRatio);
});

Rect Canvas::PixelRect() const {
  return {0, 0, static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
}

void Canvas::OnEnable() {
  Panel::OnEnable();
  FitScale();
}

void Canvas::Update() { FitScale(); }

// At 2 pixels per point the scale becomes 0.5, so that 100 units of the canvas cover 100 pixels.
// Outside an interface root the scale is 1.
void Canvas::FitScale() {
  float pixels = InterfaceRoot::Of(*object) ? InterfaceRoot::PixelsPerPoint(*object) : 1;
  object->SetLocalScale(Vector3::One() / pixels);
}

const std::shared_ptr<engine::Material>& CanvasImage::DrawnMaterial() const {
  // Fill() draws the hole, so no shader is needed for it.
  static const std::shared_ptr<engine::Material> none;
  return material && material->Has(kRadius) ? none : TextureWidget::DrawnMaterial();
}

void CanvasImage::LateUpdate() {
  std::uint64_t version = material ? material->Version() : 0;
  if (std::exchange(drawnVersion_, version) != version) Redraw();
}

// If the image has a round hole, draws only the area around it, with a soft edge.
void CanvasImage::Fill(Corners& corners) {
  if (!material || !material->Has(kRadius)) return TextureWidget::Fill(corners);
  constexpr int kPieces = 96;  // a multiple of 8, so that a square image keeps its corners
  constexpr float kSoft = 1.5f;
  engine::Color own = material->Has("_Color") ? *color * material->GetColor("_Color") : color;
  std::uint32_t solid = PackColor(own), clear = PackColor(own.WithAlpha(0));
  Rect area = Area();
  Vector2 half = area.Size() * 0.5f;
  float hole = std::min(half.x, half.y) * material->GetFloat(kRadius);
  // Returns the point at a distance from the centre in the direction of a piece, but at most on
  // the edge of the area. With half = (200, 100), piece 0 points right and stops at 200, piece 24
  // points up and stops at 100. The lower limit of 1e-6 avoids a division by zero in these
  // directions.
  auto at = [&](int piece, float radius) {
    float turn = 2 * kPi * static_cast<float>(piece) / kPieces;
    Vector2 way{std::cos(turn), std::sin(turn)};
    float edge = std::min(half.x / std::max(std::fabs(way.x), 1e-6f), half.y / std::max(std::fabs(way.y), 1e-6f));
    return Vector3(area.Center() + way * std::min(radius, edge));
  };
  auto addRing = [&](int piece, float from, float to, std::uint32_t fromColor) {
    Vector3 first = at(piece, from), second = at(piece + 1, from);
    // Where both radii lie beyond the edge, at() gives the same points for them, and the empty
    // quad is left out.
    if (first == at(piece, to) && second == at(piece + 1, to)) return;
    corners.insert(corners.end(), {{first, {}, fromColor, {}},
                                   {at(piece, to), {}, solid, {}},
                                   {at(piece + 1, to), {}, solid, {}},
                                   {second, {}, fromColor, {}}});
  };
  // With half = (200, 100) and a radius of 0.5, the hole ends at 50 and the picture is solid from
  // 51.5 on. A closed hole has no soft ring, and the solid one starts at the centre.
  float soft = hole > 0 ? hole + kSoft : 0;
  for (int piece = 0; piece < kPieces; piece++) {
    if (hole > 0) addRing(piece, hole, soft, clear);
    // Twice the half diagonal lies outside the area in every direction, so at() puts the outer
    // points on the edge.
    addRing(piece, soft, half.Length() * 2, solid);
  }
}

void AspectRatioFitter::OnEnable() { Fit(); }
void AspectRatioFitter::LateUpdate() { Fit(); }

void AspectRatioFitter::Fit() {
  auto* widget = GetComponent<Widget>();
  if (!widget || aspectRatio <= 0 || aspectMode == Mode::None) return;
  Vector2 size = widget->Size();
  if (aspectMode == Mode::WidthControlsHeight) return widget->SetSize({size.x, size.x / aspectRatio});
  if (aspectMode == Mode::HeightControlsWidth) return widget->SetSize({size.y * aspectRatio, size.y});
  const SceneObject* parent = object->Parent();
  if (!parent) return;
  Vector2 room;
  if (auto* frame = parent->GetComponent<Widget>()) {
    room = frame->Size();
  } else if (auto* panel = parent->GetComponent<Panel>()) {
    room = panel->Size();
  }
  // FitInParent gives the largest size that fits into the parent, EnvelopeParent the smallest that covers it.
  bool isWide = room.x > room.y * aspectRatio;
  // In a room of 300 x 100, a ratio of 2 gives 200 x 100 for FitInParent and 300 x 150 for
  // EnvelopeParent. In a room of 100 x 100, it gives 100 x 50 and 200 x 100.
  bool followsHeight = isWide == (aspectMode == Mode::FitInParent);
  widget->SetSize(followsHeight ? Vector2{room.y * aspectRatio, room.y} : Vector2{room.x, room.x / aspectRatio});
}

}  // namespace engine
