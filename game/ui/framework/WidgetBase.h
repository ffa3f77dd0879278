#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <string>
#include <string_view>

// Where a plain widget stands between being asked to show or hide and having done so.
enum class WidgetAction : std::int32_t { None = 0, Show = 1, Active = 2, Hide = 3, PendingHide = 4 };

// Every screen, pop-up, marker and part of the HUD. It is asked to show or hide itself and does so in its next frame.
// What happens to it is told by name to all components of its object ("OnShowRaised", "OnHideRaised",
// "OnUpdateViewRaised").
class WidgetBase : public engine::Component {
 public:
  // Hooks. OnHide answers whether it may be hidden at once; otherwise the widget calls ForceHide itself when it is
  // ready.
  virtual void OnShow() {}
  virtual bool OnHide() { return true; }
  virtual void OnUpdateView() {}

  virtual void Show();
  virtual void Hide();
  void Update() override;
  virtual void ForceHide() { ForceHide(false); }
  // Hides it now; the object stays active when told so.
  void ForceHide(bool active);
  virtual void DoWidgetAction();

  void SetWidgetID(std::string_view widgetID) { ID = widgetID; }

  // Once hidden, it is gone for good.
  bool autoDestruct = false;
  // The name under which the widget manager knows it; empty for those it does not know.
  std::string ID;
  WidgetAction widgetAction = WidgetAction::None;
  // A hide was begun that the widget itself finishes.
  bool isBusy = false;
  // Cleared each time that it hides: for what is subscribed to anew at each showing.
  engine::SubscriptionSet whileShown;

 protected:
  void RaiseShow();
  void RaiseHide();
  void RaiseUpdateView();
  // Takes it out of the widget manager's books. Its object is to be destroyed next.
  void Release();
};
