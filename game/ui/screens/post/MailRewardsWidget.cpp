/*
 * Fills a popup with a slot for each reward of one piece of mail and takes them together.
 * OnSetupView reads mailData, so the caller has to set it first. The slots are made in the order
 * of Rewards(), and OnClickCollect relies on that order to let reward i fly from child i of the
 * grid.
 */
#include "game/ui/screens/post/MailRewardsWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/ui/framework/views/items/StoreRoom.h"
#include "game/ui/screens/post/MailBoxMultiSlot.h"
#include "game/ui/screens/post/MailSlotData.h"
#include "game/ui/screens/post/PostRewards.h"

#include <fmt/format.h>

static const engine::Declares<MailRewardsWidget, PopupBaseType1> declaredMailRewardsWidget(
    "MailRewardsWidget", [](auto& type) {
      type.Field("itemSlotPrefab", &MailRewardsWidget::itemSlotPrefab);
      type.Field("itemGrid", &MailRewardsWidget::itemGrid);
      type.Operation("OnClickCollect", &MailRewardsWidget::OnClickCollect);
      type.Operation("OnClickClose", &MailRewardsWidget::OnClickClose);
      type.Operation("OnNavigateBack", &MailRewardsWidget::OnClickClose);
    });

void MailRewardsWidget::Start() { SetupViewTransform(object->At("Child")); }

void MailRewardsWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  StoreRoom room(mailData->Rewards());
  for (int number = 0; const TItem& item : mailData->Rewards()) {
    auto* slot = engine::SceneObject::Instantiate(itemSlotPrefab->Root(), itemGrid->object);
    // Two digits keep the names in order when they are compared as text: "02" comes before "10".
    slot->SetName(fmt::format("{:02}", number++));
    slot->GetComponent<MailBoxMultiSlot>()->UpdateView(item, room.Fits(item));
  }
  itemGrid->Reposition();
  // A few rewards stay in the middle. A list that is too long for the view is scrolled to its start.
  auto* view = itemGrid->GetComponentInParent<engine::ScrollView>(true);
  // The slots have just been added, so the bounds must be measured anew before the lengths are
  // compared.
  view->InvalidateBounds();
  if (view->IsContentLonger()) view->ResetPosition();
}

void MailRewardsWidget::OnClickCollect() {
  if (!IsExpanded()) return;
  auto request = PostRewards::Take(
      *mailData, [slots = itemGrid->object->Children()](std::size_t reward) { return slots[reward]; });
  // There is no request if the mailbox is locked or room is lacking. The popup then stays open, as
  // it does until the request succeeds.
  if (request) request->OnSuccess(object, [this] { Hide(); });
}
