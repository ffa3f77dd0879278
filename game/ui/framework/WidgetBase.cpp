#include "game/ui/framework/WidgetBase.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/WidgetManager.h"

static const engine::Declares<WidgetBase> declaredWidgetBase("WidgetBase", [](auto& type) {
  type.Field("autoDestruct", &WidgetBase::autoDestruct);
});

void WidgetBase::Show() {
  if (widgetAction == WidgetAction::Show || widgetAction == WidgetAction::Active) return;
  if (widgetAction == WidgetAction::PendingHide) ForceHide(true);
  widgetAction = WidgetAction::Show;
  object->SetActive(true);  // an inactive object has no next frame in which to show the widget
}

void WidgetBase::Hide() {
  if (isBusy) {
    widgetAction = WidgetAction::PendingHide;
  } else if (object->IsActive()) {
    widgetAction = WidgetAction::Hide;
  } else {
    ForceHide();
  }
}

void WidgetBase::Update() {
  if (widgetAction == WidgetAction::None || widgetAction == WidgetAction::Active) return;
  DoWidgetAction();
}

void WidgetBase::ForceHide(bool active) {
  widgetAction = WidgetAction::None;
  isBusy = false;  // otherwise the next call of Hide would wait for ever
  RaiseHide();
  if (widgetAction == WidgetAction::Show) return;  // a receiver of the message has shown it again
  object->SetActive(active);
  if (active || !autoDestruct) return;
  Release();
  object->Destroy();
}

void WidgetBase::DoWidgetAction() {
  if (widgetAction == WidgetAction::Hide) {
    isBusy = true;
    widgetAction = WidgetAction::PendingHide;
    if (OnHide()) ForceHide();
  } else if (widgetAction == WidgetAction::Show) {
    object->SetActive(true);
    OnUpdateView();
    RaiseUpdateView();
    OnShow();
    RaiseShow();
    // A receiver of the messages may have hidden the widget again.
    if (widgetAction == WidgetAction::Show) widgetAction = WidgetAction::Active;
  }
}

void WidgetBase::RaiseShow() { object->SendMessage("OnShowRaised"); }
void WidgetBase::RaiseHide() {
  whileShown.Clear();
  object->SendMessage("OnHideRaised");
}
void WidgetBase::RaiseUpdateView() { object->SendMessage("OnUpdateViewRaised"); }

void WidgetBase::Release() {
  if (!ID.empty()) WidgetManager::Instance().Release(ID, object);
}
