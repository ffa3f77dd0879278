#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"
#include "game/ui/framework/WidgetBase.h"

#include <cstdint>

namespace engine {
class Panel;
class SceneObject;
}  // namespace engine

// A widget with a view of its own below it, which is expanded and shrunk by an animation. The widget's object stays
// active while the view is shrunk. It registers its view when it starts; until then an expand waits.
class WidgetBaseEx : public WidgetBase {
 public:
  enum class WidgetState : std::int32_t {
    Undefined = 0,
    Shrinked = 1,
    Expanded = 2,
    ShrinkProgress = 3,
    ExpandProgress = 4
  };

  bool OnHide() override { return false; }
  void Show() override { Expand(nullptr); }
  void Hide() override { Shrink(); }
  void Update() override;
  void ForceHide() override;
  void DoWidgetAction() override {}

  // Hooks, in the order in which they run.
  virtual void OnSetupViewTransform() {}  // the view goes into its shrunk pose
  virtual void OnSetupView() {}           // once, before the first refresh
  virtual void UpdateWidgetState() {}     // serves what was asked for; see PopupLayout
  virtual void OnBeginExpand() {}
  virtual void OnEndExpand() {}
  virtual void OnBeginShrink() {}
  virtual void OnEndShrink() {}
  virtual void OnUpdateState() {}  // each frame while it is expanded

  void SetupViewTransform(engine::SceneObject* view);
  // Follows the target, if there is one.
  void Expand(engine::SceneObject* target);
  void Shrink();
  // The next expand refreshes the view.
  void SetDirtyView() { viewIsDirty = true; }
  // Open, and nobody has asked for a change.
  bool IsExpanded() const;

  // Only when the view is set up.
  template <class T>
  void SafeCall(const Core::Action<T*>& action) {
    if (action && viewInitialized && viewTransform) {
      if (T* widget = dynamic_cast<T*>(this)) action(widget);
    }
  }

  // While the widget is open, a back screen lies under its panel. A later call replaces the settings.
  void UseBackscreen(engine::Panel* panel, Core::Action<> touchHandler, bool dimBackground);
  void UseOverlayBackscreen(engine::Panel* panel, Core::Action<> touchHandler, bool dimBackground);

  engine::Ref<engine::SceneObject> viewTransform;
  bool viewInitialized = false;
  bool viewIsDirty = false;
  WidgetState currentState = WidgetState::Undefined;
  WidgetState reqState = WidgetState::Undefined;  // Undefined when nothing is asked for
  int shrinkTweenID = 0;
  engine::Ref<engine::SceneObject> attachTarget;
  bool backscreenActive = false;

 protected:
  // The ends of the two animations.
  void CompleteExpand();
  void CompleteShrink();

 private:
  struct BackscreenUse {
    engine::Ref<engine::Panel> panel;
    Core::Action<> touchHandler;
    bool dimBackground = false;
    bool isOverlay = false;
  };
  void UseBackscreen(BackscreenUse use);
  void RaiseBackscreen();
  void LowerBackscreen();

  BackscreenUse backscreen_;
  BackscreenUse raised_;  // what lies there now, whatever the settings have become
  bool watchesBackscreen_ = false;
  bool lowersWhenDisabled_ = false;
};
