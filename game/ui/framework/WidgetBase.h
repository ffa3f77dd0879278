#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <string>
#include <string_view>

// Progress of a plain widget's showing and hiding.
enum class WidgetAction : std::int32_t { None = 0, Show = 1, Active = 2, Hide = 3, PendingHide = 4 };

// Base of screens, pop-ups, markers and parts of the HUD. Show() and Hide() take effect in the widget's next frame. All
// components of its object then receive a message ("OnShowRaised", "OnHideRaised", "OnUpdateViewRaised").
class WidgetBase : public engine::Component {
 public:
  // Hooks. OnHide returns whether the widget may be hidden at once. If not, the widget calls ForceHide itself when it
  // is ready.
  virtual void OnShow() {}
  virtual bool OnHide() { return true; }
  virtual void OnUpdateView() {}

  virtual void Show();
  virtual void Hide();
  void Update() override;
  virtual void ForceHide() { ForceHide(false); }
  // Hides the widget at once. `active` keeps its object active.
  void ForceHide(bool active);
  virtual void DoWidgetAction();

  void SetWidgetID(std::string_view widgetID) { ID = widgetID; }

  // Whether the widget is destroyed once it is hidden.
  bool autoDestruct = false;
  // Id in the widget manager, or an empty string if the widget manager does not know the widget.
  std::string ID;
  WidgetAction widgetAction = WidgetAction::None;
  // Whether OnHide has been called and the widget is not hidden yet.
  bool isBusy = false;
  // Cleared whenever the widget is hidden. Holds the subscriptions that are made anew at each showing.
  engine::SubscriptionSet whileShown;

 protected:
  void RaiseShow();
  void RaiseHide();
  void RaiseUpdateView();
  // Removes the widget from the widget manager. Call this just before its object is destroyed.
  void Release();
};
