/*
 * Keeps an object at one of nine points of a rectangle, which is either a container's or the view
 * of a camera. Start settles the container, the camera and the offset, and from then on Update
 * calls Anchor in each frame. Anchor has FindContainerRect fill mRect, picks the point, adds the
 * offsets and hands it to AnchorToContainer or AnchorToScreen, which convert it into a position. A
 * container takes precedence over the camera.
 */
#include "game/ui/framework/components/placement/TAnchor.h"

#include "engine/animation/Animation.h"
#include "engine/math/Numbers.h"
#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetBounds.h"
#include "game/ui/framework/GUIUtil.h"

#include <cmath>
#include <utility>

using engine::Rect;
using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;

ENUM_NAMES(TAnchor::Side, BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Center)

static const engine::Declares<TAnchor> declaredTAnchor("TAnchor", [](auto& type) {
  type.Field("uiCamera", &TAnchor::uiCamera);
  type.Field("container", &TAnchor::container);
  type.Field("side", &TAnchor::side);
  type.Field("runOnlyOnce", &TAnchor::runOnlyOnce);
  type.Field("relativeOffset", &TAnchor::relativeOffset);
  type.Field("pixelOffset", &TAnchor::pixelOffset);
  type.Field("ignoreSafeArea", &TAnchor::ignoreSafeArea);
  type.Field("widgetContainer", &TAnchor::widgetContainer);
  type.Operation("ScreenSizeChanged", &TAnchor::ScreenSizeChanged);
});

// Returns the point of the rectangle at this side.
static Vector2 PointOf(const Rect& rect, TAnchor::Side side) {
  // Indexed by the number of the side, so the order has to match the enum. In a rectangle from (0,
  // 0) with size (200, 100), the entry {1, 0.5f} gives (200, 50).
  constexpr Vector2 kParts[] = {{0, 0},    {0, 0.5f}, {0, 1},    {0.5f, 1},   {1, 1},
                                {1, 0.5f}, {1, 0},    {0.5f, 0}, {0.5f, 0.5f}};
  return rect.Min() + rect.Size() * kParts[static_cast<int>(side)];
}

// Rounds both coordinates, and a half to the even number.
static Vector2 Rounded(Vector2 point) { return {engine::Round(point.x), engine::Round(point.y)}; }

// The limit is a squared length and stands for a distance of about 0.00001. Smaller differences
// come from rounding and are not worth a new position in every frame.
static bool IsElsewhere(const Vector3& a, const Vector3& b) { return (a - b).SquareLength() >= 9.9999994e-11f; }

static Rect FlatRect(const engine::Bounds& bounds) {
  return {bounds.Min().x, bounds.Min().y, bounds.Size().x, bounds.Size().y};
}

// Returns the camera that shows this object. If there are several, it is the one that draws last.
static engine::Camera* FindCameraFor(const SceneObject& object) {
  engine::Camera* found = nullptr;
  for (engine::Camera* camera : engine::Camera::All()) {
    // The shift is done before the &, so this tests the bit of the object's layer. Later cameras
    // overwrite earlier finds.
    if (camera->layerMask >> object.Layer() & 1) found = camera;
  }
  return found;
}

void TAnchor::OnEnable() {
  mAnim = GetComponent<engine::Animation>();
  auto listening = engine::InterfaceRoot::OnScreenResize().Add(this, "ScreenSizeChanged");
  AtDisable([listening] { engine::InterfaceRoot::OnScreenResize().Remove(listening); });
}

void TAnchor::Start() {
  // Only the object of widgetContainer is needed; the reference itself is cleared once container
  // has taken over.
  if (!container && widgetContainer) container = std::exchange(widgetContainer, nullptr)->object;
  mRoot = engine::InterfaceRoot::Of(*object);
  if (!uiCamera) uiCamera = mRoot ? mRoot->Camera() : FindCameraFor(*object);
  // Replaces the pixelOffset that was set in the template, and has to happen before the first
  // Anchor.
  if (!ignoreSafeArea) pixelOffset = GUIUtil::GetPixelOffsetOfSafeArea(object, side);
  Anchor();
  mStarted = true;
}

