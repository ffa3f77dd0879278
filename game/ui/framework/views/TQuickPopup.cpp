/*
 * Ties a pop-up layout to the active state of its object. Start() picks the layout, sets it up and
 * shows it; after that, OnEnable() shows it and OnDisable() hides it. Showing and hiding can
 * switch the object itself, so isChanging_ keeps those switches from coming back in as new
 * requests.
 */
#include "game/ui/framework/views/TQuickPopup.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <utility>

ENUM_NAMES(TQuickPopup::PopupBaseType, Tooltip, Type0, Type1)

static const engine::Declares<TQuickPopup> declaredTQuickPopup("TQuickPopup", [](auto& type) {
  type.Field("popupBase", &TQuickPopup::popupBase);
  type.Field("viewTransform", &TQuickPopup::viewTransform);
  type.Field("useBackscreen", &TQuickPopup::useBackscreen);
  type.Field("hideOnTouchBackscreen", &TQuickPopup::hideOnTouchBackscreen);
  type.Field("transparentBackscreen", &TQuickPopup::transparentBackscreen);
});

static WidgetBaseEx* GetLayout(engine::SceneObject* object, TQuickPopup::PopupBaseType type) {
  switch (type) {
    case TQuickPopup::PopupBaseType::Type0:
      return GOHelper::GetOrAddComponent<PopupBaseType0>(object);
    case TQuickPopup::PopupBaseType::Type1:
      return GOHelper::GetOrAddComponent<PopupBaseType1>(object);
    default:
      return GOHelper::GetOrAddComponent<PopupBaseTooltip>(object);
  }
}

void TQuickPopup::Start() {
  isChanging_ = true;
  popup = GetLayout(object, popupBase);
  popup->SetupViewTransform(viewTransform ? viewTransform.Get() : object);
  auto* panel = GetComponent<engine::Panel>();
  if (useBackscreen && panel) {
    Core::Action<> touch;
    // Only switches the object off; OnDisable() then closes the pop-up.
    if (hideOnTouchBackscreen) touch = [this] { object->SetActive(false); };
    popup->UseBackscreen(panel, touch, !transparentBackscreen);
  }
  isChanging_ = false;
  Show();
}

void TQuickPopup::OnEnable() {
  // On the first activation there is no popup yet, so Start() does the showing.
  if (popup && !isChanging_) Show();
}

void TQuickPopup::Show() {
  isChanging_ = true;
  popup->Show();
  isChanging_ = false;
}

void TQuickPopup::OnDisable() {
  // The exchange both tests and sets the flag, so that switching the object during ForceHide() or
  // below doesn't start a second hide or a new Show().
  if (!popup || std::exchange(isChanging_, true)) return;
  // If only a parent was switched off, this object has to stay on, so that it returns with the parent.
  bool isActive = object->IsActiveSelf();
  popup->ForceHide();
  if (isActive) object->SetActive(true);
  isChanging_ = false;
}
