#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <cstdint>

namespace engine {
class Animation;
class Camera;
class InterfaceRoot;
class Widget;
}  // namespace engine

// Keeps an object at a side, a corner or the middle of something else: a widget, a panel, a group of widgets, or the
// screen. Usually once, when it starts.
class TAnchor final : public engine::Component {
 public:
  enum class Side : std::int32_t {
    BottomLeft = 0,
    Left = 1,
    TopLeft = 2,
    Top = 3,
    TopRight = 4,
    Right = 5,
    BottomRight = 6,
    Bottom = 7,
    Center = 8
  };

  // Whose picture it keeps to when there is no container; the one that shows this object when none is given.
  engine::Ref<engine::Camera> uiCamera;
  engine::Ref<engine::SceneObject> container;
  Side side = Side::Center;
  bool runOnlyOnce = true;
  engine::Vector2 relativeOffset;  // in parts of the container's size
  // In points. What keeps the object clear of notches takes its place, unless that is to be ignored.
  engine::Vector2 pixelOffset;
  bool ignoreSafeArea = false;
  engine::Ref<engine::Widget> widgetContainer;  // the older way to name a container

  void ScreenSizeChanged();

  void OnEnable() override;
  void Start() override;
  void Update() override;

 private:
  void Anchor();
  // False when there is nothing to keep to.
  bool FindContainerRect();
  void AnchorToScreen(engine::Vector2 point);
  void AnchorToContainer(engine::Vector2 point);

  engine::Ref<engine::Animation> mAnim;
  engine::Rect mRect;
  engine::Ref<engine::InterfaceRoot> mRoot;
  bool mStarted = false;
};