void TAnchor::Update() { Anchor(); }

void TAnchor::ScreenSizeChanged() {
  if (mStarted && runOnlyOnce) Anchor();
}

void TAnchor::Anchor() {
  // A playing animation may move the object itself. Returning here also leaves a component with
  // runOnlyOnce enabled, so it is anchored once the animation has ended.
  if (mAnim && mAnim->IsEnabled() && mAnim->IsPlaying()) return;
  if (!FindContainerRect()) return;
  // A part of the rectangle's size: 0.5 moves the object by 100 if the rectangle is 200 wide.
  Vector2 shift = relativeOffset * mRect.Size();
  if (container) {
    AnchorToContainer(Rounded(PointOf(mRect, side) + pixelOffset + shift));
  } else {
    // Here the rectangle is in screen pixels, so pixelOffset has to be scaled from points to
    // pixels. For a container, it is used as it is.
    AnchorToScreen(PointOf(mRect, side) + pixelOffset * engine::InterfaceRoot::PixelsPerPoint(*object) + shift);
  }
  if (runOnlyOnce) SetEnabled(false);
}

bool TAnchor::FindContainerRect() {
  if (container) {
    // The rectangle of a widget or of a group of widgets is measured in the space of the
    // container's parent, or in its own if it has none.
    const SceneObject& space = container->Parent() ? *container->Parent() : *container;
    if (auto* widget = container->GetComponent<engine::Widget>()) {
      mRect = FlatRect(widget->BoundsIn(space));
    } else if (auto* panel = container->GetComponent<engine::Panel>()) {
      mRect = panel->ClipArea();
    } else {
      mRect = FlatRect(engine::WidgetBounds(*container, &space));
    }
  } else if (uiCamera) {
    auto width = static_cast<float>(uiCamera->PixelWidth()), height = static_cast<float>(uiCamera->PixelHeight());
    const Rect& view = uiCamera->viewport;
    // The viewport holds parts of the screen. If it starts at 0.5, is 0.5 wide and covers 640
    // pixels, its left edge is at 0.5 / 0.5 * 640 = 640.
    mRect = {view.x / view.width * width, view.y / view.height * height, width, height};
  }
  return container || uiCamera;
}

void TAnchor::AnchorToContainer(Vector2 point) {
  // Has to choose the same space as FindContainerRect, where a widget also comes before a panel;
  // otherwise the point would be converted from the wrong space.
  bool isPanel = !container->GetComponent<engine::Widget>() && container->GetComponent<engine::Panel>();
  const SceneObject& space = isPanel || !container->Parent() ? *container : *container->Parent();
  Vector3 world = space.PointToWorld(Vector3(point));
  // Anchoring moves the object only in the plane; its depth stays.
  world.z = object->Position().z;
  if (IsElsewhere(world, object->Position())) object->SetPosition(world);
}

// An orthographic camera shows the interface, where positions are rounded to whole points.
void TAnchor::AnchorToScreen(Vector2 point) {
  bool isFlat = uiCamera->isOrthographic;
  if (isFlat) point = Rounded(point);
  // The object's own screen depth goes into the conversion, so it keeps its distance from the
  // camera.
  Vector3 world = uiCamera->ScreenToWorld({point.x, point.y, uiCamera->WorldToScreen(object->Position()).z});
  if (!isFlat || !object->Parent()) {
    if (IsElsewhere(world, object->Position())) object->SetPosition(world);
    return;
  }
  Vector3 local = object->Parent()->PointToLocal(world);
  // Rounded again, because a whole pixel on the screen need not be a whole number in the parent's
  // space. The depth is not rounded.
  local = {engine::Round(local.x), engine::Round(local.y), local.z};
  if (IsElsewhere(local, object->LocalPosition())) object->SetLocalPosition(local);
}
