/*
 * Fills one row of the help with a question and its answer and fits the row to them. The texts go
 * in first, because the offset of the answer, the height of the background and the size of the
 * collider are all computed from what the labels measure afterwards.
 */
#include "game/ui/screens/help/FAQContentSlot.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetBounds.h"
#include "game/design/BlueprintExtensions.h"
#include "game/ui/screens/help/CouponWidget.h"
#include "schema/text/Interface.h"

static const engine::Declares<FAQContentSlot> declaredFAQContentSlot("FAQContentSlot", [](auto& type) {
  type.Operation("OnClickCoupon", &FAQContentSlot::OnClickCoupon);
});

void FAQContentSlot::UpdateView(const std::shared_ptr<Kivra::Blueprint::FAQ>& question) {
  auto texts = BlueprintExtensions::L10N(question);
  auto* title = object->At<engine::Label>("T/Label");
  auto* answer = object->At<engine::Label>("C/Label");
  title->text = texts->SubTitle();
  answer->text = texts->Info();
  object->At("C")->SetActive(true);
  object->At("C_Button")->SetActive(false);
  object->At("C_Image")->SetActive(false);

  constexpr float kGap = 8, kMargins = 36;
  object->At("C")->SetLocalPosition({0, -title->Height() - kGap, 0});
  // With a title 30 high and an answer 100 high, the answer starts at -38 and the background is 30
  // + 8 + 100 + 36 = 174 high.
  object->At<engine::Sprite>("BG")->SetHeight(title->Height() + kGap + answer->Height() + kMargins);
  engine::Bounds all = engine::WidgetBounds(*object);
  auto* collider = GetComponent<engine::BoxCollider2D>();
  collider->SetOffset({all.center.x, all.center.y});
  collider->SetSize({all.Size().x, all.Size().y});
}

void FAQContentSlot::OnClickCoupon() { CouponWidget::Open(); }
