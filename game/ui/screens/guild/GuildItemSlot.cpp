/*
 * Fills the row of a guild in the search results and keeps its two buttons in step with the
 * guild's Applicable() flag. A click flips that flag on the shared guild object, asks the open
 * GuildInfoWidget to update the row, and then sends the request, so the row is not changed
 * directly from the click.
 */
#include "game/ui/screens/guild/GuildItemSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/DataManager.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/guild/GuildInfoWidget.h"
#include "schema/wire/Association.h"

static const engine::Declares<GuildItemSlot> declaredGuildItemSlot("GuildItemSlot", [](auto& type) {
  type.Operation("OnClickGetItem", &GuildItemSlot::OnClickGetItem);
  type.Operation("OnClickCancelApply", &GuildItemSlot::OnClickCancelApply);
});

void GuildItemSlot::UpdateSlot() {
  GuildSlotBase::UpdateSlot();
  if (data) SetButtonVisHid();
}

void GuildItemSlot::SetButtonVisHid() {
  bool canApply = data->Applicable();
  object->At<engine::Button>("Child/Button")->SetEnabled(canApply);
  object->At("Child/Button/Label")->SetActive(canApply);
  object->At("Child/Button/Label2")->SetActive(!canApply);
  object->At("Child/BtnCancel")->SetActive(!canApply);
}

// Sends or withdraws an application. The buttons change at once, and back again if the request is refused.
static void Apply(std::shared_ptr<Kivra::AssociationInfo> guild, bool applies) {
  // A second click after the flag has flipped stops here, so the same request is not sent twice.
  if (!guild || guild->Applicable() != applies) return;
  // Holds the guild by shared pointer and looks the screen up on each call, because a refusal can
  // arrive after the row has moved on to another guild or the screen has closed.
  auto show = [guild](bool canApply) {
    guild->SetApplicable(canApply);
    if (auto* screen = WidgetManager::Instance().Get<GuildInfoWidget>()) screen->ShowAgain(*guild);
  };
  show(!applies);
  if (auto* screen = WidgetManager::Instance().Get<GuildInfoWidget>(); screen && applies) screen->appliedLast = guild;
  auto send = applies ? NetworkHelper::AssociationApplyReq : NetworkHelper::SendAssociationWithdrawApplyReq;
  // Applying has called show(false) by now, so a refusal calls show(true); withdrawing is the
  // reverse.
  send(guild->AssociationId(), DataManager::Instance().MyAvatarID, [=] { show(applies); });
}

void GuildItemSlot::OnClickGetItem() { Apply(data, true); }
void GuildItemSlot::OnClickCancelApply() { Apply(data, false); }
