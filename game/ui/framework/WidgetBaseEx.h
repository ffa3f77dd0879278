#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"
#include "game/ui/framework/WidgetBase.h"

#include <cstdint>

namespace engine {
class Panel;
class SceneObject;
}  // namespace engine

// A widget whose view, a child object, is expanded and shrunk by an animation. The widget's own object stays active
// while the view is shrunk. The widget registers its view when it starts; a call of Expand before that takes effect
// then.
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

  // Hooks for the subclasses.
  virtual void OnSetupViewTransform() {}  // puts the view into its shrunk pose
  virtual void OnSetupView() {}           // once, before the first refresh
  virtual void UpdateWidgetState() {}     // carries out the requested state; see PopupLayout
  virtual void OnBeginExpand() {}
  virtual void OnEndExpand() {}
  virtual void OnBeginShrink() {}
  virtual void OnEndShrink() {}
  virtual void OnUpdateState() {}  // every frame while the view is expanded

  void SetupViewTransform(engine::SceneObject* view);
  // Shows the view. With a target, the widget's TFollowObject follows it.
  void Expand(engine::SceneObject* target);
  void Shrink();
  // Returns to the town, unless the widget is closing already. For the close buttons of views; pop-ups use Hide().
  void CloseView();
  // Refreshes the view at the next expand.
  void SetDirtyView() { viewIsDirty = true; }
  // Whether the view is open or opening, and no other state has been requested.
  bool IsExpanded() const;

  // Calls `action` only if the view is set up.
  template <class T>
  void SafeCall(const Core::Action<T*>& action) {
    if (action && viewInitialized && viewTransform) {
      if (T* widget = dynamic_cast<T*>(this)) action(widget);
    }
  }

  // Puts a back screen under `panel` while the widget is open. A later call replaces the settings.
  void UseBackscreen(engine::Panel* panel, Core::Action<> touchHandler, bool dimBackground);
  void UseOverlayBackscreen(engine::Panel* panel, Core::Action<> touchHandler, bool dimBackground);

  engine::Ref<engine::SceneObject> viewTransform;
  bool viewInitialized = false;
  bool viewIsDirty = false;
  WidgetState currentState = WidgetState::Undefined;
  WidgetState reqState = WidgetState::Undefined;  // Undefined if no change is requested
  int shrinkTweenID = 0;
  engine::Ref<engine::SceneObject> attachTarget;
  bool backscreenActive = false;

 protected:
  // Called when the expanding or shrinking animation has ended.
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
  BackscreenUse raised_;  // settings of the back screen that is shown now, even if backscreen_ has changed since
  bool watchesBackscreen_ = false;
  bool lowersWhenDisabled_ = false;
};
