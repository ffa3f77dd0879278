/*
 * Shows one reward with its picture, amount and lock, and explains it in a tooltip while it is
 * pressed. UpdateView() has to run first, because the press handler works from the reward stored
 * there.
 */
#include "game/ui/screens/post/MailBoxMultiSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/text/NumberExtensions.h"

static const engine::Declares<MailBoxMultiSlot> declaredMailBoxMultiSlot("MailBoxMultiSlot", [](auto& type) {
  type.Field("iconTexture", &MailBoxMultiSlot::iconTexture);
  type.Field("count", &MailBoxMultiSlot::count);
  type.Field("storageLock", &MailBoxMultiSlot::storageLock);
  type.Operation("OnPressSlot", &MailBoxMultiSlot::OnPressSlot);
  type.Operation("OnReleaseSlot", &MailBoxMultiSlot::OnReleaseSlot);
});

void MailBoxMultiSlot::UpdateView(const TItem& reward, bool hasRoom) {
  reward_ = reward;
  iconTexture->texture = reward.Picture();
  count->text = ToNumberString(reward.count);
  storageLock->SetActive(!hasRoom);
}

void MailBoxMultiSlot::OnPressSlot() {
  // Comes before the check below, so that pressing a reward without a tooltip also closes one left
  // open by another slot.
  TItem::HideTooltip();
  // Money, picture frames and parts of clothes have no tooltip, because their pictures say enough.
  if (reward_.itemRef == 0 || reward_.type == TItemType::EquipmentFragment) return;
  reward_.ShowTooltip(object, {.offersShortCut = true, .tellsStock = true, .opensLook = false});
}
