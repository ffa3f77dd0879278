/*
 * Lets the player write one line and send it as a normal or a special megaphone, which differ in
 * the tickets they need and the request they make. Start reads the special cost, the ticket
 * subscription keeps ticketCount and the two buttons up to date, and both send buttons end in
 * Send. The shared lock LockStorage::Megaphone allows one request at a time, and the popup hides
 * only when the request has succeeded.
 */
#include "game/ui/screens/chat/MegaphoneWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/chat/ChatFilter.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/ChatRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/shared/TypedLine.h"
#include "schema/design/Constant.h"
#include "schema/design/Ticket.h"

using Kivra::Blueprint::ConstantType;

static const engine::Declares<MegaphoneWidget, PopupBaseType1> declaredMegaphoneWidget(
    "MegaphoneWidget", [](auto& type) {
      type.Field("uiInput", &MegaphoneWidget::uiInput);
      type.Operation("OnInputChange", &MegaphoneWidget::OnInputChange);
      type.Operation("OnClickSend", &MegaphoneWidget::OnClickSend);
      type.Operation("OnClickSpeicalSend", &MegaphoneWidget::OnClickSpeicalSend);
      type.Operation("OnClickClose", &MegaphoneWidget::OnClickClose);
      // The back key shares the handler of the close button, and so its check for an expanded
      // popup.
      type.Operation("OnNavigateBack", &MegaphoneWidget::OnClickClose);
    });

void MegaphoneWidget::Start() {
  // Read before the view is set up, because OnSetupView prints it on the special button.
  specialTicketReqCount = ConstantOf(ConstantType::ChatSpecialMegaphoneCostTicketCount);
  SetupViewTransform(object->At("Child"));
}

void MegaphoneWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  viewTransform->At<engine::Label>("Button_special/Icon/Label")->text = ToNumberString(specialTicketReqCount);
  uiInput->placeholder = StringUtil::GetUIString("Tutorial_Chat");
  uiInput->characterLimit = ConstantOf(ConstantType::ChatTextLengthMax);
  uiInput->selectsAllOnFocus = false;
  ShowLength();
  Me().Ticket->FxChangedAt.Subscribe([this] { ShowTickets(); }).EndWith(this);
}

void MegaphoneWidget::ShowTickets() {
  ticketCount = Me().Ticket->FindItemByRefType(Kivra::Blueprint::TicketType::Megaphone);
  viewTransform->At<engine::Label>("Item/Count")->text = ToNumberString(ticketCount);
  // Marks a button by whether the tickets cover its cost. With 3 tickets and a special cost of 5,
  // the normal button is marked as fulfilled and the special one is not.
  auto mark = [this](const char* button, std::int32_t cost) {
    WidgetExtensions::SetFulfilled(viewTransform->At(button)->At<engine::Label>("Icon/Label"), ticketCount >= cost);
  };
  mark("Button_normal", 1);
  mark("Button_special", specialTicketReqCount);
}

void MegaphoneWidget::ShowLength() { uiInput->object->At<engine::Label>("Count")->text = LengthOfText(*uiInput); }

void MegaphoneWidget::OnInputChange() {
  if (!IsExpanded()) return;
  // Comes before ShowLength, so that the count is that of the text that remains.
  KeepToOneLine(*uiInput);
  ShowLength();
}

void MegaphoneWidget::OnClickSend() { Send(1, NetworkHelper::SendChatMegaphoneSend); }
void MegaphoneWidget::OnClickSpeicalSend() { Send(specialTicketReqCount, NetworkHelper::SendChatSpecialMegaphoneSend); }

// `tickets` is only compared with the player's count and is not passed on: `send` alone decides
// which kind of megaphone is requested. Both have to match, as in the two callers above.
void MegaphoneWidget::Send(std::int32_t tickets, NetworkHelper::Context (*send)(std::string line)) {
  if (!IsExpanded() || LockStorage::Megaphone->IsLocked()) return;
  // Too few tickets lead to the shop before the text is looked at, even if it is empty.
  if (ticketCount < tickets) {
    return UIManager::Instance().ShowTicketShopWidget(Kivra::Blueprint::TicketShopType::Megaphone);
  }
  std::string line = DataHelper::ApplyFilter(uiInput->text, DataManager::Instance().GetChatFilter());
  // The lock is taken last, after all other checks. An early return after TryLock would leave it
  // held, since only the request's Unlock releases it.
  if (line.empty() || !LockStorage::Megaphone->TryLock()) return;
  send(line)->Unlock(LockStorage::Megaphone)->OnSuccess(object, [this] { Hide(); });
}

void MegaphoneWidget::OnClickClose() {
  if (IsExpanded()) Hide();
}
