/*
 * Shows an input for a coupon code and answers a submitted code with the alert "Coupon_Closed".
 * The button "BtnOK" follows the input: OnChangeInput() enables it while there is text.
 */
#include "game/ui/screens/help/CouponWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Panel.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"

static const engine::Declares<CouponWidget, PopupBaseType1> declaredCouponWidget("CouponWidget", [](auto& type) {
  type.Field("uiInput", &CouponWidget::uiInput);
  type.Operation("OnChangeInput", &CouponWidget::OnChangeInput);
  type.Operation("OnClickSubmit", &CouponWidget::OnClickSubmit);
  type.Operation("OnClickClose", &CouponWidget::OnClickClose);
  type.Operation("OnNavigateBack", &CouponWidget::OnClickClose);
});

void CouponWidget::Open() { WidgetManager::Instance().Show<CouponWidget>(); }

void CouponWidget::Start() { SetupViewTransform(object->At("Child")); }

void CouponWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

// Runs the handler once without an edit, so that the button fits the text already in the input
// when the view is shown.
void CouponWidget::OnUpdateView() { OnChangeInput(); }

void CouponWidget::OnEndExpand() { uiInput->placeholder = StringUtil::GetUIString("Coupon_Input_Default"); }

void CouponWidget::OnChangeInput() {
  viewTransform->At<TButtonEnabler>("BtnOK")->enableButton = !uiInput->text.empty();
}

void CouponWidget::OnClickSubmit() {
  // Checks the text itself and does not rely on the button's state. After the alert the pop-up
  // stays open with the text kept.
  if (!IsExpanded() || uiInput->text.empty()) return;
  WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Coupon_Closed");
}

void CouponWidget::OnClickClose() { Hide(); }
