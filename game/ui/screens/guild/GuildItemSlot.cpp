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

void GuildItemSlot::Apply(bool applies) {
  if (!data || data->Applicable() != applies) return;
  data->SetApplicable(!applies);
  SetButtonVisHid();
  auto giveBack = [guild = data, applies] {
    guild->SetApplicable(applies);
    if (auto* screen = WidgetManager::Instance().Get<GuildInfoWidget>()) screen->ShowAgain(*guild);
  };
  if (auto* screen = WidgetManager::Instance().Get<GuildInfoWidget>(); screen && applies) screen->appliedLast = data;
  auto send = applies ? NetworkHelper::AssociationApplyReq : NetworkHelper::SendAssociationWithdrawApplyReq;
  send(data->AssociationId(), DataManager::Instance().MyAvatarID, giveBack);
}
