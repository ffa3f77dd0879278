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

// Keeps an object at a side, a corner or the middle of the screen or of a container, usually only once, when it starts.
// The container is a widget, a panel or a group of widgets.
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

  // Without a container, the object keeps to this camera's picture. nullptr: the camera that shows this object.
  engine::Ref<engine::Camera> uiCamera;
  engine::Ref<engine::SceneObject> container;
  Side side = Side::Center;
  bool runOnlyOnce = true;
  engine::Vector2 relativeOffset;  // as a part of the size of the container or screen
  // In points. Unless `ignoreSafeArea` is set, this is replaced by the offset that keeps the object clear of notches.
  engine::Vector2 pixelOffset;
  bool ignoreSafeArea = false;
  engine::Ref<engine::Widget> widgetContainer;  // older way to set `container`

  void ScreenSizeChanged();

  void OnEnable() override;
  void Start() override;
  void Update() override;

 private:
  void Anchor();
  // Returns false if there is neither a container nor a camera.
  bool FindContainerRect();
  void AnchorToScreen(engine::Vector2 point);
  void AnchorToContainer(engine::Vector2 point);

  engine::Ref<engine::Animation> mAnim;
  engine::Rect mRect;
  engine::Ref<engine::InterfaceRoot> mRoot;
  bool mStarted = false;
};
